namespace Velbrand.Tests;

/// <summary>The stretches that the guards of the levels walk, also when they search.</summary>
public sealed class BeatTests : IDisposable
{
    private readonly MissionStage stage = new();

    public static TheoryData<string> Layouts => LevelAssemblyTests.Layouts;

    public void Dispose() => stage.Dispose();

    [Theory]
    [MemberData(nameof(Layouts))]
    public void There_is_floor_all_along_a_guards_way(string layout)
    {
        stage.Play(layout, stage.World.Resources.Load<LevelTable>(layout)!.Chapter);
        stage.Wait(1);
        List<string> gaps = [];
        foreach (EnemyPatrol guard in stage.Mission.enemyController.enemiesList)
        {
            float y = guard.Node.Place.Y;
            for (float x = guard.leftPatrolEndPosition.X; x <= guard.rightPatrolEndPosition.X; x++)
            {
                if (stage.World.Physics.Find(Probe.Line(new(x, y + 2), new(x, y - 2)), Layers.Ground, out _))
                    continue;
                gaps.Add($"guard {guard.id} has no floor at {x}, {y}");
                break;
            }
        }
        Assert.Empty(gaps);
    }
}
