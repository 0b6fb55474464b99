namespace Velbrand;

/// <summary>Shows entries of the language pack on an object: refreshed at every showing and whenever the language changes.</summary>
/// <typeparam name="T">What shows the entries.</typeparam>
public abstract class Localizer<T> : Component, ILocalizable where T : Component
{
    /// <summary>The only target is the component on the same object.</summary>
    public bool SelfTarget = true;
    /// <summary>Key i fills target i.</summary>
    public string[] TargetKeys = [""];

    protected T[] Targets { get; set; } = [];

    public override void Created()
    {
        LocalizationManager.Instance.Subscribe(this);
        if (SelfTarget && Node.Get<T>() is { } own)
            Targets = [own];
    }

    public override void Enabled() => Refresh();

    public override void Destroyed() => LocalizationManager.Instance.UnSubscribe(this);

    public abstract void Refresh();
}
