namespace Velbrand;

/// <summary>What the hero has just found, and on a second page how it works. Taps lead through both.</summary>
public sealed class WeaponUnlockScreen : Component
{
    /// <summary>Seconds in which nobody can have read a page. A tap is still meant for the safe, which takes a while to open.</summary>
    private const float ReadingTime = 0.5f;

    private static readonly string[] chaptersWithoutHelp = ["L1", "L8", "L9", "L10"], alwaysExplained = [Constants.GUN, Constants.KNIFE, Constants.SHOE_KNIFE];

    public Image weaponImage = null!;
    public Label weaponText = null!, Headingtext = null!, WeaponTutorialText = null!, tutorialName = null!;

    /// <summary>The second page, and the pictures on it: one for each weapon.</summary>
    public Node WeponTutorialView = null!, tutorials = null!;
    public string codeReceived = "";

    /// <summary>The next tap closes the screen.</summary>
    private bool tutorialShown;

    /// <summary>How long the open page has been there.</summary>
    private float shown;

    /// <summary>The screen has closed; raised once.</summary>
    public event Action<WeaponUnlockScreen, string>? OnDismissAction;

    public void UpdateWeaponInfo(string code, string text, string heading)
    {
        TakeScreen();
        GameManager manager = GameManager.Instance;
        codeReceived = code;
        Node? tutorial = Weapons.Of(code)?.Help is { } name ? tutorials.Find(name) : null;
        tutorialShown = tutorial is null || manager.hardLevelSelected
            || (chaptersWithoutHelp.Contains(manager.currentLevelCode) && !alwaysExplained.Contains(code));
        tutorial?.Active = true;
        Headingtext.Text = Invariant.Upper(heading);
        weaponText.Text = tutorialName.Text = Invariant.Upper(text);
        WeaponTutorialText.Text = GetWeaponInfoForCode(code);
        weaponImage.Sprite = World.Resources.Load<Sprite>($"Sprites/Weapons/{code}_1");
    }

    public string GetWeaponInfoForCode(string code) => Invariant.Upper(GameConstants.GetWeaponInfoForCode(code));

    /// <summary>The button that leads on from the open page.</summary>
    public Button? WayOn => (WeponTutorialView.IsShown ? WeponTutorialView : Node).Get<Button>();

    /// <summary>The hero may die while the player reads: then the screen closes for the failure screen.</summary>
    public override void EachFrame()
    {
        shown += World.Time.RealDelta;
        if (LevelManager.Instance is { HasFailed: true })
            Node.Destroy();
    }

    public override void Destroyed() => Controls.LetGo(this);

    public void Dismiss()
    {
        if (shown < ReadingTime)
            return;
        if (!tutorialShown)
        {
            WeponTutorialView.Active = tutorialShown = true;
            // The second page fades in, and both name the weapon.
            weaponImage.Node.Parent?.Active = false;
            shown = 0;
            return;
        }
        DialogueController.instance?.EnableHUD();
        OnDismissAction?.Invoke(this, codeReceived);
        OnDismissAction = null;
        Node.Destroy();
    }

    /// <summary>The screen also covers a running dialogue, which ends behind it, and the hero, who must not walk on unseen.</summary>
    private void TakeScreen()
    {
        Controls.TakeMoves(this);
        if (MainCanvas.MainCanvasInstance is { } canvas)
            Node.Attach(canvas.Node);
        DialogueController.instance?.SkipTyping();
    }
}
