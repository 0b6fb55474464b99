/*
 * Lays the loadout out on a wheel of nodes and activates whichever weapon stands at the middle
 * place. FirstFrame fills the nodes and records their positions, which later turns rely on. Drags
 * and taps both lead to UpdateSelectedWeaponSlot, which has Turn write the new order into
 * changedWeaponsList and move the nodes, then takes the weapon in the middle. Drags wait until a
 * timer sets rotationFinished again; taps do not.
 */
namespace Velbrand;

/// <summary>
/// A wheel of five weapons, one above the other. A drag or a tap turns it by one; the hero takes the one that comes to the middle.
/// </summary>
public sealed partial class WeaponScroll : Component, IDragged
{
    private const int Middle = 2;
    private const float Turning = 0.3f, Rest = 0.6f, LeastDrag = 2.5f;

    public Node? wheel, CircularView;
    /// <summary>From top to bottom; each has a child "Weapon" with its picture.</summary>
    public List<Node> weaponsList = [];
    /// <summary>The same while the wheel turns.</summary>
    public List<Node> changedWeaponsList = [];
    public List<Vector2> positionList = [];
    public Vector2 prevTouchPosition;
    public int selectedIndex;
    public bool rotationFinished = true;

    private bool canScroll = true;

    private static List<ArmoryModel> Loadout => GameManager.Instance.gameSessionHandler.selectedArmories;

    private static PlayerControl? Hero => LevelManager.Instance?.playerController;

    public override void FirstFrame()
    {
        // Removed before the count, so that neither gets a place on the wheel nor makes a single
        // weapon look like a choice.
        Loadout.RemoveAll(static weapon => weapon.objectCode is Constants.AR_GLASSES or Constants.ARMOR);
        if (Loadout.Count == 0)
        {
            EnableAllWeapons(false);
            weaponsList.Clear();
            wheel?.Active = false;
            return;
        }
        positionList = [.. weaponsList.Select(static item => item.Area!.AnchoredPosition)];
        for (int place = 0; place < weaponsList.Count; place++)
        {
            if (Loadout.Count > 1)
                CreateWeaponOnScrollView(Loadout[place % Loadout.Count].objectCode, place);
            else
                weaponsList[place].Active = place == Middle;
        }
        if (Loadout is [var only])
            CreateWeaponOnScrollView(only.objectCode, Middle);
        // A copy, as Turn reads one list while it writes the other; it assigns by index, so this
        // one needs its full length beforehand.
        changedWeaponsList = [.. weaponsList];
        UpdateWeaponsView();
        SelectDefaultWeapon();
    }

    public void CreateWeaponOnScrollView(string objectCode, int index)
    {
        Node item = weaponsList[index];
        UpdateWeaponImage(item, objectCode, Usual, 1);
        // The handler holds the node, not its index, since the node changes place with each turn.
        item.GetOrAdd<Button>().Clicked.Add(() => OnClickedWeapon(item));
        item.Name = objectCode;
        WeaponItem weapon = item.GetOrAdd<WeaponItem>();
        weapon.InitializeParameters(objectCode);
        weapon.positionId = index;
    }

    public void DragBegan(in Press press)
    {
        if (rotationFinished)
            prevTouchPosition = press.Point;
    }

    public void Dragged(in Press press)
    {
        if (!canScroll || Loadout.Count < 2)
            return;
        // Measured from the previous call, not from the start of the drag, so slow movement does
        // not add up to LeastDrag.
        Vector2 way = press.Point - prevTouchPosition;
        prevTouchPosition = press.Point;
        if (way.Length() > LeastDrag && rotationFinished)
            UpdateSelectedWeaponSlot(way);
    }

    public void DragEnded(in Press press)
    {
    }

    /// <summary>The tapped weapon comes one place nearer to the middle.</summary>
    public void OnClickedWeapon(Node weaponObject)
    {
        int index = GetWeaponIndex(weaponObject);
        // Just the sign of the difference counts: with 2 selected, a tap on place 4 gives Y = 2,
        // and that node goes up to place 3. A node that is not in the list counts as place 0.
        if (canScroll && index != selectedIndex)
            UpdateSelectedWeaponSlot(new(0, index - selectedIndex));
    }

    /// <summary>Turns by one, upwards or downwards.</summary>
    public void UpdateSelectedWeaponSlot(Vector2 direction)
    {
        rotationFinished = false;
        // X decides only when Y is exactly 0: (5, 0) turns upwards, (5, -1) downwards.
        if (direction.Y > 0 || direction.Y == 0 && direction.X > 0)
            UpdateWeaponsViewToUp();
        else
            UpdateWeaponsViewToDown();
        if (changedWeaponsList.Count > Middle)
        {
            Take(changedWeaponsList[Middle], Middle);
            UpdateWeaponsView();
        }
        // A tap can start a turn during the last one's wait; without the cancelling, the older
        // timer would set rotationFinished too early for this turn.
        CancelLater(RotationFinished);
        Later(Rest, RotationFinished);
    }

    public void UpdateWeaponsViewToUp() => Turn(-1);

    public void UpdateWeaponsViewToDown() => Turn(1);

    public void RotationFinished() => rotationFinished = true;

    public void SelectDefaultWeapon()
    {
        if (weaponsList.Count > Middle)
            Take(weaponsList[Middle], Middle);
    }

    public int GetWeaponIndex(Node weaponObject) => Math.Max(0, weaponsList.IndexOf(weaponObject));

    public Vector2 GetSelectedWeaponPositon() => weaponsList[selectedIndex].Area!.AnchoredPosition;

    public void UnlockWeapon(string objectCode)
    {
        foreach (Node item in weaponsList)
            if (item.Name == objectCode)
                Node.Active = item.Active = true;
    }

    public void EnableAllWeapons(bool status)
    {
        canScroll |= status;
        foreach (Node item in weaponsList)
            item.Active = status;
    }

    public void UpdateAnalyticsData(string weaponName) => WeaponSlide.UpdateAnalyticsData(weaponName);

    /// <summary>A weapon that leaves at one end comes in again at the other.</summary>
    private void Turn(int step)
    {
        int count = weaponsList.Count;
        for (int i = 0; i < count; i++)
        {
            Node item = weaponsList[i];
            // Adding count keeps the remainder from going negative: with five, step -1 takes place
            // 0 to (0 - 1 + 5) % 5 = 4.
            int place = (i + step + count) % count;
            item.Get<WeaponItem>()?.positionId = place;
            changedWeaponsList[place] = item;
            Area area = item.Area!;
            item.Blend(area.AnchoredPosition, positionList[place], Turning, at => area.AnchoredPosition = at);
        }
    }

    private void Take(Node item, int place)
    {
        item.Get<WeaponItem>()?.OnClickedButtonAction();
        selectedIndex = place;
        UpdateAnalyticsData(Hero?.GetWeaponNameForWeapnType(item.Name) ?? "");
    }
}
