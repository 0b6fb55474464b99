namespace Velbrand;

// Each weapon has a number key, whatever its slot. Players who use a keyboard see the number there.
public sealed partial class WeaponSlide
{
    private bool isNumbered;

    public override void EachFrame()
    {
        if (isNumbered || !World.Keys.WereUsed)
            return;
        isNumbered = true;
        for (int i = 0; i <= activeSlots; i++)
        {
            ItemIn(i).key.Node.Active = true;
            ItemIn(i).key.Number = KeyOf(ItemIn(i)) + 1;
        }
    }

    /// <summary>The slot to tap next to get a weapon; null while the slide moves or when the hero already holds it.</summary>
    /// <param name="key">The weapon's key, from 0.</param>
    /// <param name="isLast">This tap takes it; the one before opens the slide.</param>
    internal Button? WayTo(int key, out bool isLast)
    {
        isLast = slide.Active;
        int slot = activeSlots;
        while (slot > 0 && KeyOf(ItemIn(slot)) != key)
            slot--;
        return slot > 0 && direction == Direction.None ? weaponSlots[isLast ? slot : 0].Node.Get<Button>() : null;
    }

    /// <summary>In the order of the weapons' numbers, as the bar begins.</summary>
    private int KeyOf(WeaponItem item)
    {
        int key = 0;
        for (int i = 0; i <= activeSlots; i++)
            if (NumberOf(ItemIn(i).objectCode) < NumberOf(item.objectCode))
                key++;
        return key;
    }
}
