namespace Velbrand;

/// <summary>
/// A shot in the turns of a fight: the guard raises his gun, the world waits for the hero, and the bullet leaves when the hero has acted.
/// The clip of the shot says when it is over.
/// </summary>
internal sealed class TakingAim(EnemyPatrol guard) : GuardDeed(guard)
{
    internal enum Stage
    {
        /// <summary>The guard raises his gun.</summary>
        Raised,
        /// <summary>The guard's aim is steady, and the world waits for the hero.</summary>
        Held,
        /// <summary>The bullet is gone.</summary>
        Fired,
    }

    public Stage Now { get; set; }

    /// <summary>The barrel beside the hero that the guard shoots at instead.</summary>
    public Node? Barrel { get; set; }

    /// <summary>Where the hero stood when the robotic arm began to punch at him; null for a shot.</summary>
    public Vector3? Punched { get; set; }

    public bool IsPunch => Punched is not null;

    public override bool HoldsStill => true;

    public override bool MayHang => true;

    private string Clip => Guard.IsDog ? "Bark" : Guard.IsBoss ? Guard.isPaused ? "Jump" : "Attack" : IsPunch ? "MeleeHandAttack" : "ShootNew";

    /// <summary>The guard keeps looking: if he loses the hero while his gun is raised, the fight may be over.</summary>
    public override void Step()
    {
        StayInPlay();
        GoAbout();
    }

    /// <summary>Another clip has begun. If it has cut off that of the shot, nothing reports the end of the shot any more.</summary>
    public override void NoticeClip()
    {
        if (Guard.animator.State != Clip && !Guard.animator.IsPending(Clip) && !(IsPunch && Now == Stage.Fired))
            Done();
    }
}
