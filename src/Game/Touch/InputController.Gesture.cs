namespace Velbrand;

// From fingers to a gesture.
public sealed partial class InputController
{
    private const int NoFinger = -1;
    /// <summary>Inches a second: a finger this fast is not a tap.</summary>
    private const float FastMove = 6;
    /// <summary>Inches that a resting finger may move.</summary>
    private const float Tremble = 0.1f;
    /// <summary>Seconds between two glances at least. In the short frames of a fast display no finger gets far.</summary>
    private const double Glance = 0.016;

    /// <summary>How far a slow finger rolls on what it taps, in units of the design height.</summary>
    private const float Roll = 40;

    private int trackedFinger = NoFinger;
    /// <summary>The finger is still down, but has no further effect.</summary>
    private bool touchEnded;
    private bool isValidGesture, isTouchedOnPlayer, isTouchedOnEnemy, isSwiped;
    /// <summary>The finger came down on the stick, and not on a hero who stands under it and could only aim. Wherever it goes, it aims nothing.</summary>
    private bool isOnStick;
    /// <summary>A key holds the stick.</summary>
    private bool isKey;
    private Vector2 touchStartPosition, previousTouchPosition, dragDirection, moveDirection;
    /// <summary>What the finger came down on, in the world.</summary>
    private Vector2 touchedPlace;
    private double touchStartTime;
    /// <summary>Where the finger was at the last glance, and when that was.</summary>
    private (Vector2 Place, double Time) glance;
    private Clickable? pressedIcon;

    /// <summary>The thumb that pushed the stick when the other hand touched the world, and where it had come down.</summary>
    private (int Finger, Vector2 Start) thumb = (NoFinger, default);

    /// <summary>Where the stick was pushed when the hero went into a hiding place, a lift or onto a ladder.</summary>
    private JoyStickDirection wayIn;

    /// <summary>Where the pressed icon was then. Guards take theirs along.</summary>
    private Vector2 iconPlace;

    /// <summary>How far the picture, or the icon in it, has moved under the finger.</summary>
    private Vector2 Drift =>
        OnScreen(pressedIcon is { Gone: false } icon ? touchedPlace + icon.Node.Place - iconPlace : touchedPlace) - touchStartPosition;

    private static bool IsEndless => Mission?.qvPlayerController is not null;

    /// <summary>The endless mode slows the game down, but not the fingers.</summary>
    private double Now => IsEndless ? World.Time.RealNow : World.Time.Now;

    /// <summary>Breaks the gesture off. The finger has no further effect until it is lifted.</summary>
    public void CancelTouch()
    {
        isValidGesture = false;
        touchEnded = true;
        pressedIcon = null;
        thumb.Finger = NoFinger;
        GestureState broken = GestureState;
        GestureState = GestureState.None;
        Cancel(broken);
    }

    private void Cancel(GestureState kind)
    {
        if (kind == GestureState.Moving)
            OnMoving?.Invoke(moveDirection, TouchState.Cancelled, Vector2.Zero, Direction(moveDirection));
        else if (kind == GestureState.Dragging)
            OnDragging?.Invoke(Vector2.Zero, dragDirection, TouchState.Cancelled);
    }

