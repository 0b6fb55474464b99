namespace Velbrand.Bots;

/// <summary>
/// One fight: the hero stands near something in a real level, with any weapon, ammunition and health. Some guards may be near too. Then the player
/// touches the screen without a plan. Whatever he does, the hero must be able to go on, and the fight must be able to end.
/// </summary>
internal sealed partial class RandomFight(GameContent content, string folder, string levelName, bool isHard, int seed) : IDisposable
{
    /// <summary>Of the guards, in the level's third dimension.</summary>
    private const float Depth = 11.5f;

    /// <summary>Numbers from here on belong to guards who are not the level's own.</summary>
    private const int FirstGuest = 100;

    private static readonly string[] kinds =
    [
        "Enemy", "SecondEnemy", "NormalEnemy2", "NormalEnemy3", "SnowHenchMan", "HadrikEnemy", "HadrikEnemy2", "ThessinYoung", "OslanSkin1", "OslanSkin2",
        "BazookaSkin1", "BazookaSkin2", "Thessin", "dogs", "RoboticDog",
    ];

    private static readonly string[] weapons =
    [
        Constants.KNIFE, Constants.SHOE_KNIFE, Constants.GUN, Constants.UMBRELLAGUN, Constants.AUTOMATIC_RIFFLE, Constants.CUFFLINK_MINE,
        Constants.POISON_DART, Constants.GRENADE,
    ];

    private readonly Random chance = new(seed);
    private readonly int thread = Environment.CurrentManagedThreadId;
    private PlayedGame game = null!;
    private ClumsyHands hands = null!;
    private SkilledPlayer reader = null!;
    private Watch watch = null!;
    private LevelTable level = null!;

    public List<string> Faults { get; } = [];

    /// <summary>What happened, for the report.</summary>
    public string Story { get; private set; } = "";

    public Film? Film { get; init; }

    private LevelManager Mission => game.Mission;

    private PlayerControl Hero => game.Hero;

    private List<EnemyPatrol> Guards => Mission.enemyController.enemiesList;

    /// <summary>The player can still touch something.</summary>
    private bool IsRunning => LevelManager.Instance is { missionCompleted: false, HasFailed: false, playerController: { isDead: false } } && !GameManager.Instance.IsLoading
        && GameManager.Instance.CurrentBaseName == levelName && !game.World.WantsToQuit;

