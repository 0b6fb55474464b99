/*
 * Sends guards to a mine and checks that they reach it, stay with it and take up their way again
 * after an interruption. The constructor builds a floor between two walls, a mine at 140 and a
 * hero far away, and the first two tests call the guard to the mine themselves. The last test uses
 * a field of its own, where guards who were called in are still on their way when a mine
 * interferes.
 */
namespace Velbrand.Tests;

/// <summary>A ticking mine draws guards, and no interruption makes them forget it.</summary>
public sealed class LureTests : IDisposable
{
    private const float Mine = 140;

    private readonly GuardStage stage = new();

    public LureTests()
    {
        stage.Wall(20);
        stage.Wall(260);
        stage.Floor(0, 300);
        // Far beyond the wall at 260, so that nobody finds a hero to fight instead of minding the
        // mine.
        stage.PutHero(1000);
        // Only a layer, a tag and a collider by which it can be found: nothing here ticks or goes
        // off.
        var mine = new Node("mine") { Layer = Layers.Weapon, Tag = Tags.CufflinkMine, Place = new(Mine, 1) };
        mine.Add<BoxCollider>().Size = new(1, 10);
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_dog_stays_with_it_until_the_hero_comes()
    {
        EnemyPatrol dog = stage.Guard(100, "dogs");
        dog.CameIntoView();
        dog.MoveTowardsCufflinkMine(new(Mine, 0, 0));
        stage.Wait(8);
        float place = dog.Node.Position.X;
        Assert.InRange(place, Mine - 8, Mine + 8);
        stage.Wait(3);
        // Compared exactly: a dog that paces around the mine fails, even if it stays within the 8
        // units.
        Assert.Equal(place, dog.Node.Position.X);

        stage.PutHero(Mine + 15);
        stage.Wait(0.5f);
        Assert.True(dog.IsAiming);
    }

    [Fact]
    public void A_guard_stunned_on_his_way_goes_on_afterwards()
    {
        EnemyPatrol guard = stage.Guard(60);
        guard.MoveTowardsCufflinkMine(new(Mine, 0, 0));
        stage.Wait(1);
        guard.SetStunnedProperties(true);
        stage.Wait(0.1f);
        // Taken after the stun has begun, so that the 2 units can only come from walking on
        // afterwards.
        float place = guard.Node.Position.X;
        guard.SetStunnedProperties(false);
        stage.Wait(1);
        Assert.Equal(EnemyState.CufflinkForceMove, guard.currentState);
        Assert.True(guard.Node.Position.X > place + 2);
    }

    /// <summary>Before they have come in they do not know their stretch of floor, and would walk away through the walls.</summary>
    [Theory]
    [InlineData("lands")]
    [InlineData("goes off")]
    [InlineData("hurts them")]
    public void Guards_who_were_called_come_in_whatever_a_mine_does(string what)
    {
        using var field = new FieldStage("Level3", 3);
        field.Put(new(278, 10));
        field.Wait(1);
        EnemyController director = field.Mission.enemyController;
        // Emptied first, so that the two on the list are those who were called.
        director.enemiesList.Clear();
        director.SpawnEnemies(2, isRoboticDog: false, roomCollider: null, onDeathAction: null);
        field.Wait(0.1f);
        Assert.Equal(2, director.enemiesList.Count);
        foreach (EnemyPatrol guard in director.enemiesList)
        {
            // Checked before and after: he must still be coming in when the mine interferes, or
            // the second check would say nothing about it.
            Assert.IsType<WalkingIn>(guard.deed);
            if (what == "lands")
                guard.MoveTowardsCufflinkMine(field.Hero.Node.Position);
            else if (what == "goes off")
                guard.DisableCufflinkMineMode();
            else
                guard.HitByCufflinkMine(1, guard.Node.Position, Constants.CUFFLINK_MINE);
            Assert.IsType<WalkingIn>(guard.deed);
        }
    }
}
