namespace Velbrand;

// Replace by the real one.
public sealed partial class CollectionAnimations : Component
{
    public void UpdateAnimationObjects(List<string> names, List<long> amounts, Vector3 startPosition, bool lockable) => Open.Seam();
}
