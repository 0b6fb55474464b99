namespace Velbrand;

/// <summary>What the screen shows of a run: the floor, how far below the gas is, the doors of the lift, and at first what taps do.</summary>
public sealed class TowerHud : Component
{
    private const float DoorTime = 0.25f, JumpTime = 0.1f, JumpSize = 1.3f;
    private const float GasWidth = 236, GasPerFloor = 39;
    private const int Beginner = 4;

    /// <summary>Until then, a tap is still meant for the button that has led here, and nobody has read the hints.</summary>
    private const float ReadingTime = 1;

    [ThreadStatic] private static TowerHud? instance;

    public Label floorNumber = null!;
    public Node floorGas = null!;
    public Area liftLeft = null!, liftRight = null!;

    /// <summary>Pulses while the gas is one floor below the hero.</summary>
    public Node alarm = null!;
    public Node gasWarning = null!;

    /// <summary>What a tap on that side does. The hint disappears when the player has done it.</summary>
    public Node jumpHint = null!, shootHint = null!, strip = null!;

    /// <summary>Follows the first leap, and stays on that floor until he has turned one.</summary>
    public Node somersaultHint = null!;

    private bool hasWarned;
    private int shown;

    public static TowerHud? Instance => instance is { Gone: false } ? instance : null;

    /// <summary>The lift's doors are drawn below the other controls.</summary>
    public static void Build(MainDriver driver)
    {
        if (driver.World.Resources.Load<Template>("Prefabs/Screens/TowerHud")?.Build(parent: driver.Node) is { } hud)
            hud.SiblingIndex = driver.HudPanel.SiblingIndex;
    }

    public override void Created()
    {
        instance = this;
        strip.Active = Tower.Record < Beginner;
        InputController.OnSingleTap += Learn;
    }

    public override void EachFrame()
    {
        if (LevelManager.Instance?.qvPlayerController is { IsInSomersault: true })
            somersaultHint.Active = false;
        strip.Active &= jumpHint.Active || shootHint.Active || somersaultHint.Active;
    }

    public override void Destroyed()
    {
        InputController.OnSingleTap -= Learn;
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    public void ShowFloor(int floor)
    {
        floorNumber.Number = floor;
        if (floor > shown && shown > 0)
        {
            floorNumber.Node.Scale = new(JumpSize, JumpSize, 1);
            floorNumber.Node.ScaleTo(Vector3.One, JumpTime);
        }
        shown = floor;
    }

    /// <param name="floors">Floors between the hero and the gas.</param>
    public void ShowGas(float floors)
    {
        float width = Math.Clamp(GasWidth - GasPerFloor * floors, 0, GasWidth);
        floorGas.Area!.Size = floorGas.Area.Size with { X = width };
        bool isNear = floors < 1;
        if (alarm.Active != isNear)
            alarm.Active = isNear;
        if (!isNear || hasWarned)
            return;
        const float shownFor = 2.5f;
        hasWarned = gasWarning.Active = true;
        Later(shownFor, HideWarning);
    }

    public void CloseDoors()
    {
        MoveDoors(0);
        // Whoever does without somersaults has read it by now.
        somersaultHint.Active = false;
    }

    public void OpenDoors() => MoveDoors(-0.5f);

    /// <summary>By shares of the picture: open doors stay outside it when the window gets wider.</summary>
    /// <param name="left">The left side of the left door.</param>
    private void MoveDoors(float left)
    {
        liftLeft.AnchorTo(new(left, 0), new(left + 0.5f, 1), DoorTime).Ease(Ease.Linear);
        liftRight.AnchorTo(new(0.5f - left, 0), new(1 - left, 1), DoorTime).Ease(Ease.Linear);
    }

    private void HideWarning() => gasWarning.Active = false;

    private void Learn(Vector2 place)
    {
        // In the lift a tap does nothing.
        if (Tower.Instance is not { Time: > ReadingTime, IsRiding: false })
            return;
        if (place.X > World.Screen.Size.X / 2)
            shootHint.Active = false;
        else if (jumpHint.Active)
            (jumpHint.Active, somersaultHint.Active) = (false, true);
    }
}
