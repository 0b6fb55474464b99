namespace Velbrand;

/// <summary>
/// The player's other hand. While a key is held, a finger lies on the control that it stands for: so a key does what a finger does
/// there, and nothing where a finger would reach something else.
/// </summary>
public sealed class Keyboard : Component
{
    /// <summary>How far the stick is pushed, and how far it moves in a frame, in units of the interface.</summary>
    private const float Reach = 100, Pace = 35;

    /// <summary>Seconds to wait for the weapon bar to open.</summary>
    private const float Patience = 1;

    private const long FirstFinger = long.MinValue / 2, StickFinger = FirstFinger - 1, BarFinger = FirstFinger - 2;

    private readonly List<(Key Key, Vector2 Place)> pressed = [];

    /// <summary>The stick: its rest position, and the finger's distance from there. Null: not held.</summary>
    private Vector2? rest;
    private float pushed;

    /// <summary>The weapon to select, and until when to look for its button.</summary>
    private int? weapon;
    private double weaponUntil;

    /// <summary>The weapon bar was tapped for this and is about to open: another tap would close it again.</summary>
    private bool isBarOpening;

    /// <summary>The player was writing in the last picture: the key that ends it confirms what was written, and nothing else.</summary>
    private bool wasWriting;

    private static LevelManager? Mission => LevelManager.Instance;

    private static MainDriver? Driver => Mission?.mainDriver;

    private static DialogueController? Talk => DialogueController.instance;

    private static bool IsFilmOn => GameManager.Instance is { IsSplashLoadingCompleted: false } || Driver is { showingCutscene: true };

    public override void EachFrame()
    {
        for (int i = pressed.Count - 1; i >= 0; i--)
            if (!World.Keys.Held.Contains(pressed[i].Key))
            {
                World.Touches.Up(FirstFinger + (int)pressed[i].Key, pressed[i].Place);
                pressed.RemoveAt(i);
            }
        // While the player types, keys are text.
        bool isWriting = World.Interface.Focus is not null;
        if (!isWriting)
            foreach (Key key in World.Keys.WentDown)
                Press(key);
        PushStick(isWriting ? Vector2.Zero : Way());
        ReachForWeapon();
    }

    public override void LateFrame() => wasWriting = World.Interface.Focus is not null;

    private Vector2? PlaceOf(Key key) => key switch
    {
        Key.Enter or Key.NumpadEnter => wasWriting ? Confirmation() : BrightButton() ?? GoOn(),
        Key.Space or Key.E => MiddleOf(Driver?.allInOneButton) ?? GoOn() ?? Thumb(0.25f) ?? Struggle,
        Key.G => MiddleOf(Driver?.arButton),
        // In the tower each half of the screen has its keys. Most players try the space bar for a leap, or up.
        Key.A or Key.Left or Key.W or Key.Up => Thumb(0.25f),
        Key.D or Key.Right => Thumb(0.75f),
        _ => null,
    };

    /// <summary>The button for what was written. Whoever has only written his name for another computer still has to choose a code.</summary>
    private Vector2? Confirmation() => MiddleOf(World.FindFirst<ProfileNameScreen>()?.okButton)
        ?? (World.FindFirst<LinkPanel>() is { code.Text.Length: > 0 } link ? MiddleOf(link.connect) : null);

    /// <summary>The one thing to do next; null where several stand out. Whoever presses a key to go on does not mean to pay.</summary>
    private Vector2? BrightButton()
    {
        Sprite? bright = World.Resources.Load<Sprite>("Art/interface/button");
        Vector2? only = null;
        foreach (Button button in World.FindAll<Button>())
            if (button.Node.Get<Image>()?.Sprite == bright && MiddleOf(button) is { } place && !HasPrice(button))
            {
                if (only is not null)
                    return null;
                only = place;
            }
        return only;
    }

    /// <summary>A price has its currency beside it.</summary>
    private bool HasPrice(Button button)
    {
        Sprite? badge = World.Resources.Load<Sprite>("Sprites/UIIcons/Badge"), intel = World.Resources.Load<Sprite>("Sprites/UIIcons/Intel");
        return button.Node.GetAllBelow<Image>().Exists(picture => picture.Sprite is { } shown && (shown == badge || shown == intel));
    }

    /// <summary>"Tap fast!": the button has nothing to offer to a hero whom a dog holds, but each tap on it counts.</summary>
    private static Vector2? Struggle => Mission?.playerController is { isDogDeathTriggered: true } ? Driver?.allInOneButton.Node.Area?.ScreenMiddle : null;

