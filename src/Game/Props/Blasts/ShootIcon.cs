namespace Velbrand;

/// <summary>The icon over something that the hero can shoot at. It shows while he holds a gun and nothing stands in between.</summary>
public sealed class ShootIcon
{
    private const float WiderBy = 4, BelowMiddle = 0.5f;

    private ShootIcon(Clickable target) => Target = target;

    public Clickable Target { get; }

    private static SingleActionController? Button => LevelManager.Instance?.singleActionController;

    public static ShootIcon? Build(Node parent, Vector3 place, ClickableType type, Action<Node> tapped)
    {
        var world = parent.World;
        if (world.Resources.Load<Blueprint>("Prefabs/DevPrefabs/ActionIcon_Anim")?.Build(parent: parent) is not { } root)
            return null;
        root.LocalPosition = place;
        root.Name = "ShootIcon";
        var target = root.Find("AnimObject")!.Get<Clickable>()!;
        target.Node.Name = "Shoot";
        target.clickType = type;
        if (target.Node.Get<BoxCollider>() is { } box)
            box.Size += new Vector2(WiderBy, 0);
        target.iconSprite?.Get<PictureRenderer>()?.Sprite = world.Resources.Load<Sprite>("Sprites/sp_icons/SP_gun");
        target.OnClick += tapped;
        root.Active = false;
        return new ShootIcon(target);
    }

    /// <summary>No wall between the hero and a place.</summary>
    public static bool IsInSight(Vector2 place) => LevelManager.Instance?.playerController is { } hero
        && !hero.World.Physics.Find(Probe.Line(hero.bounds.Centre - new Vector2(0, BelowMiddle), place), Layers.Ground, out _);

    /// <summary>Every frame.</summary>
    /// <param name="canShoot">It is whole, and on the screen.</param>
    /// <param name="place">What he would hit.</param>
    public void Update(bool canShoot, Vector2 place) => CheckAndEnableButton(canShoot
        && LevelManager.Instance?.playerController is { selectedWeapon: Constants.GUN or Constants.AUTOMATIC_RIFFLE or Constants.UMBRELLAGUN } hero
        && hero.CanShowIcon() && IsInSight(place));

    private void CheckAndEnableButton(bool status)
    {
        var root = Target.Node.Parent!;
        if (root.Active != status)
            root.Active = status;
        if (Button is not { } button)
            return;
        if (status && button.CurrentClickableObject is null)
            button.CurrentClickableObject = Target;
        else if (!status && button.CurrentClickableObject == Target)
            button.CurrentClickableObject = null;
    }
}
