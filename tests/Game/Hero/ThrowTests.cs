/*
 * Plays real levels and checks where a thrown grenade or mine ends up. The three throwing tests
 * clear the guards, release the hero, walk him to his spot, arm him and aim through the camera,
 * since PrepareToThrow takes a screen point. After a wait long enough for the flight, they look up
 * the CufflinkMine in the world and compare its place with the point aimed at. The last test
 * throws nothing and builds a mine from its template instead. xUnit makes a new instance for every
 * case, so no case sees the stage of another.
 */
namespace Velbrand.Tests;

public sealed class ThrowTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>It hit the wall above the door and fell at his feet.</summary>
    [Theory]
    [InlineData(Constants.CUFFLINK_MINE)]
    [InlineData(Constants.GRENADE)]
    public void What_the_hero_throws_through_an_open_door_lands_in_the_next_room(string weapon)
    {
        stage.Play("Level6", 6);
        stage.SendGuardsAway();
        stage.ReleaseHero();
        // The ranges pick one door out of the level by its place. Without a match Find returns
        // null and the next use of the door throws.
        TwoPanelDoor door = stage.World.FindAll<TwoPanelDoor>(hidden: true).Find(static door => door.Node.Place is { X: > 280 and < 290, Y: < 30 })!;
        PlayerControl hero = stage.Mission.playerController!;
        stage.Walk(new(door.Node.Place.X - 7, 10));
        stage.Wait(1);
        door.TriggerDoor(stage.Hero);
        stage.Wait(1);
        Assert.True(door.isOpen);

        hero.AddWeapon(weapon);
        hero.AddAmmo(1, weapon);
        hero.UpdateSelectedWeapon(weapon);
        // He stands 7 before the door and aims 20 past it, so the throw has to cross the doorway.
        hero.PrepareToThrow(stage.Mission.mainDriver!.mainCamera!.ToScreen(new Vector2(door.Node.Place.X + 20, 11)));
        stage.Wait(1.5f);
        // A grenade is found as a CufflinkMine too, so one lookup serves both weapons.
        CufflinkMine thrown = stage.World.FindFirst<CufflinkMine>()!;
        Assert.InRange(thrown.Node.Place.X, door.Node.Place.X + 15, door.Node.Place.X + 25);
        // A mine ticks, a grenade does not.
        Assert.Equal(weapon == Constants.CUFFLINK_MINE, thrown.audioSource is { IsPlaying: true });
    }

    /// <summary>It hit the floor right beside him, and a grenade hurt him. From the air it flew far past that place.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(17)]
    public void What_the_hero_throws_at_the_floor_below_lands_above_it_on_his_own(float height)
    {
        stage.Play("Level1", 1);
        stage.SendGuardsAway();
        stage.ReleaseHero();
        PlayerControl hero = stage.Mission.playerController!;
        stage.Walk(new(119, 40));
        hero.AddWeapon(Constants.GRENADE);
        hero.AddAmmo(1, Constants.GRENADE);
        hero.UpdateSelectedWeapon(Constants.GRENADE);
        // Without gravity he stays at the raised height while he throws, instead of sinking back
        // to the floor.
        hero.rigidBody.GravityScale = 0;
        hero.rigidBody.MoveTo(hero.Node.Place + new Vector2(0, height));
        float goal = hero.Node.Place.X - 13;
        // The floor is at 40 and the aim at 11, so the target lies well below the ground he stands
        // on. The throw must still end at the goal's X, on his own floor.
        hero.PrepareToThrow(stage.Mission.mainDriver!.mainCamera!.ToScreen(new Vector2(goal, 11)));
        stage.Wait(2);
        Vector2 end = stage.World.FindFirst<CufflinkMine>()!.Node.Place;
        Assert.Equal(goal, end.X, 3f);
        Assert.Equal(40, end.Y, 1f);
    }

    /// <summary>Right behind the pane the grenade bounced off as it broke, and hurt him.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(10)]
    public void What_the_hero_throws_through_a_pane_lands_behind_it(float distance)
    {
        // He starts at 53 or 60 and aims at 38, so the pane at 50 is always between him and the
        // target.
        const float pane = 50;
        stage.Play("Level5", 5);
        stage.SendGuardsAway();
        stage.ReleaseHero();
        PlayerControl hero = stage.Mission.playerController!;
        stage.Walk(new(pane + distance, 40));
        stage.Wait(1);
        hero.AddWeapon(Constants.GRENADE);
        hero.AddAmmo(1, Constants.GRENADE);
        hero.UpdateSelectedWeapon(Constants.GRENADE);
        hero.PrepareToThrow(stage.Mission.mainDriver!.mainCamera!.ToScreen(new Vector2(pane - 12, 41)));
        stage.Wait(1.5f);
        Assert.Equal(pane - 12, stage.World.FindFirst<CufflinkMine>()!.Node.Place.X, 3f);
    }

    /// <summary>A mine that a wall had turned over never noticed anybody.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(90)]
    [InlineData(180)]
    public void A_mine_lies_upright_however_it_comes_down(float turned)
    {
        stage.Play("Level1", 1);
        stage.SendGuardsAway();
        // Built 2 above the floor at 40, it has a short fall in which to land and right itself.
        Node mine = stage.World.Resources.Load<Template>("Prefabs/DevPrefabs/CufflinkMine")!.Build(new(119, 42, Depths.Hero));
        mine.Rotation = new(0, 0, turned);
        stage.Wait(1);
        Assert.True(mine.Get<CufflinkMine>()!.isCufflinkMineLanded);
        Assert.Equal(0, mine.Rotation.Z);
        Assert.Equal(40, mine.Place.Y, 0.1f);
    }
}
