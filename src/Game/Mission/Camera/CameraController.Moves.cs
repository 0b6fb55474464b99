namespace Velbrand;

// Moves that other code asks for. They hold the camera; the caller must release it.
public sealed partial class CameraController
{
    /// <summary>Seconds for which a place is shown.</summary>
    private const float Seen = 1.6f;

    /// <summary>Seconds until the camera is back with the hero; the place stays in the picture for some of them.</summary>
    private const float WayBack = 1.2f;

    /// <summary>Holds stick and aim until the camera is back.</summary>
    private const string HeroOutOfSight = "the camera on its way back";

    /// <summary>The last move, and the look at what it led to.</summary>
    private Tween? move;
    private Routine? look;

    /// <summary>The player looks at a place, or is on the way there. Until he has seen it, nothing gives him the controls.</summary>
    internal bool IsShowingPlace { get; private set; }

    private bool SeesHero => hero is not { Gone: false }
        || (MathF.Abs(HeroPlace.X - Node.Place.X) < lens.HalfHeight * lens.Aspect && MathF.Abs(HeroPlace.Y - Node.Place.Y) < lens.HalfHeight);

    public bool IsRoaming() => isRoaming;

    /// <summary>The camera stays where it is.</summary>
    public void StopRoomFollow() => isRoaming = true;

    public void ResetCameraRoaming() => isRoaming = false;

    /// <summary>The hero lives again: whatever the camera was showing, or about to show, it comes back to him.</summary>
    internal void BreakOff()
    {
        move?.Destroy();
        look?.Stop();
        Controls.LetGo(HeroOutOfSight);
        isRoaming = false;
        if (!IsShowingPlace)
            return;
        IsShowingPlace = false;
        DialogueController.instance?.EnableHUD();
    }

    /// <summary>A film hides the camera. That ends the look, which then gives nothing back.</summary>
    public override void Disabled()
    {
        IsShowingPlace = false;
        Controls.LetGo(HeroOutOfSight);
    }

    /// <summary>
    /// Shows a place for a moment, without the interface. The camera then stays there, ready for the next place, until
    /// <see cref="resetCameraToDefaultPosition"/> or <see cref="ResetCameraRoaming"/>.
    /// </summary>
    /// <param name="OnTargetReached">The place is in the picture.</param>
    /// <param name="OnSourceReached">The place has been shown.</param>
    /// <param name="zoom">Takes over the depth of the place too.</param>
    public void GoToPosition(Vector3 position, Callback? OnTargetReached, Callback? OnSourceReached, bool fasterAnimation = false, bool zoom = false)
    {
        DialogueController.instance?.DisableHUD();
        HideArrows(currentRoomEnemies);
        float pace = fasterAnimation ? 0.5f : 1;
        Vector3 target = zoom ? position : position with { Z = Node.Position.Z };
        isRoaming = true;
        IsShowingPlace = Node.IsShown;
        LookInto(new(position.X, position.Y), (1 + Seen) * pace + WayBack);
        Travel(target, pace, () =>
        {
            OnTargetReached?.Invoke();
            look = StartRoutine(Stay(Seen * pace, OnSourceReached));
        });
    }

    /// <summary>Goes back to a remembered place, and follows the hero again.</summary>
    public void resetCameraToDefaultPosition(Vector3 camPos, Callback? OnTargetReached = null, bool fasterAnimation = false) =>
        Travel(camPos, fasterAnimation ? WayBack / 2 : WayBack, () =>
        {
            isRoaming = false;
            OnTargetReached?.Invoke();
        });

    /// <summary>A close-up; from then on the overview may come as close.</summary>
    public void SetMaxZoomDistance(Vector3 targetPosition, Callback? OnTargetReached, float duration, bool checkForMovementEnable)
    {
        maxZoomDistance = targetPosition.Z;
        SnapCinematicZoomEffect(OnTargetReached, targetPosition, duration, checkForMovementEnable);
    }

    /// <param name="checkForMovementEnable">Stays there if the hero cannot move afterwards.</param>
    public void SnapCinematicZoomEffect(Callback? OnTargetReached, Vector3 position, float duration, bool checkForMovementEnable)
    {
        isRoaming = true;
        Travel(position, duration, () =>
        {
            OnTargetReached?.Invoke();
            if (!checkForMovementEnable || Mission?.inputController.MovementEnabled is not false)
                isRoaming = false;
        }, isBackToHero: !checkForMovementEnable);
    }

    /// <param name="isBackToHero">
    /// The hero stays in the picture: the lens widens more slowly than the camera gets there, and its old place may have been far behind him.
    /// </param>
    private void Travel(Vector3 target, float seconds, Action arrived, bool isBackToHero = false)
    {
        CameraWay way = CameraWay.ThroughRooms(World, Node.Place, new(target.X, target.Y));
        // A hero at the edge of the picture gets no closer to its middle at once: it would jump.
        Vector2 aside = isBackToHero && hero is { Gone: false } && SeesHero ? Vector2.Abs(Node.Place - HeroPlace) : default;
        move = Node.MoveTo(target, seconds).OnStep(() =>
        {
            isRoaming = true;
            Node.Place = way.Bend(Node.Place);
            if (isBackToHero && hero is { Gone: false })
            {
                Vector2 reach = Vector2.Max(aside, Down * halfHeight * new Vector2(lens.Aspect, 1));
                Node.Place = Vector2.Clamp(Node.Place, HeroPlace - reach with { Y = 0 }, HeroPlace + reach);
            }
            CheckForBounds(withHero: false);
        }).Then(arrived);
    }

    private IEnumerator<Wait> Stay(float seconds, Callback? seen)
    {
        yield return seconds;
        IsShowingPlace = false;
        // The cut-scene that follows gives back the controls.
        if (Mission?.mainDriver is not { videoPreparing: true })
        {
            // Nobody steers a hero whom he cannot see.
            Controls.TakeMoves(HeroOutOfSight);
            DialogueController.instance?.EnableHUD();
        }
        seen?.Invoke();
        while (!SeesHero)
            yield return Wait.Frame;
        Controls.LetGo(HeroOutOfSight);
    }
}
