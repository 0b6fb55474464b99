/*
 * Presses menu buttons through a simulated hand and gathers the names of those whose click ran
 * without any interface sound. Each round takes from Next the reachable button with the lowest
 * count in pressed, so the choice drifts towards what has not been tried yet.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>Looks into everything outside of missions: each press goes to the button that was pressed least.</summary>
public sealed class HeardButtonsTests : PlayedProgram
{
    private const int Presses = 150;

    private readonly Dictionary<string, int> pressed = [];

    [Fact]
    public void Whatever_he_presses_in_the_menus_is_heard()
    {
        StartProgram();
        LetHimHaveComeFar();
        WaitForMenu();
        var hand = new Hand(game, 1);
        List<string> silent = [];
        for (int i = 0; i < Presses; i++)
        {
            // With nothing to press, going back uses up a round.
            if (Next() is not { } button)
            {
                game.World.Touches.PressBack();
                game.Wait(1);
                continue;
            }
            string name = NameOf(button);
            pressed[name] = pressed.GetValueOrDefault(name) + 1;
            bool isClicked = false, isHeard = false;
            button.Clicked.Add(() => isClicked = true);
            void Listen() => isHeard |= AudioSources.Instance.uiAudio.Exists(static source => source.IsPlaying);
            // The wait comes before listening, since a sound left over from the last press would
            // count for this one.
            game.Wait(1);
            game.Framed += Listen;
            hand.Tap(button.Node.Area!);
            game.Framed -= Listen;
            if (isClicked && !isHeard)
                silent.Add(name);
        }
        Assert.Empty(silent);
        // Fewer than 40 names means that he got stuck, and an empty list would prove little.
        Assert.InRange(pressed.Count, 40, Presses);
    }

    /// <summary>Not the one that begins a mission.</summary>
    private Button? Next() => game.World.FindAll<Button>()
        .Where(button => button is { Interactable: true, Node.Area: { } area } && button.Node.Name != "startButton"
            && game.World.Interface.At(area.ScreenMiddle)?.GetAbove<Button>() == button)
        .MinBy(button => pressed.GetValueOrDefault(NameOf(button)));

    /// <summary>
    /// Buttons that share these three names share one count.
    /// </summary>
    private static string NameOf(Button button) => $"{button.Node.Parent?.Parent?.Name}/{button.Node.Parent?.Name}/{button.Node.Name}";
}