    private void FollowFinger()
    {
        // Whoever only pushes the stick under a lesson's arc needs the hint as much as if he did nothing.
        if (Hero is not { JumpArc.Binds: true })
            idleDuration = 0;
        foreach (Finger finger in World.Touches.All)
        {
            if (finger.IsKey && World.Interface.Owns(finger.Id))
                continue;
            bool isTracked = finger.Id == trackedFinger;
            if (finger.Id == thumb.Finger && finger.Phase is not (TouchPhase.Moved or TouchPhase.Stationary))
                thumb.Finger = NoFinger;
            switch (finger.Phase)
            {
                // A finger on the interface, or one whose gesture was broken off, leaves the world to the next.
                case TouchPhase.Began when isTracked || trackedFinger == NoFinger || !isValidGesture:
                    Track(finger);
                    break;
                // A second finger on the interface changes nothing.
                case TouchPhase.Began when Utility.IsUIObject(finger.Position):
                    break;
                // With a key for the stick, the player's finger is free for the world.
                case TouchPhase.Began when isKey:
                    touchEnded = true;
                    End(touchStartPosition);
                    Track(finger);
                    break;
                // A tap or an aim of the other hand goes on, and the thumb waits.
                case TouchPhase.Began when !isOnStick && (IsStickIdle || !IsAtRest) && stickArea?.Contains(finger.Position) is true:
                    thumb = (finger.Id, finger.Position);
                    break;
                // Any other second finger on the world breaks the gesture off.
                case TouchPhase.Began:
                    CancelTouch();
                    if (isOnStick)
                        thumb = (trackedFinger, touchStartPosition);
                    // The thumb may lie on the stick, or any finger on the world, while the other hand strikes, aims or walks.
                    if (isOnStick || IsAtRest)
                        Track(finger);
                    break;
                case TouchPhase.Moved or TouchPhase.Stationary when finger.Id == thumb.Finger && trackedFinger == NoFinger && MovementEnabled:
                    PushOn(finger);
                    break;
                case TouchPhase.Moved or TouchPhase.Stationary when isTracked && !touchEnded:
                    GoOn(finger.Position);
                    break;
                case TouchPhase.Cancelled when isTracked:
                    CancelTouch();
                    trackedFinger = NoFinger;
                    break;
                case TouchPhase.Ended when isTracked:
                    if (!touchEnded)
                        FinishAim(finger.Position);
                    touchEnded = true;
                    // After a leap the old push could lead over an edge.
                    if (GestureState == GestureState.Dragging)
                        thumb.Finger = NoFinger;
                    End(finger.Position);
                    trackedFinger = NoFinger;
                    break;
            }
        }
    }

    /// <summary>Whoever strikes or hacks and pushes the stick meanwhile walks on as soon as the hero can.</summary>
    private void AwaitThumb()
    {
        foreach (Finger finger in World.Touches.All)
        {
            // In a fight a finger on the hero wants to aim.
            if (finger.Phase == TouchPhase.Began && !finger.IsKey && canEnableMobility && stickArea?.Contains(finger.Position) is true
                && !Utility.IsUIObject(finger.Position) && !(IsStickIdle && IsOn(finger.Position, Layers.HeroTouch)))
                thumb = (finger.Id, finger.Position);
            else if (finger.Id == thumb.Finger && finger.Phase is not (TouchPhase.Moved or TouchPhase.Stationary))
                thumb.Finger = NoFinger;
        }
    }

    private void Track(in Finger finger)
    {
        trackedFinger = finger.Id;
        touchEnded = false;
        isKey = finger.IsKey;
        Begin(finger.Position);
        if (!isKey || !isOnStick || stick?.Node.Area is not { } area)
            return;
        // The finger of a key comes down beside the stick's middle, and the hero sets off at once. Any frame in between would be missing from his way.
        touchStartPosition = area.ScreenMiddle;
        GoOn(finger.Position);
    }

    /// <summary>The other hand has tapped: the thumb goes on with its push.</summary>
    private void PushOn(in Finger finger)
    {
        trackedFinger = finger.Id;
        (touchStartPosition, previousTouchPosition) = (thumb.Start, finger.Position);
        (isValidGesture, isOnStick, isTouchedOnEnemy, touchEnded, isKey) = (true, true, false, false, false);
        // The tap may have brought the hero to a hiding place.
        wayIn = Direction(Push(finger.Position));
        thumb.Finger = NoFinger;
        BeginGesture(Vector2.Zero);
    }

