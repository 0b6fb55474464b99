/*
 * Checks how rewards are shown: the panel of collected items, its place on the screen, its timing
 * after a dialogue, and the words that rise in the world. The tests either build the display by
 * hand or let a guard's loot or death produce it. Stage time is then advanced by hand, so the
 * waits decide which phase of an animation is observed.
 */
namespace Velbrand.Tests;

public sealed class RewardTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Rewards_show_what_he_got_and_leave_nothing_behind()
    {
        stage.Play("Level3", 3);
        Node canvas = stage.Mission.mainDriver!.canvas.Node;
        int before = canvas.ChildCount;
        Node panel = stage.World.Resources.Load<Template>("Prefabs/Effects/CollectionAnimations")!.Build(parent: canvas);
        CollectionAnimations rewards = panel.Get<CollectionAnimations>()!;
        rewards.UpdateAnimationObjects(["Key", "Ammo-o90", "Ammo-o59"], [1, 12, 3], new(0.3f, 0.6f, 0), true);
        // Just the first three slots were filled, one for each name and count passed in, in the
        // same order.
        Assert.Equal([" + 1", " + 12", " + 3"], rewards.textComponents.Take(3).Select(static text => text.Text));
        // The picture depends on the whole item name: Ammo-o90 shows Rifle, while Ammo-o59 shows
        // Ammo.
        Assert.Equal(["Key", "Rifle", "Ammo"], rewards.images.Take(3).Select(static image => Path.GetFileName(image.Sprite!.Name)));
        stage.Wait(3);
        Assert.True(panel.Gone);
        Assert.Equal(before, canvas.ChildCount);
    }

    [Fact]
    public void What_a_guard_far_away_carried_is_shown_in_the_picture()
    {
        stage.Play("Level1", 1);
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList.Find(static guard => guard.id == 2)!;
        guard.enemyBehaviour.CollectRewards();
        stage.Wait(1.5f);
        Vector2 place = stage.World.FindFirst<CollectionAnimations>()!.slots[0].Area!.ScreenMiddle, size = stage.World.Screen.Size;
        Assert.InRange(place.X, 0, size.X);
        Assert.InRange(place.Y, 0, size.Y);
    }

    /// <summary>Chapter 1: "search them, one of them is carrying your way out". The dialogue itself waits for the end of the quiet kill.</summary>
    [Fact]
    public void The_way_out_is_shown_only_after_the_talk_about_it()
    {
        stage.Play("Level1", 1);
        stage.Wait(1);
        PlayerControl hero = stage.Mission.playerController!;
        List<EnemyPatrol> guards = stage.Mission.enemyController.enemiesList;
        guards.Find(static guard => guard.id == 2)!.Die(default);
        EnemyPatrol last = guards.Find(static guard => guard.id == 6)!;
        // Side is used as a sign here, so the hero lands 3 units from the guard, on the side
        // opposite to it.
        stage.Walk(new(last.Node.Place.X - 3 * last.Side, last.Node.Place.Y));
        hero.StabEnemy(last, StabIndex.FromBehind);
        Assert.True(hero.IsInCloseUp);
        bool wasSaid = false;
        // Small steps let the loop stop close to the moment the rewards appear; 1000 steps of 0.02
        // cap the wait at 20 seconds.
        for (int i = 0; i < 1000 && stage.World.FindFirst<CollectionAnimations>() is null; i++)
        {
            stage.Wait(0.02f);
            // Latches once the HUD has been off at any step, since it may be back by the time the
            // loop ends.
            wasSaid |= !DialogueController.instance!.isHUDActive;
        }
        Assert.True(wasSaid && last.isEnemyDied);
        Assert.NotNull(stage.World.FindFirst<CollectionAnimations>());
    }

    [Fact]
    public void Words_rise_from_a_place_and_are_gone()
    {
        Node words = new("words") { Place = new(10, 20) };
        new Node("text", words).Add<WorldText>();
        RewardTextPopUp popUp = words.Add<RewardTextPopUp>();
        popUp.updateRewardText("two keys", 5, 100);
        stage.Wait(0.9f);
        Assert.Equal("TWO KEYS", popUp.text!.Text);
        // The words started at Y 20 and were given a rise of 5, so near the end they stand at
        // about 25.
        Assert.InRange(popUp.text.Node.Place.Y, 25, 27);
        stage.Wait(0.2f);
        Assert.True(words.Gone);
    }
}
