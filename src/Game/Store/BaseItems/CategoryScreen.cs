/*
 * Builds the cards of a category when the first frame comes, by copying one template for each
 * catalogue entry. A subclass only names its list through Items; the base class copies, shows and
 * fills the cards, so the template must carry a CategoryItem.
 */
namespace Velbrand;

/// <summary>Shows all items of one category of the catalogue, side by side.</summary>
public abstract class CategoryScreen : Component
{
    /// <summary>The hidden card that all others are copied from.</summary>
    public Node itemCell = null!;

    protected static OWDataHolder Data => GameManager.Instance.owDataHolder;

    protected abstract IEnumerable<OWBaseModal> Items { get; }

    public override void FirstFrame()
    {
        foreach (OWBaseModal item in Items)
        {
            // The copies go under the template's own parent, so they stand beside it.
            Node cell = itemCell.Copy(itemCell.Parent);
            cell.Active = true;
            cell.Get<CategoryItem>()!.Init(item);
        }
        // The template itself is given no item, so it must not stay visible once the copies are
        // made.
        itemCell.Active = false;
    }
}

public sealed class RoomScreen : CategoryScreen
{
    protected override IEnumerable<OWBaseModal> Items => Data.roomsInfo;
}

public sealed class ResourceScreen : CategoryScreen
{
    protected override IEnumerable<OWBaseModal> Items => Data.resourceObjects;
}

public sealed class PortalsScreen : CategoryScreen
{
    protected override IEnumerable<OWBaseModal> Items => Data.portalsInfo;
}

public sealed class GuardsScreen : CategoryScreen
{
    protected override IEnumerable<OWBaseModal> Items => Data.guardsInfo;
}

public sealed class DecorsScreen : CategoryScreen
{
    protected override IEnumerable<OWBaseModal> Items => Data.staticObjects;
}

public sealed class DefenceScreen : CategoryScreen
{
    protected override IEnumerable<OWBaseModal> Items => Data.defenceItems;
}
