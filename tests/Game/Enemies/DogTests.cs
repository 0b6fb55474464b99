/*
 * Follows a dog's attack from the run through the leap to the bite, and the ways in which it can
 * end. MoveToDogAttackState begins the leap and DogAttackStateCompleted turns it into the bite;
 * the tests call the two in that order in place of the animation. Then the hero throws the dog
 * off, dies, is spared by armour, or the dog is killed. The checks look at both sides, since a
 * hero left in the attack or a dog left in the fight would block the game.
 */
namespace Velbrand.Tests;

/// <summary>A dog's attack, from the run to the bite, and how it ends.</summary>
public sealed class DogTests : IDisposable
{
    private readonly GuardStage stage = new();

    public DogTests()
    {
        stage.Wall(20);
        stage.Wall(260);
        stage.Floor(0, 300);
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("dogs", 5)]
    [InlineData("RoboticDog", 8)]
    public void It_runs_at_the_hero_whom_it_sees(string template, float hurry)
    {
        EnemyPatrol dog = stage.Guard(100, template);
        stage.PutHero(60);
        dog.playerDetected = dog.isPlayerVisible = true;
        dog.SetEnemyState(EnemyState.Attack);
        // The speed is negative because the hero is to the left, at 60 against 100, and its size
        // is the dog's walking speed times the factor for its kind.
        Assert.Equal(-hurry * dog.propertiesComponent.walkSpeed, dog.speed);
        Assert.True(dog.inAttack);
    }

    [Theory]
    [InlineData("dogs")]
    [InlineData("RoboticDog")]
    public void It_does_not_wait_at_the_checkpoint_for_the_hero_whom_it_killed(string template)
    {
        EnemyPatrol dog = stage.Guard(100, template);
        PlayerControl hero = stage.PutHero(60);
        dog.Node.Place = new(64, dog.Node.Place.Y);
        dog.IsFacingRight = false;
        dog.Do(new Biting(dog, hero));
        // The restore comes while the dog is biting and has to break the bite off.
        stage.Director.RestoreAliveEnemiesHealth();
        // Health is read after the restore, so that only harm done later counts.
        int health = hero.lifes;
        stage.Wait(1);
        Assert.Equal((health, false), (hero.lifes, hero.IsPlayerFallDown));
        // It must also be back near its starting place at 100 and not beside the hero at 64.
        Assert.Equal(100, dog.Node.Place.X, 5f);
    }

    /// <summary>If it searched, the fight would be over for a moment.</summary>
    [Theory]
    [InlineData(true, EnemyState.Alert)]
    [InlineData(false, EnemyState.Search)]
    public void Hit_in_a_fight_it_fights_on(bool isFight, EnemyState then)
    {
        EnemyPatrol dog = stage.Guard(100, "dogs");
        stage.PutHero(80);
        dog.playerDetected = isFight;
        dog.isVisible = dog.isPlayerVisible = dog.canSeePlayer = true;
        dog.AlertCurrentEnemy(false);
        // The end of the impact animation is called by hand; this is where the dog chooses between
        // fighting on and searching.
        dog.BulletImpactFinished();
        Assert.Equal(then, dog.currentState);
    }

    [Fact]
    public void It_does_not_bark_on_when_the_fight_is_over()
    {
        EnemyPatrol dog = stage.Guard(100, "dogs", walks: true);
        stage.PutHero(60);
        dog.playerDetected = dog.isPlayerVisible = true;
        dog.SetEnemyState(EnemyState.Alert);
        // It has to be barking at the hero first, standing still and aiming, or the end below
        // would prove nothing.
        Assert.True(dog.IsAiming && dog.isEnemyPaused);
        stage.PutHero(1000).isDead = true;
        stage.Director.Turn.End();
        stage.Wait(10);
        Assert.Equal((false, false), (dog.IsInFight, dog.isEnemyPaused));
    }

