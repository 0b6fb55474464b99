namespace Velbrand;

// A dog runs at the hero, leaps on him when it touches him, and bites. If the player does not throw it off in time, the hero is dead.
public sealed partial class EnemyPatrol
{
    private const float DogHurry = 5, RobotDogHurry = 8, BiteTime = 4;

    /// <summary>Called by clips: the run begins.</summary>
    public void SetRunAndAttackStateForDog() => SetEnemyState(EnemyState.Attack);

    /// <summary>Called by clips: the dog's jaws open. The mechanical dog has no voice.</summary>
    public void PlayBark()
    {
        if (Kind.IsLivingDog)
            Sound.Play("sfx_bark", Sound.PitchWithin(0.05f), volume: 0.6f);
    }

    public void MoveToDogRunAndAttackState()
    {
        if (player is not { } hero)
            return;
        if (!isPlayerVisible || !playerDetected)
        {
            SetEnemyState(EnemyState.Search);
            return;
        }
        if (inForceSusipiciousMode)
            return;
        float hurry = propertiesComponent.walkSpeed * (Kind.IsMachine ? RobotDogHurry : DogHurry);
        float way = hero.Node.Position.X - Node.Position.X;
        if (hero.isPaused || hero.IsJumping)
        {
            speed = way > 0 ? hurry : -hurry;
            IsFacingRight = hero.jumpFinalPosition.X >= Node.Position.X;
        }
        else
        {
            TargetHeroCharcter();
            speed = Side * hurry;
        }
        animator.On = true;
        DestoryTrajectoryPath();
        if (MathF.Abs(way) > 1)
            enemyBehaviour.SetEnemyAnimationState(AnimationState.Run);
        Do(new Charging(this));
        ShootingFinished();
    }

    /// <summary>The dog has reached the hero, who goes down under it.</summary>
    public void MoveToDogAttackState()
    {
        if (player is not { } hero)
            return;
        UpdateTargetSpeed();
        ResetAnimationTriggers();
        DestoryTrajectoryPath();
        enemyBehaviour.SetEnemyAnimationState(AnimationState.Attack);
        Do(new Biting(this, hero));
        HoldHero(hero);

        // Half of the hero's health alone: armour does not help against a leap, and must not make it worse.
        int damage = hero.lifes / 2;
        if (hero is { IsPlayerFallDown: true, getUpAnimCalled: false })
            Hurt(hero, damage);
        else
            hero.FallDown(this, Node.Position, damage);
        // Only now has the hero's previous action forgotten its target.
        hero.TargtedEnemy = Node;
        hero.InDogAttack = true;
    }

    /// <summary>The leap is over: the dog has the hero by the throat.</summary>
    public void DogAttackStateCompleted()
    {
        if (player is not { } hero)
            return;
        hero.TargtedEnemy = Node;
        // A hero who was already lying there has no fall whose end would be reported: taps count from here on.
        if (!hero.isDogDeathTriggered)
            hero.TriggerDogDeath();
        if (deed is not Biting)
            Do(new Biting(this, hero));
        CancelLater(DogBiteCompleted);
        Later(BiteTime, DogBiteCompleted);
        enemyBehaviour.SetEnemyAnimationState(AnimationState.Bite);
        Node.Position += new Vector3(Side, 0, 0);
    }

    public void DogBiteCompleted()
    {
        if (deed is not Biting || player is not { } hero)
            return;
        // A hero who has begun to push the dog off is safe, even if his push comes a moment after its time.
        bool hasHim = hero.isDogDeathTriggered;
        GoOn(deed);
        if (hasHim)
        {
            Hurt(hero, hero.lifes);
            // His armour may have saved him.
            hero.GetUpWithDelay(0);
        }
        UpdateTargetSpeed();
        SetEnemyState(EnemyState.Search);
    }

    /// <summary>
    /// The dog holds the hero before its mouth, and does not leave its patrol for that. If a wall or the end of the floor is near, it moves back until
    /// he has room to lie there.
    /// </summary>
    private void HoldHero(PlayerControl hero)
    {
        Node.Place = Node.Place with { X = MathF.Max(leftPatrolEndPosition.X, MathF.Min(Node.Place.X, rightPatrolEndPosition.X)) };
        float room = DogGap + hero.PlayerBoxCollider.Size.Y;
        Vector2 shin = Node.Place + new Vector2(0, ShinHeight), overHead = shin + new Vector2(Side * room, 0);
        if (World.Physics.Find(Probe.Line(shin, overHead), Layers.Ground | Layers.Clinging, out Hit end))
            Node.Place += new Vector2(end.Point.X - overHead.X, 0);
        hero.Node.Place = hero.Node.Place with { X = Node.Place.X + Side * DogGap };
    }

    private void Hurt(PlayerControl hero, int damage) =>
        hero.CheckAndDie(new(damage) { From = Node });
}
