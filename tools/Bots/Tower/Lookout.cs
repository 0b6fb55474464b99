/*
 * Keeps what the player has noticed on the present floor and answers questions about danger at a
 * place. Look runs first: it collects the floor's beams, fires, panes and mines, then records each
 * new thing as a Sight with the time from which the player knows it. TowerRunner plans its leaps
 * from Things, and Flight asks IsDeadly, Burns and MeetsSomebody, which read the live state of the
 * world instead of the sights.
 */
namespace Velbrand.Bots;

/// <summary>Something ahead of the hero, and since when the player knows what to do about it.</summary>
/// <param name="Far">The place from which it is behind the hero.</param>
internal sealed record Sight(string Kind, float X, float Far, double Known, bool WantsToLeap, QVEnemyPatrol? Gunman = null, Component? Thing = null)
{
    /// <summary>
    /// Set once a plan deals with the thing, so that planning moves on to the next one; Reconsider
    /// clears it.
    /// </summary>
    public bool IsDecided { get; set; }

    /// <summary>
    /// Steps, gaps and fires are recorded without a Thing, so they fall through to false and stay
    /// until the floor changes.
    /// </summary>
    public bool IsGone => Gunman is { isEnemyDied: true } or { Gone: true } || Thing switch
    {
        GlassScattering glass => glass.glassBroken,
        LaserTrap beam => !beam.Node.IsShown,
        LaidMine mine => mine.IsOver,
        SentryGun gun => gun.isSentryGunDied,
        WallTurret gun => gun.isTurretDead,
        _ => false,
    };
}

/// <summary>What a player sees on the screen, and how long it takes to react to it.</summary>
internal sealed class Lookout(World world, Skill skill, Random chance)
{
    private const float Ahead = 62;

    /// <summary>
    /// The key is the thing itself, so it is noticed once and its reaction time is drawn once. X
    /// and Far keep their values from that moment, even if a gunman walks on.
    /// </summary>
    private readonly Dictionary<object, Sight> known = [];
    private LaserTrap[] beams = [];
    private InTriggerDPS[] fires = [];
    private GlassScattering[] panes = [];
    private LaidMine[] mines = [];
    private LevelTable? floor;

    public IEnumerable<Sight> Things => known.Values;

    private static EnemyController Director => LevelManager.Instance!.enemyController;

    public void Look(QVPlayerControl hero, Tower tower)
    {
        // Without a table for the floor the old sights and arrays stay as they are.
        if (tower.TableOf(tower.Floor) is not { } here)
            return;
        // A new table means a new floor: the old sights go, and the searches through the whole
        // world run only now, not in each frame.
        if (floor != here)
        {
            floor = here;
            known.Clear();
            float low = Tower.HeightOf(tower.Floor) - 1, high = low + Tower.Storey;
            beams = [.. world.FindAll<LaserTrap>().Where(Here)];
            fires = [.. world.FindAll<InTriggerDPS>().Where(Here)];
            panes = [.. world.FindAll<GlassScattering>().Where(Here)];
            mines = [.. world.FindAll<LaidMine>().Where(Here)];

            bool Here(Component thing) => thing.Node.Place.Y >= low && thing.Node.Place.Y < high;
        }
        float x = hero.Node.Place.X, y = hero.Node.Place.Y;
        foreach (LevelThing step in here["steps"])
            See(step, "step", step.X, step.X + 6);
        foreach (LevelThing gap in here["gaps"])
            See(gap, "gap", gap.X0, gap.X1);
        // Where the next strip lies at height 0, the space between the two is a gap too, unless
        // the table already lists a gap that starts there; otherwise one hole would be seen twice.
        for (int i = 0; i + 1 < here.Floors.Length; i++)
            if (here.Floors[i + 1].Y == 0 && here["gaps"].All(pan => pan.X0 != here.Floors[i].X1))
                See(here.Floors[i], "gap", here.Floors[i].X1, here.Floors[i + 1].X0);
        foreach (GlassScattering pane in panes)
            See(pane, "glass", pane.Node.Place.X, pane.Node.Place.X + 1, thing: pane);
        // Beams of other types get no sight and so no planned leap, but IsDeadly still counts
        // them.
        foreach (LaserTrap beam in beams)
            if (beam.currentLaserType == LaserType.GROUND)
                See(beam, "beam", beam.Node.Place.X, beam.Node.Place.X, thing: beam);
        foreach (InTriggerDPS fire in fires)
            if (fire.Node.Get<BoxCollider>() is { Bounds: var flames })
                See(fire, "fire", flames.Min.X, flames.Max.X);
        foreach (LaidMine mine in mines)
            See(mine, "mine", mine.Node.Place.X - 2, mine.Node.Place.X + 2, thing: mine);
        foreach (SentryGun gun in Director.sentryGunsList)
            See(gun, "gun", gun.Node.Place.X - 23, gun.Node.Place.X + 22, thing: gun);
        foreach (WallTurret gun in Director.wallTurretsList)
            See(gun, "gun", gun.Node.Place.X - 14.5f, gun.Node.Place.X + 12, thing: gun);
        // This list is not narrowed to the floor beforehand, so the height decides: less than half
        // a storey from the hero.
        foreach (QVEnemyPatrol gunman in Director.qvEnemiesList)
            if (MathF.Abs(gunman.Node.Place.Y - y) < Tower.Storey / 2)
                See(gunman, "gunman", gunman.Node.Place.X - 4, gunman.Node.Place.X, gunman);

        void See(object what, string kind, float from, float far, QVEnemyPatrol? gunman = null, Component? thing = null)
        {
            // The window reaches from 30 behind the hero to 62 ahead. The lookup comes before the
            // draws, so known things use up no random numbers. With a reaction of 0.33, a thing
            // seen at 10.0 is known from 10.33.
            if (from < x + Ahead && from > x - 30 && !known.ContainsKey(what))
                known[what] = new(kind, from, far, world.Time.RealNow + skill.React(chance), gunman is not null && chance.NextSingle() < skill.Leap, gunman, thing);
        }
    }

