/*
 * Plays a mission and checks the hint line that StabHint shows: when it appears, that it stays
 * away after the first time, and how it names the button. Stand drives the first test frame by
 * frame, while the second places a guard and turns on the stab button itself. Both look the line
 * up on the running stage, which Dispose ends after the test.
 */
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
        // Adds to the half second before: still hidden after 0.5 s in the pose, shown by 1.5 s.
        Stand(behind: true, 1);
        Assert.True(line.Active);
        // A short break, so that the next 2 s are a new wait, long enough for the line if it could
        // come twice.
        Stand(behind: false, 0.1f);
        Stand(behind: true, 2);
        Assert.False(line.Active);
    }

    [Theory]
    [InlineData(Constants.KNIFE, "FIST")]
    [InlineData(Constants.GUN, "BOOT")]
    public void At_an_edge_the_line_names_what_the_button_shows(string weapon, string shown)
    {
        LocalizationManager.Instance.LoadLanguage("en");
        stage.Play("Level3", 3);
        DialogueController.instance!.DismissDialogue(false);
        stage.Walk(FieldStage.Site);
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, FieldStage.Site + new Vector2(6, 0), left: false);
        FieldStage.Box(FieldStage.Site + new Vector2(9, 0), new(1, 4), Layers.Clinging);
        stage.Mission.playerController!.UpdateSelectedWeapon(weapon);
        stage.Wait(0.02f);
        guard.On = false;
        guard.isVisible = guard.isPlayerVisible = guard.canSeePlayer = stage.Mission.playerController.IsSneakWalking = true;
        guard.EnableStabButton(StabIndex.FromBehind);
        stage.Wait(1.5f);
        Node line = stage.World.FindFirst<StabHint>()!.sheet;
        Assert.True(line.IsShown);
        Assert.Contains(shown, line.GetBelow<Label>()!.Text);
    }

    /// <summary>
    /// Sets the pose again before each frame, so that the frame starts from it whatever the last
    /// one left there.
    /// </summary>
    private void Stand(bool behind, float seconds)
    {
        for (float time = 0; time < seconds; time += 0.02f)
        {
            stage.Mission.playerController!.inStealthAttackPose = behind;
            stage.World.Frame(0.02f);
        }
    }
}
