/*
 * Starts a stab from behind, breaks in on it at a chosen moment and checks that the game recovers.
 * Stab prepares the field and leaves the guard in the middle of being stabbed. Cases combines
 * kinds of guard, interruptions and moments, and the main test looks the interruption up by its
 * name and runs it. Recovery means that the guard has left the melee, the camera shows the hero at
 * normal size and the player can act, all at the same time. A second test quits to the main menu
 * from the same situation.
 */
namespace Velbrand.Tests;

/// <summary>The hero takes a guard from behind. Whatever comes between, the camera goes back to the hero, and the player can act.</summary>
public sealed class CloseUpTests
{
    /// <summary>Each kind answers in clips of its own.</summary>
    private static readonly string[] victims = ["Enemy", "HadrikEnemy", "OslanSkin1", "BazookaSkin1", "Thessin", "Vantrel"];

    /// <summary>The camera is on its way; the hero strikes; the guard falls or turns round.</summary>
    private static readonly float[] moments = [0.04f, 0.4f, 1.2f];

    /// <summary>
    /// The actions are kept under names because the test data carry only the text, which also makes
    /// a failing case readable. Each action gets the stage, the guard being stabbed and his
    /// comrade, in that order.
    /// </summary>
    private static readonly Dictionary<string, Action<FieldStage, EnemyPatrol, EnemyPatrol>> interruptions = new()
    {
        ["a bullet kills the guard"] = static (_, guard, _) => guard.CheckAndDie(new(1_000_000) { Clip = DeathClip.Gun }),
        ["a load crushes the guard"] = static (_, guard, _) => guard.HitByShootProp(),
        ["the guard burns"] = static (_, guard, _) => guard.ApplyBurn(1),
        ["a mine fells the guard"] = static (_, guard, _) => guard.HitByCufflinkMine(1, guard.Node.Position, Constants.CUFFLINK_MINE),
        ["a dart hits the guard"] = static (_, guard, _) => guard.InjectedByPoisonDart(),
        ["a comrade kicks the hero"] = static (_, _, comrade) =>
        {
            comrade.isPlayerVisible = true;
            comrade.KickPlayer(false);
        },
        ["a bullet hits the hero"] = static (stage, _, _) => stage.Hero.CheckAndDie(new(1) { Staggers = true }),
        ["a film"] = static (stage, _, _) =>
        {
            stage.Mission.mainDriver!.PlayVideo("L9_2");
            // The film must be running before it is skipped, so the action waits for it.
            stage.WaitFor(() => stage.Mission.mainDriver.showingCutscene);
            stage.Mission.mainDriver.SkipVideoAction();
        },
        ["a retry"] = static (stage, _, _) =>
        {
            // The damage equals his remaining lives, so the hero dies. A second passes before the
            // retry, which therefore starts from a finished death.
            stage.Hero.CheckAndDie(new(stage.Hero.GetPlayerLifes()) { Staggers = true });
            stage.Wait(1);
            stage.Retry();
        },
    };

    public static TheoryData<string, string, float> Cases
    {
        get
        {
            // Six victims, nine interruptions and three moments give 162 cases; a new entry in any
            // of the lists multiplies with the others.
            var cases = new TheoryData<string, string, float>();
            foreach (string victim in victims)
                foreach (string what in interruptions.Keys)
                    foreach (float moment in moments)
                        cases.Add(victim, what, moment);
            return cases;
        }
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void Whatever_comes_between_a_stab_from_behind_the_player_sees_the_hero_and_can_act(string victim, string what, float moment)
    {
        using var stage = new FieldStage(400);
        // The comrade stands at -6 and the guard at 6, on either side of the middle. Stab ends
        // with the blow already under way, so the waiting time below counts from its start.
        EnemyPatrol comrade = stage.Guard(-6, left: false), guard = Stab(stage, victim);
        // He is entered in the controller's list by hand, so that he takes part in the fight.
        stage.Mission.enemyController.enemiesList.Add(comrade);
        stage.Wait(moment);
        interruptions[what](stage, guard, comrade);
        // The conditions must hold in the same frame within 8 seconds; one after another would not
        // do.
        stage.WaitFor(() => !guard.meleeAttackMode && SeesHero(stage) && CanAct(stage), 8);
    }

    [Theory]
    [InlineData(0.04f), InlineData(0.4f), InlineData(1.2f)]
    public void Whoever_quits_during_a_stab_from_behind_leaves_without_a_fault(float moment)
    {
        using var stage = new FieldStage(400);
        Stab(stage, "HadrikEnemy");
        stage.Wait(moment);
        // Quitting goes through the pause screen, so the game is paused first.
        stage.Mission.mainDriver!.PauseGame();
        stage.Mission.mainDriver.pauseScreen!.ProceedWithQuit(isQuit: true, isBackButton: false);
        stage.WaitFor(() => stage.World.Scenes.Active.Name == SceneNames.MainMenu, 10);
    }

    private static EnemyPatrol Stab(FieldStage stage, string victim)
    {
        // The field is outside the level, and out of the picture the guards would sleep.
        CameraController view = stage.Mission.cameraController!;
        view.extents = null;
        view.Snap();
        stage.Mission.TakeSnapshot();
        // Health is so high that ordinary wounds kill neither of them. Interruptions meant to kill
        // use a million points or the hero's full lives.
        stage.Hero.lifes = stage.Hero.totalLives = 100_000;
        EnemyPatrol guard = stage.Guard(6, left: false, victim);
        guard.propertiesComponent.lives = 100_000;
        // The index is set before the click, because the click starts the kind of stab that it
        // names.
        guard.stabIndex = StabIndex.FromBehind;
        guard.stabButton!.OnClicked();
        // Without this check a stab that never began would pass for one that was survived.
        Assert.True(stage.Hero.IsKillingQuietly(guard));
        return guard;
    }

    private static bool SeesHero(FieldStage stage)
    {
        Box seen = stage.Mission.mainDriver!.mainCamera!.View;
        // The distance from the middle of the picture is a share of its size, so 0.5 is the
        // border. In a view 100 wide, a hero 40 off the middle gives 0.4 and counts as seen; one
        // 46 off does not.
        Vector2 way = Vector2.Abs(stage.Hero.Node.Place - seen.Centre) / seen.Size;
        // A view of more than 25 in height rules out the close look, in which the hero would be in
        // the picture too.
        return way is { X: < 0.45f, Y: < 0.48f } && seen.Size.Y > 25 && !stage.Mission.cameraController!.IsRoaming();
    }

    /// <summary>In a fight the world may wait for him.</summary>
    private static bool CanAct(FieldStage stage) => stage.Hero.deed is OnFoot && stage.Mission.inputController.IsEnabled
        && (stage.Hero.CanPlayerMoveUsingJoystick() || stage.Mission.enemyController.Turn.IsHeros);
}
