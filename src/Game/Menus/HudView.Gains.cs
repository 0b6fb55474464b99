namespace Velbrand;

// Where on the bar something that was gained arrives.
public sealed partial class HudView
{
    /// <summary>The place for a kind of goods; what has none arrives nowhere and shines nowhere.</summary>
    internal ResourcePlace PlaceOf(StoreModel.StoreType kind) => kind switch
    {
        StoreModel.StoreType.Intel => new(intelIcon, intelAnim, intelGlow, intelText),
        StoreModel.StoreType.Badge => new(badgeIcon, badgeAnim, badgeGlow, bedgesText),
        StoreModel.StoreType.Shield => new(shieldIcon, shieldAnim, shieldGlow, null),
        StoreModel.StoreType.Energy => new(energyIcon, energyAnim, energyGlow, null),
        _ => default,
    };
}

/// <summary>A resource on the bar. Its sum can give way to a number that counts, the text below it.</summary>
internal readonly record struct ResourcePlace(Node? Icon, Node? Moving, Node? Glow, Label? Sum)
{
    public void Shine(bool isOn)
    {
        Moving?.Get<Animator>()?.On = isOn;
        Glow?.Active = isOn;
        // Switched off, an animation leaves things as they are at that moment.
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
