namespace Velbrand;

// The player's floor moves through the house like a lift, from his old place to the new one.
public sealed partial class LeaderBoardHandler
{
    private const float ScrollTime = 0.4f, LiftTime = 0.5f;
    private const int AboveOthers = 10;

    /// <summary>Gaps in the house: where the player's floor goes, and where it was.</summary>
    private readonly List<Node> freeFloors = [];
    private Tween? ride;

    public IEnumerator<Wait> AnimateUserItem()
    {
        ArrangeLeadeboardItems();
        yield return 0.1f;
        ScrollToPlayer(currentPlayerItem!.Node);
        yield return 0.7f;
        // A fall in the ranking is not shown.
        if (Session.lbId < Session.lbOldId)
            yield return StartRoutine(ScrollToDestination());
    }

    /// <summary>The list is up to date already: moves the player's row back to its old place, if he has risen since.</summary>
    public void ArrangeLeadeboardItems()
    {
        if (Session.lbId >= Session.lbOldId || GetLeaderBoardChildWithRank(Session.lbId) is not { } own
            || GetLeaderBoardChildWithRank(Session.lbOldId) is not { } old)
            return;
        own.SiblingIndex = old.SiblingIndex;
        own.Get<LeaderBoardItem>()!.RankLbl.Number = Session.oldUserRank;
        own.Get<LeaderBoardItem>()!.id = own.SiblingIndex;
    }

    public IEnumerator<Wait> ScrollToDestination()
    {
        yield return 0.3f;
        int target = Math.Min(Session.lbId, leaderBoardView.Node.ChildCount);
        if (currentPlayerItem is not { } own)
            yield break;
        yield return 0.5f;
        Node free = AddFreeFloor(target);
        yield return 0.2f;
        if (Session.lbId != 1)
            ScrollToPlayer(free);
        yield return 0.6f;

        // The row that the player leaves stays free while he moves.
        Vector2 place = new(own.Node.Area!.AnchoredPosition.X, free.Area!.AnchoredPosition.Y);
        LayoutElement lift = own.Node.GetOrAdd<LayoutElement>();
        lift.Ignored = true;
        Node left = AddFreeFloor(own.Node.SiblingIndex);
        ShowZoomOutAnimation(true);
        ride = own.Node.Area.SlideTo(place, LiftTime).Ease(Ease.Linear).Then(() =>
        {
            free.Destroy();
            left.Destroy();
            lift.Ignored = false;
            own.Node.SiblingIndex = target;
            own.id = target;
            ReArrangeLeadeboardItems();
            ShowZoomOutAnimation(false);
        });
    }

    /// <summary>The list ranks the player first among equals, the server does not.</summary>
    public void ReArrangeLeadeboardItems()
    {
        if (GetLeaderBoardChildWithRank(Session.lbId)?.Get<LeaderBoardItem>() is { } own)
            own.RankLbl.Number = own.userRank;
    }

    /// <summary>Brings a row to the middle of the window, as far as the list reaches.</summary>
    public void ScrollToPlayer(Node target)
    {
        float way = GetWidgetWorldPoint(_maskTransform).Y - GetWidgetWorldPoint(target.Area!).Y;
        Vector2 now = leaderBoardView.AnchoredPosition;
        float y = Math.Clamp(now.Y + way / leaderBoardView.Node.WorldScale.Y, 0, Math.Max(0, leaderBoardView.Height - _maskTransform.Height));
        leaderBoardView.SlideTo(now with { Y = y }, ScrollTime).Ease(Ease.Linear);
    }

    /// <summary>Draws the player's row over the others, or among them again.</summary>
    public void ShowZoomOutAnimation(bool status)
    {
        if (currentPlayerItem is { } own)
            own.Node.GetOrAdd<Canvas>().Order = status ? AboveOthers : null;
    }

    /// <param name="id">Place in the list.</param>
    public Node? GetLeaderBoardChildWithRank(int id)
    {
        foreach (Node row in leaderBoardView.Node.Children)
            if (row is { Active: true } && row.Get<LeaderBoardItem>()?.id == id)
                return row;
        return null;
    }

    public Node? GetLeaderBoardChildWithSiblingIndex(int id) => leaderBoardView.Node.Children.ElementAtOrDefault(id);

    public static Vector3 GetWorldPointInWidget(Area target, Vector3 worldPoint) => target.Node.ToLocal(worldPoint);

    /// <summary>The middle of a rectangle.</summary>
    public static Vector3 GetWidgetWorldPoint(Area target) => target.Node.ToWorld(new Vector3(target.Corner + target.Size / 2, 0));

    /// <summary>The player has left, or a new list has arrived, while his floor was still moving.</summary>
    private void EndMove()
    {
        StopAllRoutines();
        freeFloors.ForEach(static floor => floor.Destroy());
        freeFloors.Clear();
        if (ride is not { IsDone: false } || currentPlayerItem is not { } own)
            return;
        ride.Destroy();
        own.Node.GetOrAdd<LayoutElement>().Ignored = false;
        ShowZoomOutAnimation(false);
    }

    private Node AddFreeFloor(int index)
    {
        var free = new Node("free", leaderBoardView.Node);
        free.Add<Area>().Size = currentPlayerItem!.Node.Area!.Size;
        free.SiblingIndex = index;
        freeFloors.Add(free);
        return free;
    }
}
