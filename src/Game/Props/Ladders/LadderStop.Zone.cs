namespace Velbrand;

// What the hero does where the ladder meets a floor.
public sealed partial class LadderStop
{
    private const string CloseIcon = "CloseAnim";

    /// <summary>How far beside an end of the ladder the hero can still take hold of the rungs.</summary>
    private const float Reach = 7;

    /// <summary>The hero has left the zone of the foot or top, but is still within reach.</summary>
    private bool isPassed;

    private static JoyStickDirection Stick => Mission?.inputController.GetJoyStickCurrentDirection() ?? JoyStickDirection.None;

    public override void TouchBegan(in Contact contact)
    {
        if (contact.Other is not BoxCollider || hero is null)
            return;
        Node touched = contact.Other.Node;
        // A hero on the rungs arrives, whatever the button offers.
        if (contact.IsHero() && !Meet(hero) && hero.deed is not OnLadder { IsHeld: true })
            return;
        // The hero of the last level has more colliders than his own box.
        bool isHero = contact.IsHero()
            || GameManager.Instance.currentLevelCode == "L10" && touched.Parent?.Layer == Layers.Hero;
        if (!isHero)
            return;
        if (hero.deed is OnLadder { IsHeld: true } ladder)
            Arrive(ladder, hero);
        else if (IsTop && hero is { IsInRopeWalk: true, playerMovingInLadder: false })
            GetDownToLadder();
    }

    public override void TouchStayed(in Contact contact)
    {
        if (!contact.IsHero() || hero is null || !CONTROL_SYSTEM
            || hero.IsPlayerInCombatMode || hero.isInBoxMovingMode || hero.IsPlayerFalling() || hero.inStealthAttackPose)
            return;
        if (IsBottom && hero.deed is OnLadder { IsHeld: true, IsCarried: false } held
            && Stick is JoyStickDirection.Left or JoyStickDirection.Right or JoyStickDirection.Down)
            StepOffAtTheFoot(held, hero);
        if (openIcon is not { Node.IsShown: true })
            return;
        // Each of these checks sees what the ones before it have begun.
        if (Stick == JoyStickDirection.Up && !IsTop && !hero.IsInLadder && !hero.playerMovingInLadder)
            ClimbLadder();
        if (Stick == JoyStickDirection.Down && !IsBottom && !hero.IsInLadder && !hero.playerMovingInLadder)
            GetDownToLadder();
        if (ladderRope is not null || IsBottom || hero.deed is not OnLadder { IsHeld: true, IsCarried: false } ladder)
            return;
        if (Stick is JoyStickDirection.Left or JoyStickDirection.Right)
            ComeOutFromLadderInMiddle();
        else if (Stick == JoyStickDirection.Up && IsTop)
            StepOffAtTheTop(ladder, hero);
    }

    public override void TouchEnded(in Contact contact)
    {
        if (!contact.IsHero())
            return;
        if (IsWithinReach)
            isPassed = true;
        else
            Leave();
    }

    /// <summary>The hero stands or walks beside the foot or top, and nothing there is more important.</summary>
    private bool IsWithinReach => (IsBottom || IsTop && ladderRope is null) && playerOnCol
        && hero is { isGrounded: true, isDead: false, deed: not OnLadder, isInBoxMovingMode: false }
        && Vector2.Abs(hero.Node.Place - Node.Place) is { X: < Reach, Y: < 3 }
        && openIcon is { HasRoom: true };

    /// <summary>Whoever runs past is out of the zone before he can react: until he is out of reach, he may still climb.</summary>
    private void WaitForWhoeverPassed()
    {
        if (!IsWithinReach)
            Leave();
        else if (Stick == (IsTop ? JoyStickDirection.Down : JoyStickDirection.Up) && CONTROL_SYSTEM && openIcon is { Node.IsShown: true }
            && hero!.CanPlayerMoveUsingJoystick())
        {
            if (IsTop)
                GetDownToLadder();
            else
                ClimbLadder();
        }
    }

    private void Leave()
    {
        isPassed = playerOnCol = false;
        openIcon?.Node.Get<Animator>()?.Fire(CloseIcon);
    }

    /// <summary>The hero comes to the stop. False: another offer here rules out the ladder.</summary>
    private bool Meet(PlayerControl hero)
    {
        if (openIcon is { HasRoom: false })
            return false;
        // The hop to the rungs can bring a new contact, and must not begin again.
        if (CONTROL_SYSTEM && hero is
            { IsInLadder: false, playerMovingInLadder: false, IsPlayerInCombatMode: false, isInBoxMovingMode: false, isDashing: false })
        {
            if (Stick == JoyStickDirection.Up && IsBottom)
                ClimbLadder();
            else if (Stick == JoyStickDirection.Down && !IsBottom)
                GetDownToLadder();
        }
        (playerOnCol, isPassed) = (true, false);
        return true;
    }

    /// <summary>The hero has climbed to an end of the ladder.</summary>
    private void Arrive(OnLadder ladder, PlayerControl hero)
    {
        if (IsTop && !ladder.IsCarried)
        {
            if (ladderRope is null)
                StepOffAtTheTop(ladder, hero);
            else
                ladder.StepOntoRope();
        }
        else if (IsBottom && (Stick is JoyStickDirection.Left or JoyStickDirection.Right or JoyStickDirection.Down
            || parentLadderController is { isjoyStickDown: true } || ladder.Goes < 0))
            StepOffAtTheFoot(ladder, hero);
        else if (!IsTop && !IsBottom)
        {
            // The hero may climb on past this floor.
            ladder.Goes = 0;
            Open(true);
            Above?.Open(true);
            Below?.Open(true);
        }
    }
}
