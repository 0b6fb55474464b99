namespace Velbrand.Engine;

/// <summary>A switch that shows its panel while it is on, tapped or switched by code.</summary>
public sealed class Toggle : Component, IPressed
{
    public Signal Changed { get; } = new();

    public bool Interactable { get; set; } = true;

    /// <summary>Shown while the toggle is on.</summary>
    public Node? Panel
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Shown while the toggle is off.</summary>
    public Node? OffPanel
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Below this node only one toggle is on, and a tap never switches it off: tabs.</summary>
    public Node? Group { get; set; }

    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Show();
            if (value && Group is { } group)
                foreach (Toggle other in group.GetAllBelow<Toggle>(hidden: true))
                    if (!ReferenceEquals(other, this) && other.Group == group)
                        other.IsOn = false;
            Changed.Raise();
        }
    }

    public void PressBegan(in Press press)
    {
    }

    public void PressEnded(in Press press, bool isTap)
    {
        if (isTap && Interactable && IsRunning)
            IsOn = !IsOn || Group is { Gone: false };
    }

    private void Show()
    {
        if (Panel is { Gone: false })
            Panel.Active = IsOn;
        if (OffPanel is { Gone: false })
            OffPanel.Active = !IsOn;
    }
}
