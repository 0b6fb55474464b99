namespace Velbrand;

/// <summary>The hero strikes at somebody. The game's timers stop for the blow, and go on when it lands or is prevented.</summary>
internal abstract class Blow(PlayerControl hero) : Deed(hero)
{
    private TimeManager? held;

    /// <summary>Null when the victim is not a guard.</summary>
    public virtual EnemyPatrol? Enemy => null;

    public bool HasLanded { get; protected set; }

    /// <summary>A blow with a blade or a fist: the victim stands still until it lands.</summary>
    public virtual bool IsStab => !HasLanded;

    /// <summary>The clips of the blow restart the game's timers themselves, or it does not stop them.</summary>
    protected virtual bool HoldsTimers => true;

    public override void Begin()
    {
        Hero.enemyToBeStabbed = Enemy;
        if (!HoldsTimers)
            return;
        held = LevelManager.Instance?.timeManager;
        held?.Pause(this);
    }

    /// <summary>The moment in the clip at which the blow hits its victim.</summary>
    public virtual void Land()
    {
    }

    /// <summary>The clip is over.</summary>
    public virtual void Finish() => Done();

    protected void GiveTimers()
    {
        if (held is null)
            return;
        held.Resume(this);
        held = null;
        Hero.LetWorldGoOn();
    }

    protected override void End(bool isCutOff) => GiveTimers();
}
