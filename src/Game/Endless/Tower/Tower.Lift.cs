namespace Velbrand;

// Up by one floor. The house is round: the hero leaves the lift at the left.
public sealed partial class Tower
{
    private const float StepIn = 0.25f, Dark = 0.3f, Closed = 1.2f;

    /// <summary>The doors are closed over the picture, or about to close.</summary>
    public bool IsRiding { get; private set; }

    /// <summary>The hero has reached the lift of his floor.</summary>
    public void TakeLift(QVPlayerControl hero, Vector2 cabin)
    {
        if (IsRiding || hero.isDead)
            return;
        hero.EnterLift(cabin, StepIn);
        StartRoutine(Ride(hero, (int)MathF.Round(cabin.Y / Storey) + 2));
    }

    private IEnumerator<Wait> Ride(QVPlayerControl hero, int to)
    {
        IsRiding = true;
        if (!hero.IsInLift)
            hero.EnterLift(hero.Node.Place, StepIn);
        yield return StepIn;
        TowerHud.Instance?.CloseDoors();
        Sound.Play("sfx_elevator_open");
        yield return Dark;
        if (!floors.ContainsKey(to))
            Mission.missionBaseLoader!.CreateNextFloor();
        Arrive(to);
        hero.LeaveLift(new(Plan.Start.X, HeightOf(to)));
        hero.EnterLift(hero.Node.Place, 0);
        Mission.cameraController?.FollowRunner(isCut: true);
        yield return Closed;
        TowerHud.Instance?.OpenDoors();
        Sound.Play("sfx_elevator_stop");
        hero.LeaveLift(new(Plan.Start.X, HeightOf(to)));
        IsRiding = false;
    }
}
