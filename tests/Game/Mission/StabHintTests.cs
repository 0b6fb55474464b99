namespace Velbrand.Tests;

public sealed class StabHintTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_player_who_waits_behind_a_guard_is_shown_once_what_to_do()
    {
        stage.Play("Level3", 3);
        DialogueController.instance!.DismissDialogue(false);
        Node line = stage.World.FindFirst<StabHint>()!.sheet;
        Stand(behind: true, 0.5f);
        Assert.False(line.Active);
        Stand(behind: true, 1);
        Assert.True(line.Active);
        Stand(behind: false, 0.1f);
        Stand(behind: true, 2);
        Assert.False(line.Active);
    }

    private void Stand(bool behind, float seconds)
    {
        for (float time = 0; time < seconds; time += 0.02f)
        {
            stage.Mission.playerController!.inStealthAttackPose = behind;
            stage.World.Frame(0.02f);
        }
    }
}
