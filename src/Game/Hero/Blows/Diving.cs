/*
 * Moves the hero in a straight line at a guard, then turns their contact into a stab or a punch.
 * Begin fixes the direction, Step renews the velocity along it until Meet is called, and from then
 * on the base class's Step runs instead. IsOutOfHold and IsPunch, set at creation, choose speed,
 * clips and wound. Without a contact, a hero who makes no more headway changes to Falling.
 */
namespace Velbrand;

/// <summary>The hero drops or dives at a guard, from a hold or from the pause in mid-air, and strikes when they touch.</summary>
internal sealed class Diving(PlayerControl hero, EnemyPatrol enemy) : Stab(hero)
{
    private const float DropSpeed = 70, DiveSpeed = 40, DropTime = 0.2f;

    /// <summary>A floor, a door or a step aside may keep the two apart: then the hero has missed.</summary>
    private const float LongestStop = 0.5f, Progress = 0.1f;

    /// <summary>
    /// The direction has length 1 and is not updated, so the hero does not follow a guard who
    /// moves. The other is the last place that counted as progress.
    /// </summary>
    private Vector2 way, reached;
    private float stopped;

    public override EnemyPatrol Enemy => enemy;

    public bool IsOutOfHold { get; init; }

    public bool IsPunch { get; init; }

    public bool HasMet { get; private set; }

    public override void Begin()
    {
        base.Begin();
        // A guard 3 to the right and 4 below gives (0.6, -0.8), in a dive a velocity of (24, -32).
        // Equal places would normalize to NaN, hence straight down.
        Vector2 there = enemy.Node.Place - Hero.Node.Place;
        way = there == Vector2.Zero ? -Vector2.UnitY : Vector2.Normalize(there);
        if (IsOutOfHold)
        {
            if (!IsPunch)
                PlayerControl.PlayBlow("sfx_knife_slice", 0.2f);
            return;
        }
        Hero.SpendBlade();
        Hero.CheckAndFlip(way.X);
        Hero.Animator.Set(PlayerControl.JumpVelocity, way.Y * DiveSpeed);
    }

    public override void Step()
    {
        if (HasMet)
        {
            base.Step();
            return;
        }
        Hero.rigidBody.Velocity = way * (IsOutOfHold ? DropSpeed : DiveSpeed);
        // Measured from the last counted place, not the last step, so slow movement adds up and
        // resets the time once it exceeds 0.1.
        if (Vector2.Distance(Hero.Node.Place, reached) > Progress)
            (reached, stopped) = (Hero.Node.Place, 0);
        else if ((stopped += Clock.Step) >= LongestStop)
            Hero.Do(new Falling(Hero));
    }

    /// <summary>The hero and the guard touch.</summary>
    public void Meet()
    {
        if (HasMet)
            return;
        HasMet = true;
        Hero.playerJumpedOrDashed = false;
        if (!IsOutOfHold)
        {
            Play(Hero.StrikesWithBlade ? "ShoeKnifeAttack" : "MidAirKnifeAttack");
            PlayerControl.PlayBlow("sfx_knife_slice", 0.1f);
            PlayerControl.Report(Hero.StrikesWithBlade ? "shoeKnife_usage" : "knife_usage");
            // The hero does not fly through his victim.
            Vector2 fall = Hero.rigidBody.Velocity with { X = 0 };
            Hero.StopBeside(Hero.PlaceBeside(enemy, Hero.Node.Place.X - enemy.Node.Place.X));
            // Set after StopBeside, so that the fall goes on whatever that call did to the
            // velocity.
            Hero.rigidBody.Velocity = fall;
            return;
        }
        Hero.rigidBody.Velocity = Vector2.Zero;
        Vector3 goal = enemy.Node.Position with { Z = Hero.Node.Position.Z };
        if (IsPunch)
        {
            Carry(goal, DropTime, () => Play("HangToPunchAttack"));
            return;
        }
        Play(Hero.StrikesWithBlade ? "HangToClimbDownWithShoe" : "HangToClimbDownAndStab");
        Hero.SpendBlade();
        Carry(goal, DropTime);
    }

    public override void Land()
    {
        if (!IsPunch)
        {
            base.Land();
            return;
        }
        // A punch wounds here, without the base landing, and the timers resume before the guard
        // reacts.
        GiveTimers();
        enemy.enemyBehaviour.EnemyPunchedByPlayer(Hero.WoundWithFist());
        Done(new Recovering(Hero));
    }

    protected override void Hurt(EnemyPatrol victim)
    {
        if (!IsOutOfHold)
        {
            base.Hurt(victim);
            return;
        }
        if (Hero.inCombatMode)
            LevelManager.Instance?.enemyController.CheckAndAlertAllEnemiesInTheFloor(victim);
        EnemyAttackBehaviour body = victim.enemyBehaviour;
        // Without the shoe's blade, a normal guard gets a wound as large as his lives, 3 for 3;
        // others take the usual stab damage.
        if (Hero.StrikesWithBlade)
            body.StabEnemyFromBalcony(Hero.WoundWithShoe(HitBy.Blade));
        else if (body.IsNormalEnemyType())
            victim.CheckAndDie(Hero.WoundWith(Constants.KNIFE, victim.propertiesComponent.lives, HitBy.Blade, "KnifeDeathFromHang"));
        else
            body.StabEnemyFromBalcony(Hero.WoundWith(Constants.KNIFE, Hero.GetStabAttackDamage(), HitBy.Blade, DeathClip.ShoeKnife));
        victim.effectsManager?.ShowEffect(Hero.StrikesWithBlade ? EffectType.kBHead : EffectType.kBloodSpill, true);
    }

    protected override void AfterLanding()
    {
        Done();
        // Above his victim, the clip brings the hero back to his feet.
        if (!IsOutOfHold)
            Hero.BeIdle();
    }
}
