/*
 * Listens to stick movement and starts a hop when the hero stands within 1 of an end of the gap
 * and holds the stick across it. OnMoving checks height, place and direction; Hop then sets his
 * position and hands the movement to StartAirVentMovement.
 */
namespace Velbrand;

/// <summary>From its edge the hero hops on to a platform. Its place is the left end of the gap, at the height at which the hero stands.</summary>
public sealed class MovingJumpComponent : Component
{
    public PlayerControl? player;

    private BoxCollider zone = null!;

    public override void Created() => zone = Node.Get<BoxCollider>()!;

    public override void FirstFrame()
    {
        player = LevelManager.Instance?.playerController;
        InputController.OnMoving += OnMoving;
    }

    /// <summary>
    /// The event is static and would otherwise keep calling this component after its end.
    /// </summary>
    public override void Destroyed() => InputController.OnMoving -= OnMoving;

    public void OnMoving(Vector2 moveDirection, TouchState touchState, Vector2 deltaPos, JoyStickDirection dir)
    {
        if (touchState != TouchState.Touching || LevelManager.Instance is not { timeManager.IsPaused: false }
            || player is not { isInBoxMovingMode: false } hero || MathF.Abs(Node.Place.Y - hero.Node.Place.Y) >= 1)
            return;
        JoyStickDirection stick = HeldStick.Of(hero);
        (float left, float x) = (Node.Place.X, hero.Node.Place.X);
        Box bounds = zone.Bounds;
        // With the node at 0 and a zone from 0 to 10, left counts between 9 and 11; he is put at
        // 1.5 and moves to -1.5.
        if (stick == JoyStickDirection.Left && x >= left && MathF.Abs(left + bounds.Size.X - x) < 1)
            Hop(hero, new Vector2(bounds.Min.X + 1.5f, bounds.Max.Y), -3);
        else if (stick == JoyStickDirection.Right && x <= left && left - x < 1)
            Hop(hero, new Vector2(bounds.Max.X - 1.5f, bounds.Max.Y), 3);
    }

    private static void Hop(PlayerControl hero, Vector2 from, float way)
    {
        float depth = hero.Node.Position.Z;
        hero.Node.Position = new Vector3(from.X, from.Y - 5, depth);
        hero.StartAirVentMovement(new Vector3(from.X + way, from.Y + 0.1f, depth), platfromJump: true);
    }
}
