namespace Velbrand.Tests;

public sealed class RewardTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void RewardsShowWhatHeGotAndLeaveNothingBehind()
    {
        stage.Play("Level3", 3);
        Node canvas = stage.Mission.mainDriver!.canvas.Node;
        int before = canvas.ChildCount;
        Node panel = stage.World.Resources.Load<Blueprint>("Prefabs/Effects/CollectionAnimations")!.Build(parent: canvas);
        var rewards = panel.Get<CollectionAnimations>()!;
        rewards.UpdateAnimationObjects(["Key", "Ammo-o90", "Ammo-o59"], [1, 12, 3], new(0.3f, 0.6f, 0), true);
        Assert.Equal([" + 1", " + 12", " + 3"], rewards.textComponents.Take(3).Select(static text => text.Text));
        Assert.Equal(["Key", "Rifle", "Ammo"], rewards.images.Take(3).Select(static image => Path.GetFileName(image.Sprite!.Name)));
        stage.Wait(3);
        Assert.True(panel.Gone);
        Assert.Equal(before, canvas.ChildCount);
    }
}
