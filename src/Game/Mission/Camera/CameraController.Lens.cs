namespace Velbrand;

// The lens. The camera is as far away as the room requires, but shows only what is needed from there: a storey, in which a man takes up a sixth of
// the picture, and more when somebody important would be outside.
public sealed partial class CameraController
{
    /// <summary>Half the height of the usual picture.</summary>
    private float Storey => 19.5f * Widening;

    /// <summary>The largest half height while nobody fights: guards far below need not be completely visible.</summary>
    private float Calm => 27 * Widening;

    /// <summary>In a fight a narrow picture may show as much from side to side as a wide one: a guard outside it could not be shot.</summary>
    private float RoomForFight => MathF.Max(16 / 9f / MathF.Max(lens.Aspect, 4 / 3f), 1);

    /// <summary>Space around people. The action button is on the right.</summary>
    private const float Left = 7, Right = 12, Above = 8;

    /// <summary>Space above a hero whom nobody fights: the player looks for the icons of doors and ladders there.</summary>
    private const float AboveCalmHero = 12;

    /// <summary>
    /// Fractions of half the height: from the middle down to the lowest feet, above the weapon bar, and up to heads, below the life bar, a
    /// dialogue, or the countdown to the explosion.
    /// </summary>
    private const float Down = 0.6f, UsualUp = 0.78f, UnderCountdown = 0.55f, UnderTalk = 0.33f;

    private static float Up => Mission?.mainDriver is { isSelfDestructionMode: true } ? UnderCountdown
        : DialogueController.instance is { displaying: true } ? UnderTalk
        : UsualUp;

    private const float LensTime = 0.5f, FastLensTime = 0.15f;

    /// <summary>Half of the visible height, and how fast it changes.</summary>
    private float halfHeight, lensSpeed;

    /// <summary>The picture and the distance from which a scripted move began.</summary>
    private float halfHeightBefore, depthBefore;

    /// <summary>Where the hero's leap leads, and until when he may take off.</summary>
    private Vector2 landing;
    private double landingUntil;

    /// <summary>Half the height during a scripted move, as soon as the lens has followed.</summary>
    private float MovedHalfHeight => -Node.Position.Z > depthBefore
        ? halfHeightBefore + Whole(Node.Position.Z) - Whole(depthBefore) : MathF.Min(halfHeightBefore, Whole(Node.Position.Z));

    private bool IsLeaping => isAiming || hero!.IsJumping || World.Time.Now < landingUntil;

    /// <summary>A zone or a move asks for everything visible from its own distance.</summary>
    private bool ShowsAll => minRoomZoom != FurthestRoomDepth;

    /// <summary>How large a thing appears at a depth behind the hero.</summary>
    public float SizeAt(float depth) => -Node.Position.Z / (depth - Node.Position.Z);

    /// <summary>Where a thing at that depth appears: nearer to the middle of the picture.</summary>
    public Vector2 PlaceAt(Vector2 place, float depth) => Node.Place + (place - Node.Place) * SizeAt(depth);

    private float Whole(float depth) => MathF.Abs(depth) * Slope;

    /// <summary>Chooses how much is visible, and moves the picture where people would be at its edge or behind the buttons.</summary>
    private void Focus()
    {
        if (currentCameraState == CameraState.ARMode)
        {
            Show(HalfHeightInGlasses);
            FitGlasses();
        }
        else if (currentCameraState != CameraState.Gameplay)
            Zoom(Whole(Node.Position.Z), LensTime);
        else if (isRoaming)
            Zoom(MovedHalfHeight, FastLensTime);
        else
        {
            (halfHeightBefore, depthBefore) = (halfHeight, -Node.Position.Z);
            float whole = Whole(camPosition.Z);
            if (ShowsAll || hero is null)
            {
                Zoom(whole, LensTime);
                return;
            }
            Box people = Important;
            float wide = people.Size.X + Left + Right, high = people.Size.Y + Above, half = halfHeight * lens.Aspect;
            float most = hero.IsPlayerInCombatMode ? whole * RoomForFight : IsLeaping ? whole : MathF.Min(Calm, whole);
            Zoom(Math.Clamp(MathF.Max(wide / 2 / lens.Aspect, high / (Down + Up)), MathF.Min(Storey, most), most), LensTime);
            camPosition.X = MathF.Min(MathF.Max(camPosition.X, people.Max.X + Right - half), people.Min.X - Left + half);
            camPosition.Y = MathF.Min(MathF.Max(camPosition.Y, people.Max.Y + Above - Up * halfHeight), people.Min.Y + Down * halfHeight);
            // If not everybody fits in, the hero does, beside the action button.
            camPosition.X = MathF.Min(MathF.Max(camPosition.X, HeroPlace.X + MathF.Max(Right, half / 4) - half), HeroPlace.X - Left + half);
            camPosition.Y = WithHero(camPosition.Y, Down);
        }
    }

    /// <summary>A place that the player is told to reach.</summary>
    public Vector2? goal;

    /// <summary>The hero, the place he leaps to, and those he deals with.</summary>
    private Box Important
    {
        get
        {
            Spread all = hero!.pauseCamPosition is not null || hero.IsPlayerInCombatMode ? Spread.Of(enemiesInCombat, this)
                : hero.inStealthAttackPose && stealthAttackEnemy is { Gone: false } victim ? Spread.Of(HeroPlace, this).With(Spread.Of(victim.Node.Place, this))
                : roomFollowEnemies is { Count: > 0 } foes ? Spread.Of(foes, this)
                : Spread.Of(HeroPlace, this);
            Vector2 place = goal ?? (IsLeaping ? landing : all.Min);
            return new(Vector2.Min(all.Min, place), Vector2.Max(all.Max, place));
        }
    }

    /// <summary>
    /// The nearest camera height at which the hero is visible below the life bar, with his feet no lower than that fraction of half the height.
    /// </summary>
    private float WithHero(float height, float down) => MathF.Min(
        MathF.Max(height, HeroPlace.Y + (hero!.IsPlayerInCombatMode ? Above : AboveCalmHero) - Up * halfHeight), HeroPlace.Y + down * halfHeight);

    private void Zoom(float wanted, float time) => Show(Maths.Follow(halfHeight, wanted, ref lensSpeed, time, World.Time.Delta));

    /// <summary>Icons over things and arrows to other guards are of no use in a close-up, and would cover it.</summary>
    private void ClearCloseUp()
    {
        bool isCloseUp = hero is { IsInCloseUp: true };
        lens.Layers = isCloseUp ? new(lens.Layers.Bits & ~Layers.SpriteButton.Bits) : lens.Layers | Layers.SpriteButton;
        if (isCloseUp)
            HideArrows(currentRoomEnemies);
    }

    private void Show(float half)
    {
        halfHeight = half;
        lens.FlatSize = half;
        arCam?.FlatSize = half;
        uiCam?.FlatSize = half;
    }
}
