namespace Velbrand.Content;

/// <summary>Pictures that share a file.</summary>
internal sealed record PictureGroup(string Name, IReadOnlyList<Order> Orders);