    public void Play()
    {
        Log.Written += Listen;
        try
        {
            Begin();
            if (meetsBoss)
                FightBoss();
            for (int touches = chance.Next(6, 25); touches > 0 && IsRunning; touches--)
            {
                Touch();
                if (IsRunning)
                    CheckNumbers();
            }
            if (IsRunning)
                End();
        }
        catch (StuckException stuck)
        {
            Complain($"{stuck.Message}, {watch.Describe()}");
        }
        finally
        {
            foreach (Exception fault in game.Faults)
                Complain(fault.ToString());
            game.Dispose();
            Log.Written -= Listen;
        }
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private void Begin()
    {
        game = new PlayedGame(content, folder, seed);
        level = game.World.Resources.Load<LevelTable>(levelName)!;
        game.Open(level, isHard, PackAnything);
        PlayedGame.MarkReached(Math.Max(2, level.Chapter));
        hands = new(game, chance);
        Film?.Follow(game);
        watch = new(game, Complain);
        reader = new(game);
        reader.Listen();
        Equip();
        game.Framed += Look;
        meetsBoss = halls.ContainsKey(levelName) && chance.Happens(0.5);
        if (meetsBoss)
            return;
        foreach (Component thing in Things().OrderBy(_ => chance.Next()))
            if (Put(thing))
                break;
    }

    /// <summary>For a raid the player chooses his weapons himself, and may take none.</summary>
    private void PackAnything(GameSessionHandler player)
    {
        const int slots = 4;
        ArmoryData owned = player.gameSession!.armoryData;
        foreach (string weapon in weapons)
            owned.UnlockArmory(weapon);
        player.selectedArmories = [.. weapons.OrderBy(_ => chance.Next()).Take(chance.Next(slots + 1)).Select(weapon => owned.GetArmory(weapon)!)];
        Tell($"packs {string.Join(", ", player.selectedArmories.Select(static weapon => Weapons.Of(weapon.objectCode)!.Type))}");
    }

    /// <summary>Everything that a fight can meet. Guards are as likely as all the rest.</summary>
    private Component[] Things()
    {
        Component[] things = [.. game.World.FindAll<Component>().Where(static thing => thing is IHackable or SecurityRoom or CollectibleSafe or PlayerHider or LadderStop
            or ElevatorStop or MovingBox or TwoPanelDoor or Airvent or ClingComponent or IExplosive or ShootableProp or HammerTrap or LaserTrap or OnOffLaseTrap or SawBlade
            or SpikeWall or GlassScattering or BalconyComponent or MovingPlatform or FloatingBase or AirBlowers or Swingable or FallingPlatform or EnemySpawner)];
        Component[] guards = [.. Guards.Where(static guard => !guard.isEnemyDied)];
        return guards.Length > 0 && chance.Happens(0.5) ? guards : things;
    }

    private void Equip()
    {
        foreach (ArmoryModel weapon in GameManager.Instance.gameSessionHandler.selectedArmories ?? [])
            weapon.ammoCount = chance.Next(4) == 0 ? chance.Next(3) : weapon.ammoCount;
        if (Hero.selectedWeapon is { } held)
            Hero.UpdateSelectedWeapon(held);
        if (chance.Happens(0.3))
            Hero.lifes = chance.Next(1, Hero.totalLives);
        if (chance.Happens(0.3))
            Hero.armorPoints = 0;
    }

    /// <summary>Puts the hero on a floor near something, and maybe a guard on the same floor.</summary>
    private bool Put(Component thing)
    {
        const float near = 3, far = 20;
        bool isUsed = thing is not EnemyPatrol && chance.Happens(0.7);
        if (FloorNear(thing.Node.Place, isUsed ? near : far) is not { } place)
            return false;
        Tell($"{Name(thing)}, at {place:0}");
        Hero.rigidBody.MoveTo(place + new Vector2(0, 0.2f));
        for (int count = chance.Next(4); count > 0; count--)
            if (FloorNear(place, 40, forGuard: true) is { } post)
                PutGuard(chance.Any(kinds), post);
        game.Wait(chance.Between(0.2f, 2));
        // The hero hides, climbs, types or pushes when the guards find him.
        if (isUsed)
            hands.PressAction();
        return true;
    }

    private void PutGuard(string kind, Vector2 place)
    {
        EnemyController director = Mission.enemyController;
        EnemyPatrol guard = game.World.Resources.Load<Template>("Prefabs/Lvl_Prefabs/Enemies/" + kind)!.Build(new(place, Depth), parent: director.levelAssets).Get<EnemyPatrol>()!;
        guard.id = FirstGuest + Guards.Count;
        Tell($"{Name(guard)} to {place:0}");
        Guards.Add(guard);
        guard.IsFacingRight = chance.Happens(0.5);
        guard.idleByDefault = chance.Happens(0.2);
        guard.CalculateBounds(0);
        guard.propertiesComponent.GetEnemyInfo();
    }

    /// <summary>A place in a room where somebody can stand. Moving platforms carry the hero, but no guards: those would stay behind in the air.</summary>
    private Vector2? FloorNear(Vector2 middle, float way, bool forGuard = false)
    {
        const float height = 7, width = 3;
        for (int tries = 20; tries > 0; tries--)
        {
            Vector2 from = middle + new Vector2(chance.Between(-way, way), chance.Between(1, 8));
            if (!game.World.Physics.Find(Probe.Line(from, from - new Vector2(0, 20)), Layers.Ground, out Hit floor) || floor.Distance <= 0 || IsUnsteady(floor.Node)
                || (forGuard && floor.Node.GetBelow<MovingPlatform>() is not null))
                continue;
            Vector2 body = floor.Point + new Vector2(0, 0.5f + height / 2);
            if (Array.Exists(level.Rooms, room => room.Holds(body.X, body.Y)) && !game.World.Physics.Find(Probe.Box(body, new(width, height)), Layers.Ground, out _))
                return floor.Point;
        }
        return null;
    }

    private static bool IsUnsteady(Node floor) => floor.GetAbove<FloatingBase>() is not null || floor.GetAbove<FallingPlatform>() is not null;

    private static string Name(Component thing) => thing is EnemyPatrol guard ? $"{guard.propertiesComponent.currentEnemyType} {guard.id}" : $"{thing.GetType().Name} {thing.Node.Name}";

    private void Tell(string what) => Story += FormattableString.Invariant($"{(Story.Length > 0 ? "; " : "")}{game.Now:0.0} s: {what}");

    /// <summary>Other games write into the same log from their own threads.</summary>
    private void Listen(string line)
    {
        if (Environment.CurrentManagedThreadId == thread && !Watch.IsNews(line))
            Complain(line);
    }

    private void Complain(string what)
    {
        if (!Faults.Contains(what))
            Faults.Add(what);
    }
}
