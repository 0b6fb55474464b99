namespace Velbrand.Bots;

// What must be true during the fight and after it.
internal sealed partial class RandomFight
{
    /// <summary>A turn of the hero, the answer to it, and some time to aim again.</summary>
    private const float Round = 45;

    /// <summary>What a fight may leave behind while the hero stands somewhere and nobody speaks.</summary>
    private static readonly (string What, Func<LevelManager, PlayerControl, bool> IsSo)[] leftovers =
    [
        ("time runs at another pace", static (_, hero) => hero.World.Time.Scale != 1),
        // Behind a guard's back the world waits for the hero's blow.
        ("the timers stand", static (mission, _) => mission.timeManager.IsPaused && mission.singleActionController?.CurrentClickableObject is null),
        ("the player has no controls", static (mission, _) => !mission.inputController.MovementEnabled),
        ("the buttons are hidden", static (mission, _) => mission.mainDriver is { exitButton.Node.IsShown: false } && !AwaitsBoss(mission)),
        ("the camera looks elsewhere", static (mission, _) => mission.cameraController is not { currentCameraState: CameraController.CameraState.Gameplay }),
        ("the clock of his turn is shown", static (mission, _) => mission.mainDriver is { CombatTimerPanel.IsShown: true }),
        ("a clock runs for guards who do not search", static (mission, _) => mission.mainDriver is { SearchModeAlertPanel.Active: true }
            && !mission.enemyController.enemiesList.Exists(static guard => guard is { isEnemyDied: false, currentState: EnemyState.Search or EnemyState.SearchAware })),
        ("its music plays", static (_, _) => AudioSources.Instance.music.Exists(static track => track is { IsPlaying: true, IsPaused: false, Clip.Name: "music_combat" })),
        ("he does not look as if he stood there", static (_, hero) => !hero.isInIdleState || hero.HandSprite is { IsShown: true }),
        ("he would fall through floors", static (_, hero) => hero.PlayerCollider.Trigger),
    ];

    private readonly Dictionary<string, double> since = [];
    private readonly Dictionary<EnemyPatrol, Vector2> places = [];

    /// <summary>The hero can begin something.</summary>
    private bool CanAct => Hero.IsPlayerInCombatMode ? Hero.isPlayersTurn
        : Mission.arTutorialEnabled || ((Hero.CanPlayerMoveUsingJoystick() || Hero.IsInAirVent || Hero.InClingEffect) && Mission.inputController.MovementEnabled);

    /// <summary>In the hall of chapter 5's boss only the stick is shown until he comes.</summary>
    private static bool AwaitsBoss(LevelManager mission) => mission.cameraController?.roomFollow?.Node.Get<RoomBounds>() is { L5VantrelSpawnRoom: true }
        && mission.World.FindAll<EnemySpawner>().Exists(static zone => zone is { spawnVantrel: true, triggered: false });

    private void CheckNumbers()
    {
        if (Hero.lifes < 0 || Hero.lifes > Hero.totalLives || Hero.armorPoints < 0)
            Complain($"health {Hero.lifes} of {Hero.totalLives}, armour {Hero.armorPoints}");
        foreach (ArmoryModel weapon in GameManager.Instance.gameSessionHandler.selectedArmories ?? [])
            if (weapon.ammoCount < 0)
                Complain($"{weapon.objectCode} has {weapon.ammoCount} rounds");
        // A boss who has fled was not killed.
        int dead = Guards.Count(static guard => guard is { isEnemyDied: true, isDeathSequenceStarted: false });
        if (Mission.enemiesKilled != dead)
            Complain($"{Mission.enemiesKilled} kills, {dead} dead");
    }

    private void Look()
    {
        if (!IsRunning || game.World.Time.Scale == 0)
            return;
        LookForJumps();
        Stays("the hero floats", Hero is { Doing: "OnFoot", IsGrounded: false, inAirBlowerRoom: false } && !HasFloor(Hero.Node.Place), 2);
        foreach (EnemyPatrol guard in Guards)
            // The floors under other guards may end without a sign.
            if (guard is { Gone: false, On: true, id: < FirstGuest } && !IsBoss(guard) && !Mission.timeManager.IsPaused)
                Stays($"{Name(guard)} floats at {guard.Node.Place:0}, {guard.Doing}", !HasFloor(guard.Node.Place) && guard.rigidBody.Velocity == Vector2.Zero, 2);
    }