    /// <summary>Forgets a decision that was interrupted before it was carried out.</summary>
    public void Reconsider()
    {
        // Known stays, so he need not react to the same things anew.
        foreach (Sight sight in known.Values)
            sight.IsDecided = false;
    }

    /// <summary>Whether the player has recognised the target.</summary>
    public bool Knows(Node target) => known.Values.All(sight => (sight.Gunman?.Node ?? sight.Thing?.Node) != target || sight.Known <= world.Time.RealNow);

    public bool IsDeadly(Vector2 feet)
    {
        // Only a beam that is lit at this moment counts, within 1.5 to either side and between the
        // feet and 6 above them.
        foreach (LaserTrap beam in beams)
            if (beam.Node.IsShown && beam.Node.Get<BoxCollider>() is { Bounds: var box } && MathF.Abs(box.Centre.X - feet.X) < 1.5f && box.Max.Y > feet.Y && box.Min.Y < feet.Y + 6)
                return true;
        return false;
    }

    /// <summary>Whether a landing there leaves no time for the next beam.</summary>
    public bool IsDeadlyBehind(Vector2 feet)
    {
        // Probes 12 places, from 0 to 11 ahead; at the runner's Speed of 28.8 that is about 0.4
        // seconds of running.
        const float far = 12;
        for (float x = 0; x < far; x++)
            if (IsDeadly(feet + new Vector2(x, 0)))
                return true;
        return false;
    }

    /// <summary>Whether there is a fire or a mine, where the hero must not land.</summary>
    public bool Burns(Vector2 feet) => Array.Exists(mines, mine => !mine.IsOver && MathF.Abs(mine.Node.Place.X - feet.X) < 3)
        || Array.Exists(fires, fire => fire.Node.Get<BoxCollider>() is { Bounds: var flames } && feet.X > flames.Min.X - 1 && feet.X < flames.Max.X + 1 && feet.Y < flames.Max.Y);

    public bool MeetsSomebody(Vector2 feet)
    {
        // The dead and the fallen are no obstacle.
        foreach (QVEnemyPatrol gunman in Director.qvEnemiesList)
            if (gunman is { isEnemyDied: false, IsEnemyFallDown: false } && MathF.Abs(gunman.Node.Place.X - feet.X) < 3 && MathF.Abs(gunman.Node.Place.Y - feet.Y) < 6.2f)
                return true;
        return false;
    }
}
