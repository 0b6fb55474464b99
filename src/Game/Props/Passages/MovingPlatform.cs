namespace Velbrand;

/// <summary>Takes along everybody who stands on a moving platform, which is moved by its animation.</summary>
public sealed class MovingPlatform : Component
{
    /// <summary>Carries the riders.</summary>
    public Node? platform;
    public float MovingSpeed = 1;
    public Animator? animator;
    public Node? leftClingCollider, rightClingCollider, GroundCollider;
    public float height;
    public bool PlatformMovingUp;

    private float lastHeight;

    /// <summary>The hero touches the zone above the platform, with a shoulder at least.</summary>
    private bool isHeroNear;

    public override void FirstFrame() => animator?.Set("Speed", MovingSpeed);

    public override void EachFrame()
    {
        WaitForWhoIsBelow();
        if (LevelManager.Instance?.playerController is { } hero)
            TakeOrLetGo(hero);
    }

    public override void TouchBegan(in Contact contact) => TouchStayed(contact);

    public override void TouchStayed(in Contact contact)
    {
        if (contact.Hero() is { } hero)
        {
            isHeroNear = true;
            TakeOrLetGo(hero);
        }
        else if (platform is not null && contact.Other is BoxCollider { Node: { } rider } && rider.Layer == Layers.Enemy
            && rider.GetAbove<EnemyPatrol>() is { deed: Killed { IsCarried: false } dead } guard && Takes(dead, guard.Node.Place))
            dead.RideOn(platform);
    }

    public override void TouchEnded(in Contact contact) => isHeroNear &= !contact.IsHero();

    /// <summary>A hero who strikes, lies or hangs neither gets on nor off until he is done.</summary>
    private void TakeOrLetGo(PlayerControl hero)
    {
        if (hero.IsPlayerFallDown || hero.isEnemyStabbed || hero.isInMeleeAttack || hero.deed is Holding or PullingUp)
            return;
        if (!Takes(hero))
            LetGo(hero);
        else if (hero.movingPlatform != this)
        {
            hero.movingPlatform = this;
            hero.balconyObject = platform;
            hero.Node.Parent = platform;
        }
    }

    private void LetGo(PlayerControl hero)
    {
        if (hero.movingPlatform != this)
            return;
        hero.movingPlatform = null;
        hero.Node.Parent = hero.HeroParent;
        hero.Node.Position = new Vector3(hero.Node.Place, hero.playerZvalue);
    }

    /// <summary>
    /// The platform never comes down on the hero, dead or alive: it stops high enough for him to jump out, and goes on when he has. Whoever waits
    /// for it right at its edge is pushed aside.
    /// </summary>
    private void WaitForWhoIsBelow()
    {
        const float room = 4;
        if (animator is not { } motion || platform?.Get<BoxCollider>() is not { Bounds: var floor })
            return;
        bool isSinking = floor.Min.Y < lastHeight, isInTheWay = LevelManager.Instance?.playerController is { bounds: var hero }
            && hero.Centre.X > floor.Min.X && hero.Centre.X < floor.Max.X && hero.Centre.Y < floor.Min.Y && hero.Max.Y + room > floor.Min.Y;
        lastHeight = floor.Min.Y;
        if (!isInTheWay)
            motion.Speed = 1;
        else if (isSinking)
            motion.Speed = 0;
    }

    /// <summary>
    /// Whoever lies on the platform goes with it, and whoever falls onto it. On its way it passes others, who lie below it or on the floor beside it.
    /// </summary>
    private bool Takes(Killed dead, Vector2 body)
    {
        const float step = 0.3f, fall = 2;
        return platform?.Get<BoxCollider>() is { Bounds: var floor } && body.X > floor.Min.X && body.X < floor.Max.X
            && body.Y > floor.Max.Y - step && body.Y < floor.Max.Y + (dead.Falls ? fall : 2 * step);
    }

    /// <summary>
    /// Taken along from beside the platform, a hero who pauses in the air would go through the floors there, and who stands on one of them would
    /// tremble.
    /// </summary>
    private bool Takes(PlayerControl hero)
    {
        const float tread = 0.5f;
        Vector2 feet = hero.Node.Place;
        if (!isHeroNear || platform?.Get<BoxCollider>() is not { Bounds: var floor } || feet.Y < floor.Max.Y - tread)
            return false;
        return hero.isPaused ? feet.X > floor.Min.X && feet.X < floor.Max.X : !hero.IsGrounded || feet.Y < floor.Max.Y + tread;
    }
}
