namespace Velbrand.Player;

public sealed partial class Spy
{
    private void OpenDoor()
    {
        Press();
        game.Wait(0.5f);
        game.Until(() => Hero.CanPlayerMoveUsingJoystick(), 5, "opens the door");
    }

    /// <summary>Up or down a ladder to the floor at that height.</summary>
    public void Climb(float ladder, float y)
    {
        Walk(ladder);
        if (Offers(ClickableType.kActionLadder))
            Press();
        if (!Push(0, MathF.Sign(y - Y), () => MathF.Abs(Y - y) < 0.5f && !Hero.IsInLadder, 10))
            throw new StuckException($"does not reach the floor at {y}, {game.Place()}");
        game.Until(() => Hero.CanPlayerMoveUsingJoystick(), 3, "steps off the ladder");
    }

    /// <summary>Uses what the action button offers at a place: a safe, a hiding spot, a computer.</summary>
    public void Use(float x, ClickableType kind)
    {
        Walk(x);
        game.Until(() => Offers(kind), 3, $"waits for {kind}");
        Press();
    }
}
