using System.Runtime.CompilerServices;

namespace Velbrand.Tests;

/// <summary>
/// Components, colours and layers have one list of names for the whole program. All are named before the first test, so that none
/// depends on what ran before it.
/// </summary>
internal static class KnownNames
{
    [ModuleInitializer]
    internal static void Add()
    {
        ComponentTypes.Add(typeof(GameManager).Assembly);
        GameContent.NameColours(new(ContentSource.Root));
        LayerRules.AddTo(new(), ContentSource.Read("layers.json"));
    }
}
