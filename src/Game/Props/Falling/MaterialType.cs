namespace Velbrand;

/// <summary>What a falling load sounds like.</summary>
public enum MaterialType
{
    Wood = 0,
    Metal = 1,
    Concrete = 2,
}
