/*
 * Checks how the offer to revive a dying hero ends, once paid with badges and once left to expire.
 * The constructor brings the stage to an open offer, and xUnit runs it anew before each test. The
 * tests then press the button, let stage time pass and compare badges, life and flags.
 */
namespace Velbrand.Tests;

public sealed class ReviveTests : IDisposable
{
    private readonly MissionStage stage = new();

    public ReviveTests()
    {
        stage.Play("Level2", 2);
        stage.SendGuardsAway();
        Hero.lifes = 400;
        stage.Manager.CheckForPlayerRevive();
        // Asking again while the offer is open must not stack a second one, which Assert.Single
        // checks below.
        stage.Manager.CheckForPlayerRevive();
        stage.Wait(1);
    }

    private PlayerControl Hero => stage.Mission.playerController!;

    private ReviveAlertView? Offer => stage.World.FindFirst<ReviveAlertView>();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Three_badges_bring_the_hero_back()
    {
        Assert.Single(stage.World.FindAll<ReviveAlertView>());
        stage.Player.badges = 3;
        Offer!.RevivePressed();
        stage.Wait(0.1f);
        Assert.Equal((0, 400 + stage.Manager.owDataHolder.masterValues!.revive, false), (stage.Player.badges, Hero.lifes, stage.Manager.checkingRevive));
        Assert.Null(Offer);
    }

    [Fact]
    public void Without_badges_the_time_runs_out()
    {
        stage.Player.badges = 2;
        Offer!.RevivePressed();
        Assert.NotNull(stage.Manager.uiManager.alertController.CurrentAlert);
        Assert.InRange(Offer!.timeRemaining, 58, 60);
        // The refused press leaves the clock running from about 60, so 61 seconds outlast it.
        stage.Wait(61);
        Assert.Null(Offer);
        Assert.Equal((2, 100, false), (stage.Player.badges, Hero.lifes, Hero.reviveAvailable));
    }
}
