namespace Velbrand;

/// <summary>The sound of a falling load.</summary>
public enum MaterialType
{
    Wood = 0,
    Metal = 1,
    Concrete = 2,
}
