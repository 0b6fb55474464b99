namespace Velbrand;

// The hero's attacks under way.
public sealed partial class PlayerControl
{
    // Shots and throws
    public bool shootHandSprites;
    public Vector3 shootTargetPos, dartUPosition;

    internal Swinging Swinging => field ??= new(this);

    public void FaceTarget()
    {
        if (TargtedEnemy is { } target)
            CheckAndFlip(target.Place.X - Node.Place.X);
    }
}
