namespace Velbrand;

// It hangs before the mountain, far behind the hero: seen smaller, and nearer to the middle of the picture. So both fit into it.
public sealed partial class Chopper
{
    private const float BeforeTheMountain = 46, ComeNearer = 0.5f;

    /// <summary>Its whole picture.</summary>
    private Node? seen;
    private float depth = BeforeTheMountain, depthSpeed;

    /// <summary>Where its gun really is.</summary>
    private Vector2 Muzzle => seen is null ? Node.Place : Node.Place + (bulletPos!.Place - seen.Place) / seen.Scale.X;

    private void ShowInDepth()
    {
        if (seen is null || Mission?.cameraController is not { } view)
            return;
        // Beside a building it waits at its wall.
        depth = Maths.Follow(depth, canMove || leftGun is null ? BeforeTheMountain : 0, ref depthSpeed, ComeNearer, World.Time.Delta);
        seen.Place = view.PlaceAt(Node.Place, depth);
        seen.Scale = new(view.SizeAt(depth));
    }
}
