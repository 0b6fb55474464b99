namespace Velbrand;

// Getting on and off: short moves without the stick, and the floors that open for them.
public sealed partial class LadderStop
{
    /// <summary>From the floor up.</summary>
    public void ClimbLadder()
    {
        if (hero is null || hero.IsInLadder || hero.IsJumping)
            return;
        OpenTheWay(hero);
        hero.playerMovingInLadder = true;
        hero.SetLadderJumpPose();
        hero.GoToPosition(GripOf(hero), GotOn, 0.5f, false);
    }

    /// <summary>From an upper floor down to the rungs.</summary>
    public void GetDownToLadder()
    {
        if (hero is null)
            return;
        hero.playerMovingInLadder = true;
        OpenTheWay(hero);
        hero.GoToPosition(GripOf(hero), ClimbDown, 0.5f, false);
    }

    /// <summary>To the floor on which the hero has arrived.</summary>
    public void ComeOutFromLadderInMiddle()
    {
        if (hero is null || ladderRope is not null && hero.IsInRopeWalk)
            return;
        hero.playerMovingInLadder = true;
        hero.GoToPosition(FloorFor(hero), GotOff, 0.5f, false);
        ExitFromLadderFromDash();
    }

    /// <summary>The hero left the ladder, by a jump perhaps: the floors are solid again.</summary>
    public void ExitFromLadderFromDash()
    {
        Open(false);
        Above?.Open(false);
        Below?.Open(false);
    }

    /// <summary>The icon was tapped.</summary>
    public void OnEventTriggered(object sender)
    {
        if (hero is null || hero.isInBoxMovingMode || hero.isDashing || hero.inStealthAttackPose)
            return;
        SoundManager.Instance.PlayUISound("sfx_button_tap", 0, 1, 0, false);
        if (hero.IsInLadder)
        {
            hero.playerMovingInLadder = true;
            hero.GoToPosition(FloorFor(hero), GotOff, 0.5f, false);
            ExitFromLadderFromDash();
            return;
        }
        OpenTheWay(hero);
        if (IsTop)
        {
            hero.GoToPosition(GripOf(hero), LetDown, 0.2f, false);
            return;
        }
        hero.playerMovingInLadder = true;
        hero.SetLadderJumpPose();
        hero.GoToPosition(GripOf(hero), () =>
        {
            GotOn();
            hero.climbsByItself = true;
            Mission?.inputController.IsEnabled = true;
        }, 0.5f, false);
    }

    private Vector3 GripOf(PlayerControl hero) => new(Node.Place.X, hero.Node.Place.Y, Node.Position.Z);

    private Vector3 FloorFor(PlayerControl hero) => new(Node.Place, hero.playerZvalue);

    private void Open(bool isOpen)
    {
        topBaseCollider?.Trigger = isOpen;
        if (isOpen)
            enableDoorAnim();
    }

    /// <summary>Lets the hero pass to the floors above and below. He is held on the line of the lower one where there are both.</summary>
    private void OpenTheWay(PlayerControl hero)
    {
        hero.currentLadderStop = Below ?? Above;
        Above?.Open(true);
        Below?.Open(true);
    }

    private static void LeaveLadder(PlayerControl hero)
    {
        hero.IsInLadder = false;
        hero.currentLadderStop = null;
    }

    private void GotOn()
    {
        hero!.IsInLadder = true;
        hero.playerMovingInLadder = false;
        Open(true);
    }

    private void GotOff()
    {
        LeaveLadder(hero!);
        hero!.playerMovingInLadder = false;
    }

    private void ClimbDown()
    {
        hero!.IsInLadder = true;
        Open(true);
        hero.currentLadderStop = this;
        hero.playerMovingInLadder = true;
        hero.GoToPosition(Node.Position - new Vector3(0, 8, 0), () => hero.playerMovingInLadder = false, 0.5f, false);
    }

    // Tapped at the top.
    private void LetDown()
    {
        hero!.IsInLadder = true;
        hero.playerMovingInLadder = true;
        Open(true);
        hero.GoToPosition(new Vector3(Node.Place.X, Node.Place.Y - 10, hero.Node.Position.Z), () =>
        {
            Mission?.inputController.IsEnabled = true;
            hero.playerMovingInLadder = false;
        }, 0.5f, false);
    }

    /// <summary>Through the hatch, if there is one, which then stays open.</summary>
    private void ClimbOut(PlayerControl hero)
    {
        hero.playerMovingInLadder = true;
        if (ladderDoorAnim is not null)
        {
            enableDoorAnim();
            Mission?.NoteChange(this);
        }
        hero.GoToPosition(FloorFor(hero), () =>
        {
            GotOff();
            Open(false);
            Below?.Open(false);
        }, 0.75f, false);
    }

    private void StepOffAtTheTop(PlayerControl hero)
    {
        // Or every step in which the stick is held would begin the move anew.
        hero.playerMovingInLadder = true;
        hero.GoToPosition(new Vector3(Node.Place, hero.Node.Position.Z), () =>
        {
            GotOff();
            Open(false);
            Stand(hero);
        }, 0.75f, false);
    }

    private void StepOffAtTheFoot(PlayerControl hero) =>
        hero.GoToPosition(new Vector3(Node.Place.X, Node.Place.Y - 1, hero.Node.Position.Z), () =>
        {
            LeaveLadder(hero);
            Above?.Open(false);
            Below?.Open(false);
            Stand(hero);
        }, 0.2f, false);

    private static void Stand(PlayerControl hero) => hero.Node.Position = new Vector3(hero.Node.Place, hero.playerZvalue);
}
