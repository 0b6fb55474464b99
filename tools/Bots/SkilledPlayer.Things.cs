namespace Velbrand.Bots;

public sealed partial class SkilledPlayer
{
    private void OpenDoor()
    {
        WaitForBacks();
        if (!Offers(ClickableType.kActionDoor))
            return;
        Press();
        game.Wait(0.5f);
        game.Until(() => Hero.CanPlayerMoveUsingJoystick(), 5, "opens the door");
    }

    /// <summary>Up or down a ladder to the floor at that height.</summary>
    public void Climb(float ladder, float y)
    {
        StepTo(ladder);
        if (IsCareful)
            WaitForLull(new(ladder, y));
        if (Offers(ClickableType.kActionLadder))
            Press();
        // At the ends of a ladder the hero steps off by himself, on floors between only when pushed aside.
        int way = MathF.Sign(y - Y);
        Push(0, way, () => (!Hero.playerMovingInLadder && (y - Y) * way < 0.5f) || IsStoppedOnRungs, 10);
        if (IsStoppedOnRungs)
            throw new DisturbedException(game.Place());
        if (Hero.IsInLadder)
            Push(1, 0, () => !Hero.IsInLadder, 2);
        // Just above the foot of the ladder the hero has to go on down.
        if (Hero.IsInLadder)
            Push(0, way, () => !Hero.IsInLadder, 2);
        if (MathF.Abs(Y - y) > 1)
            throw new StuckException($"does not reach the floor at {y}, {game.Place()}");
        game.Until(() => Hero.CanPlayerMoveUsingJoystick(), 3, "steps off the ladder");
    }

    /// <summary>A fight has begun while he was climbing.</summary>
    private bool IsStoppedOnRungs => Hero is { IsInLadder: true, IsPlayerInCombatMode: true };

    /// <summary>Uses a safe, a hiding spot or a computer. A guard in sight may have taken the action button.</summary>
    public void Use(float x, ClickableType kind)
    {
        StepTo(x);
        game.Until(() => Offers(kind) || IconHere(kind) is not null, 3, $"waits for {kind}");
        if (Offers(kind))
            Press();
        else
            TapOn(IconHere(kind)!);
    }

    /// <summary>Behind a guard's back the game pauses until the hero attacks.</summary>
    private void StepTo(float x)
    {
        for (Walk(x); Unaware() is { } guard; Walk(x))
            Stab(guard);
    }

    private Clickable? IconHere(ClickableType kind) =>
        game.World.FindAll<Clickable>().Find(icon => icon.clickType == kind && Vector2.Distance(icon.Node.Place, Hero.Node.Place) < 15);

    /// <summary>Leaves the hiding spot when nobody looks.</summary>
    public void ComeOut()
    {
        if (!Hero.IsPlayerHidden)
            return;
        if (!IsPatient)
            WaitForBacks();
        LeaveHiding(IsPatient && Mission.enemyController.enemiesList.Exists(HasJustPassed) ? -1 : 1);
    }

    /// <summary>Leaves the hiding spot.</summary>
    /// <param name="side">1 to the right, -1 to the left.</param>
    public void LeaveHiding(int side = 1)
    {
        game.Wait(0.5f);
        if (Offers(ClickableType.kActionHider))
            Press();
        else
            Push(side, 0, () => !Hero.IsPlayerHidden, 2);
        game.Until(() => !Hero.IsPlayerHidden, 5, "comes out of hiding");
    }

    /// <summary>Takes hold of a crate, pushes or pulls it to a place and lets go.</summary>
    public void MoveCrate(Node crate, float to)
    {
        int side = MathF.Sign(to - crate.Place.X);
        Walk(side > 0 ? crate.Place.X - 2 : crate.Place.X + 8, stopAtThings: true);
        game.Until(() => Offers(ClickableType.kActionMovingBox), 2, "stands at the crate");
        Press();
        game.Wait(0.5f);
        if (!Push(side, 0, () => (to - crate.Place.X) * side <= 0.3f, 20))
            throw new StuckException($"the crate stops at {crate.Place.X:0.#}, {game.Place()}");
        Press();
        game.Until(() => Hero.CanPlayerMoveUsingJoystick() && !Hero.isInBoxMovingMode, 3, "lets go of the crate");
    }

    /// <summary>Walks over an edge and lands below.</summary>
    public void Drop(float to)
    {
        float height = Y;
        if (!Push(MathF.Sign(to - X), 0, () => Y < height - 1, 5) && Unaware() is { } guard)
            // The game pauses until the hero attacks.
            Stab(guard);
        game.Until(() => Hero.IsGrounded && Hero.CanPlayerMoveUsingJoystick(), 5, "lands");
    }
}
