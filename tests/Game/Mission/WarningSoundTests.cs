namespace Velbrand.Tests;

/// <summary>Warnings that the player must not miss can be heard too.</summary>
public sealed class WarningSoundTests
{
    private static bool IsHeard(World world, string clip) => world.FindAll<SoundSource>().Any(s => s is { IsPlaying: true, Volume: > 0 } && s.Clip?.Name == clip);

    [Fact]
    public void Being_seen_is_heard_in_the_same_frame()
    {
        using var stage = new MissionStage();
        stage.Play("Level3", 3);
        Assert.False(IsHeard(stage.World, "sfx_detected"));
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        Assert.True(IsHeard(stage.World, "sfx_detected"));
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
        if (clock == "mission")
            stage.Mission.timeManager.AddTimer(12, static () => { }, displayText: driver.levelCountdown);
        driver.selfDestructionModeTime = 12;
        if (clock == "base")
            driver.ShowLevelShutDownTimer();
        int heard = 0;
        bool wasHeard = false;
        for (float left = 14; left >= 0; left -= 0.02f)
        {
            if (clock == "turn")
                driver.UpdateCombatTimerText(left);
            stage.World.Frame(0.02f);
            bool isHeard = IsHeard(stage.World, "sfx_clock_tick");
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

        stage.Wait(2);
        guard.isVisible = false;
        guard.SetEnemyState(EnemyState.Search);
        Assert.False(IsHeard(stage.World, "sfx_enemy_search"));
    }

    [Theory]
    [InlineData(-20, true)]
    [InlineData(-60, false)]
    public void A_guard_who_walks_is_heard_from_near(float behind, bool isHeard)
    {
        using GuardStage stage = Floor();
        EnemyPatrol guard = stage.Guard(100, walks: true);
        guard.isVisible = true;
        stage.PutHero(100 + behind);
        int heard = 0;
        for (int i = 0; i < 50; i++)
        {
            stage.Wait(0.02f);
            heard += IsHeard(stage.World, "sfx_enemy_step") ? 1 : 0;
        }
        Assert.Equal(isHeard, heard > 0);
    }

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
