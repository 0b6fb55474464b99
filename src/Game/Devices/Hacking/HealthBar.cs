namespace Velbrand;

/// <summary>
/// The bar that fills while something is hacked. Full, it tells whoever listens, hides, and forgets them all: subscribe before
/// each <see cref="ShowLoadingBar"/>.
/// </summary>
public sealed class HealthBar : Component
{
    private static readonly Vector3 empty = new(0, 1, 1);

    /// <summary>What is shown during a hack.</summary>
    public Node? healthBar;
    public PictureRenderer? fillBar;

    private Tween? filling;

    /// <summary>Full; told with the bar's own object.</summary>
    public event Action<Node>? OnEventTriggered;

    public void ShowLoadingBar(float time)
    {
        healthBar?.Active = true;
        filling?.Destroy();
        filling = (fillBar?.Node ?? Node).ScaleTo(Vector3.One, time).Ease(Ease.Linear).Then(Complete);
    }

    public void ResetBar() => fillBar?.Node.Scale = empty;

    /// <summary>Breaks off what runs; nobody is told.</summary>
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
