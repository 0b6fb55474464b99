namespace Velbrand.Engine;

/// <summary>
/// One side's view of a contact. Solid: the two push each other, at a point and with a normal that leads to the own side.
/// If not, one of them is a trigger, or their layers only notice each other.
/// </summary>
public readonly record struct Contact(bool Solid, Collider Own, Collider Other, Vector2 Point, Vector2 Normal);
