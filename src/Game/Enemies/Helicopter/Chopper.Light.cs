namespace Velbrand;

// The helicopter's search light. It wanders over the ground while it looks for the hero, runs to him when he is seen, and turns red before the first
// shot.
public sealed partial class Chopper
{
    private const float Wander = 14, WanderTime = 1.7f, Seek = 0.5f, Find = 0.15f;

    private static readonly Colour seeking = new(0.75f, 0.9f, 0.95f, 0.16f), found = new(1, 0.25f, 0.15f, 0.3f);

    private SearchLight? beam;
    private Vector3 spot, spotSpeed;
    private bool isSeen;

    private void Search(PlayerControl hero, bool sees, bool isHunting)
    {
        camera?.WatchSky(isHunting);
        beam ??= new Node("light").Add<SearchLight>();
        beam.Node.Active = isHunting;
        if (!isHunting)
            return;
        Vector3 place = hero.Node.Position;
        spot = spot == default ? place : spot;
        // The light stays on the floor while the hero leaps.
        Vector3 wanted = place with { X = place.X + (sees ? 0 : Wander * MathF.Sin((float)World.Time.Now * WanderTime)), Y = hero.IsGrounded ? place.Y : spot.Y };
        spot = Maths.Follow(spot, wanted, ref spotSpeed, sees ? Find : Seek, World.Time.Delta);
        beam.Colour = sees ? found : seeking;
        beam.Shine(bulletPos?.Place ?? Node.Place, new(spot.X, spot.Y));
        if (sees && !isSeen)
            Sound.Play("CufflinkMineBeep", 0.8f);
        isSeen = sees;
    }

    private void HideLight()
    {
        beam?.Node.Active = false;
        isSeen = false;
        // After the fight, or without the glasses, the hero is warned again before the first shot.
        coolDownTime = MathF.Max(coolDownTime, FoundAgain);
        camera?.WatchSky(false);
    }
}
