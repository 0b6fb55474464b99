namespace Velbrand;

/// <summary>
/// The bar that fills while something is hacked. When full, it informs its listeners, removes them and hides: subscribe before
/// each <see cref="ShowLoadingBar"/>.
/// </summary>
public sealed class HealthBar : Component
{
    private static readonly Vector3 empty = new(0, 1, 1);

    /// <summary>The parts shown during a hack.</summary>
    public Node? healthBar;
    public PictureRenderer? fillBar;

    private Tween? filling;

    /// <summary>The bar is full; carries the bar's own object.</summary>
    public event Action<Node>? OnEventTriggered;

    public void ShowLoadingBar(float time)
    {
        healthBar?.Active = true;
        filling?.Destroy();
        filling = (fillBar?.Node ?? Node).ScaleTo(Vector3.One, time).Ease(Ease.Linear).Then(Complete);
    }

    public void ResetBar() => fillBar?.Node.Scale = empty;

    /// <summary>Stops the bar without informing anybody.</summary>
    public void HideLoadingBar()
    {
        filling?.Destroy();
        filling = null;
        ResetBar();
        healthBar?.Active = false;
        OnEventTriggered = null;
    }

    private void Complete()
    {
        OnEventTriggered?.Invoke(Node);
        HideLoadingBar();
    }
}
