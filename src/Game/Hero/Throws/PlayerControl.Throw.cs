namespace Velbrand;

// What taps, clips and other code ask of a hero who throws mines and grenades.
public sealed partial class PlayerControl
{
    /// <summary>Where the last throw left the hero's hand.</summary>
    public Vector3 cufflinkMinePosition;

    public Vector3 positionCufflinkGranade => (deed as Throwing)?.Goal ?? default;

    /// <summary>A grenade ends the hero's turn at once.</summary>
    public void CheckAndPlaceGranade(Vector2 tappedPosition)
    {
        if (isThrowing)
            return;
        PrepareToThrow(tappedPosition);
        Lessons.HeroDoes(LessonStep.Act.Shoot, this);
        HandlePlayersTurnCompletion();
    }

    public void CheckAndPlaceCufflinkMine(Vector2 tappedPosition)
    {
        if (!isThrowing)
            PrepareToThrow(tappedPosition);
    }

    /// <param name="tappedPosition">On the screen.</param>
    public void PrepareToThrow(Vector2 tappedPosition)
    {
        if (Mission?.mainDriver?.mainCamera is { } camera)
            Do(new Throwing(this, new(camera.ToWorld(tappedPosition), Node.Position.Z)) { From = deed as Hovering });
    }

    /// <summary>The mine or grenade leaves the hero's hand.</summary>
    public void ThrowCufflinkMine() => (deed as Throwing)?.Throw();

    /// <summary>The hero puts away what he was about to throw.</summary>
    public void ExitCufflinkMineMode()
    {
        if (deed is Throwing)
            Do(onFoot);
    }

    /// <summary>Nothing is between the hero and that place, except stairs on which it lies.</summary>
    public bool CanPlaceCufflinkMine(Vector2 endPosition) =>
        !World.Physics.Find(Probe.Line(bounds.Centre, endPosition), Layers.Ground, out Hit hit)
        || (MathF.Abs(endPosition.Y - bounds.Centre.Y) > 1 && hit.Node.GetAbove<Staircase>() is not null);

    /// <summary>The enemy who stands in the way of a throw.</summary>
    public Node? CheckEnemyIsInBetweenPath(Vector2 endPosition) =>
        World.Physics.Find(Probe.Line(bounds.Centre, endPosition), Layers.EnemyTouch, out Hit hit) ? hit.Node.Parent : null;

    public int GetCufflinkMineDamage(string weaponCOde) => LevelDataOf(weaponCOde)?.damage ?? 0;
}
