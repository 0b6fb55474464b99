namespace Velbrand;

// The helicopter hovers in front of the mountain, far behind the hero: drawn smaller, and nearer to the middle of the picture, so that both fit into
// it.
public sealed partial class Chopper
{
    private const float BeforeTheMountain = 46, ComeNearer = 0.5f;

    /// <summary>The node of the whole picture.</summary>
    private Node? seen;
    private float depth = BeforeTheMountain, depthSpeed;

    /// <summary>Where the drawn gun is.</summary>
    private Vector2 Muzzle => seen is null ? Node.Place : Node.Place + (bulletPos!.Place - seen.Place) / seen.Scale.X;

    private void ShowInDepth()
    {
        if (seen is null || Mission?.cameraController is not { } view)
            return;
        // Beside a building the helicopter waits at its wall.
        depth = Maths.Follow(depth, canMove || leftGun is null ? BeforeTheMountain : 0, ref depthSpeed, ComeNearer, World.Time.Delta);
        seen.Place = view.PlaceAt(Node.Place, depth);
        seen.Scale = new(view.SizeAt(depth));
    }
}
