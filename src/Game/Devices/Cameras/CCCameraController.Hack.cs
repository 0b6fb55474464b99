/*
 * Lets the hero blind a camera while the glasses are on, and shows the result. Entering the
 * glasses view offers the hack icon if the camera can be hacked. A tap hands the mount to
 * HackController; PerformArHack sets arHacked at once and starts the timed routine Hack, which
 * reports and counts the hack at its end. SetCamStateToHacked restores the same look without the
 * wait or the report.
 */
namespace Velbrand;

// A camera hacked through the glasses keeps sweeping, but sees nobody.
public sealed partial class CCCameraController
{
    private static readonly Vector2 hackZone = new(7);
    private static readonly Colour theirs = new(1, 79 / 255f, 79 / 255f), theirSpot = new(1, 0, 0, 100 / 255f),
        yours = new(0.302f, 0.949f, 0.694f), yourSpot = new(0, 1, 0, 100 / 255f);
    private static readonly Vector3 iconPlace = new(4, 7, 0);

    private readonly HackSign hackSign = new();
    private HackMark? mark;
    private Routine? hacking;

    public event Action? OnHacked;

    public bool IsHacked() => arHacked;

    public void ARExitSilhouetteCheck()
    {
    }

    /// <summary>In seconds.</summary>
    public float GetHackTime() => Numbers.HackTime;

    public void EnterARMode()
    {
        // Only the sound stops: playerDetected keeps its value, and ExitARMode uses it to start
        // the loop again.
        SoundManager.Instance.Stop(Alarm);
        shootIcon?.Show(false);
        if (arHacked || !canTrackPlayer || !IsVisible || !RoomsInReach.Include(roomSizeCollider, isInView: true) || !ARTutorial.Allows(this))
        {
            mark?.Show(false);
            return;
        }
        hackIcon?.Show(true);
        if (tutorialCam && hackIcon is { } icon)
            ARTutorial.Running?.ShowArrowOnARTutorialTarget(icon.Node.Position);
    }

    public void ExitARMode()
    {
        if (playerDetected)
            Sound.Loop(Alarm);
        hackIcon?.Show(false);
        mark?.Show(false);
    }

    /// <summary>A tap on one of the camera's icons.</summary>
    public void OnClickedShootButton(Node sender)
    {
        // Both icons call this method, so the glasses decide whether the tap hacks or shoots.
        if (GlassesView.IsOn)
        {
            if (!arHacked)
                view?.Node.Get<HackController>()?.hackObject(Holder);
            return;
        }
        shootIcon?.Show(false);
        player?.ShootCamera(Holder.Get<CCCameraHolder>(), Holder);
    }

    /// <summary>Begins when the bar over the camera begins to fill, and takes as long.</summary>
    public void PerformArHack()
    {
        // Comes before arHacked is set, because Remember copies that flag and an undo needs its
        // value from before the hack.
        Mission?.NoteForRevive(this);
        // TouchBegan ignores the hero from here on, not only once the bar is full.
        arHacked = true;
        hackIcon?.Show(false);
        mark?.Show(true);
        if (canTrackPlayer)
            EndAlarm();
        Sound.Play("sfx_hacking");
        hacking = StartRoutine(Hack(GetHackTime()));
    }

    /// <summary>The camera was hacked before the player left the mission.</summary>
    public void SetCamStateToHacked()
    {
        arHacked = true;
        hackIcon?.Show(false);
        isFirstSent = isSecondSent = false;
        ShowHacked();
    }

    internal void HideHackMark() => mark?.Show(false);

    /// <summary>
    /// CheckAndDie and RelaodCameraFromCheckPoint can stop the routine during the wait; the hack is
    /// then neither reported nor counted.
    /// </summary>
    private IEnumerator<Wait> Hack(float time)
    {
        ARTutorial.Running?.HideArrow();
        yield return time;
        ARTutorial.Running?.ARTutorialOnHacked();
        OnHacked?.Invoke();
        Mission?.NoteChange(this, DefenseSaveState.Hacked);
        Mission?.mainDriver?.UpdateArModeHackCount();
        QuestManager.Count(QuesTypes.kHackCamera);
        ShowHacked();
    }

    private void ShowHacked()
    {
        mark?.Show(false);
        PaintLight(isHacked: true);
        life?.IsShown = false;
        const float beside = 2.5f, below = 4;
        Box box = cameraBoxCollider.Bounds;
        float away = box.Size.X / 2 + beside;
        // The sign stands on the side the camera faces. For a box 2 wide and 2 high around (10,
        // 20), away is 3.5, so X is 6.5 facing left or 13.5 facing right, and Y is 21 - 4 + 1 =
        // 18.
        hackSign.Show(Holder.Parent?.Parent,
            new(box.Centre.X + (isLeftFacing ? -away : away), box.Max.Y - below + box.Size.Y / 2, Holder.Position.Z));
    }

    private void RemoveHackSign()
    {
        mark?.Show(false);
        hackSign.Remove();
    }

    private void PaintLight(bool isHacked)
    {
        cameraVision?.Get<PictureRenderer>()?.Colour = isHacked ? yours : theirs;
        cameraProjectorShadow?.Get<PictureRenderer>()?.Colour = isHacked ? yourSpot : theirSpot;
        foreach ((string eye, bool isShown) in (ReadOnlySpan<(string, bool)>)[("eye", !isHacked), ("eye-hacked", isHacked)])
            rotatingCamera?.Find(eye)?.Active = isShown;
    }

    private void SetUpIcons()
    {
        shootIcon = ShootIcon.Over(Holder, iconPlace, ClickableType.kActionCameraShoot, OnClickedShootButton);
        hackIcon = ActionIcons.Over(Holder, iconPlace, ClickableType.kActionCameraHack, "SP_hack", OnClickedShootButton);
        hackIcon.Node.Get<BoxCollider>()!.Size = hackZone;
        hackIcon.CanClickableInTrigger = GameManager.Instance.currentLevelCode == "L3";
        mark = HackMark.Build(Holder, Vector3.Zero);
        PaintLight(isHacked: false);
    }
}
