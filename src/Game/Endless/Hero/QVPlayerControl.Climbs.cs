namespace Velbrand;

// The hero climbs onto crates, through ducts and doors, and runs under falling things.
public sealed partial class QVPlayerControl
{
    /// <summary>The hero has flown against a side that was too high for him, and holds on to its edge.</summary>
    public void ClingTo(Vector3 top, Vector3 below)
    {
        callJumpEnd();
        StartAirVentMovement(top, below, platfromJump: true);
    }

    /// <param name="playerPos">Where the hero stands before he climbs a crate, or where he hangs from an edge.</param>
    public void StartAirVentMovement(Vector3 endPos, Vector3 playerPos = default, bool boxJump = false, bool platfromJump = false) =>
        Do(boxJump || platfromJump
            ? new Climbing(this, playerPos, endPos) { IsOntoCrate = true, Hangs = platfromJump }
            : new Climbing(this, Node.Position, endPos));

    /// <summary>The hero flew against the mouth of a duct.</summary>
    public void TriggerJumpIfPlayerColldierWithAirvent()
    {
        if (IsJumping)
        {
            bool wasShooting = isShooting;
            callJumpEnd();
            if (wasShooting)
                Do(new Dropping(this));
        }
        rigidBody.Frozen = Axes.Rotation;
    }

    /// <summary>The hero comes out at the other end.</summary>
    public void EndAirVentMovement()
    {
        if (deed is Crawling duct)
            Do(new CrawlingOut(this, duct.Height));
    }

    /// <summary>The hero goes through the door shoulder first.</summary>
    public void TriggerDoorAnimation(float xPos)
    {
        if (deed is not (OpeningDoor or InLift))
            Do(new OpeningDoor(this, xPos));
    }

    /// <summary>
    /// In the air the hero slips past the load: his shots choose their own targets, so he cannot plan what they bring down. Right after the
    /// landing nobody could leap again in time.
    /// </summary>
    public void MovingPlatformDeathCrush(bool isBalcony)
    {
        const float reaction = 0.3f;
        if (IsJumping || World.Time.Now < landedAt + reaction)
            return;
        CheckAndDie(new(GetPlayerLifes()) { Clip = "PlatformDeath" });
    }

    /// <param name="start">Where the hero begins to climb.</param>
    internal sealed class Climbing(QVPlayerControl hero, Vector3 start, Vector3 top) : RunnerDeed(hero)
    {
        private Tween? way;

        /// <summary>False: into a duct.</summary>
        public bool IsOntoCrate { get; init; }

        /// <summary>The hero hangs from an edge.</summary>
        public bool Hangs { get; init; }

        public override void Begin()
        {
            Hero.ResetAnimationTriggers();
            Hero.EndShot();
            Hero.animator.Set("Hangs", Hangs ? 1 : 0);
            (Hero.rigidBody.Kind, Hero.rigidBody.Velocity) = (BodyKind.Kinematic, Vector2.Zero);
            Run(Climb());
        }

        protected override void End(bool isCutOff)
        {
            way?.Destroy();
            (Hero.rigidBody.Kind, Hero.rigidBody.Velocity, Hero.rigidBody.Frozen) = (BodyKind.Dynamic, Vector2.Zero, Axes.Rotation);
        }

        private IEnumerator<Wait> Climb()
        {
            const float soundDelay = 0.1f, stepUp = 0.1f, rest = 0.12f;
            if (IsOntoCrate)
                yield return Wait.For(way = Hero.Node.MoveTo(start, stepUp));
            Hero.animator.Fire("BoxJumping");
            yield return soundDelay;
            // The hero's hands have reached the edge.
            Sound.Play(Hero.physicalAudio, "sfx_hero_climb", Sound.AnyPitch);
            yield return OverEdge.PullUp - soundDelay;
            Vector3 from = Hero.Node.Position;
            yield return Run(OverEdge.Along(Hero.Node, from, OverEdge.Bend(from, top, Hero.Ahead), top, OverEdge.Over));
            if (IsOntoCrate)
                yield return rest;
            Hero.CheckForGround();
            Done(IsOntoCrate ? null : new Crawling(Hero, start.Y));
        }
    }

    /// <param name="height">Of the floor in front of the duct.</param>
    internal sealed class Crawling(QVPlayerControl hero, float height) : RunnerDeed(hero)
    {
        private const float Speed = 6;

        public float Height => height;

        public override void Begin()
        {
            Hero.animator.Set("CrouchWalk", true);
            Hero.maxSpeed = Speed;
        }

        public override void Step()
        {
            if (Mission is not { cameraController.currentCameraState: CameraController.CameraState.Gameplay })
                return;
            if (Hero.isGrounded)
                Hero.rigidBody.Velocity = new(Hero.maxSpeed * Hero.airventSpeedFactor, 0);
            else
                Hero.EndAirVentMovement();
        }

        protected override void End(bool isCutOff)
        {
            Hero.animator.Set("CrouchWalk", false);
            Hero.maxSpeed = PlayerControl.UsualSpeed;
        }
    }

    /// <summary>The hero stands up after a duct.</summary>
    internal sealed class CrawlingOut(QVPlayerControl hero, float height) : RunnerDeed(hero)
    {
        private Tween? way;

        public override Allows Allows => Allows.Stagger | Allows.KnockDown;

        public override bool IsBrief => true;

        public override void Begin()
        {
            const float step = 2, time = 0.1f;
            Hero.animator.Set("JumpEndState", 0);
            Hero.animator.Fire("JumpEnd");
            Sound.Play(Hero.physicalAudio, "sfx_hero_land", 1);
            Hero.rigidBody.Velocity = Vector2.Zero;
            Vector3 place = Hero.Node.Position;
            way = Hero.Node.MoveTo(new Vector3(place.X + step * Hero.Ahead, height, place.Z), time).Ease(Ease.Linear);
        }

        protected override void End(bool isCutOff) => way?.Destroy();
    }

    internal sealed class OpeningDoor(QVPlayerControl hero, float x) : RunnerDeed(hero)
    {
        public override Allows Allows => Allows.Stagger | Allows.KnockDown | Allows.Catch;

        public override bool IsBrief => true;

        public override void Begin()
        {
            const float before = 1.5f;
            Hero.ResetAnimationTriggers();
            Hero.EndShot();
            Hero.CheckAndFlip(x - Hero.Node.Place.X);
            Hero.Node.Place = Hero.Node.Place with { X = x < Hero.Node.Place.X ? x + before : x - before };
            Hero.rigidBody.Velocity = Vector2.Zero;
            Hero.animator.Fire("OpenDoor");
        }
    }
}
