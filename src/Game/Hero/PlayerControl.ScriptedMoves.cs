namespace Velbrand;

// Moves the hero without the player: straight to a point, or along an arc.
public sealed partial class PlayerControl
{
    private Tween? playerTween;

    /// <summary>Called when the hero has arrived.</summary>
    public delegate void Callback();

    /// <param name="canPlayerAccess">The hero can be reached on the way.</param>
    public void GoToPosition(Vector3 target, Callback? OnTargetReached, float timeDuration, bool canPlayerAccess = false)
    {
        playerTween = Node.MoveTo(target, timeDuration).Ease(Ease.Linear)
            .OnBegin(() => BeginMove(target, canPlayerAccess))
            .Then(() =>
            {
                Later(0.5f, makePlayerAccesssible);
                OnTargetReached?.Invoke();
            });
        deed.Take(playerTween);
    }

    /// <summary>
    /// Moves in an arc that bends towards the control point. A hero who died before he left stays where he is, and nothing is called back.
    /// </summary>
    public IEnumerator<Wait> GoToPositionBezier(Vector3 start, Vector3 control, Vector3 end, float duration, float startDelay,
        Callback? onArrival, float callbackDelay)
    {
        if (startDelay > 0)
            yield return startDelay;
        if (isDead)
            yield break;
        for (IEnumerator<Wait> way = OverEdge.Along(Node, start, control, end, duration); way.MoveNext();)
            yield return way.Current;
        if (onArrival is null)
            yield break;
        if (callbackDelay > 0)
            yield return callbackDelay;
        onArrival();
    }

    public void stopPlayerTween()
    {
        playerTween?.Destroy();
        playerTween = null;
    }

    /// <summary>One physics step towards a place, through everything. True when the hero is there.</summary>
    internal bool MoveOn(Vector3 goal, float speed)
    {
        Vector3 way = goal - Node.Position;
        float step = speed * Clock.Step;
        bool arrives = way.Length() <= step;
        Vector3 next = arrives ? goal : Node.Position + Vector3.Normalize(way) * step;
        rigidBody.MoveTo(new(next.X, next.Y));
        Node.Position = next;
        return arrives;
    }

    private void BeginMove(Vector3 target, bool canPlayerAccess)
    {
        if (!fallDown || canPlayerAccess)
            IsPlayerAccessible = canPlayerAccess;
        if (deed is not (Blow or Hiding or Lying))
            CheckAndFlip(target.X - Node.Place.X);
    }

    internal void ReturnToDepth() => Node.LocalPosition = Node.LocalPosition with { Z = playerZvalue };
}
