namespace Velbrand;

// The house fills with gas from below. It climbs evenly, faster from floor to floor.
public sealed partial class Tower
{
    private const float Breath = 1, Depth = 60;

    /// <summary>The gas begins this many floors below the first one.</summary>
    private const float Below = 6;

    private Node? gas;
    private float sinceBreath;

    /// <summary>The floor that the surface of the gas has reached; a fraction between two floors.</summary>
    public float GasFloor
    {
        get
        {
            int floor = 1;
            while (Plan.Gas.TimeOf(floor + 1) <= Time)
                floor++;
            float from = Plan.Gas.TimeOf(floor), to = Plan.Gas.TimeOf(floor + 1);
            return Time < from ? 1 - Below * (from - Time) / from : floor + (Time - from) / (to - from);
        }
    }

    private void RaiseGas(QVPlayerControl hero)
    {
        float top = (GasFloor - 1) * Storey;
        bool isNear = top > hero.Node.Place.Y - Depth;
        gas ??= isNear ? BuildGas() : null;
        gas?.Position = new(0, top, 0);
        TowerHud.Instance?.ShowGas(Floor - GasFloor);

        hero.inGasRoom = !IsRiding && hero.Node.Place.Y < top;
        sinceBreath = hero.inGasRoom ? sinceBreath + World.Time.PlayedDelta : Breath;
        if (!hero.inGasRoom || sinceBreath < Breath)
            return;
        sinceBreath = 0;
        hero.UpdateDamageInGasRoom();
    }

    /// <summary>Clouds over a dense layer.</summary>
    private Node BuildGas()
    {
        const float tile = 10, cloud = 2;
        Node built = new("gas", Node);
        LevelThing whole = Level.Floors[0];
        SceneryRenderer thick = new Node("thick", built).Add<SceneryRenderer>();
        thick.Order = 35;
        thick.Show([new(null, new(whole.X0, -Depth, whole.X1, -cloud), default, new(0.27f, 0.13f, 0.2f, 0.9f))]);
        Template row = World.Resources.Load<Template>("Prefabs/Lvl_Prefabs/Props/Gas")!;
        for (float x = whole.X0; x < whole.X1; x += tile)
            row.Build(parent: built).LocalPosition = new(x, -cloud, 0);
        return built;
    }
}
