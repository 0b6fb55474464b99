namespace Velbrand;

/// <summary>Holds one value, so that several places can share it.</summary>
public sealed class ValueObject<T>
{
    public T? val;

    public ValueObject()
    {
    }

    public ValueObject(T value) => val = value;
}
