namespace Velbrand;

/// <summary>A small computer on a wall that opens and closes laser doors. A tap starts its hack; the hero need not stay.</summary>
public sealed class ComputerHack : Component
{
    private const float HackTime = 2, BlinkTime = 0.7f;

    public EventSource? eventSource;
    /// <summary>Materials of the computer's screen.</summary>
    public Material[] effectedMaterials = [];
    public bool toggleColor;
    /// <summary>Has the bar. Without it the hack never ends.</summary>
    public Node? healthBar;

    private Node? redScreen;

    /// <summary>The computer is hacked; carries its object.</summary>
    public event Action<Node>? OnHackCompleted;

    public override void FirstFrame()
    {
        eventSource?.OnEventTriggered += OnEventTriggered;
        eventSource?.SetAnimTriggers(ClickableType.kActionHackSystem);
        Paint(Colour.White);
    }

    public void OnEventTriggered(object sender)
    {
        Sound.Play("sfx_hacking");
        if (healthBar is not { Active: false } || healthBar.Get<HealthBar>() is not { } bar)
            return;
        bar.OnEventTriggered += OnHackAnimCompleted;
        bar.ShowLoadingBar(HackTime);
    }

    public void OnHackAnimCompleted(object sender)
    {
        OnHackCompleted?.Invoke(Node);
        ShowDoor(isOpen: true);
    }

    /// <summary>Its first picture is the red screen; the one below it shows that the way is free.</summary>
    public void ShowDoor(bool isOpen)
    {
        redScreen ??= Node.GetBelow<PictureRenderer>()?.Node;
        redScreen?.Active = !isOpen;
    }

    /// <summary>Has no effect: the terminals need no lesson.</summary>
    public void ShowTutorialStep()
    {
    }

    /// <summary>The screen blinks from now on.</summary>
    public void UpdateColor()
    {
        Paint(toggleColor ? Colour.White : new Colour(0, 0, 1));
        toggleColor = !toggleColor;
        Later(BlinkTime, UpdateColor);
    }

    private void Paint(Colour colour)
    {
        foreach (Material material in effectedMaterials)
            material.Colour = colour;
    }
}
