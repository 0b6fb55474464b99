namespace Velbrand;

public readonly record struct CustomGravityPair(float gravityScale, Body rigidBody);

/// <summary>Pulls the bodies that have a gravity of their own. The level manager lets it work in every physics step.</summary>
public sealed class CustomGravityHandler
{
    public Vector2 gravity = World.Current.Physics.Gravity;
    public List<CustomGravityPair> customGravityPairs = [];

    public void AddCustomGravityReciever(float gravityScale, Body rigidBody) => customGravityPairs.Add(new(gravityScale, rigidBody));

    public void RemoveCustomeGravityReciever(Body rigidbody) => customGravityPairs.RemoveAll(pair => pair.rigidBody == rigidbody);

    public void UpdateGravity()
    {
        foreach ((float scale, Body body) in customGravityPairs)
            if (body is { Gone: false, Kind: BodyKind.Dynamic })
                body.AddAcceleration(gravity * scale);
    }
}
