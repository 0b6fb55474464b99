namespace Velbrand;

/// <summary>A thing that can be tapped itself: players tap what they see, and that is a press on the icon over it.</summary>
internal interface ITappable
{
    /// <summary>Shown while the hero can do something with the thing.</summary>
    Clickable? Icon { get; }
}
