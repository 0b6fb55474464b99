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
        hero.PrepareToThrow(stage.Mission.mainDriver!.mainCamera!.ToScreen(new Vector2(door.Node.Place.X + 20, 11)));
        stage.Wait(1.5f);
        CufflinkMine thrown = stage.World.FindFirst<CufflinkMine>()!;
        Assert.InRange(thrown.Node.Place.X, door.Node.Place.X + 15, door.Node.Place.X + 25);
        // A mine ticks, a grenade does not.
        Assert.Equal(weapon == Constants.CUFFLINK_MINE, thrown.audioSource is { IsPlaying: true });
    }
}
