namespace Velbrand;

/// <summary>He strikes at somebody. The game's timers wait for it, and go on when it lands or when he is kept from it.</summary>
internal abstract class Blow(PlayerControl hero) : Deed(hero)
{
    private TimeManager? held;

    /// <summary>Null when he is no guard.</summary>
    public virtual EnemyPatrol? Enemy => null;

    public bool HasLanded { get; protected set; }

    /// <summary>With a blade or a fist: the victim holds still until it lands.</summary>
    public virtual bool IsStab => !HasLanded;

    /// <summary>Its clips give the game's timers back themselves, or it needs none.</summary>
    protected virtual bool HoldsTimers => true;

    public override void Begin()
    {
        Hero.enemyToBeStabbed = Enemy;
        if (!HoldsTimers)
            return;
        held = LevelManager.Instance?.timeManager;
        held?.Pause();
    }

    /// <summary>The moment in its clip at which it meets its victim.</summary>
    public virtual void Land()
    {
    }

    /// <summary>The clip is over.</summary>
    public virtual void Finish() => Done();

    protected void GiveTimers()
    {
        held?.Resume();
        held = null;
    }

    protected override void End(bool isCutOff) => GiveTimers();
}
