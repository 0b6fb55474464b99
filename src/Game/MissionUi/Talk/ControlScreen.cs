namespace Velbrand;

/// <summary>Which hints about the controls are shown.</summary>
public enum ControlScreen
{
    movement = 0,
    jump = 1,
    dash = 2,
    both = 3,
}
