/*
 * Sends the hero to the nearest medikit he can reach, by filtering the world's medikits and
 * handing the closest one's X to Walk.
 */
namespace Velbrand.Bots;

public sealed partial class SkilledPlayer
{
    /// <summary>
    /// True during the walk to a medikit, so a call made within that walk returns at once.
    /// </summary>
    private bool isHealing;

    /// <summary>Picks up a visible medikit on the same floor when the hero is hurt.</summary>
    private void TakeMedikit()
    {
        const float far = 70, level = 2;
        if (isHealing || isCrossing || !Hero.CanCollectLives() || Hero.IsPlayerHidden)
            return;
        // Nearness counts sideways only: of kits 30 to the left and 50 to the right, the left one
        // wins.
        Medikit? nearest = game.World.FindAll<Medikit>().Where(kit => kit is { tutorialGunObject: false, LivesAvailable: > 0, Node.IsShown: true }
                && MathF.Abs(kit.Node.Place.Y - Y) < level && MathF.Abs(kit.Node.Place.X - X) < far
                && !Hero.CheckForObstruction(Hero.bounds.Centre, new(kit.Node.Place.X, Hero.bounds.Centre.Y)) && HasFloorTo(kit.Node.Place.X))
            .MinBy(kit => MathF.Abs(kit.Node.Place.X - X));
        if (nearest is null)
            return;
        isHealing = true;
        game.Think($"has {Hero.lifes} health and takes a medikit");
        Walk(nearest.Node.Place.X);
        isHealing = false;
    }
}
