namespace Velbrand.Bots;

/// <summary>Events that can disturb a mission at any moment. Anything that an event wrongly leaves behind is reported.</summary>
internal sealed class MissionEvents(PlayedGame game, int chapter, Walkthrough way, Random chance, Action<string> complain)
{
    /// <summary>Damage that kills the hero in any armour.</summary>
    private const int Deadly = 10000;

    private static readonly Dictionary<string, Action<MissionEvents>> all = new()
    {
        ["pause"] = static events => events.Leaves(events.Pause),
        ["hasty"] = static events => events.Leaves(events.PressBackThrice),
        ["window"] = static events => events.Leaves(events.LookAway),
        ["glasses"] = static events => events.Leaves(events.LookThroughGlasses),
        ["sleep"] = static events => events.Leaves(events.Sleep),
        ["size"] = static events => events.Leaves(events.Resize),
        ["death"] = static events => events.Die(),
        ["quit"] = static events => events.Quit(),
        ["guards"] = static events => events.KillGuards(),
        ["victim"] = static events => events.KillVictim(),
        ["ammo"] = static events => events.TakeShots(),
        ["find"] = static events => events.Find(),
        ["checkpoint"] = static events => events.ReachCheckpoint(),
        ["win"] = static events => events.Win(),
    };

    /// <summary>Kinds of death with different animations.</summary>
    private static readonly Harm[] deaths =
    [
        new(Deadly) { IgnoresArmour = true },
        new(Deadly) { IgnoresArmour = true, Clip = "LaserDeath" },
        new(Deadly) { IgnoresArmour = true, Clip = "LaserDeath", Effect = EffectType.kSawBlade },
        new(Deadly) { IgnoresArmour = true, Clip = "SpikePlateDeath", Effect = EffectType.kSpikeGround },
        new(Deadly) { IgnoresArmour = true, Clip = "SpikeWallDeath", Effect = EffectType.kSpikeWall },
        new(Deadly) { IgnoresArmour = true, Clip = "ExplosiveBarrelEffect", Effect = EffectType.kExplosionDeath },
        new(Deadly) { IgnoresArmour = true, Effect = EffectType.kBurn },
    ];

    private readonly MenuPlayer menu = new(game);

    public static IReadOnlyCollection<string> Names => all.Keys;

    public static bool IsRaid => GameManager.Instance.gamePlayType == GamePlayType.PVP;

    private static MenuScene? PauseMenu => LevelManager.Instance?.mainDriver?.pauseScreen is { Gone: false } menu ? menu : null;

    /// <summary>Throws when a button that is needed now cannot be pressed.</summary>
    public void Happen(string name)
    {
        try
        {
            game.Interrupt(() => all[name](this));
        }
        catch (StuckException stuck)
        {
            throw new DeadEndException(stuck.Message);
        }
    }

    /// <summary>Restarts the mission after a defeat before the first checkpoint, or after too many.</summary>
    public void BeginAgain()
    {
        LevelManager before = game.Mission;
        menu.Press("retryFailureButton");
        game.Until(() => LevelManager.Instance is { playerController.Node.IsShown: true } mission && mission != before, 60, "begins again");
    }

    /// <summary>Goes from the result screen to the menu. A raid's result has other buttons.</summary>
    public void Leave()
    {
        string[] buttons = ["nextSuccessButton", "successBtn/menu", "failureBtn/menu"];
        game.Until(() => buttons.Any(menu.Offers), 30, "waits for the result");
        menu.Press(buttons.First(menu.Offers));
        WaitForMenu();
    }

    /// <summary>Runs an event after which everything must be as before, and the fingers go on with what they did.</summary>
    private void Leaves(Action what)
    {
        var before = new Moment(game);
        what();
        if (PauseMenu is not null)
            throw new DeadEndException("the pause menu does not close");
        if (before.ChangeTo(new Moment(game)) is { Length: > 0 } change)
            complain($"it is left with {change}");
        game.World.Touches.CancelAll();
        game.Frame();
        way.TakeUp();
    }

    /// <summary>In a cut-scene or with the glasses on, the back key does something else.</summary>
    private void Pause()
    {
        game.World.Touches.PressBack();
        game.Frame();
        if (PauseMenu is null)
            return;
        game.Wait(0.7f * chance.NextSingle());
        GoOn();
    }

    private void GoOn()
    {
        const float patience = 3;
        game.World.Touches.CancelAll();
        for (double end = game.Now + patience; !menu.Offers("sheet/resume") && game.Now < end;)
            game.Frame();
        if (menu.Offers("sheet/resume"))
            menu.Press("sheet/resume");
        else
        {
            complain("the pause menu cannot be pressed");
            game.World.Touches.PressBack();
        }
        game.Frame();
    }

    private void PressBackThrice()
    {
        for (int i = 0; i < 3; i++)
            game.World.Touches.PressBack();
        game.Wait(0.1f);
        if (PauseMenu is not null)
            GoOn();
    }

    /// <summary>The player switches to another window, or minimizes this one.</summary>
    private void LookAway()
    {
        bool isPutAway = chance.Next(2) == 0;
        game.World.Tell(Notice.LostFocus);
        game.World.Touches.CancelAll();
        if (isPutAway)
            game.World.Tell(Notice.WentToBackground);
        game.World.Tell(Notice.GotFocus);
        if (isPutAway)
            game.World.Tell(Notice.CameBack);
        game.Frame();
        if (PauseMenu is not null)
            GoOn();
    }

