namespace Velbrand;

/// <summary>Shows once which keys replace the controls, to players who use a keyboard, and again with every reminder of the controls.</summary>
public sealed class KeyHints : Component
{
    private const string Seen = "KeysSeen";
    private const float Stay = 9, SlideTime = 0.2f;

    /// <summary>The sheet with the keys, each under its own name.</summary>
    public Node sheet = null!;

    private float left;
    private bool wereSeen;

    public override void Created()
    {
        wereSeen = Preferences.Player.Int(Seen) > 0;
        foreach (Node key in sheet.Children)
            if (Enum.TryParse(key.Name, out Key place) && key.GetBelow<Label>(hidden: true) is { } letter)
                letter.Text = place == Key.One ? "1 – 8" : Invariant.Upper(Keys.PrintedOn(place));
    }

    internal static void Forget() => Preferences.Player.Set(Seen, 0);

    public override void EachFrame()
    {
        // The tower needs only two keys, and explains them itself.
        if (!World.Keys.WereUsed || GameManager.Instance.isInfiniteLevel)
            return;
        if (!wereSeen)
        {
            wereSeen = true;
            left = Stay;
            Preferences.Player.Set(Seen, 1);
        }
        else if (DialogueController.instance is { showingControls: true })
            left = MathF.Max(left, SlideTime);
        // The alarm, a countdown and whoever speaks cover the hint, which waits until that is over.
        bool isCovered = LevelManager.Instance?.mainDriver
                is { playerDetectedText: { Active: true, Scale.Y: > 0 } } or { levelCountdown.Node.IsShown: true }
            || DialogueController.instance is { displaying: true };
        left -= isCovered ? 0 : World.Time.Delta;
        bool isShown = left > 0 && !isCovered;
        if (sheet.Active == isShown)
            return;
        sheet.Active = isShown;
        if (isShown)
            Slide();
    }

    private void Slide()
    {
        Area area = sheet.Area!;
        Node.Blend(-area.Width, 0, SlideTime, x => area.AnchoredPosition = new(x, 0));
    }
}
