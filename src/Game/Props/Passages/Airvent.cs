namespace Velbrand;

/// <summary>
/// A duct that the hero crawls through. He climbs in at either end, or falls in from a jump or dash; outside of the zone the crawl ends.
/// </summary>
public sealed partial class Airvent : Component
{
    private const float NearLeft = 7, NearRight = 2;

    /// <summary>A leap towards the right mouth climbs in from farther away than the stick: it would be stopped there, too.</summary>
    private const float LeapsRight = 5;

    /// <summary>The hero climbs in from the floor in front of the duct's mouth, not from one far below.</summary>
    private const float Step = 1;

    /// <summary>Where the hero takes hold, and where he is once inside, in the world.</summary>
    public Vector2 clingPosL, endPosL, clingPosR, endPosR;

    private BoxCollider zone = null!;

    public override void Created() => zone = Node.Get<BoxCollider>()!;

    public override void TouchBegan(in Contact contact) => Meet(contact);

    public override void TouchStayed(in Contact contact) => Meet(contact);

    public override void TouchEnded(in Contact contact)
    {
        if (contact.Hero() is { IsInAirVent: true } hero)
            hero.EndAirVentMovement();
        else if (contact.Runner() is { IsInAirVent: true } runner)
            runner.EndAirVentMovement();
    }

    private void Meet(in Contact contact)
    {
        if (contact.Other is not CircleCollider || contact.Other.Node.Layer != Layers.HeroTouch)
            return;
        if (contact.Other.Node.GetAbove<QVPlayerControl>() is { } runner)
            Meet(runner);
        if (contact.Other.Node.GetAbove<PlayerControl>() is not { } hero)
            return;
        JoyStickDirection ahead = hero.IsFacingRight ? JoyStickDirection.Right : JoyStickDirection.Left;
        if (hero is { IsAboutToLeap: true, IsPlayerInCombatMode: false } && ClimbIn(hero, ahead, LeapsRight))
            return;
        EndFlight(hero);
        ClimbIn(hero, hero.IsInAirVent ? JoyStickDirection.None : HeldStick.Of(hero), NearRight);
    }

    private void EndFlight(PlayerControl hero)
    {
        float x = hero.Node.Place.X;
        bool comesTowards = hero.IsFacingRight ? x <= Node.Place.X : x >= zone.Bounds.Max.X;
        if (hero.JumpingFromMidAirShoot() || comesTowards && hero.IsJumping)
            hero.TriggerJumpIfPlayerColldierWithAirvent();
        else if (comesTowards && hero.isDashing)
            hero.onDashEnd();
    }

    /// <summary>The hero climbs in if he stands before a mouth and the stick or a leap leads there: there is no room for a leap.</summary>
    private bool ClimbIn(PlayerControl hero, JoyStickDirection way, float nearRight)
    {
        if (way is not (JoyStickDirection.Left or JoyStickDirection.Right))
            return false;
        hero.CheckForGround();
        float x = hero.Node.Place.X;
        if (way == JoyStickDirection.Left && x >= Node.Place.X && MathF.Abs(x - zone.Bounds.Max.X) <= nearRight && StandsAt(hero, clingPosR))
            Climb(hero, clingPosR, endPosR);
        else if (way == JoyStickDirection.Right && x <= Node.Place.X && Node.Place.X - x <= NearLeft && StandsAt(hero, clingPosL))
            Climb(hero, clingPosL, endPosL);
        else
            return false;
        return true;
    }

    private static bool StandsAt(PlayerControl hero, Vector2 mouth) => hero.IsGrounded && MathF.Abs(hero.Node.Place.Y - mouth.Y) <= Step;

    private static void Climb(PlayerControl hero, Vector2 from, Vector2 to)
    {
        float depth = hero.Node.Position.Z;
        hero.Node.Position = new Vector3(from, depth);
        hero.StartAirVentMovement(new Vector3(to, depth));
    }
}
