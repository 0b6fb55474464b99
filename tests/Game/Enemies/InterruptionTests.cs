/*
 * Cuts guards off in the middle of a deed and checks that the fight goes on as it should: they
 * attack again, or a robotic arm in flight ends with its man. The constructor prepares one hero in
 * one level for each test, and LoneGuard puts the guards beside him. Do turns the words of the
 * test data into calls on the guard, the hero or the fight's turn, and serves both for the deed
 * and for what cuts it off. IsAttacking tells the waiting loops whether a guard is at it again.
 */
namespace Velbrand.Tests;

/// <summary>Whatever a guard does may be cut off at any moment, and afterwards he fights on: otherwise the hero would wait for him forever.</summary>
public sealed class InterruptionTests : IDisposable
{
    private static readonly Vector2 place = new(160, 40);

    private readonly FieldStage stage = new("Level3", 3);

    public InterruptionTests()
    {
        stage.Wait(0.5f);
        stage.Put(place);
        // He must outlive the attacks that a test waits for. Both numbers have to be the same,
        // because the test of the dropped arm compares them to see that he was not hit.
        stage.Hero.lifes = stage.Hero.totalLives = 1_000_000;
    }

    public void Dispose() => stage.Dispose();

    /// <summary>In a fight the hero cannot take them off, and nobody moves as long as he wears them.</summary>
    [Fact]
    public void No_fight_begins_while_the_hero_looks_through_his_glasses()
    {
        // The order counts: each Put empties the director's list, so only the witness is on it
        // afterwards, while the victim still stands in the level. The witness looks left towards
        // the hero, the victim away from him.
        EnemyPatrol victim = LoneGuard.Put(stage.Mission, place + new Vector2(40, 0), left: false), witness = LoneGuard.Put(stage.Mission, place + new Vector2(30, 0));
        stage.Mission.cameraController!.EnableARMode();
        stage.Wait(1);
        witness.playerDetected = true;
        // LoneGuard gives 1000 lives, so a damage of 100,000 kills. The witness already knows of
        // the hero by then, and even so the death beside him must not begin a fight.
        victim.HitByCufflinkMine(100_000, victim.Node.Position, Constants.GRENADE);
        Assert.Equal((true, false), (victim.isEnemyDied, stage.Hero.IsPlayerInCombatMode));
    }

    /// <summary>
    /// The second and third word of a row are both keys of Do: "Enemy", "lies", "a dart" calls
    /// FallDown, waits half a second and then calls InjectedByPoisonDart.
    /// </summary>
    [Theory]
    [InlineData("Enemy", "staggers", "a blow")]
    [InlineData("Enemy", "lies", "a dart")]
    [InlineData("HadrikEnemy", "sleeps", "a blow")]
    [InlineData("OslanSkin1", "kicks", "a mine")]
    [InlineData("BazookaSkin1", "aims", "the umbrella")]
    [InlineData("Thessin", "aims", "the end of the fight")]
    [InlineData("Thessin", "is stunned", "his turn")]
    [InlineData("Enemy", "aims too late", "his turn")]
    [InlineData("Thessin", "aims too late", "his turn")]
    [InlineData("dogs", "aims too late", "his turn")]
    [InlineData("Vantrel", "aims too late", "his turn")]
    [InlineData("dogs", "attacks", "a mine")]
    [InlineData("dogs", "aims", "the end of the fight")]
    [InlineData("RoboticDog", "attacks", "a mine")]
    [InlineData("Vantrel", "is stunned", "a shot")]
    [InlineData("Vantrel", "sleeps", "a blow")]
    public void He_attacks_again(string template, string deed, string cut)
    {
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, place + new Vector2(14, 0), left: true, template);
        // Must come after Put, which sets 1000. The interruption is meant to stop him, not to kill
        // him.
        guard.propertiesComponent.lives = 100_000;
        guard.playerDetected = guard.isPlayerVisible = true;
        stage.Wait(0.1f);

        Do(guard, deed);
        // The deed has to be under way when the interruption comes.
        stage.Wait(0.5f);
        Do(guard, cut);

