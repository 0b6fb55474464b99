namespace Velbrand;

// Nobody can leave the world.
public sealed partial class LevelManager
{
    /// <summary>This far below the lowest floor there is nothing to land on.</summary>
    private const float Depth = 20;

    /// <summary>A hero who has fallen out of the level has lost, and the player may try again.</summary>
    private void CatchWhoFallsOut()
    {
        if (missionCompleted || playerController is not { isDead: false } hero || cameraController?.extents is not { } level
            || hero.Node.Place.Y > level.Bounds.Min.Y - Depth)
            return;
        Log.Write($"the hero fell out of {GameManager.Instance.CurrentBaseName} at {hero.Node.Place}");
        hero.isDead = true;
        hero.rigidBody.Velocity = Vector2.Zero;
        hero.rigidBody.Frozen = Axes.All;
        LevelFailed();
    }
}
