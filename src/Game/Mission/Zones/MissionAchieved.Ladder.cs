namespace Velbrand;

// The way out by air: a rope ladder drops from the helicopter, the hero walks to it, holds on, and both rise.
public sealed partial class MissionAchieved
{
    private const float DropHeight = 30, DropTime = 1, UnrollTime = 0.3f, WalkTime = 0.4f, GripTime = 0.25f, RiseHeight = 60, RiseTime = 1;

    private static readonly Vector3 gripPlace = new(0, -4.55f, 0);

    /// <summary>The rope ladder, hidden until the hero comes; null: he walks out.</summary>
    public Node? animator;

    private Vector3? ladderPlace;

    public void fallLadder()
    {
        if (animator is not { } ladder)
            return;
        Sound.Play("sfx_chopper_loop");
        Vector3 rest = ladderPlace ??= ladder.Position;
        ladder.Active = true;
        ShowLadder(false);
        ladder.Position = rest + new Vector3(0, DropHeight, 0);
        ladder.MoveTo(rest, DropTime).Then(() =>
        {
            ShowLadder(true);
            ladder.Get<Animator>()?.Fire("Drop");
            Later(UnrollTime, goToLadder);
        });
    }

    public void goToLadder()
    {
        if (LevelManager.Instance is not { missionCompleted: false, playerController: { isDead: false } hero } mission || animator is not { } ladder)
            return;
        // A guard who is about to kick the hero would strike him down on his way.
        if (hero.fallDown)
        {
            Later(UnrollTime, goToLadder);
            return;
        }
        DialogueController.instance?.DisableHUD();
        Controls.Take(mission);
        // From now on nothing else takes over the hero, not even a landing.
        hero.Do(new OnLadder(hero, null));
        hero.GoToPosition(hero.Node.Position with { X = ladder.Place.X }, () => hero.IsInLadder = true, WalkTime);
        // Not by the clock of the mission: it stands still while a guard aims, until he shoots the hero down.
        Later(WalkTime + GripTime, climbLadder);
    }

    public void climbLadder()
    {
        // The hero may have been shot on his way.
        if (LevelManager.Instance?.playerController is not { isDead: false } hero || animator is not { } ladder)
            return;
        hero.IsInLadder = true;
        hero.IsActive = false;
        hero.Animator.Fire("GoToClimbIdle");
        hero.Animator.Set("Speed", 0f);
        hero.Node.Attach(ladder);
        hero.Node.LocalPosition = gripPlace;
        MoveRopeLadder();
    }

    /// <summary>The hero leaves the picture, which stays behind.</summary>
    public void MoveRopeLadder()
    {
        LevelManager.Instance?.cameraController?.StopRoomFollow();
        animator?.MoveTo(new Vector3(animator.Place.X, animator.Place.Y + RiseHeight, Node.Position.Z), RiseTime).Then(EndMissionAfterDialogue);
    }

    private void ShowLadder(bool isShown) => animator?.Get<PictureRenderer>()?.On = isShown;

    private void TakeLadderBack()
    {
        if (animator is not { } ladder || ladderPlace is not { } place)
            return;
        ladder.Active = false;
        ladder.Position = place;
    }
}