    /// <summary>No guard is somewhere else in the next picture. A blow or a bite may move him a little.</summary>
    private void LookForJumps()
    {
        const float fastest = 130;
        float most = 8 + fastest * game.World.Time.Delta;
        foreach (EnemyPatrol guard in Guards)
            if (!guard.Gone)
            {
                Vector2 place = guard.Node.Place;
                if (places.TryGetValue(guard, out Vector2 last) && Vector2.Distance(last, place) > most && IsInPicture(last) && IsInPicture(place))
                    Complain($"{Name(guard)} jumps from {last:0} to {place:0}, {guard.Doing}, {game.Place()}");
                places[guard] = place;
            }
    }

    private bool IsInPicture(Vector2 place) => Mission.mainDriver?.mainCamera is { View: var view }
        && place.X > view.Min.X && place.X < view.Max.X && place.Y > view.Min.Y && place.Y < view.Max.Y;

    private static bool IsBoss(EnemyPatrol guard) => guard.propertiesComponent.currentEnemyType == EnemyType.kMeetVantrel;

    private bool HasFloor(Vector2 feet) => game.World.Physics.Find(Probe.Box(feet - new Vector2(0, 0.5f), new(3, 3)), Layers.Ground | Layers.Clinging, out _);

    private void Stays(string what, bool isSo, float seconds)
    {
        if (!isSo)
            since.Remove(what);
        else if (!since.TryGetValue(what, out double start))
            since[what] = game.Now;
        else if (game.Now - start > seconds)
        {
            since[what] = double.PositiveInfinity;
            Complain($"{what}, {game.Place()}");
        }
    }

    /// <summary>The player takes his hands off the screen. Somebody has to shoot at the hero, or the fight is over.</summary>
    private void End()
    {
        Tell("takes his hands off");
        game.World.Touches.CancelAll();
        Hero.skipHealthDeduction = true;
        game.Wait(2);
        Read();
        if (IsRunning && Mission.cameraController?.GetState() == CameraController.CameraState.ARMode)
            hands.TapGlasses();
        game.Until(() => !IsRunning || CanAct, Round, "can act again");
        for (int rounds = 2; rounds > 0 && IsRunning && Hero is { IsPlayerInCombatMode: true, enableCombatTimer: true, PausedByNarratveEnemy: false }; rounds--)
        {
            float left = Hero.counter;
            game.Until(() => !IsRunning || !Hero.IsPlayerInCombatMode || left < (left = Hero.counter), Round, "waits for his next turn");
        }
        Win();
        if (IsRunning)
            Leave();
    }

    /// <summary>All who fight the hero die, and guns break.</summary>
    private void Win()
    {
        Tell("wins");
        // The boss does not just die. A player without ammunition against him would lose, and come back with all of it.
        if (Boss is { isEnemyDied: false })
        {
            Mission.mainDriver?.weaponSelectionScript?.ResetWeaponsAfterCheckpoint();
            reader.FightBoss();
        }
        for (double end = game.Now + Round; IsRunning && Hero.IsPlayerInCombatMode; game.Wait(0.5f))
        {
            foreach (EnemyPatrol guard in Guards.ToArray())
                if (guard.IsInFight)
                    guard.Die(default);
            foreach (DefenceGun gun in game.World.FindAll<DefenceGun>())
                if (gun.IsInFight)
                    gun.CheckAndDie(gun.GetHealth());
            if (game.Now > end)
                throw new StuckException($"the fight does not end, {game.Place()}");
        }
    }

    /// <summary>Whatever the fight took is given back, and the hero can go.</summary>
    private void Leave()
    {
        game.Wait(3);
        Read();
        // The villain holds the hero until he shoots.
        if (!IsRunning || Hero is { IsPlayerInCombatMode: true } or { PausedByNarratveEnemy: true } || Mission.arTutorialEnabled)
            return;
        if (Hero is { Doing: "OnFoot", inStealthAttackPose: false } && DialogueController.instance is not { displaying: true })
            foreach ((string what, Func<LevelManager, PlayerControl, bool> isSo) in leftovers)
                if (isSo(Mission, Hero))
                    Complain($"after the fight {what}, {watch.Describe()}");
        Vector2 place = Hero.Node.Place;
        bool IsStillHere() => IsRunning && Vector2.Distance(place, Hero.Node.Place) < 3;
        for (int tries = 20; tries > 0 && IsStillHere(); tries--)
        {
            hands.Push();
            // That way may lead out of the level.
            if (!IsRunning)
                return;
            hands.PressAction();
            if (tries < 10)
                hands.Leap();
            Read();
        }
        if (IsStillHere())
            Complain($"he does not get away, {watch.Describe()}");
    }
}
