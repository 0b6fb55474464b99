namespace Velbrand;

// What one finger does.
public sealed partial class InputController
{
    /// <summary>
    /// A finger on the world, from the frame in which it comes down. It keeps what it came down on, and becomes one thing: a push of the stick, an aim
    /// or a press on an icon. Lifted before it has become anything, it was a tap.
    /// </summary>
    private sealed class Gesture
    {
        /// <summary>Inches a second: a finger this fast is not a tap.</summary>
        private const float FastMove = 6;
        /// <summary>Inches that a resting finger may move.</summary>
        private const float Tremble = 0.1f;
        /// <summary>Slow hands rest on what they tap. Seconds, and how far the finger may roll meanwhile, in units of the design height.</summary>
        private const float SlowTap = 0.5f, Roll = 40;
        /// <summary>Seconds until the icons show again that an aim hides. A drum or a camera can only be tapped while its icon shows.</summary>
        private const float IconsReturn = 0.02f;
        /// <summary>Seconds between two glances at least. In the short frames of a fast display no finger gets far.</summary>
        private const double Glance = 0.016;

        private readonly InputController input;
        private readonly Finger finger;
        private readonly double startTime;
        private readonly bool isOnHero;
        private readonly Clickable? icon;
        /// <summary>From the icon to the finger. Guards take their icons along.</summary>
        private readonly Vector2 grip;

        /// <summary>From where the stick is pushed, or the aim begins; and where the finger is now.</summary>
        private Vector2 start, now;
        /// <summary>What listeners hear of it: the direction of the push, or the length of the aim.</summary>
        private Vector2 way;
        /// <summary>
        /// The push with which the hero went into a hiding place, a lift or onto a ladder, or came out, or that moved him when a fight began: it has done
        /// its part.
        /// </summary>
        private JoyStickDirection spent;
        /// <summary>At the last push: whether the hero was in there, whether he fought, and where the stick was pushed.</summary>
        private bool wasInside = IsInside, wasFight = IsFight;
        private JoyStickDirection pushedBefore;
        /// <summary>Where the finger was at the last glance, and when that was.</summary>
        private (Vector2 Place, double Time) glance;
        private bool hasAimed;

        public Gesture(InputController input, in Finger finger)
        {
            (this.input, this.finger) = (input, finger);
            start = now = finger.Position;
            startTime = input.Now;
            glance = (now, input.World.Time.RealNow);
            Place = Clickable.View?.ToWorld(now) ?? now;
            isOnHero = IsOn(Layers.HeroTouch);
            IsOnGuard = IsOn(Layers.EnemyTouch);
            // A hero who stands under the stick in a fight can only aim.
            IsOnStick = input.IsStickAt(now) && (IsKey || !isOnHero || !IsStickIdle);
            if (IsKey)
                start = input.stick!.Node.Area!.ScreenMiddle;
            else if (Clickable.GetClickableAtPosition(now) is { } touched)
                (icon, grip, State) = (touched, Place - touched.Node.Place, GestureState.SpriteButton);
        }

        public int Id => finger.Id;

        /// <summary>A key holds the stick.</summary>
        public bool IsKey => finger.IsKey;

        /// <summary>What the finger came down on, in the world.</summary>
        public Vector2 Place { get; }

        public bool IsOnGuard { get; private set; }

        /// <summary>Wherever the finger goes, it aims nothing.</summary>
        public bool IsOnStick { get; private set; }

        /// <summary>An earlier tap, which still waited to become a double tap, was dropped for this finger.</summary>
        public bool ReplacesTap { get; set; }

        public GestureState State { get; private set; }

        public JoyStickDirection StickDirection { get; private set; }

        public Vector2 Pushed => now - start;

        public bool IsAtRest => Age > TapTime && Pushed.Length() < Tremble * input.World.Screen.DotsPerInch;

        /// <summary>Lifted now, it would make the hero leap or dash.</summary>
        public bool IsLeap => way.Length() >= Trajectory.ShortestAim;

        private static bool IsInside => Hero is { LeavesWhenPushed: true };

        private static bool IsFight => Hero is { IsPlayerInCombatMode: true };

        private double Age => input.Now - startTime;

        /// <summary>Of length 1 or 0.</summary>
        private Vector2 Push => Pushed.Length() > DeadZone ? Vector2.Normalize(Pushed) : Vector2.Zero;

        /// <summary>One frame of a finger that is down.</summary>
        public void GoOn(Vector2 position)
        {
            Vector2 delta = position - now;
            now = position;
            switch (State)
            {
                case GestureState.Dragging:
                    way = Pushed / ScalingFactor;
                    hasAimed |= IsLeap;
                    OnDragging?.Invoke(now, way, TouchState.Touching);
                    break;
                case GestureState.Moving:
                    PushStick(delta);
                    break;
                // An icon under the stick must not take the stick from the player.
                case GestureState.SpriteButton when IsOnStick && !IsStickIdle && Age > TapTime && Pushed.Length() > DeadZone:
                    Become(delta);
                    break;
                case GestureState.None when IsEndless:
                    // A finger that has swiped has done its part.
                    if (IsFast(now) && !isOnHero && !IsOnGuard && Swipe(start, now))
                        input.CancelTouch();
                    break;
                // A fast finger is not a tap.
                case GestureState.None when IsFast(now):
                    Become(delta);
                    break;
                // Nor is one that rests. Its aim begins here, and in this frame it may have set off already; the stick has been pushed all the time.
                case GestureState.None when Age > TapTime:
                    if (!IsOnStick && input.TrajectoryEnabled)
                        start = now - delta;
                    Become(delta);
                    break;
            }
        }

