namespace Velbrand;

/// <summary>
/// The icon that floats over something in the world and offers an action. It is tapped, or used by the action button while the hero
/// stands near. Nothing happens while the hero is busy. Needs a collider on the layer "SpriteButton" to be found by a finger.
/// </summary>
public sealed class Clickable : Component
{
    /// <summary>The icon's two looks; the owner sets them on the picture.</summary>
    public Sprite? deactivatedSprite, activatedSprite;

    public bool autoToggleState;
    /// <summary>Whether the icon can be used while a lesson runs.</summary>
    public bool CanClickableInTrigger;
    /// <summary>Shows the picture, which the action button copies.</summary>
    public Node? iconSprite;
    public bool interactionEnabled;
    /// <summary>The lift stop that owns the icon.</summary>
    public ElevatorStop? elevatorStopSource;
    public ClickableType clickType;

    /// <summary>A press on the action button may mean this icon while it shows.</summary>
    internal bool IsForButton { get; set; } = true;

    /// <summary>The icon may show beside the one for which the action button stands.</summary>
    internal bool HasRoom => Button?.CurrentClickableObject is not { } offered || offered == this
        || SingleActionController.HasRoom(clickType, beside: offered.clickType);

    private double lastClick = double.NegativeInfinity, lastUse = double.NegativeInfinity;

    /// <summary>Carries the icon's own object.</summary>
    public event Action<Node>? OnClick;

    /// <summary>The camera of the mission; it turns screen points into places.</summary>
    internal static Camera? View => LevelManager.Instance?.mainDriver?.mainCamera;

    private static PlayerControl? Hero => LevelManager.Instance?.playerController;

    private static SingleActionController? Button => LevelManager.Instance?.singleActionController;

    public override void Created() => interactionEnabled = true;

    public override void Enabled() => Button?.Add(this);

    public override void Disabled() => Button?.Remove(this);

    /// <summary>The icon under a point of the screen; null when there is none or the interface covers it.</summary>
    public static Clickable? GetClickableAtPosition(Vector2 screenPoint)
    {
        if (Utility.IsUIObject(screenPoint) || View is not { } camera)
            return null;
        PhysicsSpace physics = World.Current.Physics;
        Vector2 place = camera.ToWorld(screenPoint);
        Span<Hit> hits = new Hit[16];
        if (physics.Tap(place, Layers.SpriteButton, hits[..1]) > 0)
            return hits[0].Node.Get<Clickable>();
        foreach (Hit hit in hits[..physics.Tap(place, Layer.Everything, hits)])
        {
            if (hit.Node.Tag == Tags.SpriteButton)
                return hit.Node.Get<Clickable>();
        }
        return null;
    }

    /// <summary>A finger tapped the icon.</summary>
    public void OnClicked()
    {
        if (OnClick is null || Hero?.CanPlayerMoveUsingJoystick() is false || IsSecondClick())
            return;
        if (World.Scenes.Active.Name != SceneNames.BaseBuilder)
            TapSound.Play();
        OnClick(Node);
    }

    /// <summary>The action button was pressed while it offered this icon.</summary>
    public void PerformClickAction()
    {
        if (Hero?.CanPlayerMoveUsingJoystick() is true && !IsSecondClick())
            OnClick?.Invoke(Node);
    }

    /// <summary>
    /// Whoever double-clicks everything, or taps until something happens, means one use: the next click would shut the door again, or let go of the
    /// crate. Taps that go on for longer count again, since the first one may have found the hero busy.
    /// </summary>
    private bool IsSecondClick()
    {
        double now = World.Time.SeenNow;
        bool isSecond = !clickType.IsAttack() && now - lastClick < Interface.DoubleClick && now - lastUse < Interface.Impatience;
        lastClick = now;
        if (!isSecond)
            lastUse = now;
        return isSecond;
    }

    public void CloseSelectAnim() => Node.Active = false;

    public void ElevatorIconOpened() => elevatorStopSource?.OpenIconAnimCompleted();

    // Owners call this when the icon changes; they set the picture themselves, so there is nothing to do.

    public void UpdateSprite()
    {
    }

    public void ResetSpriteState()
    {
    }

    public void UpdateActivatedSprite(bool status)
    {
    }

    public void CloseTriggerAnim()
    {
    }
}
