namespace Velbrand;

/// <summary>Something that a shot sets off.</summary>
public partial interface IShootable
{
    /// <summary>Shows how it is after the shot.</summary>
    void SetInteractedOnResume();
}
