namespace Velbrand;

/// <summary>A ring of weapons that rearranges itself around the chosen one.</summary>
public sealed class CircularWeaponSelection : WeaponPicker, IDragged
{
    private const int Front = 2;

    /// <summary>The weapons, by place.</summary>
    public List<Node> Weaponslist = [];
    /// <summary>For each place: how far it leans, and where it is.</summary>
    public List<float> Angleslist = [];
    public List<Vector2> WeaponsPositionsList = [];
    public Vector2 touchStartPosition;

    /// <summary>The ring keeps the weapons that it was given.</summary>
    public void UpdateUnlockedWeapons()
    {
    }

    public void DragBegan(in Press press) => touchStartPosition = press.Point;

    public void Dragged(in Press press)
    {
    }

    public void DragEnded(in Press press)
    {
    }

    public void SetDefaultWeapon() => CenterToItem(1, true);

    /// <param name="scrollinUp">A weapon that leaves at the end comes in again at the beginning. False: it stays.</param>
    public void CenterToItem(int index, bool scrollinUp)
    {
        int count = Weaponslist.Count;
        List<Node> laid = [.. Weaponslist];
        for (int i = 1; i < count - index; i++)
            if (i + Front < count || scrollinUp)
                Lay(index + i, (i + Front) % count);
        for (int i = 1; i <= index; i++)
            Lay(index - i, (Front - i + count) % count);
        laid[Front] = Weaponslist[index];
        laid[Front].Area!.AnchoredPosition = WeaponsPositionsList[Front];
        Weaponslist = laid;

        void Lay(int from, int to)
        {
            Node item = laid[to] = Weaponslist[from];
            item.Area!.AnchoredPosition = WeaponsPositionsList[to];
            item.LocalRotation = item.LocalRotation with { Z = Angleslist[to] };
        }
    }

    public void WeaponSelected(string weaponName)
    {
        ShowChosen(weaponName);
        Take(weaponName);
    }
}
