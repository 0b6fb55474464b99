namespace Velbrand;

// What is visible from where, and how far the camera may go.
public sealed partial class CameraController
{
    /// <summary>Fraction of the view, at its sides and below, that the hero does not enter.</summary>
    private const float Rim = 0.1f;
    private const float LazyFollowTime = 10, SnapTime = 0.5f, GripTime = 1;

    /// <summary>How firmly the hero is held in the picture: 0 to 1. A move that leaves the camera far away from him must not end with a jump.</summary>
    private float grip = 1;

    private Tween? snap;

    /// <summary>
    /// A window narrower than 4:3 shows as much from side to side as one of 4:3, and more from top to bottom: else guards and devices that the
    /// player has to deal with would be outside.
    /// </summary>
    private float Widening => MathF.Max(4 / 3f / lens.Aspect, 1);

    /// <summary>Half the visible height at distance 1.</summary>
    private float Slope => MathF.Tan(lens.FieldOfView * MathF.PI / 360) * Widening;

    /// <summary>Goes to the hero at once, and the game begins.</summary>
    public void Snap()
    {
        if (hero is null)
            Meet(Mission?.playerController);
        snap?.Destroy();
        if (Runner is not null)
        {
            FollowRunner(isCut: true);
            Play();
            return;
        }
        Show(ShowsAll ? Whole(minRoomZoom) : Storey);
        Node.Position = currentCameraState == CameraState.Gameplay && hero is not null
            ? new(HeroPlace + new Vector2(0, GetFollowHeight()), minRoomZoom)
            : SnapPoint;
        CheckForBounds(withHero: false);
        Play();
    }

    private Vector3 SnapPoint => roomFollow is not null ? new(roomCorner, minRoomZoom)
        : hero is not null ? new(HeroPlace, minRoomZoom)
        : Node.Position;

    /// <summary>From the overview into the game.</summary>
    private void ZoomIn()
    {
        followTime = LazyFollowTime;
        snap = Node.MoveTo(SnapPoint, SnapTime).OnStep(() => CheckForBounds(withHero: false)).Then(Play);
        Controls.TakeMoves(snap);
    }

    private void Play()
    {
        followTime = UsualFollowTime;
        followVelocity = default;
        camPosition = Node.Position;
        currentCameraState = CameraState.Gameplay;
        if (snap is not null)
            Controls.Give(snap);
        snap = null;
    }

    /// <summary>Keeps the view inside the level; where it is larger than the level, at the left and lower edge.</summary>
    private void CheckForBounds(bool withHero)
    {
        withHero &= hero is { Gone: false };
        Vector2 place = Node.Place;
        // The lens is slower than a close-up move, which would end too high over a floor at the lower edge.
        float high = isRoaming ? MathF.Min(lens.HalfHeight, MovedHalfHeight) : lens.HalfHeight;
        var half = new Vector2(high * lens.Aspect, high);
        if (withHero)
        {
            float reach = half.X - Rim * half.Y;
            Vector2 withHim = new(Math.Clamp(place.X, HeroPlace.X - reach, HeroPlace.X + reach), WithHero(place.Y, 1 - Rim));
            place = Vector2.Lerp(place, withHim, Maths.Share(grip, World.Time.Delta));
        }
        if (extents is { Bounds: var level })
        {
            if (withHero)
                level = level with { Max = level.Max with { Y = TopWithHero(level.Max.Y, high) } };
            place = Vector2.Max(Vector2.Min(place, level.Max - half), level.Min + half);
        }
        Node.Place = place;
    }

    /// <summary>From a wall at the upper edge, a leap leads out of the level. The hero can pause there, and is seen below the clock.</summary>
    private float TopWithHero(float edge, float high)
    {
        float outside = MathF.Max(HeroPlace.Y + Above - edge, 0);
        return edge + outside + MathF.Min(outside, (1 - Up) * high);
    }
}
