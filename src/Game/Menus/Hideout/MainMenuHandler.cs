namespace Velbrand;

/// <summary>
/// The menu of the hideout: a strip of items with the one in focus in its middle. It is a row that slides, or a ring of seven.
/// </summary>
public sealed partial class MainMenuHandler : StripMenu
{
    private const float FirstPanelDelay = 3.2f;
    private const float SwitchDelay = 0.1f;

    public ScrollMenuItem baseItem = null!, storeItem = null!;

    /// <summary>A placeholder for the item that leaves the ring at one end and enters at the other.</summary>
    public LayoutElement? dummyMenuItem;
    public Image? dummyIcon;
    public Label menuItemName = null!;

    /// <summary>Shown on all items but the base item.</summary>
    public Node? MenuBg;

    /// <summary>Shown on the base item.</summary>
    public Node? editModeButton;
    public HideoutHouse? house;
    public bool isRotatingMenu;

    /// <summary>Seconds of one step.</summary>
    public float duration = 0.24f;
    public bool campaignButtonTapped, isFromStart;

    public override void Enabled() => MoveToBaseMode();

    public override void FirstFrame()
    {
        isFromStart = true;
        PlayMusic();
        if (OWApiHandler.HasServer && !Manager.isOfflineMode)
            Manager.pvpController?.GetBattleLogsForPlayer();
    }

    public override void Disabled() => MenuBg?.Active = false;

    internal static void PlayMusic() =>
        SoundManager.Instance.PlayMusic("music_basebuilder", musicSourceIndex: 0);

    /// <summary>Brings the base item into focus.</summary>
    public void MoveToBaseMode()
    {
        Current.ItemPanelControl(false);
        currentIndex = baseItem.index;
        if (isFromStart)
            Current.ItemPanelControl(true);
        else
            Later(FirstPanelDelay, EnableGlowRingWithDelay);
        Centre();
        ShowLabel();
        // The name belongs to the panel and comes with it.
        menuItemName.Node.Active = isFromStart;
        MenuBg?.Active = false;
        editModeButton?.Active = true;
        house?.Light(Current.Node.Name);
    }

    public void EnableGlowRingWithDelay()
    {
        // If the player has moved the strip meanwhile, both are shown when it rests.
        if (!movementFinished || menuItemName.Node.Active)
            return;
        Current.ItemPanelControl(true);
        ShowLabel();
    }

    public void MoveToStoreMode() => Later(SwitchDelay, ToStoreSwitch);

    /// <summary>Updates the items after each move.</summary>
    public void SetScrollItems()
    {
        bool isAtHome = currentIndex == baseItem.index;
        MenuBg?.Active = !isAtHome;
        editModeButton?.Active = isAtHome;
        ShowLabel();
        foreach (ScrollMenuItem item in menuItems)
            item.UpdateLayoutElement(currentIndex);
        house?.Light(Current.Node.Name);
    }

    private void ToStoreSwitch()
    {
        Current.ItemPanelControl(false);
        currentIndex = storeItem.index;
        Current.ItemPanelControl(true);
        Centre();
        ShowLabel();
        MenuBg?.Active = true;
        house?.Light(Current.Node.Name);
    }

    /// <summary>Centres the row on the item in focus, or the ring on the place where the base item began.</summary>
    private void Centre()
    {
        scrollMenu.AnchoredPosition = new((isRotatingMenu ? baseItem : Current).anchoredPositionX, 0);
        if (!isRotatingMenu)
            return;
        dummyMenuItem?.Node.MoveToEnd();
        for (int place = 0; place < menuItems.Count; place++)
            menuItems[Around(currentIndex - baseItem.index + place)].Node.SiblingIndex = place;
    }

    private void ShowLabel()
    {
        menuItemName.Node.Active = true;
        menuItemName.Text = LocalizationManager.Instance.GetText(Invariant.Lower(Current.Node.Name));
        if (menuItemName.Node.Get<Animator>() is not { } animator)
            return;
        animator.On = true;
        animator.Play("In");
    }

    private int Around(int index) => (index % menuItems.Count + menuItems.Count) % menuItems.Count;
}
