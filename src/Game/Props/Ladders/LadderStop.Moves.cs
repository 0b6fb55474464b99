namespace Velbrand;

// Getting on and off: short moves without the stick, and the floors that let the hero through.
public sealed partial class LadderStop
{
    private const float MoveTime = 0.5f, OutTime = 0.75f, FootTime = 0.2f;

    /// <summary>How far below an upper stop the hero takes hold: out of its zone, which reaches farther down where it leads onto a rope.</summary>
    private float Hold => ladderRope is null ? 8 : 9;

    /// <summary>From the floor up the ladder.</summary>
    public void ClimbLadder()
    {
        if (hero is { IsInLadder: false, IsJumping: false })
            HopOn(hero);
    }

    /// <summary>From an upper floor down to the rungs.</summary>
    public void GetDownToLadder()
    {
        if (hero is null)
            return;
        OnLadder ladder = Begin(hero);
        ladder.Carry(GripOf(hero), MoveTime, () =>
        {
            TakeHold(ladder);
            ladder.Stop = this;
            ladder.Carry(Node.Position - new Vector3(0, Hold, 0), MoveTime);
        });
    }

    /// <summary>Onto the floor on which the hero has arrived.</summary>
    public void ComeOutFromLadderInMiddle()
    {
        if (hero?.deed is not OnLadder ladder)
            return;
        ladder.StepOff(FloorFor(hero), MoveTime);
        ExitFromLadderFromDash();
    }

    /// <summary>The floors here and next to here are solid again.</summary>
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
        TapSound.Play();
        // One tap leads to the next floor, up or down, without the stick. Many press again before the hero has set off.
        if (hero.deed is OnLadder { Goes: not 0 } or OnLadder { IsCarried: true })
            return;
        if (hero.IsInLadder)
            ComeOutFromLadderInMiddle();
        else if (IsTop)
            LetDown(hero);
        else
            HopOn(hero).Goes = 1;
    }

    /// <summary>The hero has left the ladder, for whatever reason: all its floors are solid again.</summary>
    internal void Close()
    {
        foreach (LadderStop stop in parentLadderController?.ladderStopsList ?? [this])
            stop.Open(false);
    }

    private Vector3 GripOf(PlayerControl hero) => new(Node.Place.X, hero.Node.Place.Y, Node.Position.Z);

    private Vector3 FloorFor(PlayerControl hero) => new(Node.Place, hero.playerZvalue);

    private void Open(bool isOpen)
    {
        topBaseCollider?.Trigger = isOpen;
        // Whoever climbs up or down would put his head through a shut hatch.
        if (isOpen)
            OpenHatch();
    }

    /// <summary>The floors above and below let the hero pass. If there are two, he is held on the line of the lower one.</summary>
    private OnLadder Begin(PlayerControl hero)
    {
        var ladder = new OnLadder(hero, Below ?? Above);
        hero.Do(ladder);
        if (isPassed)
        {
            // He turns round and walks back.
            float way = Node.Place.X - hero.Node.Place.X;
            hero.IsFacingRight = way > 0;
            hero.SetWalkAnimationForZuvek(way);
        }
        // The lid is up before his feet are there.
        OpenHatch();
        Above?.Open(true);
        Below?.Open(true);
        return ladder;
    }

    private void TakeHold(OnLadder ladder)
    {
        ladder.TakeHold();
        Open(true);
    }

    private OnLadder HopOn(PlayerControl hero)
    {
        OnLadder ladder = Begin(hero);
        hero.SetLadderJumpPose();
        ladder.Carry(GripOf(hero), MoveTime, () => TakeHold(ladder));
        return ladder;
    }

    // The icon was tapped at the top.
    private void LetDown(PlayerControl hero)
    {
        OnLadder ladder = Begin(hero);
        ladder.Carry(GripOf(hero), isPassed ? MoveTime : FootTime, () =>
        {
            TakeHold(ladder);
            ladder.Goes = -1;
            ladder.Carry(new Vector3(Node.Place.X, Node.Place.Y - 10, hero.Node.Position.Z), MoveTime);
        });
    }

    /// <summary>The hatch, if there is one, stays open.</summary>
    private void OpenHatch()
    {
        if (ladderDoorAnim is null)
            return;
        enableDoorAnim();
        Mission?.NoteChange(this);
    }

    private void StepOffAtTheTop(OnLadder ladder, PlayerControl hero) => ladder.StepOff(FloorFor(hero), OutTime);

    private void StepOffAtTheFoot(OnLadder ladder, PlayerControl hero) =>
        ladder.StepOff(new Vector3(Node.Place.X, Node.Place.Y - 1, hero.Node.Position.Z), FootTime);
}
