namespace Velbrand;

/// <summary>The icon over something that the hero can shoot at. It shows while he holds a gun and nothing stands in between.</summary>
internal static class ShootIcon
{
    private const float WiderBy = 4, BelowMiddle = 0.5f;

    public static Clickable Over(Node thing, Vector3 place, ClickableType type, Action<Node> tapped)
    {
        Clickable icon = ActionIcons.Over(thing, place, type, "SP_gun", tapped);
        icon.Node.Get<BoxCollider>()!.Size += new Vector2(WiderBy, 0);
        return icon;
    }

    /// <summary>No wall is between the hero and a place.</summary>
    public static bool IsInSight(Vector2 place) => LevelManager.Instance is { } mission
        && (mission.playerController?.bounds ?? mission.qvPlayerController?.bounds) is { Centre: var middle }
        && !mission.World.Physics.Find(Probe.Line(middle - new Vector2(0, BelowMiddle), place), Layers.Ground, out _);

    /// <summary>Called every frame.</summary>
    /// <param name="canShoot">The target is whole, and on the screen.</param>
    /// <param name="place">The place that the hero would hit.</param>
    /// <param name="hitsHero">The shot would hurt the hero too. Only a tap on the icon fires it then, not one tap too many on the button.</param>
    public static void Update(this Clickable icon, bool canShoot, Vector2 place, bool hitsHero)
    {
        icon.IsForButton = !hitsHero;
        icon.Show(canShoot && LevelManager.Instance?.playerController is { } hero && Weapons.Of(hero.selectedWeapon) is { IsGun: true }
            && hero.CanShowIcon() && IsInSight(place));
    }
}
