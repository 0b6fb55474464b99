namespace Velbrand.Tests;

/// <summary>The ladder of the cells: from the corridor through the hatch to the guard post.</summary>
public sealed class LadderTests : IDisposable
{
    private readonly PropStage stage = new();
    private readonly LadderStop foot, top;

    public LadderTests()
    {
        var ladder = stage.World.FindAll<LadderController>().Single(ladder => ladder.ladderStopsList[0].Node.Place == new Vector2(98, 11));
        (foot, top) = (ladder.ladderStopsList[0], ladder.ladderStopsList[1]);
    }

    private PlayerControl Hero => stage.Hero;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void It_leads_up_through_the_hatch_and_down_again()
    {
        stage.Put(new Vector2(98, 10));
        Assert.Equal(foot.openIcon, stage.Mission.singleActionController!.CurrentClickableObject);
        foot.OnEventTriggered(foot.Node);
        stage.Wait(0.7f);
        Assert.True(Hero.IsInLadder);
        Assert.True(top.topBaseCollider!.Trigger);

        stage.Put(new Vector2(98, 33));
        stage.Wait(1);
        Assert.Equal((false, false), (Hero.IsInLadder, top.topBaseCollider.Trigger));
        Assert.Equal(40, Hero.Node.Place.Y, 0.1f);
        Assert.True(stage.Player.levelSession.InteractablesContain(InteractableType.kLadderStop, top.Node.Place, -1));

        top.OnEventTriggered(top.Node);
        stage.Wait(1);
        Assert.True(Hero.IsInLadder);
        Assert.Equal(30, Hero.Node.Place.Y, 0.5f);
        Assert.True(top.topBaseCollider.Trigger);

        foot.ExitFromLadderFromDash();
        Assert.False(top.topBaseCollider.Trigger);
    }

    [Fact]
    public void Something_more_important_keeps_it_away()
    {
        var icon = new Node("icon").Add<Clickable>();
        icon.clickType = ClickableType.kActionDoor;
        stage.Mission.singleActionController!.CurrentClickableObject = icon;
        stage.Put(new Vector2(98, 10));
        Assert.Equal((false, icon), (foot.playerOnCol, stage.Mission.singleActionController.CurrentClickableObject));

        stage.Put(new Vector2(80, 10));
        icon.clickType = ClickableType.kActionEnemyShoot;
        stage.Put(new Vector2(98, 10));
        Assert.Equal((true, foot.openIcon), (foot.playerOnCol, stage.Mission.singleActionController.CurrentClickableObject));
    }

    [Fact]
    public void Switched_off_and_on_it_answers_a_tap_once()
    {
        stage.Put(new Vector2(98, 10));
        foot.Node.Active = false;
        foot.Node.Active = true;
        var taps = 0;
        foot.openIcon!.OnClick += _ => taps++;
        foot.openIcon.PerformClickAction();
        stage.Wait(0.7f);
        Assert.True(Hero.IsInLadder);
        Assert.Equal(1, taps);
    }
}
