namespace Velbrand.Bots;

/// <summary>A player in the menus: he presses visible buttons as soon as nothing covers them, and reads texts.</summary>
public sealed class MenuPlayer(PlayedGame game)
{
    /// <summary>How long the player waits for a button: a change of scenes takes about eight seconds.</summary>
    private const float Patience = 30;

    private readonly Hand hand = new(game, 1);

    /// <summary>Taps a button.</summary>
    /// <param name="name">Its object's name; where several have the same one, with the objects above it: "music/switch".</param>
    public void Press(string name)
    {
        Vector2? place = null;
        for (double end = game.Now + Patience; game.Now < end; game.Frame())
        {
            // Waits until the button no longer moves.
            Vector2? last = place;
            place = Reachable(name)?.Node.Area!.ScreenMiddle;
            if (place is not { } point || place != last)
                continue;
            hand.Tap(point);
            return;
        }
        throw new StuckException($"wants to press {name}: {Obstacle(name)}");
    }

    /// <summary>Pages through a row of cards.</summary>
    public void TurnTo(CarouselScroll row, int place)
    {
        while (row.currentIndex != place)
        {
            Press((row.currentIndex < place ? row.rightButton : row.leftButton)!.Node.Name);
            game.Wait(0.5f);
        }
    }

    /// <summary>Whether a button can be pressed now.</summary>
    public bool Offers(string name) => Reachable(name) is not null;

    /// <summary>All that can be pressed now.</summary>
    public IEnumerable<Button> Offered => game.World.FindAll<Button>().Where(button => button is { Interactable: true, Node.Area: { } area }
        && game.IsInWindow(area.ScreenMiddle) && IsOnTop(button));

    /// <summary>The text on the screen; null when it is not visible.</summary>
    public string? Read(string name) =>
        game.World.FindAll<Label>().Find(label => label.Node.IsShown && IsNamed(label.Node, name))?.Text;

    /// <summary>Whether something can be seen.</summary>
    public bool Sees(string name) => game.World.FindAll<Area>().Exists(area => area.Node.IsShown && IsNamed(area.Node, name));

    private Button? Reachable(string name) => game.World.FindAll<Button>().Find(button => button.Interactable && IsNamed(button.Node, name)
        && IsOnTop(button));

    private bool IsOnTop(Button button) => At(button)?.GetAbove<Button>() == button;

    private string Obstacle(string name)
    {
        if (game.World.FindAll<Button>().Find(button => IsNamed(button.Node, name)) is not { } button)
            return "there is none";
        return button.Interactable ? $"{At(button)} lies on it" : "it is switched off";
    }

    private Node? At(Button button) => game.World.Interface.At(button.Node.Area!.ScreenMiddle);

    private static bool IsNamed(Node node, string name)
    {
        string[] path = name.Split('/');
        Node? at = node.Name == path[^1] ? node : null;
        for (int i = path.Length - 2; at is not null && i >= 0; i--)
            do
                at = at.Parent;
            while (at is not null && at.Name != path[i]);
        return at is not null;
    }
}
