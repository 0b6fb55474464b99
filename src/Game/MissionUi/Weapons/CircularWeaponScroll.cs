/*
 * Fills the slots of a turning dial with the session's weapons and lets drags and clicks turn it.
 * Both lead to UpdateSelectedWeaponSlot, which clears rotationFinished, runs a chain of tweens and
 * ends in Stop. There a probe at the marker finds the weapon, and Take hands it to the hero. Drags
 * turn nothing until rotationFinished is set again, half a second after the dial stops.
 */
namespace Velbrand;

/// <summary>A dial with the weapons that the hero carries. He takes the one that stops at the marker.</summary>
public sealed class CircularWeaponScroll : Component, IDragged
{
    private const int Default = 2;
    private const float Rest = 0.5f, LeastDrag = 2.5f;

    private static readonly Colour light = new(219 / 255f, 235 / 255f, 131 / 255f);

    public List<Node> slots = [], weaponsList = [];
    /// <summary>The part that turns, and the marker beside it.</summary>
    public Node? CircularView, centerObject;
    public Vector2 prevTouchPosition;
    /// <summary>The dial turns by their product, in degrees.</summary>
    public float scrollSensitivity = 1, angle;
    public float duration = 0.1f;
    public int selectedIndex;
    public bool rotationFinished = true;

    private static List<ArmoryModel> Loadout => GameManager.Instance.gameSessionHandler.selectedArmories;

    public override void FirstFrame()
    {
        Loadout.RemoveAll(static weapon => weapon.objectCode == Constants.AR_GLASSES);
        if (Loadout is [var only])
        {
            // A single weapon is taken right here, because SelectDefaultWeapon does nothing with
            // fewer than three items.
            CreateWeaponOnScrollView(only.objectCode, Default);
            LevelManager.Instance?.playerController?.UpdateSelectedWeapon(only.objectCode);
        }
        else if (Loadout.Count > 1)
        {
            // Weapons repeat until no slot is empty: three weapons on eight slots lie as 0, 1, 2,
            // 0, 1, 2, 0, 1.
            for (int i = 0; i < Math.Max(slots.Count, Loadout.Count); i++)
                CreateWeaponOnScrollView(Loadout[i % Loadout.Count].objectCode, i % slots.Count);
        }
        SelectDefaultWeapon();
    }

    public void CreateWeaponOnScrollView(string objectCode, int index)
    {
        var item = new Node(objectCode, slots[index]);
        Image image = item.Add<Image>();
        (image.Sprite, image.Colour) = (World.Resources.Load<Sprite>($"Sprites/icons/WeaponSelectionIcons/{objectCode}_UI_1"), light);
        if (image.Sprite is { } sprite)
            image.Area.Size = sprite.Size;
        item.Scale = new(0.5f);
        item.Add<WeaponItem>().InitializeParameters(objectCode);
        item.Add<Button>().Clicked.Add(() => OnClickedWeapon(item));
        weaponsList.Add(item);
    }

    public void SelectDefaultWeapon()
    {
        if (weaponsList.Count > Default)
            Take(weaponsList[Default].Get<WeaponItem>()!);
    }

    public void DragBegan(in Press press)
    {
        if (rotationFinished)
            prevTouchPosition = press.Point;
    }

    public void Dragged(in Press press)
    {
        if (weaponsList.Count == 1)
            return;
        // The way counts from the last event, not from the start of the drag, so a slow movement
        // does not add up to a turn.
        Vector2 way = press.Point - prevTouchPosition;
        prevTouchPosition = press.Point;
        if (way.Length() > LeastDrag && rotationFinished)
            UpdateSelectedWeaponSlot(way);
    }

    public void DragEnded(in Press press)
    {
    }

    public void OnClickedWeapon(Node weaponObject)
    {
        int index = GetWeaponIndex(weaponObject);
        // Only the sign of Y counts, so a click turns one place however far the weapon is: from
        // index 2 to 4, Y is -2 and side becomes -1.
        if (index != selectedIndex)
            UpdateSelectedWeaponSlot(new(1, selectedIndex - index));
    }

    public int GetWeaponIndex(Node weaponObject) => Math.Max(0, weaponsList.IndexOf(weaponObject));

    /// <summary>The dial turns by one place and a little too far, jerks, and settles.</summary>
    public void UpdateSelectedWeaponSlot(Vector2 direction)
    {
        // This must come before the flag is cleared, since without a dial no tween would set it
        // again.
        if (CircularView is not { } dial)
            return;
        rotationFinished = false;
        float side = (direction.Y != 0 ? direction.Y : direction.X) > 0 ? 1 : -1;
        float target = MathF.Abs(dial.LocalRotation.Z) - side * angle * scrollSensitivity;
        Tween settled = To(2, duration / 6).Then(Stop);
        // With Z at 90, side 1, angle 45 and sensitivity 1, target is 45 and the dial goes to 45,
        // 48, 46 and at last 47.
        To(0, duration * 3).Then(To(3, duration / 2).Then(To(1, duration / 4).Then(settled)));

        Tween To(float beyond, float seconds) =>
            dial.TurnLocalTo(dial.LocalRotation with { Z = target + side * beyond }, seconds).Ease(Ease.Bounce);
    }

    public void RotationFinished() => rotationFinished = true;

    /// <summary>
    /// A level line through the lower corner of the marker's bounds looks for the weapon. If it
    /// hits none, the last one stays taken, but the dial is released all the same.
    /// </summary>
    private void Stop()
    {
        if (centerObject?.Get<BoxCollider>() is { } marker)
        {
            Vector2 corner = marker.Bounds.Min;
            if (World.Physics.Find(Probe.Line(corner - Vector2.UnitX, corner + Vector2.UnitX), Layers.Weapon, out Hit hit)
                && hit.Collider.Node.GetBelow<WeaponItem>() is { } item)
                Take(item);
        }
        Later(Rest, RotationFinished);
    }

    private void Take(WeaponItem item)
    {
        item.OnClickedButtonAction();
        selectedIndex = GetWeaponIndex(item.Node);
    }
}
