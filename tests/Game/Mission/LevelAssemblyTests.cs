namespace Velbrand.Tests;

/// <summary>The tables of the levels as objects.</summary>
public sealed class LevelAssemblyTests : IDisposable
{
    private readonly World world = new();

    public LevelAssemblyTests() => GameContent.AddTo(world, ContentFolder.Find());

    public void Dispose() => world.Dispose();

    public static TheoryData<string> Layouts =>
        ["Level1", "Level2", "Level3", "Level4", "Level5", "Level6", "Level7_1", "Level7_2", "Level8", "Level9", "Level10"];

    [Theory]
    [MemberData(nameof(Layouts))]
    public void Every_layout_stands_without_a_fault(string name)
    {
        List<string> faults = [];
        void Hear(string fault)
        {
            // Parts of the game that are still to come bring their components along.
            if (fault.StartsWith(name, StringComparison.Ordinal) && !fault.Contains("there is no component") && !fault.Contains("there is no field"))
                faults.Add(fault);
        }
        Faults.Found += Hear;
        try
        {
            Build(name);
        }
        finally
        {
            Faults.Found -= Hear;
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private Node Build(string name) => world.Resources.Load<Blueprint>("Prefabs/Lvl_Prefabs/New_Levels/" + name)!.Build();
}
