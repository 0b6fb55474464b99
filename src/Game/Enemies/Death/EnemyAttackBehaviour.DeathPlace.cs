namespace Velbrand;

// Where the guard's body ends up: away from the blow, but not through a wall, and not beside an edge.
public sealed partial class EnemyAttackBehaviour
{
    private const float Throw = 4, DogThrow = 5;

    /// <summary>How far the guard's body reaches beyond that, as a part of his height. A kick sends him flying.</summary>
    private const float BodyReach = 0.5f, KickedReach = 1.1f;

    private readonly record struct Fall(Vector3 Target, bool IsAtWall, bool IsAtEdge);

    private Fall FindFall(PlayerControl hero, Wound wound)
    {
        EnemyPatrol guard = enemyPatrol;
        Vector3 place = guard.Node.Position;
        float way = guard.canFallFromBalcony || wound.KillsOnTheSpot ? 0 : IsDog ? DogThrow : Throw;
        if (wound.FromRight)
            way = -way;
        guard.falldownPosition = Vector3.Zero;
        if (way != 0)
        {
            var from = new Vector2(place.X, guard.isOnStairCases ? guard.touchCollider.Bounds.Max.Y : place.Y + 1);
            float reach = way + MathF.CopySign(guard.bounds.Size.Y * (IsKickedAway(hero, wound) ? KickedReach : BodyReach), way);
            if (World.Physics.Find(Probe.Line(from, from + new Vector2(reach, 0)), Layers.Ground | Layers.Clinging, out Hit hit))
            {
                bool isEdge = hit.Node.Layer == Layers.Clinging;
                float x = isEdge ? hit.Collider.Bounds.Centre.X + MathF.Sign(way) : Floored.PlaceAt(hit.Collider.Bounds, way);
                (guard.deed as Killed)?.IsAtEdge = isEdge;
                guard.falldownPosition = place with { X = x };
                return new(guard.falldownPosition, !isEdge, isEdge);
            }
        }
        return new(guard.isEnemySpawned ? place : guard.WithinPatrol(place + new Vector3(way, 0, 0)), false, false);
    }

    /// <summary>By the foot with the blade. From behind, only a hero who falls on the guard kicks him away; otherwise he sinks down where he stands.</summary>
    private bool IsKickedAway(PlayerControl hero, Wound wound) => wound is { By: HitBy.Kick, IsByShoeKnife: true } && !IsDog
        && (!enemyPatrol.IsFromBehind(wound) || hero.IsPlayerFalling());

    /// <summary>The blow has not thrown the guard over an edge, but where he lies, half of him would be on air.</summary>
    private void LieBesideEdge()
    {
        const float half = 5;
        if (enemyPatrol.deed is not Killed { Falls: false })
            return;
        SlipFromEdge(-half);
        SlipFromEdge(half);
    }

    private void AdjustEnemyPositionNearBalcony(Vector3 target)
    {
        if (target.X <= enemyPatrol.leftPatrolEndPosition.X)
            enemyPatrol.Node.Position = target with { X = enemyPatrol.leftPatrolEndPosition.X + 2 };
        else if (target.X >= enemyPatrol.rightPatrolEndPosition.X)
            enemyPatrol.Node.Position = target with { X = enemyPatrol.rightPatrolEndPosition.X - 2 };
    }
}