    private void Begin(Vector2 position)
    {
        if (!isKey)
            DropPendingTap();
        wayIn = JoyStickDirection.None;
        previousTouchPosition = touchStartPosition = position;
        touchedPlace = Clickable.View?.ToWorld(position) ?? position;
        dragDirection = moveDirection = Vector2.Zero;
        isValidGesture = true;
        isTouchedOnPlayer = IsOn(position, Layers.HeroTouch);
        isOnStick = stickArea?.Contains(position) is true && (isKey || !isTouchedOnPlayer || !IsStickIdle);
        touchStartTime = Now;
        glance = (position, World.Time.RealNow);
        pressedIcon = isKey ? null : Clickable.GetClickableAtPosition(position);
        if (pressedIcon is not null)
        {
            iconPlace = pressedIcon.Node.Place;
            GestureState = GestureState.SpriteButton;
            return;
        }
        GestureState = GestureState.None;
        isValidGesture = !Utility.IsUIObject(position);
        isSwiped = false;
        isTouchedOnEnemy = IsOn(position, Layers.EnemyTouch);
    }

    private void GoOn(Vector2 position)
    {
        if (!isValidGesture)
            return;
        Vector2 delta = position - previousTouchPosition;
        previousTouchPosition = position;
        switch (GestureState)
        {
            case GestureState.Dragging when TrajectoryEnabled:
                dragDirection = (position - touchStartPosition) / ScalingFactor;
                OnDragging?.Invoke(position, dragDirection, TouchState.Touching);
                break;
            case GestureState.Moving when MovementEnabled:
                PushStick(position, delta);
                break;
            // An icon under the stick must not take the stick from the player.
            case GestureState.SpriteButton when Now - touchStartTime > TapTime && Vector2.Distance(position, touchStartPosition) > deadZone
                && isOnStick:
                pressedIcon = null;
                BeginGesture(delta);
                break;
            case GestureState.None:
                Classify(position, delta);
                break;
        }
    }

    private void PushStick(Vector2 position, Vector2 delta)
    {
        Vector2 push = Push(position);
        moveDirection = IsWayIn(Direction(push)) ? Vector2.Zero : push;
        OnMoving?.Invoke(moveDirection, TouchState.Touching, delta, Direction(moveDirection));
    }

    private Vector2 Push(Vector2 position)
    {
        Vector2 way = position - touchStartPosition;
        return way.Length() > deadZone ? Vector2.Normalize(way) : Vector2.Zero;
    }

    /// <summary>The push that brought the hero to a hiding place, a lift or a ladder does not take him out again: only the next one does.</summary>
    private bool IsWayIn(JoyStickDirection way)
    {
        if (Hero is not { LeavesWhenPushed: true })
            wayIn = way;
        else if (way != wayIn)
            wayIn = JoyStickDirection.None;
        else
            return way is JoyStickDirection.Left or JoyStickDirection.Right;
        return false;
    }

    /// <summary>
    /// A fast or resting finger is not a tap: it moves the stick or aims, depending on where it came down. An aim begins where the finger rests;
    /// the stick has been pushed all the time.
    /// </summary>
    private void Classify(Vector2 position, Vector2 delta)
    {
        HasStrayed = IsAway(position);
        if (isKey || IsFast(position))
        {
            BeginGesture(delta);
            if (isKey && GestureState == GestureState.Moving)
                PushStick(position, delta);
            if (IsEndless)
                Swipe(position);
        }
        else if (!isSwiped && Now - touchStartTime > TapTime)
        {
            // In this frame the finger may have set off already.
            if (!isOnStick && TrajectoryEnabled)
                touchStartPosition = position - delta;
            BeginGesture(delta);
        }
    }

    /// <summary>The frame in which a finger is lifted belongs to its aim: on a slow machine it is half of a brisk one. A finger that has hardly moved may have tapped.</summary>
    private void FinishAim(Vector2 position)
    {
        if (!isValidGesture || isOnStick)
            return;
        bool isAway = IsAway(position);
        if (isAway && GestureState == GestureState.None && IsFast(position))
            BeginGesture(position - previousTouchPosition);
        // A finger that has come back to where it began takes its aim back.
        if (GestureState == GestureState.Dragging && (isAway || IsAway(previousTouchPosition)))
            GoOn(position);
    }

