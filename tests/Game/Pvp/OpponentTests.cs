/*
 * Checks that bot raids played one after another without a server each bring a guest of another
 * name.
 */
namespace Velbrand.Tests;

public sealed class OpponentTests : IDisposable
{
    private readonly MainMenuStage menu = new(SceneNames.BaseBuilder);

    public void Dispose() => menu.Dispose();

    [Fact]
    public void Without_a_server_somebody_else_is_at_home_after_each_raid()
    {
        PVPController raids = GameManager.Instance.AddComponent<PVPController>();
        raids.RefreshBotsList();
        HashSet<string> met = [];
        // Six raids, with 5 to 10 attacks won; the set drops repeated names, so six entries mean
        // no repeat.
        for (menu.Player.attacksWon = 5; menu.Player.attacksWon < 11; menu.Player.attacksWon++)
        {
            raids.PerformBotGamePlay();
            met.Add(raids.currentGuestName);
        }
        Assert.Equal(6, met.Count);
    }
}