    /// <summary>The player puts on his glasses for a moment. He can always take them off.</summary>
    private void LookThroughGlasses()
    {
        if (game.Mission is not { arTutorialEnabled: false, mainDriver: { arButton: { Interactable: true, Node.IsShown: true } button } })
            return;
        var hand = new Hand(game, 9);
        hand.Tap(button.Node.Area!);
        game.Wait(2 * chance.NextSingle());
        for (int tries = 5; game.Mission.cameraController is { WearsGlasses: true }; tries--)
        {
            if (tries == 0)
                throw new DeadEndException("the glasses cannot be taken off");
            hand.Tap(button.Node.Area!);
            game.Wait(1);
        }
    }

    private void Sleep() => game.Sleep(3600);

    private void Resize()
    {
        Vector2 usual = game.World.Screen.Size;
        foreach (Vector2 size in (Vector2[])[new(960, 540), new(1024, 1000), new(2400, 800), usual])
        {
            game.World.Screen.Size = size;
            game.Frame();
        }
    }

    /// <summary>Armour or a lesson may save the hero for a while.</summary>
    private void Die()
    {
        Harm harm = deaths[chance.Next(deaths.Length)];
        for (int tries = 8; tries > 0 && !game.Hero.isDead; tries--)
            game.Hero.CheckAndDie(harm);
    }

    /// <summary>Quits to the menu, and resumes the mission from there.</summary>
    private void Quit()
    {
        game.World.Touches.PressBack();
        game.Frame();
        if (PauseMenu is null)
            return;
        game.World.Touches.CancelAll();
        bool hasCheckpoint = game.Mission.HasActiveCheckPoint;
        menu.Press("quitToMenu");
        menu.Press("right/button");
        // Quitting loses a raid.
        if (IsRaid)
            return;
        WaitForMenu();
        menu.TurnTo(game.World.FindFirst<CarouselScroll>()!, chapter - 1);
        menu.Press($"Chapter{chapter}/tapToPlay");
        game.Until(() => menu.Offers("resume") || menu.Offers("skipButton"), 20, "waits to go on");
        if (menu.Offers("resume") != hasCheckpoint)
            complain(hasCheckpoint ? "the mission cannot be resumed" : "a mission without a checkpoint can be resumed");
        foreach (string button in menu.Offers("resume") ? (string[])["resume"] : ["skipButton", "startButton"])
            menu.Press(button);
        game.Until(static () => LevelManager.Instance?.playerController is { Node.IsShown: true }, 60, "waits for the mission");
        throw new LeftException(hasCheckpoint);
    }

    private void WaitForMenu()
    {
        game.Until(() => menu.Offers("settings") || menu.Sees("HardModePopUp") || game.World.FindFirst<LevelUpScreen>() is not null, 60, "waits for the menu");
        game.Wait(1);
    }

    /// <summary>Kills the guards around the hero, or all of them.</summary>
    private void KillGuards()
    {
        const float near = 70;
        bool isNear = chance.Next(2) == 0;
        foreach (EnemyPatrol guard in game.Mission.enemyController.enemiesList.ToArray())
            if (guard is { isEnemyDied: false, propertiesComponent.currentEnemyType: not EnemyType.kMeetVantrel }
                && (!isNear || Vector2.Distance(guard.Node.Place, game.Hero.Node.Place) < near))
                guard.Die(default);
    }

    /// <summary>The nearest guard dies in a blast, possibly the one whom the hero is holding.</summary>
    private void KillVictim() => game.Mission.enemyController.enemiesList
        .Where(static guard => guard is { isEnemyDied: false, propertiesComponent.currentEnemyType: not EnemyType.kMeetVantrel })
        .MinBy(guard => Vector2.Distance(guard.Node.Place, game.Hero.Node.Place))?.CheckAndDie(new(Deadly) { Clip = "DeadByCufflinkMine" });

    private void TakeShots()
    {
        foreach (ArmoryModel weapon in GameManager.Instance.gameSessionHandler.selectedArmories)
            game.Hero.UpdateAmmoCount(weapon.ammoCount, weapon.objectCode);
    }

    /// <summary>Opens a safe nearby, which may hold a weapon with a lesson. A safe far away would start lessons too early.</summary>
    private void Find()
    {
        const float near = 40;
        if (game.World.FindAll<CollectibleSafe>().Find(safe => safe is { isHacked: false, levelFinishTrigger: false }
            && Vector2.Distance(safe.Node.Place, game.Hero.Node.Place) < near) is not { } safe)
            return;
        safe.playerXValue = game.Hero.Node.Place.X;
        safe.HandleCallback();
    }

    private void Win()
    {
        game.Mission.MissionAchieved();
        throw new WonException();
    }

    /// <summary>The hero is on a checkpoint: on the last one again, so that those ahead of him stay in their places.</summary>
    private void ReachCheckpoint()
    {
        if ((game.Mission.currentCheckPoint ?? game.World.FindAll<MissionCheckPoint>().Where(static point => !point.indicator)
            .MinBy(point => Vector2.Distance(point.Node.Place, game.Hero.Node.Place))) is not { } point)
            return;
        point.Node.Place = game.Hero.Node.Place + Vector2.UnitY;
        point.finished = false;
        point.Node.Active = true;
    }
}

/// <summary>The player has left the mission and come back: at its last checkpoint, or at its beginning.</summary>
internal sealed class LeftException(bool isResumed) : Exception
{
    public bool IsResumed => isResumed;
}

/// <summary>The mission was won before the player's plan was finished.</summary>
internal sealed class WonException : Exception;
