namespace Velbrand;

// The icon over the point, and when it may be seen.
public sealed partial class EventSource
{
    private const string IconTemplate = "Prefabs/DevPrefabs/SelectionIcon_Anim", Pictures = "Sprites/sp_icons/";

    /// <summary>How near a crate keeps an open door from being shut.</summary>
    private const float CrateReach = 10;

    /// <summary>The icon that was made for the owner, with its backgrounds and the number of things that the lock takes.</summary>
    private Node? builtIcon, openGround, lockedGround;
    private WorldText? count;
    /// <summary>What the icon shows without a lock.</summary>
    private Sprite? usualPicture;

    private PictureRenderer? Picture => (triggerIcon?.iconSprite ?? triggerIcon?.Node)?.Get<PictureRenderer>();

    /// <summary>Gives the point the icon for what its owner does.</summary>
    public void SetAnimTriggers(ClickableType type)
    {
        if (PictureOf(type) is { } picture && World.Resources.Load<Template>(IconTemplate) is { } template)
            BuildIcon(template, type, World.Resources.Load<Sprite>(Pictures + picture));
        usualPicture = Picture?.Sprite;
    }

    private static string? PictureOf(ClickableType type) => type switch
    {
        ClickableType.kActionDoor => "SP_door",
        ClickableType.kActionHider => "SP_hideIn",
        ClickableType.kActionEnemyStab => "SP_knife",
        ClickableType.kActionCollectSafe => "SP_treasure",
        ClickableType.kActionHackSystem => "SP_hack",
        ClickableType.kActionMovingBox => "SP_Box",
        _ => null,
    };

    private void BuildIcon(Template template, ClickableType type, Sprite? picture)
    {
        Node place = (roomInstance is null ? null : Node.Parent?.Find("Icon")) ?? triggerIcon?.Node ?? Node;
        Node made = template.Build(place.Position, parent: Node.Parent, configure: static node => node.Active = false);
        made.Name = "newTriggerIcon";
        made.Scale = new(2, 2, 4);
        Node.Parent?.Active = true;

        Clickable icon = made.Find("AnimObject")!.Get<Clickable>()!;
        icon.clickType = type;
        icon.CanClickableInTrigger = triggerIcon?.CanClickableInTrigger ?? true;
        icon.OnClick += Use;
        triggerIcon?.Node.Active = false;
        builtIcon?.Destroy();
        (triggerIcon, builtIcon) = (icon, made);

        openGround = icon.Node.Find("GreenBG");
        lockedGround = icon.Node.Find("RedBG");
        count = lockedGround?.Find("count")?.Get<WorldText>();
        Paint(picture, Colour.White, isOpen: true);
    }

    /// <param name="needed">How many things the lock takes; 0: no number.</param>
    private void Paint(Sprite? picture, Colour colour, bool isOpen, int needed = 0)
    {
        if (Picture is { } shown)
            (shown.Sprite, shown.Colour) = (picture ?? shown.Sprite, colour);
        openGround?.Active = isOpen;
        lockedGround?.Active = !isOpen;
        count?.Node.Active = needed > 0;
        count?.Text = $"x{needed}";
    }

    private void ShowIcon()
    {
        if (triggerIcon is { Node.IsShown: false } icon)
        {
            builtIcon?.Active = true;
            icon.Node.Active = true;
            icon.Node.Scale = Vector3.One;
            icon.Node.Get<Animator>()?.Fire("startAnim");
        }
        SetSilhouetteActive(true);
    }

    private void HideIcon()
    {
        triggerIcon?.Node.Active = false;
        SetSilhouetteActive(false);
    }

    /// <summary>The outline of what can be used.</summary>
    private void SetSilhouetteActive(bool isOn)
    {
        if (safeInstance is { } safe)
            safe.Highlighted = isOn;
        else if (roomInstance is { } computer)
            computer.PlayerInEventSource = isOn;
        else if (hiderInstance is { } hider)
            hider.Highlighted = isOn;
        else if (movingBoxInstance is { } crate)
            crate.Highlighted = isOn;
    }

    /// <summary>
    /// An open door is not shut on a crate. A closed one lies before the crate, and opens: whoever comes from the other side could not move it away.
    /// </summary>
    private bool CheckForMovingBox()
    {
        if (panelInstance is not { } door)
            return false;
        var middle = new Vector2(door.doorCollidercenter.X, door.doorCollidercenter.Y);
        return IsCrateOn(-CrateReach) || IsCrateOn(CrateReach);

        bool IsCrateOn(float way) =>
            World.Physics.Find(Probe.Line(middle, middle + new Vector2(way, 0)), Layers.Ground, out Hit hit) && hit.Node.Tag == Tags.MovingCrate;
    }
}
