namespace Velbrand;

// Where the camera wants to be in play: with the hero, and with those he deals with.
public sealed partial class CameraController
{
    private const float NearFoes = 30, FarFoes = 70, RoomForFoes = 15, CloserToFoes = 5;

    /// <summary>Units a second.</summary>
    private const float FastHero = 120;

    /// <summary>
    /// Guards farther away than this have an arrow. A little less than two storeys: the picture would widen for a moment whenever a guard up there
    /// walks over the hero's head.
    /// </summary>
    private const float Horizon = 59;

    /// <summary>Percentage of the screen in front of a hero who walks to the right.</summary>
    private const int FrontPercentage = 70;

    /// <summary>Enemies who target the hero.</summary>
    private readonly List<Node> enemiesInCombat = [];

    /// <summary>How far the camera looks ahead of the hero; more on narrow screens.</summary>
    private float LookAhead => (FrontPercentage - 50) / MathF.Pow(lens.Aspect, 3) + 5;

    private float DepthHere => roomFollow is null ? minRoomZoom : roomDepth;

    /// <summary>
    /// The camera's height above the hero's feet: the more is visible, the more of it is above him. On a ladder the camera looks where he climbs
    /// to, on a rope at what is below.
    /// </summary>
    private float GetFollowHeight() => hero is { IsInRopeWalk: true } ? -6 : hero is { IsInLadder: true } ? 4 + 8 * climb
        : (watchesSky ? DownFromSky : Down) * halfHeight;

    /// <summary>1 = up, -1 = down.</summary>
    private float climb = 1;

    public void AddEnemyToCombatantList(Node enemy)
    {
        if (!enemiesInCombat.Contains(enemy))
            enemiesInCombat.Add(enemy);
    }

    public void RemoveEnemyFromCombatantList(Node enemy) => enemiesInCombat.Remove(enemy);

    /// <summary>The fight is over.</summary>
    public void ForgetCombatants() => enemiesInCombat.Clear();

    private void FollowHero()
    {
        camPosition = GetCamFollowPosition(hero!);
        Vector2 way = HeroPlace - heroBefore;
        climb = hero is not { IsInLadder: true } ? 1 : way.Y != 0 ? MathF.Sign(way.Y) : climb;
        // A fast hero is followed faster.
        way = Vector2.Abs(way) / MathF.Max(World.Time.Delta, 0.001f);
        float speed = MathF.Max(way.X, way.Y);
        followTime = speed > FastHero ? Math.Clamp(FastHero / 2 / speed, 0.1f, UsualFollowTime) : UsualFollowTime;
        heroBefore = HeroPlace;
        ShowInvisibleEnemiesIndicator(currentRoomEnemies);
    }

    private Vector3 GetCamFollowPosition(PlayerControl hero)
    {
        const float overStab = 12;
        Vector2 at = HeroPlace;
        if (!hero.Node.IsShown)
            return new(at, minRoomZoom);
        if (hero.pauseCamPosition is not null || hero.IsPlayerInCombatMode)
            return Frame(Spread.Of(enemiesInCombat, this));
        if (hero.inStealthAttackPose && stealthAttackEnemy is { Gone: false } victim)
            return new((at.X + victim.Node.Place.X) / 2, at.Y + overStab, maxRoomZoom);
        if (roomFollowEnemies is { Count: > 0 } foes)
            return Frame(Spread.Of(foes, this));

        float ahead = hero.GetPlayerVelocity().X > 0 ? LookAhead * (hero.IsFacingRight ? 1 : -1) : 0;
        return new(at.X + ahead, at.Y + GetFollowHeight(), DepthHere);
    }

    /// <summary>The hero and his enemies in one picture, the hero rather in its lower part.</summary>
    private Vector3 Frame(Spread all)
    {
        Vector2 centre = (all.Min + all.Max) / 2;
        float feet = HeroPlace.Y, usual = feet + GetFollowHeight();
        float height = centre.Y >= feet ? MathF.Max(centre.Y + 3, usual) : usual + 1.4f * (centre.Y - feet);
        return new(centre.X, height, GetZoomForFurthestEnemy(all.Furthest));
    }

    private float GetZoomForFurthestEnemy(float distance)
    {
        if (distance <= 0)
            return DepthHere;
        float part = (distance - NearFoes) / (FarFoes - NearFoes);
        return MathF.Min(Maths.Mix(maxRoomZoom, minRoomZoom - RoomForFoes, part) - CloserToFoes, DepthHere);
    }

    /// <summary>The box around the hero and others, and how far the farthest of them is from the middle of the picture.</summary>
    private readonly record struct Spread(Vector2 Min, Vector2 Max, float Furthest)
    {
        public static Spread Of(List<Node> foes, CameraController view)
        {
            Spread all = Of(view.HeroPlace, view);
            foreach (Node foe in foes)
            {
                if (!foe.Gone)
                    all = all.With(Of(foe.Place, view));
            }
            return all;
        }

        public static Spread Of(List<EnemyPatrol> foes, CameraController view)
        {
            Spread all = Of(view.HeroPlace, view);
            foreach (EnemyPatrol foe in foes)
            {
                if (foe is { Gone: false, isEnemyDied: false } && Vector2.Distance(foe.Node.Place, view.HeroPlace) < Horizon)
                    all = all.With(Of(foe.Node.Place, view));
            }
            return all;
        }

        public static Spread Of(Vector2 place, CameraController view) =>
            new(place, place, ((place - view.Node.Place) * new Vector2(1, view.lens.Aspect)).Length());

        public Spread With(Spread other) =>
            new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max), MathF.Max(Furthest, other.Furthest));
    }
}
