namespace Velbrand;

/// <summary>A setting of the whole program. A test that changes it does so for itself, its thread and those that it starts: others run beside it.</summary>
internal sealed class Setting<T>(T usual)
{
    private readonly AsyncLocal<object?> changed = new();

    public T Value
    {
        get => changed.Value is T value ? value : usual;
        set => changed.Value = value;
    }
}
