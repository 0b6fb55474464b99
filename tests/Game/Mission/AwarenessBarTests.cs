/*
 * Checks two timed pieces of the mission display: the awareness bar, which fills, reports and
 * removes itself, and the closing banner, after which the mission counts as completed.
 */
namespace Velbrand.Tests;

public sealed class AwarenessBarTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_bar_fills_while_the_world_moves_reports_once_and_disappears()
    {
        stage.Play("Level4", 4);
        ProgressBar bar = stage.World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/AwarenessBar")!.Build().Get<ProgressBar>()!;
        int told = 0;
        bar.OnEventTriggered += _ => told++;
        stage.Wait(1);
        // Half full after one second, so it takes about two. The pause adds nothing, and 1.2
        // seconds more bring it past the end.
        Assert.InRange(bar.progressBar.Material.Fill, 0.45f, 0.55f);

        stage.Mission.timeManager.Pause(this);
        stage.Wait(3);
        Assert.Equal((0, false), (told, bar.Gone));

        stage.Mission.timeManager.Resume(this);
        stage.Wait(1.2f);
        Assert.Equal((1, true), (told, bar.Gone));
    }

    [Fact]
    public void The_banner_of_the_end_closes_and_lets_the_result_follow()
    {
        stage.Play("Level4", 4);
        stage.World.Resources.Load<Template>("Prefabs/Panels/MissionFinished")!.Build(parent: stage.Mission.mainDriver!.canvas.Node);
        stage.Wait(3.5f);
        // Checked on both sides of the moment: not completed after 3.5 seconds, completed by 4.5.
        Assert.False(stage.Mission.missionCompleted);
        stage.Wait(1);
        Assert.True(stage.Mission.missionCompleted);
    }
}
