namespace Velbrand;

// A hero who runs into the gunman is kicked back.
public sealed partial class QVEnemyPatrol
{
    /// <summary>Game seconds before the gunman shoots again.</summary>
    private const float AfterKick = 1.4f;

    /// <summary>Seconds in which a hero who gets up may run past the gunman.</summary>
    private const float LetsPass = 1;

    private bool enemykickedPlayer;

    public bool CanKick => IsUp && !enemykickedPlayer;

    public bool IsEnemyKickedPlayer() => enemykickedPlayer;

    public void KickPlayer() => Do(new Kicking(this));

    /// <summary>The gunman's foot strikes. A gunman who lies or is dead kicks nobody.</summary>
    public void OnEnemyKicked()
    {
        if (deed is not Kicking || Hero is not { isDead: false, IsInLift: false } hero)
            return;
        hero.FallDown(this, ThrowBack(hero), (int)(propertiesComponent.kickDamage * (House?.Plan.Harm ?? 1)));
    }

    public void EnemyKickFinished()
    {
        if (deed is not Kicking)
            return;
        Do(onPost);
        TurnToHero();
        ResumeEnemy();
    }

    /// <summary>The hero is on his feet again.</summary>
    public void MeleeKickFinished() => Later(LetsPass, KickAgain);

    private void KickAgain() => enemykickedPlayer = false;

    private void TurnToHero()
    {
        if (Hero is { } hero)
            IsFacingRight = hero.Node.Place.X > Node.Place.X;
    }

    /// <summary>The hero slides away from the gunman's foot, up to the next wall or edge.</summary>
    private Vector3 ThrowBack(QVPlayerControl hero)
    {
        const float time = 0.2f, beforeWall = 2, beforeEdge = 1;
        float side = IsFacingRight ? 1 : -1, far = IsNormalEnemyType || IsEnemyHadrikType ? 5 : 8;
        Vector2 from = hero.Node.Place + new Vector2(0, 0.4f);
        if (World.Physics.Find(Probe.Ray(from, new(side, 0), far + beforeWall), Layers.Ground, out Hit wall))
            far = MathF.Max(0, wall.Distance - beforeWall);
        while (far > 0 && !HasFloor(from + new Vector2(side * (far + beforeEdge), 0)))
            far--;
        far = MathF.Max(0, far);
        Vector2 end = hero.Node.Place + new Vector2(side * far, 0);
        hero.Node.MoveTo(end, time);
        return new(end, hero.playerZvalue);
    }

    private bool HasFloor(Vector2 place) => World.Physics.Find(Probe.Ray(place, -Vector2.UnitY, Footing.Reach), Layers.Ground, out _);

    internal sealed class Kicking(QVEnemyPatrol gunman) : GunmanDeed(gunman)
    {
        public override void Begin()
        {
            Gunman.TurnToHero();
            Gunman.enemykickedPlayer = true;
            Gunman.combatDelayTimer = MathF.Max(Gunman.combatDelayTimer, AfterKick);
            Gunman.animator.On = true;
            if (Gunman.IsEnemyHadrikType)
                Gunman.animator.Set("KickState", 1);
            Gunman.animator.Fire("MeleeKick");
        }
    }
}