        // Each round first waits until he is out of any attack, so that one which outlasted the
        // interruption does not count as new. A dead hero ends the waits at once, since there is
        // nobody left to attack.
        for (int attacks = 0; attacks < 2; attacks++)
        {
            // A dog does not attack twice.
            stage.WaitFor(() => stage.Hero.isDead || !IsAttacking(guard), 40);
            stage.WaitFor(() => stage.Hero.isDead || IsAttacking(guard), 40);
        }
    }

    /// <summary>The fire throws him down while the hero's knife is on its way.</summary>
    [Fact]
    public void Stabbed_while_he_burns_he_attacks_again()
    {
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, place + new Vector2(8, 0));
        stage.Wait(0.1f);
        guard.ApplyBurn(1);
        stage.Wait(0.7f);
        stage.Hero.StabEnemyWithKnife(guard, false);
        // The knife is started while he is still upright. Only an attack after the fall counts, so
        // the fall is awaited first.
        stage.WaitFor(() => guard.IsEnemyFallDown);
        stage.WaitFor(() => IsAttacking(guard), 40);
    }

    [Fact]
    public void The_hero_has_no_turn_while_the_robotic_arm_flies()
    {
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, place + new Vector2(14, 0), left: true, "Thessin");
        guard.playerDetected = guard.isPlayerVisible = true;
        stage.WaitFor(() => guard.IsHolding, 10);
        stage.Wait(0.5f);
        Do(guard, "his turn");
        // Gathered on each call of the condition and never reset: a turn that came and went during
        // the flight would be missed by a single look at the end.
        bool hasTurn = false;
        stage.WaitFor(() =>
        {
            hasTurn |= guard.IsHolding || stage.Mission.enemyController.Turn.IsHeros;
            return !guard.Wrist!.Active;
        });
        Assert.False(hasTurn);
        stage.WaitFor(() => guard.IsHolding, 10);
    }

    [Theory]
    [InlineData("a dart", "Collapse")]
    [InlineData("the umbrella", "MeleeHandAttack")]
    [InlineData("a deadly mine", "DeadByCufflinkMine")]
    public void The_robotic_arm_does_not_fly_on_without_its_man(string cut, string clip)
    {
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, place + new Vector2(20, 0), left: true, "Thessin");
        guard.playerDetected = guard.isPlayerVisible = true;
        stage.WaitFor(() => guard.IsHolding, 10);
        stage.Wait(0.5f);
        Do(guard, "his turn");
        // The arm must already be in the air, or the interruption would only keep him from letting
        // it go.
        stage.WaitFor(() => guard.Wrist!.Active);
        Do(guard, cut);
        stage.Wait(1.5f);
        // Full health shows that the arm did not strike the hero, and the clip shows that the
        // interruption itself took hold of the guard.
        Assert.Equal((stage.Hero.totalLives, clip), (stage.Hero.lifes, guard.animator.State));
    }

    /// <summary>
    /// Taking aim already counts, and a kick shows only in its unfinished animation, hence three
    /// signs.
    /// </summary>
    private static bool IsAttacking(EnemyPatrol guard) => guard.IsHolding || guard.inAttack || !guard.kickingAnimationFinished;

    /// <summary>
    /// A new word in the test data needs a case here, or the test fails with that word as its
    /// message. Some cases let half a second pass themselves, which comes on top of the caller's
    /// waits.
    /// </summary>
    private void Do(EnemyPatrol guard, string what)
    {
        FightTurn turn = stage.Mission.enemyController.Turn;
        switch (what)
        {
            case "aims":
                guard.Shoot();
                break;
            // The hero is already shooting.
            case "aims too late":
                // The hero must be shooting before the guard starts to aim. The pretence is taken
                // back at the end, or it would last for the rest of the test.
                stage.Hero.Pretend(static hero => new Shooting(hero));
                guard.Shoot();
                stage.Wait(0.5f);
                turn.HeroActs();
                stage.Hero.Pretend(null);
                break;
            case "attacks":
                guard.Shoot();
                stage.Wait(0.5f);
                turn.HeroActs();
                break;
            case "kicks":
                guard.KickPlayer(false);
                break;
            case "staggers":
                guard.SetBulletImpactEffect();
                break;
            case "lies" or "a blow":
                guard.FallDown(new(1));
                break;
            case "sleeps" or "a dart":
                guard.InjectedByPoisonDart();
                break;
            case "is stunned" or "the umbrella":
                guard.SetStunnedProperties(true);
                break;
            case "a shot":
                stage.Hero.usedWeapon = Constants.GUN;
                guard.CheckAndDie(new(1));
                break;
            case "a mine" or "a deadly mine":
                // A damage of 1 hardly scratches a guard with 100,000 lives, while 1,000,000 is a
                // thousand times what LoneGuard gives.
                guard.HitByCufflinkMine(what == "a mine" ? 1 : 1_000_000, guard.Node.Position, Constants.CUFFLINK_MINE);
                break;
            case "the end of the fight":
                stage.Hero.IsPlayerInCombatMode = false;
                break;
            case "his turn":
                // Both calls are needed in this order: the hero acts and is done, and so the turn
                // passes to the guard. The case "attacks" leaves out the second one.
                turn.HeroActs();
                turn.HeroIsDone(stage.Hero);
                break;
            default:
                throw new ArgumentException(what);
        }
    }
}
