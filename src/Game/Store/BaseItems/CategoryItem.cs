/*
 * Fills the cards of a category screen from the unlock row of the player's level.
 */
namespace Velbrand;

/// <summary>A card on a <see cref="CategoryScreen"/>, with only the basic values.</summary>
public abstract class CategoryItem : StoreItem
{
    /// <summary>
    /// Level 1 reads row 0; a missing row, or a model of another type, counts as unlimited.
    /// </summary>
    public override void SetUI() =>
        SetBasicUiWithUnlockInfo((owModel as BaseItemModal)?.unlockInfo.ElementAtOrDefault(GameManager.Instance.gameSessionHandler.FetchLevel() - 1));
}

public sealed class RoomItem : CategoryItem;

public sealed class ResourceItem : CategoryItem;

public sealed class PortalItem : CategoryItem;

public sealed class GuardItem : CategoryItem;

public sealed class DecorItem : CategoryItem;

public sealed class DefenceItem : CategoryItem;