    private bool IsAway(Vector2 position) => Vector2.Distance(position, touchStartPosition) > Roll * ScalingFactor;

    private bool IsFast(Vector2 position)
    {
        float seconds = (float)(World.Time.RealNow - glance.Time);
        if (seconds < Glance)
            return false;
        float way = Vector2.Distance(position, glance.Place);
        glance = (position, World.Time.RealNow);
        return way > FastMove * World.Screen.DotsPerInch * seconds;
    }

    private void BeginGesture(Vector2 delta)
    {
        dragDirection = Vector2.Zero;
        if (MovementEnabled && isOnStick)
        {
            GestureState = GestureState.Moving;
            OnMoving?.Invoke(touchStartPosition, TouchState.Began, delta, Direction(moveDirection));
        }
        else if (TrajectoryEnabled && !isKey)
        {
            GestureState = GestureState.Dragging;
            OnDragging?.Invoke(touchStartPosition, Vector2.Zero, TouchState.Began);
        }
    }

    private void End(Vector2 position)
    {
        if (!isValidGesture)
            return;
        isValidGesture = false;
        GestureState ended = GestureState;
        GestureState = GestureState.None;
        switch (ended)
        {
            case GestureState.Dragging when TrajectoryEnabled:
                OnDragging?.Invoke(position, dragDirection, TouchState.Ended);
                break;
            case GestureState.Moving when MovementEnabled:
                OnMoving?.Invoke(moveDirection, TouchState.Ended, Vector2.Zero, Direction(moveDirection));
                if (IsSlowTap(position))
                    Tap(position + Drift);
                break;
            case GestureState.SpriteButton when pressedIcon is { } icon && Clickable.GetClickableAtPosition(position + Drift) == icon:
                icon.OnClicked();
                break;
            // In a lesson that allows neither moves nor aims, a slow finger taps, too.
            case GestureState.None when (Now - touchStartTime <= TapTime || IsSlow(position)) && IsEnabled && !isSwiped && !isKey && !IsEndless:
                Tap(position + Drift);
                break;
        }
    }

    private void Swipe(Vector2 position)
    {
        if (isTouchedOnPlayer || isTouchedOnEnemy || isSwiped)
            return;
        Vector2 way = position - touchStartPosition;
        bool isSideways = MathF.Abs(way.X) >= MathF.Abs(way.Y);
        if (MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) <= World.Screen.Size.X * 0.025f)
            return;
        isSwiped = true;
        if (!isSideways)
            (way.Y > 0 ? OnSwipeUp : OnSwipeDown)?.Invoke(touchStartPosition, position);
        else if (Mission?.qvPlayerController is { Node.Scale.X: > 0 })
        {
            if (way.X > 0)
                OnSwipeRight?.Invoke(touchStartPosition, position);
        }
        else
            OnSwipeLeft?.Invoke(touchStartPosition, position);
    }

    /// <summary>In a fight the stick may lie over a guard, and slow hands rest on him. Elsewhere their taps begin as an aim.</summary>
    private bool IsSlowTap(Vector2 position) => isTouchedOnEnemy && IsStickIdle && !isKey && IsSlow(position);

    private bool IsSlow(Vector2 position) => Now - touchStartTime <= TapTime + Trajectory.SlowTap && !IsAway(position);

    private bool IsAtRest => Now - touchStartTime > TapTime
        && Vector2.Distance(previousTouchPosition, touchStartPosition) < Tremble * World.Screen.DotsPerInch;

    /// <summary>In a fight the stick moves only a hero who holds on to something.</summary>
    private static bool IsStickIdle => Hero is { IsPlayerInCombatMode: true, InClingEffect: false, IsInLadder: false };

    private static Vector2 OnScreen(Vector2 place) => Clickable.View?.ToScreen(place) ?? place;

    private bool IsOn(Vector2 position, Layer layers)
    {
        Hit hit = default;
        return Clickable.View is { } camera && World.Physics.Tap(camera.ToWorld(position), layers, new Span<Hit>(ref hit)) > 0;
    }
}
