namespace Velbrand;

// Ladders whose ends are interaction points instead of stops.
public sealed partial class LadderController
{
    /// <summary>The hero, on the ladder, came to the point at its foot.</summary>
    public void PlayerReachedBottomOfLadder()
    {
        JoyStickDirection? stick = LevelManager.Instance?.inputController.GetJoyStickCurrentDirection();
        if (stick is JoyStickDirection.Left or JoyStickDirection.Right or JoyStickDirection.Down && player is { } hero)
            hero.GoToPosition(End(hero, isTop: false), completePlayerMovingDown, 0.5f);
    }

    public void completePlayerMovingDown()
    {
        player?.IsInLadder = false;
        OpenTop();
    }

    /// <summary>The hero uses the point at one of the ends.</summary>
    public void OnEventTriggered(object sender)
    {
        if (player is not { IsInLadder: false } hero || sender is not Node point)
            return;
        if (point.Tag != Tags.LadderBottomCollider && point.Name != "ladderSource1")
        {
            OpenTop();
            hero.IsInLadder = true;
            hero.GoToPosition(End(hero, isTop: true) - new Vector3(0, 4, 0), null, 0.5f);
            return;
        }
        // Released once the hero has the rungs in his hands, which is another deed.
        Controls.Take(hero.deed);
        hero.GoToPosition(End(hero, isTop: false), () =>
        {
            hero.IsInLadder = true;
            OpenTop();
        }, 0.5f);
    }

    private Vector3 End(PlayerControl hero, bool isTop)
    {
        Box bounds = boxCollider?.Bounds ?? default;
        return new Vector3(centerX, isTop ? bounds.Max.Y : bounds.Min.Y, hero.Node.Position.Z);
    }

    private void OpenTop() => ladderTopboxCollider?.Trigger = true;
}
