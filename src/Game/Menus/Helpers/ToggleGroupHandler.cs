namespace Velbrand;

/// <summary>Tabs that begin with the same one each time they are shown.</summary>
public sealed class ToggleGroupHandler : Component
{
    public Toggle? defaultToggle;

    public override void Enabled() => defaultToggle?.IsOn = true;
}

/// <summary>A tab with its mark and its panel.</summary>
public sealed class ToggleGroupItem : Component
{
    public bool _isSelected;
    public Node? selectedObject, selectedPanel;

    public bool isSelected
    {
        get => _isSelected;
        set
        {
            if (_isSelected == value)
                return;
            _isSelected = value;
            selectedObject?.Active = value;
            selectedPanel?.Active = value;
        }
    }
}
