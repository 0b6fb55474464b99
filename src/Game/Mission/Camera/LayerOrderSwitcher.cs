namespace Velbrand;

/// <summary>Gives pictures another place in the order while the AR view is on.</summary>
public sealed class LayerOrderSwitcher(int normalLayer, int arLayer)
{
    private readonly List<Renderer> renderers = [];

    public void AddOrderSwitchSubscriber(Renderer renderer)
    {
        if (!renderers.Contains(renderer))
            renderers.Add(renderer);
    }

    public void RemoveOrderSwitchSubscriber(Renderer renderer) => renderers.Remove(renderer);

    public void OnEnterAR() => SetOrder(arLayer);

    public void OnExitAR() => SetOrder(normalLayer);

    private void SetOrder(int order)
    {
        foreach (Renderer renderer in renderers)
        {
            if (!renderer.Gone)
                renderer.Order = order;
        }
    }
}

/// <summary>Lets the picture of its object come forward in the AR view.</summary>
public sealed class LayerOrderSwitchSubscriber : Component
{
    public override void FirstFrame()
    {
        if (Node.Get<Renderer>() is { } picture)
            LevelManager.Instance?.LayerOrderSwitcher.AddOrderSwitchSubscriber(picture);
    }
}
