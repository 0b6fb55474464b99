/*
 * Plays missions and small guard scenes and listens for named clips at the moments when the player
 * has to be warned: being seen, a clock running out, a guard's change of state, his steps, a
 * whistle. IsHeard looks through the sound sources of the world at one instant, so tests that wait
 * for a sound call it after every short step of time and count or remember the hits. The tests
 * with a single guard get their scene from Floor, the others play a whole level.
 */
namespace Velbrand.Tests;

/// <summary>Warnings that the player must not miss can be heard too.</summary>
public sealed class WarningSoundTests
{
    /// <summary>
    /// A source counts if it plays at a volume above zero and its clip has exactly this name, so
    /// sfx_enemy_step_soft is not taken for sfx_enemy_step.
    /// </summary>
    private static bool IsHeard(World world, string clip) => world.FindAll<SoundSource>().Any(s => s is { IsPlaying: true, Volume: > 0 } && s.Clip?.Name == clip);

    [Fact]
    public void Being_seen_is_heard_in_the_same_frame()
    {
        using var stage = new MissionStage();
        stage.Play("Level3", 3);
        Assert.False(IsHeard(stage.World, "sfx_detected"));
        // No frame runs between this line and the check, so setting the property must itself start
        // the sound.
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        Assert.True(IsHeard(stage.World, "sfx_detected"));
    }

    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(4, 2)]
    public void A_guard_who_soon_finds_the_hero_again_is_startled_once(float lostFor, int startled)
    {
        using var stage = new MissionStage();
        stage.Play("Level3", 3);
        stage.SendGuardsAway();
        PlayerControl hero = stage.Mission.playerController!;
        int heard = 0;
        for (int i = 0; i < 2; i++)
        {
            // Silences what is left from the first round; a clip still playing would be counted as
            // a second start.
            stage.World.FindAll<SoundSource>().Where(static s => s.Clip?.Name == "sfx_detected").ToList().ForEach(static s => s.Stop());
            hero.IsPlayerInCombatMode = true;
            heard += IsHeard(stage.World, "sfx_detected") ? 1 : 0;
            stage.Wait(0.2f);
            hero.IsPlayerInCombatMode = false;
            // Lost for 0.5 s, the hero is found again in silence; after 4 s the sound comes a
            // second time.
            stage.Wait(lostFor);
        }
        Assert.Equal(startled, heard);
    }

    [Theory]
    [InlineData("turn", 3)]
    [InlineData("mission", 10)]
    [InlineData("base", 10)]
    public void The_last_seconds_of_a_clock_are_heard_one_by_one(string clock, int ticks)
    {
        using var stage = new MissionStage();
        stage.Play("Level4", 4);
        stage.SendGuardsAway();
        MainDriver driver = stage.Mission.mainDriver!;
        // Three clocks, three ways to drive them: the mission clock is a timer of 12 s bound to
        // the countdown label, the base clock is given 12 s before it is shown, and the turn clock
        // is told its time in each pass of the loop.
        if (clock == "mission")
            stage.Mission.timeManager.AddTimer(12, static () => { }, displayText: driver.levelCountdown);
        driver.countdown.selfDestructionModeTime = 12;
        if (clock == "base")
            driver.ShowLevelShutDownTimer();
        int heard = 0;
        bool wasHeard = false;
        // About 700 frames of 0.02 s make 14 s, enough for a clock of 12 s to run out.
        for (float left = 14; left >= 0; left -= 0.02f)
        {
            if (clock == "turn")
                driver.UpdateCombatTimerText(left);
            stage.World.Frame(0.02f);
            bool isHeard = IsHeard(stage.World, "sfx_clock_tick");
            // Counts beginnings: a tick that lasts several frames is one, and a silent frame has
            // to lie between two ticks.
            heard += isHeard && !wasHeard ? 1 : 0;
            wasHeard = isHeard;
        }
        Assert.Equal(ticks, heard);
    }

    [Fact]
    public void A_guard_on_the_screen_is_heard_when_he_changes_his_mind()
    {
        using GuardStage stage = Floor();
        EnemyPatrol guard = stage.Guard(100);
        guard.isVisible = true;
        stage.PutHero(131);
        stage.Wait(0.1f);
        Assert.True(IsHeard(stage.World, "sfx_enemy_notice"));
        guard.SetEnemyState(EnemyState.Search);
        Assert.True(IsHeard(stage.World, "sfx_enemy_search"));
        guard.ResumeEnemyFromSearchState();
        Assert.True(IsHeard(stage.World, "sfx_enemy_calm"));

        // Gives the first search sound time to end, since the last check would hear that one too.
        stage.Wait(2);
        guard.isVisible = false;
        guard.SetEnemyState(EnemyState.Search);
        Assert.False(IsHeard(stage.World, "sfx_enemy_search"));
    }

    [Theory]
    [InlineData(-20, false, true)]
    [InlineData(-60, false, false)]
    [InlineData(-20, true, false)]
    public void A_guard_who_walks_is_heard_from_near_until_the_result_is_shown(float behind, bool isOver, bool isHeard)
    {
        using GuardStage stage = Floor();
        LevelManager.Instance!.missionCompleted = isOver;
        EnemyPatrol guard = stage.Guard(100, walks: true);
        guard.isVisible = true;
        // The offset is counted from the guard at 100: -20 puts the hero at 80, -60 at 40, out of
        // earshot.
        stage.PutHero(100 + behind);
        int heard = 0;
        // Listens after each frame for one second, as a step may begin and end between two checks
        // further apart.
        for (int i = 0; i < 50; i++)
        {
            stage.Wait(0.02f);
            heard += IsHeard(stage.World, "sfx_enemy_step") ? 1 : 0;
        }
        Assert.Equal(isHeard, heard > 0);
    }

    [Theory]
    [InlineData(FootstepSFXType.Soft, "sfx_enemy_step_soft")]
    [InlineData(FootstepSFXType.Snow, "sfx_enemy_step_snow")]
    public void A_guard_sounds_like_the_ground_he_walks_on(FootstepSFXType ground, string boot)
    {
        using GuardStage stage = Floor();
        var zone = new Node("ground") { Place = new(100, 10) };
        // The ground is 60 wide and the guard starts at its place, so that he is still on it after
        // a second and no hard step may be heard.
        zone.Add<BoxCollider>().Size = new(60, 20);
        zone.Add<FootstepsSFX>().surfaceType = ground;
        EnemyPatrol guard = stage.Guard(100, walks: true);
        guard.isVisible = true;
        stage.PutHero(80);
        int soft = 0, hard = 0;
        for (int i = 0; i < 50; i++)
        {
            stage.Wait(0.02f);
            soft += IsHeard(stage.World, boot) ? 1 : 0;
            hard += IsHeard(stage.World, "sfx_enemy_step") ? 1 : 0;
        }
        Assert.True(soft > 0);
        Assert.Equal(0, hard);
    }

    [Fact]
    public void The_whistle_is_heard_that_calls_the_dog_of_chapter_8()
    {
        using var stage = new MissionStage();
        stage.Play("Level8", 8);
        stage.SendGuardsAway();
        stage.Walk(new Vector2(612, 70));
        bool isHeard = false;
        // The moment of the whistle is left open: it may come at any time within 8 s, and the loop
        // ends at the first hit.
        for (float time = 0; time < 8 && !isHeard; time += 0.1f)
        {
            stage.Wait(0.1f);
            isHeard = IsHeard(stage.World, "sfx_whistle");
        }
        Assert.True(isHeard);
    }

    /// <summary>
    /// Builds a floor from 0 to 300 with walls at 10 and 290 and loads the mission's clips. The
    /// caller owns the stage and has to dispose of it.
    /// </summary>
    private static GuardStage Floor()
    {
        var stage = new GuardStage();
        stage.Floor(0, 300);
        stage.Wall(10);
        stage.Wall(290);
        stage.Room(10, 290);
        SoundManager.Instance.LoadAllAudioClipsFromPathToList("Mission");
        return stage;
    }
}
