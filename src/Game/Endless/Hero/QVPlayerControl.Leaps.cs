namespace Velbrand;

// The hero in the air: time slows down from take-off to landing, and one somersault is possible in between.
public sealed partial class QVPlayerControl
{
    // Speeds of the leap and of the somersault
    public float jumpHeight = 45, jumpDistance = 35, doubleJumpHeight = 70, doubleJumpDistance = 45;

    public event Action? OnJumpStart, OnJumpEnd;

    private double landedAt = double.NegativeInfinity;

    private float Ahead => IsFacingRight ? 1 : -1;

    public void StartJump(Vector2 direction, Vector2 finalJumpPosition, float totalMagnitude, float delay)
    {
        if (!IsPlayerFallDown)
            Do(new Leaping(this, direction, finalJumpPosition));
    }

    public void callJumpEnd()
    {
        if (!IsJumping)
            return;
        Do(running);
        EndShot();
    }

    /// <summary>A leap or a dash.</summary>
    internal abstract class Airborne(QVPlayerControl hero, Vector2 goal) : RunnerDeed(hero)
    {
        public Vector3 Start { get; } = hero.Node.Position;

        public Vector2 Goal => goal;

        /// <summary>The hero knocks over one gunman, and after a somersault another one.</summary>
        public bool HasHit { get; set; }
    }

    internal sealed class Leaping(QVPlayerControl hero, Vector2 direction, Vector2 goal) : Airborne(hero, goal)
    {
        private const float SlowMotion = 0.15f, Boost = 2;

        /// <summary>The hero's speed from the next physics step on.</summary>
        private Vector2? next;
        /// <summary>The hero may still stretch his leg for a gunman, and turn a somersault.</summary>
        private bool mayStretch, mayTurn = true;

        public bool HasTurned => !mayTurn;

        public override Allows Allows => Allows.Aim | Allows.Shoot | Allows.Catch;

        public override void Begin()
        {
            const float low = 15, lowBoost = 7;
            GameManager.Instance.timeManager.Pace = SlowMotion;
            // The leap cuts off the clip that would have fired: the hero could not shoot until he lands.
            Hero.Fire();
            Hero.IsOnStaircases = false;
            Hero.ResetAnimationTriggers();
            if (Hero.Clips?.Leap is { } leap)
                Hero.animator.Fire(leap);
            Hero.OnJumpStart?.Invoke();
            Hero.rigidBody.Frozen = Axes.Rotation;
            next = Boosted(direction, direction.Y < low ? lowBoost : Boost);
            Sound.Play(Hero.physicalAudio, "sfx_hero_jump");
        }

        public override void Step()
        {
            if (next is { } speed)
            {
                Hero.rigidBody.Velocity = speed;
                (next, HasHit, mayStretch) = (null, false, true);
            }
            StretchLeg();
            if (Hero.rigidBody.Velocity.Y > 0 || !Hero.isGrounded)
                return;
            // The player hears that the hero can be hit again.
            Sound.Play(Hero.physicalAudio, "sfx_hero_land");
            Hero.callJumpEnd();
        }

        public void TurnSomersault()
        {
            if (!mayTurn)
                return;
            mayTurn = false;
            Hero.animator.On = true;
            Hero.ResetAnimationTriggers();
            if (Hero.Clips?.Somersault is { } somersault)
                Hero.animator.Fire(somersault);
            Hero.animator.Set("Speed", PaceOf(Hero.weaponType, MathF.Abs(Goal.Y - Hero.Node.Place.Y)));
            next = Boosted(new(Hero.Ahead * Hero.doubleJumpDistance, Hero.doubleJumpHeight), Boost);
        }

        protected override void End(bool isCutOff)
        {
            Hero.animator.On = true;
            Hero.rigidBody.Velocity = Vector2.Zero;
            Hero.animator.Set("JumpVelocity", 0);
            GameManager.Instance.timeManager.Pace = 1;
            Hero.landedAt = Hero.World.Time.Now;
            Hero.OnJumpEnd?.Invoke();
        }

        /// <summary>The hero stretches a leg towards a gunman whom he is about to hit.</summary>
        private void StretchLeg()
        {
            if (!mayStretch || Hero.isShooting || Hero.weaponType != QVWeaponType.Gun
                || Hero.Nearest(Director.qvEnemiesList, static (gunman, hero) => hero.IsEnemyInJumpAttackRange(gunman)) is null)
                return;
            mayStretch = false;
            Hero.animator.Set("JumpAttackState", 0);
            Hero.animator.Fire("JumpAttackWithoutShoeKnife");
        }

        private static Vector2 Boosted(Vector2 speed, float by) => speed + new Vector2(speed.X < 0 ? -by : by, speed.Y < 0 ? -by : by);

        /// <summary>The higher the hero is, the slower he turns.</summary>
        private static float PaceOf(QVWeaponType weapon, float height) => weapon switch
        {
            QVWeaponType.Gun or QVWeaponType.UmbrellaGun or QVWeaponType.PoisonDart => height >= 15 ? 0.45f : height >= 10 ? 0.5f : 0.65f,
            QVWeaponType.AutomaticRiffle => height >= 15 ? 0.5f : height >= 10 ? 0.6f : 0.7f,
            _ => 0.5f,
        };
    }
}
