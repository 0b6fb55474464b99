/*
 * Switches off the body's built-in gravity and keeps it registered with the level's gravity
 * handler, which accelerates it instead, from the first frame until destruction.
 */
namespace Velbrand;

/// <summary>Gives the body on the same object its own gravity.</summary>
public sealed class CustomGravity : Component
{
    /// <summary>
    /// Copied at registration, so later changes do not reach the handler.
    /// </summary>
    public float gravityScale = 1;
    public Body? thisRigidBody;

    public override void Created()
    {
        thisRigidBody = Node.Get<Body>();
        thisRigidBody?.GravityScale = 0;
    }

    public override void FirstFrame()
    {
        if (thisRigidBody is not null)
            LevelManager.Instance?.customGravityHandler.AddCustomGravityReciever(gravityScale, thisRigidBody);
    }

    public override void Destroyed()
    {
        if (thisRigidBody is not null)
            LevelManager.Instance?.customGravityHandler.RemoveCustomeGravityReciever(thisRigidBody);
    }
}
