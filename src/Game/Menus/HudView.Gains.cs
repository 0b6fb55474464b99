namespace Velbrand;

// The places on the bar at which gains arrive.
public sealed partial class HudView
{
    /// <summary>The place for a kind of goods; an empty one for kinds that the bar does not show.</summary>
    internal ResourcePlace PlaceOf(StoreModel.StoreType kind) => kind switch
    {
        StoreModel.StoreType.Intel => new(intelIcon, intelAnim, intelGlow, intelText),
        StoreModel.StoreType.Badge => new(badgeIcon, badgeAnim, badgeGlow, bedgesText),
        StoreModel.StoreType.Shield => new(shieldIcon, shieldAnim, shieldGlow, null),
        StoreModel.StoreType.Energy => new(energyIcon, energyAnim, energyGlow, null),
        _ => default,
    };
}

/// <summary>A resource on the bar. While a gain arrives, a counting number (the first child) replaces its sum.</summary>
internal readonly record struct ResourcePlace(Node? Icon, Node? Moving, Node? Glow, Label? Sum)
{
    public void Shine(bool isOn)
    {
        Moving?.Get<Animator>()?.On = isOn;
        Glow?.Active = isOn;
        // An animation that is switched off leaves its object half-way.
        if (!isOn)
        {
            Moving?.Scale = Vector3.One;
            Moving?.LocalRotation = Vector3.Zero;
        }
    }

    public void ShowCount(long number)
    {
        Sum?.On = false;
        Counter?.Text = Invariant.Text(number);
    }

    public void ShowSum()
    {
        Counter?.Text = "";
        Sum?.On = true;
    }

    private Label? Counter => Sum is { Node: { ChildCount: > 0 } node } ? node.Child(0).Get<Label>() : null;
}