    [Fact]
    public void It_searches_for_the_hero_whom_it_does_not_see()
    {
        EnemyPatrol dog = stage.Guard(100, "dogs");
        stage.PutHero(60);
        // The dog knows of the hero but is not told that he is visible, so the order to attack
        // turns into a search.
        dog.playerDetected = true;
        dog.SetEnemyState(EnemyState.Attack);
        Assert.Equal(EnemyState.Search, dog.currentState);
        Assert.False(dog.inAttack);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_mine_that_kills_it_frees_the_hero(bool isBiting)
    {
        EnemyPatrol dog = stage.Guard(100, "RoboticDog");
        PlayerControl hero = stage.PutHero(103);
        hero.PlayerCollider = hero.Node.Add<CapsuleCollider>();
        // The mine strikes either during the leap or, after the second call, during the bite; the
        // hero must be let go in both cases.
        dog.MoveToDogAttackState();
        if (isBiting)
            dog.DogAttackStateCompleted();
        dog.HitByCufflinkMine(10_000, dog.Node.Position, Constants.CUFFLINK_MINE);
        Assert.True(dog.isEnemyDied);
        Assert.False(hero.InDogAttack);
    }

    [Theory]
    [InlineData(false, 0, true)]
    [InlineData(false, 30, false)]
    [InlineData(true, 0, false)]
    public void The_bite_kills_a_hero_who_neither_throws_the_dog_off_nor_wears_armour(bool throwsOff, int armour, bool kills)
    {
        EnemyPatrol dog = stage.Guard(100, "dogs");
        PlayerControl hero = stage.PutHero(103);
        hero.PlayerCollider = hero.Node.Add<CapsuleCollider>();
        hero.lifes = hero.totalLives = 100;
        hero.armorPoints = armour;
        dog.MoveToDogAttackState();
        dog.DogAttackStateCompleted();
        Assert.True(hero.InDogAttack);
        // One second passes before he throws the dog off, and four more after it. Without his help
        // that is enough for the bite to kill.
        stage.Wait(1);
        if (throwsOff)
            dog.DogHitInAttack(false);
        stage.Wait(4);
        Assert.Equal(kills, hero.GetPlayerLifes() == 0);
        // The last value holds only for armour: there the hero survives a complete bite and gets
        // up by himself.
        Assert.Equal((false, false, armour > 0), (hero.InDogAttack, hero.isDogDeathTriggered, hero.getUpAnimCalled));
    }

    /// <summary>With armour, the second leap killed a hero who had thrown the dog off each time.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(300)]
    public void Each_leap_takes_half_of_his_health_whatever_the_hero_wears(int armour)
    {
        EnemyPatrol dog = stage.Guard(100, "RoboticDog");
        PlayerControl hero = stage.PutHero(103);
        hero.PlayerCollider = hero.Node.Add<CapsuleCollider>();
        // The dog needs this much health to live through being thrown off twice.
        dog.propertiesComponent.lives = 10_000;
        (hero.lifes, hero.totalLives, hero.armorPoints) = (900, 900, armour);
        // Half of what is left is taken each time: 900 becomes 450 and then 225, with the armour
        // unchanged.
        foreach (int left in (int[])[450, 225])
        {
            dog.MoveToDogAttackState();
            dog.DogAttackStateCompleted();
            Assert.Equal((left, armour), (hero.lifes, hero.armorPoints));
            dog.DogHitInAttack(false);
            // The hero has to be on his feet again before the next leap, so each round begins from
            // the same situation.
            hero.StoodBack();
        }
    }

    [Fact]
    public void The_bite_spares_a_hero_who_is_pushing_the_dog_off()
    {
        EnemyPatrol dog = stage.Guard(100, "dogs");
        PlayerControl hero = stage.PutHero(103);
        dog.propertiesComponent.lives = 10_000;
        hero.lifes = hero.totalLives = 100;
        dog.MoveToDogAttackState();
        dog.DogAttackStateCompleted();
        // The value is taken after the bite has begun, because the leap itself has already cost
        // him health.
        int left = hero.GetPlayerLifes();
        // The tap comes at 3.9 seconds and the check at 4.1, so the bite runs out in between,
        // while the push is still on its way.
        stage.Wait(3.9f);
        hero.OnMultiTap();
        // The dog's time runs out before the hero's push reaches it.
        stage.Wait(0.2f);
        Assert.Equal(left, hero.GetPlayerLifes());
        hero.TriggerDogHitFromPlayerPush();
        Assert.True(dog.IsEnemyFallDown);
    }

    /// <summary>In a fight that nobody ends, the hero does not walk any more.</summary>
    [Fact]
    public void Struck_while_it_searches_it_loses_a_hero_who_gets_away()
    {
        EnemyPatrol dog = stage.Guard(100, "RoboticDog");
        stage.PutHero(90);
        dog.SetEnemyState(EnemyState.Search);
        dog.MoveToDogJumpState(default);
        // The blow has drawn it into the fight; the last check would mean nothing without this.
        Assert.True(dog.IsInFight);
        dog.DogJumpFinished();
        stage.PutHero(1000);
        stage.Wait(1);
        Assert.False(dog.IsInFight);
    }

    [Fact]
    public void A_dog_that_dies_while_the_hero_pushes_it_off_does_not_die_again()
    {
        EnemyPatrol dog = stage.Guard(100, "dogs");
        PlayerControl hero = stage.PutHero(103);
        hero.PlayerCollider = hero.Node.Add<CapsuleCollider>();
        dog.MoveToDogAttackState();
        dog.DogAttackStateCompleted();
        dog.CheckAndDie(new(10_000) { Clip = DeathClip.Gun });
        // The count is read after the first death, so any later increase would be a second one for
        // the same dog.
        int kills = LevelManager.Instance!.enemiesKilled;
        // The hero still has the dead dog as his target, so the push does reach it.
        hero.TargtedEnemy = dog.Node;
        hero.TriggerDogHitFromPlayerPush();
        Assert.Equal((true, kills), (dog.isEnemyDied, LevelManager.Instance.enemiesKilled));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_its_leap_the_dog_bites_only_a_hero_who_lies_there(bool lies)
    {
        EnemyPatrol dog = stage.Guard(100, "dogs");
        PlayerControl hero = stage.PutHero(103);
        if (lies)
            hero.FallDown(dog, hero.Node.Position, 0);
        // The end of the leap is called directly, and at this point the dog looks whether the hero
        // is lying down.
        dog.EnemyKickFinished();
        Assert.Equal(lies, hero.InDogAttack);
        // From then on taps throw the dog off.
        Assert.Equal(lies, hero.isDogDeathTriggered);
    }

    [Fact]
    public void It_fights_on_when_the_hero_gets_up_before_the_bite()
    {
        EnemyPatrol dog = stage.Guard(100, "dogs");
        PlayerControl hero = stage.PutHero(103);
        hero.PlayerCollider = hero.Node.Add<CapsuleCollider>();
        dog.playerDetected = dog.isPlayerVisible = true;
        hero.FallDown(dog, hero.Node.Position, 0);
        dog.MoveToDogAttackState();
        // He gets up between the start of the leap and its end, so the dog lands beside a standing
        // hero and must aim again instead of biting.
        hero.GetUpWithDelay(0);
        dog.EnemyKickFinished();
        Assert.Equal((false, true), (hero.InDogAttack, dog.IsAiming));
    }

    [Fact]
    public void Felled_by_a_mine_it_gets_up_although_the_world_waited_for_the_hero_meanwhile()
    {
        EnemyPatrol dog = stage.Guard(100, "RoboticDog");
        stage.PutHero(1000);
        dog.HitByCufflinkMine(1, dog.Node.Position, Constants.CUFFLINK_MINE);
        stage.Wait(2);
        // The pause begins 2 seconds into its time on the ground. The dog must stay down as long
        // as the world waits, yet still get up within 5 seconds of its going on.
        dog.timeManager.Pause(this);
        stage.Wait(2);
        Assert.True(dog.IsEnemyFallDown);
        dog.timeManager.Resume(this);
        stage.Wait(5);
        Assert.False(dog.IsEnemyFallDown);
    }

    [Theory]
    [InlineData(200, 105)]
    [InlineData(104, 100)]
    public void A_blow_makes_it_jump_away_if_there_is_room(float wall, float end)
    {
        stage.Wall(wall);
        EnemyPatrol dog = stage.Guard(100, "dogs");
        (dog.Beat.Left, dog.Beat.Right) = (new(50, 0, 0), new(190, 0, 0));
        // The hero is to its left, so the dog jumps to the right: 5 units if the wall is at 200,
        // none if it is at 104.
        stage.PutHero(98);
        int lives = dog.propertiesComponent.lives;
        dog.MoveToDogJumpState(new(10));
        stage.Wait(0.3f);
        // The 2 stands for decimals, so 105 and 100 must be met almost exactly.
        Assert.Equal(end, dog.Node.Position.X, 2);
        // The blow costs 10 lives whether or not there was room to jump.
        Assert.Equal(lives - 10, dog.propertiesComponent.lives);
    }
}
