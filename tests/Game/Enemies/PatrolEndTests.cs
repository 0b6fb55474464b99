namespace Velbrand.Tests;

/// <summary>Between which places a guard walks, and how far his cone of sight reaches.</summary>
public sealed class PatrolEndTests : IDisposable
{
    private readonly GuardStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(80, 130, 89, 121)] // 9 clear of both walls
    [InlineData(95, 130, 100, 121)] // a close wall on the left: no step further
    [InlineData(80, 106, 89, 103)] // a close wall on the right: half the way
    public void Walls_end_his_way(float leftWall, float rightWall, float from, float to)
    {
        stage.Floor(0, 300);
        stage.Wall(leftWall);
        stage.Wall(rightWall);
        EnemyPatrol guard = stage.Guard(100);
        Assert.Equal((from, to), (guard.leftPatrolEndPosition.X, guard.rightPatrolEndPosition.X));
    }

    [Fact]
    public void He_stops_short_of_an_edge()
    {
        stage.Floor(0, 300);
        stage.Edge(70);
        stage.Edge(140);
        EnemyPatrol guard = stage.Guard(100);
        // The edges are lower than the guard's knees, so the floor's own ends do not count: only obstacles do.
        Assert.Equal((74f, 137f), (guard.leftPatrolEndPosition.X, guard.rightPatrolEndPosition.X));
    }

    [Fact]
    public void Put_to_sleep_on_his_way_in_a_called_guard_does_not_leave_through_the_walls_afterwards()
    {
        stage.Floor(0, 300);
        stage.Wall(80);
        stage.Wall(180);
        stage.PutHero(1000);
        EnemyPatrol guard = stage.Guard(150, walks: true);
        guard.Beat.Forget();
        guard.isEnemySpawned = true;
        guard.Do(new WalkingIn(guard));
        guard.InjectedByPoisonDart();
        guard.OnEnemyStandAfterPoisonDartAttack();
        Assert.IsType<Searching>(guard.deed);
        stage.Wait(60);
        Assert.InRange(guard.Node.Position.X, 80, 180);
    }

    [Theory]
    [InlineData(100, false, 120, 0.5625f)] // 18 of 32 units are free, 2 before the wall
    [InlineData(100, false, 200, 1)]
    [InlineData(10, true, -60, 1)] // free, though the cone ends on the other side of x = 0
    [InlineData(10, true, -10, 0.5625f)]
    public void The_cone_ends_at_a_wall(float x, bool left, float wall, float fill)
    {
        stage.Floor(-300, 300);
        stage.Wall(wall);
        stage.Wall(x + (left ? 60 : -60));
        EnemyPatrol guard = stage.Guard(x, left: left);
        guard.ScopeControls();
        Assert.Equal(fill, guard.scopeMaterial!.Fill, 3);
        // Looking for the ends once more changes nothing.
        guard.Beat.Forget();
        guard.CalculateBounds(0);
        guard.ScopeControls();
        Assert.Equal(fill, guard.scopeMaterial.Fill, 3);
    }
}
