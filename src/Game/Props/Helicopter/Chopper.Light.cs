/*
 * Drives the beam through a spot that trails the hero. Search moves it while the hunt is on and
 * hides the beam otherwise; HideLight ends the search from outside and also clears isSeen, so the
 * next sighting beeps again.
 */
namespace Velbrand;

// Its search light. It wanders over the ground while it seeks him, runs to him when it sees him, and turns red before the first shot.
public sealed partial class Chopper
{
    private const float Wander = 14, WanderTime = 1.7f, Seek = 0.5f, Find = 0.15f;

    private static readonly Colour seeking = new(0.75f, 0.9f, 0.95f, 0.16f), found = new(1, 0.25f, 0.15f, 0.3f);

    private LineRenderer? beam;
    private Vector3 spot, spotSpeed;
    private bool isSeen;

    private void Search(PlayerControl hero, bool sees, bool isHunting)
    {
        camera?.WatchSky(isHunting);
        beam ??= new Node("light").Add<LineRenderer>();
        beam.Node.Active = isHunting;
        if (!isHunting)
            return;
        (beam.StartWidth, beam.EndWidth) = (1, 9);
        // The sine swings the target up to 14 units to either side, one full sweep taking 2π /
        // 1.7, about 3.7 on the World.Time clock.
        float aside = sees ? 0 : Wander * MathF.Sin((float)World.Time.Now * WanderTime);
        // A zero spot counts as not yet set and starts at the hero.
        spot = Maths.Follow(spot == default ? hero.Node.Position : spot, hero.Node.Position + new Vector3(aside, 0, 0), ref spotSpeed,
            sees ? Find : Seek, World.Time.Delta);
        beam.Colour = sees ? found : seeking;
        Vector2 lamp = bulletPos?.Place ?? Node.Place, floor = new(spot.X, spot.Y);
        beam.Set(lamp, floor);
        if (sees && !isSeen)
            Sound.Play("CufflinkMineBeep", 0.8f);
        isSeen = sees;
    }

    private void HideLight()
    {
        beam?.Node.Active = false;
        isSeen = false;
        camera?.WatchSky(false);
    }
}
