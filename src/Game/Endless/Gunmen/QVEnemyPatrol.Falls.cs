namespace Velbrand;

// The hero or a blast has knocked the gunman down: he slides away, lies, and gets up again. Where there is no floor he falls.
public sealed partial class QVEnemyPatrol
{
    /// <summary>How the gunman gets up: from his back or from his face.</summary>
    private const float FromBack = 0, FromFace = 1;

    private Vector2 Knees => Node.Place + new Vector2(0, 0.4f);

    public void FallDown(Wound wound)
    {
        if (!IsUp || Hero is not { } hero)
            return;
        UpdateHealth(wound.Damage);
        if (propertiesComponent.lives <= 0)
            Die(wound);
        else
            Do(new Floored(this, hero.IsFacingRight ? 1 : -1));
    }

    /// <summary>The gunman is thrown against the wall.</summary>
    public void EnableOrDisableAnimatorForWallHit() => (deed as Floored)?.HitWall();

    /// <summary>Called by clips. Over an edge the floor is still to come.</summary>
    public void PlayEnemyFallDownSound()
    {
        if (deed is not Toppling { Falls: true })
            Play("sfx_enemy_fall", 0);
    }

    public void EnemyFallDownComplete() => (deed as Floored)?.Lie();

    public void StandBack() => (deed as Floored)?.GetUp();

    public void OnEnemyStand()
    {
        if (deed is not (Asleep or Floored { Falls: false }))
            return;
        Do(onPost);
        TurnToHero();
        ResumeEnemy();
    }

    /// <summary>A gunman who was shot dead may be at an edge.</summary>
    public void TriggerEnemyFallDownFromBalcony() => (deed as Toppling)?.FallWhereNoFloorIs();

    private void Slide(Vector2 to)
    {
        const float time = 0.15f;
        Node.MoveTo(to, time).Then(TriggerEnemyFallDownFromBalcony);
    }

    private void Rise(float pose)
    {
        animator.Set("GetUpState", pose);
        animator.Fire("StandBack");
    }

    private bool FindFloor(float depth, out Hit floor)
    {
        Vector2 feet = Node.Place + new Vector2(0, 0.3f);
        return World.Physics.Find(Probe.Line(feet, feet - new Vector2(0, depth + 0.3f)), Layers.Ground, out floor);
    }

    /// <summary>The gunman is off his feet, alive or dead, and may go over an edge. Then he falls until there is a floor.</summary>
    internal abstract class Toppling(QVEnemyPatrol gunman) : GunmanDeed(gunman)
    {
        private const float Speed = 70;

        public bool Falls { get; protected set; }

        /// <summary>The height below which the gunman drops straight down. Above it he still flies in an arc.</summary>
        public float DropHeight { get; protected set; } = float.PositiveInfinity;

        public void FallWhereNoFloorIs()
        {
            if (!Falls && !Gunman.FindFloor(Footing.Reach, out _))
                Fall(default);
        }

        public override void Step()
        {
            if (!Falls)
                return;
            Body body = Gunman.body;
            if (Gunman.Node.Place.Y > DropHeight)
                FlyOn(body);
            else
                body.Velocity = new(0, -Speed);
            if (body.Velocity.Y > 0 || !Gunman.FindFloor(0.5f - body.Velocity.Y * Gunman.World.Time.StepLength, out Hit floor))
                return;
            (body.Velocity, body.Frozen, Falls) = (Vector2.Zero, Axes.All, false);
            Gunman.Node.Place = Gunman.Node.Place with { Y = floor.Point.Y };
            Play("sfx_body_hit_floor", 0);
            Gunman.Die(new() { Clip = DeathClip.Stab });
            Gunman.effectsManager?.ShowEffect(EffectType.kBloodPool, true);
        }

        protected void Fall(Vector2 speed)
        {
            Falls = true;
            ShowFall();
            Body body = Gunman.body;
            (body.Kind, body.Frozen, body.GravityScale, body.Velocity) = (BodyKind.Kinematic, Axes.Rotation, 0, speed);
            Play("sfx_enemy_falling", 0);
        }

        private void FlyOn(Body body)
        {
            const float weight = 5, beforeWall = 1.5f;
            Vector2 speed = body.Velocity + Gunman.World.Physics.Gravity * (weight * Gunman.World.Time.StepLength);
            if (speed.X != 0 && Gunman.World.Physics.Find(Probe.Ray(Gunman.Knees, speed with { Y = 0 }, beforeWall), Layers.Ground, out _))
                speed.X = 0;
            body.Velocity = speed;
        }

        protected virtual void ShowFall()
        {
        }
    }

    /// <param name="side">Where the gunman is thrown to: 1 is right, -1 left.</param>
    internal sealed class Floored(QVEnemyPatrol gunman, float side) : Toppling(gunman)
    {
        private float pose;
        private Vector2? atWall;
        private bool isStill;

        /// <summary>After a blast the gunman lies longer.</summary>
        public bool IsByBlast { get; init; }

        public override void Begin()
        {
            // The floors of the tower leave room for that much, also behind the giants.
            const float far = 8, beforeWall = 1.5f;
            Animator animator = Gunman.animator;
            Vector2 place = Gunman.Node.Place;
            animator.On = true;
            pose = Gunman.IsFacingRight == side > 0 ? FromFace : FromBack;
            if (Gunman.World.Physics.Find(Probe.Ray(Gunman.Knees, new(side, 0), far), Layers.Ground, out Hit wall))
            {
                // The gunman slides down the wall, and ends up lying the other way round.
                pose = FromFace - pose;
                atWall = place + new Vector2(side * MathF.Max(0, wall.Distance - beforeWall), 0);
                animator.Set("WallHitDirection", pose);
                animator.Fire("WallHit");
            }
            else if (!HasFloorAt(far))
                FlyOverEdge();
            else
            {
                animator.Set("FallDownDirection", pose);
                animator.Fire("FallDown");
                Gunman.Slide(place + new Vector2(side * far, 0));
            }
            if (IsByBlast)
                Run(GetUpLater());
        }

        public void HitWall()
        {
            if (atWall is { } place)
                Gunman.Slide(place);
            atWall = null;
        }

        public void Lie()
        {
            if (IsByBlast)
                return;
            isStill = true;
            Gunman.animator.Set("HalfStandDirection", pose);
            Gunman.animator.Fire("HalfStand");
        }

        public void GetUp()
        {
            if (isStill)
                Gunman.Rise(pose);
            isStill = false;
        }

        protected override void ShowFall() => Gunman.animator.Fire(pose == FromBack ? "FallDownDeath" : "BalconyFallFromBackHit");

        private bool HasFloorAt(float way) => Gunman.HasFloor(Gunman.Knees + new Vector2(side * way, 0));

        private void FlyOverEdge()
        {
            const float beyond = 2, pace = 2.5f, upwards = 11, deep = 2;
            float way = 1;
            while (HasFloorAt(way))
                way++;
            DropHeight = Gunman.Node.Place.Y - deep;
            Fall(new(side * (way + beyond) * pace, upwards));
        }

        private IEnumerator<Wait> GetUpLater()
        {
            const float time = 4;
            yield return time;
            Gunman.Rise(pose);
        }
    }
}
