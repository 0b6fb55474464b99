namespace Velbrand;

/// <summary>The guard is dead, until a checkpoint brings him back. A comrade may find him, and somebody may speak over him.</summary>
internal sealed class Killed(EnemyPatrol guard, Wound wound = default) : Toppling(guard, wound)
{
    private Node? home;

    public override bool Sees => false;

    public override EnemyState? State => EnemyState.Death;

    /// <summary>A comrade has found the body.</summary>
    public bool IsFound { get; set; }

    public bool IsSpokenOver { get; set; }

    /// <summary>The guard falls over the edge at which he dies, as soon as his clip has taken him there.</summary>
    public bool FallsSoon { get; set; }

    /// <summary>The guard lies at the edge of a floor, or goes over it.</summary>
    public bool IsAtEdge { get; set; }

    public override bool IsCarried => home is not null;

    /// <summary>A dead guard holds no gun and hears no mine.</summary>
    public override void Begin()
    {
        Guard.DisableHandsWithDelay(false);
        Guard.lure = null;
    }

    public override void Step()
    {
        if (!Falls)
            Guard.CheckForStoryDialogue();
    }

    /// <summary>A platform takes the body along.</summary>
    public void RideOn(Node platform)
    {
        home ??= Guard.Node.Parent;
        Guard.Node.Parent = platform;
    }

    /// <summary>The light of the guard's collar goes out. Most clips of a death do that themselves, but the living are thrown against walls, too.</summary>
    public void PutOutCollar() => Guard.skeletonAnimator?.LastingLook = "off";

    protected override void End(bool isCutOff)
    {
        base.End(isCutOff);
        Guard.skeletonAnimator?.LastingLook = null;
        if (IsCarried)
            Guard.Node.Parent = home;
        Guard.boxCollider.On = Guard.touchCollider.On = true;
        Guard.EnableOrDisableVisionCone(true);
        Guard.HealthPointsBg?.Active = true;
        Guard.enemyBehaviour.RemoveBloodPool();
    }
}