    /// <summary>
    /// The icon in the world for which the action button stands. The last fight of chapter 1 is explained without the button; as soon as the player may
    /// leap, a key is no longer meant for the text.
    /// </summary>
    private static Vector2? IconWithoutButton => Mission is
        {
            mainDriver.allInOneButton.Node.IsShown: false, inputController.MovementEnabled: true, singleActionController.CurrentClickableObject: { } icon,
        }
        && Clickable.View?.ToScreen(icon.Node.Place) is { } place && Clickable.GetClickableAtPosition(place) == icon ? place : null;

    /// <summary>Null where a thumb would press a button, as in the pause menu.</summary>
    private Vector2? Thumb(float side) => Mission is { qvPlayerController: not null, missionCompleted: false }
        && World.Screen.Size * new Vector2(side, 0.4f) is var place && !Utility.IsUIObject(place) ? place : null;

    /// <summary>Where a tap continues what is shown: new equipment, a dialogue, a cut-scene or the title.</summary>
    private Vector2? GoOn() => MiddleOf(World.FindFirst<WeaponUnlockScreen>()?.WayOn) ?? MiddleOf(Talk?.WayOn)
        ?? MiddleOf(Driver?.skipButton.Get<Button>()) ?? (IsFilmOn ? World.Screen.Size / 2 : null);

    /// <summary>The stick's direction; up and down are for ladders. Of several keys the latest counts.</summary>
    private Vector2 Way()
    {
        Vector2 way = Vector2.Zero;
        foreach (Key key in World.Keys.Held)
            way = key switch
            {
                Key.A or Key.Left => -Vector2.UnitX,
                Key.D or Key.Right => Vector2.UnitX,
                Key.W or Key.Up => Vector2.UnitY,
                Key.S or Key.Down => -Vector2.UnitY,
                _ => way,
            };
        return way;
    }

    private void Press(Key key)
    {
        if (key is >= Key.One and <= Key.Eight)
        {
            weapon = key - Key.One;
            weaponUntil = World.Time.Now + Patience;
        }
        else if (key is Key.Space or Key.E && IconWithoutButton is { } icon)
            PutFinger(key, icon, isKey: false);
        else if (PlaceOf(key) is { } place)
            PutFinger(key, place, isKey: true);
    }

    private void PutFinger(Key key, Vector2 place, bool isKey)
    {
        World.Touches.Down(FirstFinger + (int)key, place, isKey);
        pressed.Add((key, place));
    }

    /// <summary>Where a finger would press a button; null when it could not.</summary>
    private Vector2? MiddleOf(Button? button) => button is { IsRunning: true, Interactable: true, Node.Area.ScreenMiddle: var middle }
        && ReferenceEquals(World.Interface.At(middle)?.GetAbove<Button>(), button) ? middle : null;

    private void PushStick(Vector2 way)
    {
        if (Mission is not { JoyStickController.Node: { IsShown: true, Area: { } stick }, inputController: { MovementEnabled: true } input })
            way = Vector2.Zero;
        else if (rest is null && way != Vector2.Zero && IsFree(stick.ScreenMiddle))
        {
            (rest, pushed) = (stick.ScreenMiddle, Pace);
            World.Touches.Down(StickFinger, stick.ScreenMiddle + way * Pace * World.Screen.Scale, isKey: true);
            return;
        }
        // The stick was released by something else, such as a click on the world: press it again.
        else if (pushed >= Reach && input.GestureState != GestureState.Moving && World.Touches.Count == 1
            && (way.X == 0 || Mission is not { playerController.LeavesWhenPushed: true }))
            way = Vector2.Zero;

        if (rest is not { } from)
            return;
        pushed = Math.Min(pushed + Pace, Reach);
        Vector2 place = from + way * pushed * World.Screen.Scale;
        if (way != Vector2.Zero)
            World.Touches.Move(StickFinger, place);
        else
        {
            World.Touches.Up(StickFinger, place);
            rest = null;
        }
    }

    /// <summary>Whether nothing lies over the stick, and no finger touches the world.</summary>
    private bool IsFree(Vector2 place)
    {
        foreach (Finger finger in World.Touches.All)
            if (!World.Interface.Owns(finger.Id))
                return false;
        return !Utility.IsUIObject(place);
    }

    /// <summary>Taps the weapon bar open if it is closed, then taps the weapon.</summary>
    private void ReachForWeapon()
    {
        if (weapon is not { } number)
            return;
        // A weapon chosen under the pause menu would be drawn as soon as that closes.
        if (World.Time.Now > weaponUntil || World.Time.Scale == 0 || Driver?.weaponSelectionScript is not { } bar)
            (weapon, isBarOpening) = (null, false);
        else if (MiddleOf(bar.WayTo(number, out bool isLast)) is { } place && (isLast || !isBarOpening))
        {
            World.Touches.Down(BarFinger, place, isKey: true);
            World.Touches.Up(BarFinger, place);
            isBarOpening = !isLast;
            if (isLast)
                weapon = null;
        }
    }
}
