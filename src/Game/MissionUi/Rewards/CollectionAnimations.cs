using System.Globalization;

namespace Velbrand;

/// <summary>
/// What the hero has just been given. It is shown for a moment where it came from, then flies to him, ammunition to his weapons. It is used once,
/// then removes itself.
/// </summary>
public sealed class CollectionAnimations : Component
{
    private const string Icons = "Sprites/CollectionAnimationIcons/";
    private const float Stay = 1, Pause = 0.2f, Flight = 0.4f;

    /// <summary>Things shrink on their way, so that they do not hide who receives them.</summary>
    private const float Arrived = 0.25f;

    /// <summary>Share of the screen at each edge in which things would be cut off.</summary>
    private const float Rim = 0.08f;

    /// <summary>Pops up; its animation ends when the things fly.</summary>
    public Node? Parent;
    public Node[] slots = [];
    public Image[] images = [];
    public Label[] textComponents = [];

    /// <summary>Background of the things that the hero carries for later use, and of everything else.</summary>
    public Sprite? carriedStrip, usualStrip;

    /// <summary>The counters of the things that the hero carries come into view.</summary>
    private bool lockbaleObject;

    private static LevelManager? Mission => LevelManager.Instance;

    private static WeaponSlide? WeaponBar => Mission?.mainDriver?.weaponSelectionScript;

    /// <param name="names">"Key", "Health", or a kind and a weapon: "Ammo-o88".</param>
    /// <param name="startPosition">0 to 1 across the screen. What comes from outside is shown at the edge.</param>
    public void UpdateAnimationObjects(List<string> names, List<long> amounts, Vector3 startPosition, bool lockable)
    {
        lockbaleObject = lockable;
        Area area = Node.Area!;
        area.AnchorMin = area.AnchorMax = Vector2.Clamp(new(startPosition.X, startPosition.Y), new(Rim), new(1 - Rim));
        area.AnchoredPosition = Vector2.Zero;
        Node.Scale = Vector3.One;
        if (names.Count > slots.Length)
            Log.Write($"{names.Count - slots.Length} rewards are not shown");

        int ammoIndex = slots.Length;
        string? weaponCode = null;
        for (int i = 0; i < Math.Min(names.Count, slots.Length); i++)
        {
            string[] parts = names[i].Split('-');
            Fill(i, names[i], parts, amounts[i]);
            if (parts is ["Ammo" or "BluePrint", var code, ..])
                (ammoIndex, weaponCode) = (i, code);
        }
        StartRoutine(StartRewardObjectsAnimation(ammoIndex, weaponCode));
    }

    public static string GetWeaponImage(string? weaponCode) => Weapons.Of(weaponCode)?.Ammo ?? "Ammo";

    private void Fill(int slot, string name, string[] parts, long amount)
    {
        slots[slot].Active = true;
        if (parts[0] != "Intel")
            textComponents[slot].Text = " + " + amount.ToString(CultureInfo.InvariantCulture);
        string icon = parts[0] switch
        {
            "Ammo" => GetWeaponImage(parts.ElementAtOrDefault(1)),
            "BluePrint" => "BluePrint",
            _ => name,
        };
        images[slot].Sprite = World.Resources.Load<Sprite>(Icons + icon);
        bool isCarried = parts[0] is "Key" or "key" or "Mobile" or "Document" or "Retina" or "Pendrive";
        slots[slot].Get<Image>()?.Sprite = isCarried ? carriedStrip : usualStrip;
    }

    private IEnumerator<Wait> StartRewardObjectsAnimation(int ammoIndex, string? weaponCode)
    {
        yield return Stay;
        Parent?.Get<Animator>()?.On = false;
        // What flies later waits in its place.
        Parent?.Get<LayoutGroup>()?.On = false;
        PlayerControl? hero = Mission?.playerController;
        for (int i = 0; i < slots.Length; i++)
        {
            if (!slots[i].Active)
                continue;
            AnimateRewardObject(slots[i], i == ammoIndex ? weaponCode : null);
            if (i == 0)
                hero?.EnableSoftGlow(true);
            yield return Pause;
        }
        yield return Pause / 2;
        hero?.EnableSoftGlow(false);
        Mission?.mainDriver?.refreshLockables(lockbaleObject);
        Node.Destroy();
    }

    /// <param name="weaponCode">The weapon that the ammunition or plan is for; null: the reward is for the hero himself.</param>
    private void AnimateRewardObject(Node slot, string? weaponCode)
    {
        if (Mission is not { playerController: { } hero, mainDriver: { } driver })
            return;
        // The slot outlives this panel, and starts from its visible place.
        slot.Attach(driver.canvas.Node, keepWorld: true);
        Vector2 target = (driver.arCamera ?? driver.mainCamera)?.ToViewport(hero.bounds.Centre) ?? new(0.5f), place = Vector2.Zero;
        if (weaponCode is not null && WeaponBar is { } bar)
        {
            // A dialogue may have hidden the bar meanwhile.
            if (bar.Node.IsShown)
                bar.StartRoutine(bar.UpdateCollectedAmmoWeapon(weaponCode));
            else
                bar.RefreshUIForWeapon(weaponCode);
            (target, place) = (new(1, 0), bar.GetSelectedWeaponPositon());
        }
        Area area = slot.Area!;
        area.AnchorTo(target, target, Flight);
        area.SlideTo(place, Flight).Then(() => slot.Destroy());
        slot.ScaleTo(slot.Scale * Arrived, Flight);
    }
}