        /// <summary>Pushes the stick or aims, depending on where the finger came down, if the player may do so now.</summary>
        public void Become(Vector2 delta)
        {
            if (IsOnStick && input.MovementEnabled)
            {
                State = GestureState.Moving;
                OnMoving?.Invoke(start, TouchState.Began, delta, JoyStickDirection.None);
            }
            else if (input.TrajectoryEnabled)
            {
                State = GestureState.Dragging;
                OnDragging?.Invoke(start, Vector2.Zero, TouchState.Began);
            }
        }

        /// <summary>A thumb that has waited for the other hand pushes the stick. It is no tap any more.</summary>
        public void PushOn(Vector2 position)
        {
            now = position;
            (way, StickDirection) = (Vector2.Zero, JoyStickDirection.None);
            (IsOnStick, IsOnGuard) = (true, false);
            // The other hand may have sent the hero to a hiding place, or out of it.
            pushedBefore = Direction(Push);
            Become(Vector2.Zero);
        }

        /// <summary>
        /// The frame in which a finger is lifted belongs to its aim: on a slow machine it is half of a brisk one. A finger that has hardly moved may
        /// have tapped.
        /// </summary>
        public void FinishAim(Vector2 position)
        {
            if (IsOnStick)
                return;
            bool isAway = IsAway(position, start);
            if (isAway && State == GestureState.None && IsFast(position))
                Become(position - now);
            // A finger that has come back to where it began takes its aim back.
            if (State == GestureState.Dragging && (isAway || IsAway(now, start)))
                GoOn(position);
        }

        public void End(Vector2 position)
        {
            // The picture, or the icon in it, may have moved under the finger.
            Vector2 meant = position - start + OnScreen(icon is { Gone: false } ? icon.Node.Place + grip : Place);
            bool isSlowTap = IsSlowTap(position);
            switch (State)
            {
                case GestureState.Dragging:
                    OnDragging?.Invoke(position, way, TouchState.Ended);
                    break;
                case GestureState.Moving:
                    OnMoving?.Invoke(way, TouchState.Ended, Vector2.Zero, Direction(way));
                    break;
                case GestureState.SpriteButton:
                    if (Clickable.GetClickableAtPosition(meant) == icon)
                        icon!.OnClicked();
                    return;
                case GestureState.None when IsEndless:
                    return;
                case GestureState.None when Age <= TapTime:
                    input.Tap(this, meant);
                    return;
            }
            if (isSlowTap)
                input.TapLater(this, IconsReturn);
        }

        public void Cancel()
        {
            if (State == GestureState.Moving)
                OnMoving?.Invoke(way, TouchState.Cancelled, Vector2.Zero, Direction(way));
            else if (State == GestureState.Dragging)
                OnDragging?.Invoke(Vector2.Zero, way, TouchState.Cancelled);
        }

        /// <summary>
        /// The push that brought the hero to a hiding place, a lift or a ladder does not take him out again, nor does the one with which he came out take
        /// him back in: only the next one does.
        /// </summary>
        private void PushStick(Vector2 delta)
        {
            JoyStickDirection direction = Direction(Push);
            if (IsInside != wasInside || IsFight != wasFight)
                (wasInside, wasFight, spent) = (IsInside, IsFight, pushedBefore);
            else if (direction != spent)
                spent = JoyStickDirection.None;
            pushedBefore = direction;
            // One leaves to the side, and goes in by a push up or down. In a fight, any push is a move.
            bool isSpent = direction == spent && (wasFight || wasInside == (direction is JoyStickDirection.Left or JoyStickDirection.Right));
            // Whoever has come out walks on all the same.
            way = isSpent && wasInside ? Vector2.Zero : Push;
            StickDirection = isSpent ? JoyStickDirection.None : direction;
            OnMoving?.Invoke(way, TouchState.Touching, delta, StickDirection);
        }

        private bool IsFast(Vector2 position)
        {
            float seconds = (float)(input.World.Time.RealNow - glance.Time);
            if (seconds < Glance)
                return false;
            float length = Vector2.Distance(position, glance.Place);
            glance = (position, input.World.Time.RealNow);
            return length > FastMove * input.World.Screen.DotsPerInch * seconds;
        }

        /// <summary>The finger has stayed where it came down, and aimed at nothing.</summary>
        private bool IsSlowTap(Vector2 position) => Age <= SlowTap && !hasAimed && !IsAway(position, finger.Position) && State switch
        {
            // In a fight the stick may lie over a guard.
            GestureState.Moving => IsOnGuard && IsStickIdle && !IsKey,
            // Nobody means to throw a grenade at the hero's own feet: that player has thought better of an aim.
            GestureState.Dragging => !isOnHero || Hero is not { MayThrow: true },
            _ => true,
        };

        private bool IsOn(Layer layers)
        {
            Hit hit = default;
            return Clickable.View is not null && input.World.Physics.Tap(Place, layers, new Span<Hit>(ref hit)) > 0;
        }

        private static bool IsAway(Vector2 position, Vector2 from) => Vector2.Distance(position, from) > Roll * ScalingFactor;
    }
}
