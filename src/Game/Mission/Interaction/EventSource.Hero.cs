namespace Velbrand;

// The hero arrives, stays and leaves.
public sealed partial class EventSource
{
    private static bool IsEndless => GameManager.Instance.isInfiniteLevel;

    private bool IsForCrate => triggerIcon is { clickType: ClickableType.kActionMovingBox };

    /// <summary>While the hero is busy, a computer ignores him.</summary>
    private bool IsIgnored => roomInstance is not null && hero?.CanPlayerMoveUsingJoystick() is not true;

    /// <summary>The hero came in a leap, in a fight, or while something else was offered to him: the lock still has to look at what he has.</summary>
    private bool isLockDue;

    public override void TouchBegan(in Contact contact)
    {
        if (IsEndless)
            return;
        Collider other = contact.Other;
        if (other.Node.Layer == Layers.Enemy)
            GuardCame(other.Node);
        if (other.Node.Layer != Layers.Hero)
            return;
        if (other is BoxCollider)
            HeroCame();
        if (collisionsNeeded)
            RevealRoomBehindDoor();
    }

    public override void TouchStayed(in Contact contact)
    {
        if (!contact.IsHero() || IsEndless || IsIgnored)
            return;
        if (!collisionsNeeded)
        {
            iconAnim?.Active = false;
            if (isLockDue)
                Meet();
        }
        else if (!IsGuarded && time is { IsPaused: false } && hero is { Node.IsShown: true })
            HeroStays();
    }

    public override void TouchEnded(in Contact contact)
    {
        if (IsEndless)
            return;
        hackPadArrow?.Active = false;
        Collider other = contact.Other;
        if (other.Node.Layer == Layers.Enemy)
            GuardWent(other.Node);
        else if (other.IsHero())
            HeroWent();
    }

    /// <summary>A hero at a point that disappears has left it, though no contact reports that.</summary>
    public override void Disabled() => playerOnCol = false;

    /// <summary>Whatever keeps the hero from using the thing hides its icon, until it has ended.</summary>
    public override void EachFrame()
    {
        if (!playerOnCol)
            return;
        if (hero is { MayUseThings: true } && !IsGuarded && (panelInstance is null || (triggerIcon is { HasRoom: true } && !CheckForMovingBox())))
            ShowIcon();
        else
            HideIcon();
    }

    private void HeroCame()
    {
        if (forced && !GameManager.Instance.hardLevelSelected)
            BeginLesson();
        Meet();
    }

    private void Meet()
    {
        isLockDue = IsIgnored || !collisionsNeeded && !IsHeroFree || triggerIcon is { HasRoom: false };
        if (isLockDue)
            return;
        bool hasKey = !collisionsNeeded && ShowLock();
        triggerIcon?.IsForButton = collisionsNeeded || hasKey;
        if (hasKey)
            return;
        if (collisionsNeeded && time is { IsPaused: false })
            ShowAction();
        border?.Active = true;
    }

    private void ShowAction()
    {
        if (hero is { playerInsiderElevator: false })
            playerOnCol = true;
        if (Node.Tag == Tags.LadderBottomCollider && hero is { IsInLadder: true })
            World.FindFirst<LadderController>()?.PlayerReachedBottomOfLadder();
    }

    /// <summary>The hero can only take hold of a crate from the floor beside it.</summary>
    private void HeroStays()
    {
        if (!IsForCrate || (hero is { IsInAirVent: false, standingOnBox: false } && movingBoxInstance?.CanShowTriggerIcon() is true))
            playerOnCol = true;
        else
            LeaveIcon();
    }

    private void HeroWent()
    {
        border?.Active = isLockDue = false;
        if (!collisionsNeeded)
        {
            doorLockedText?.Active = false;
            roomInstance?.lightningBorder?.Active = false;
        }
        LeaveIcon();
    }

    /// <summary>The hero counts as gone, wherever he stands.</summary>
    public void ExitDoorStatus() => LeaveIcon();

    private void LeaveIcon()
    {
        HideIcon();
        playerOnCol = false;
    }

    /// <summary>Stairs and shafts lead the hero to either side of a door: whichever room he is not in yet is behind it.</summary>
    private void RevealRoomBehindDoor()
    {
        if (panelInstance is not { isDoorLocked: false } door)
            return;
        door.leftRoom?.Get<DarkRoomBehaviour>()?.RevealRoom();
        door.rightRoom?.Get<DarkRoomBehaviour>()?.RevealRoom();
    }
}
