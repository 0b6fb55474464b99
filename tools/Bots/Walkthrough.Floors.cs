using System.Text.Json;

namespace Velbrand.Bots;

// Fights lead the hero away: down from a gallery, back up a ladder. Then he returns to where the plan continues.
public sealed partial class Walkthrough
{
    /// <summary>More than a crate, less than a storey.</summary>
    internal const float OneFloor = 12;

    private float[] heights = [];
    private int returns;

    /// <summary>When the hero is on another floor than the plan: the last step that led away from this floor is the way back.</summary>
    private int? WayBack()
    {
        const int most = 30;
        float y = game.Hero.Node.Place.Y;
        if (isAlone || MathF.Abs(y - heights[Done]) < OneFloor || returns > most)
            return null;
        int back = Array.FindLastIndex(heights, Done, Done + 1, height => MathF.Abs(height - y) < OneFloor);
        if (back < 0)
            return null;
        returns++;
        return back;
    }

    /// <summary>The height at which each step starts.</summary>
    private float[] Heights(JsonElement[] steps)
    {
        float[] found = new float[steps.Length];
        float y = level.Start!.Y;
        for (int i = 0; i < steps.Length; i++)
        {
            found[i] = y;
            y = HeightAfter(steps[i], y);
        }
        return found;
    }

    private float HeightAfter(JsonElement step, float y)
    {
        switch (step.GetProperty("do").GetString())
        {
            case "climb" or "lift" or "jump":
                return Number(step, "y");
            case "ledge":
                return Thing("ledges", step).Y;
            case "ride":
                LevelThing table = Thing("platforms", step);
                (float low, float high) = (table.More["low"].GetSingle(), table.More["high"].GetSingle());
                return MathF.Abs(y - low) < OneFloor ? high : low;
            case "drop":
                float to = Number(step, "to");
                return level.Floors.Where(floor => floor.Y < y - 1 && floor.X0 <= to && to <= floor.X1).Max(static floor => floor.Y);
            case "stab":
                return level["guards"].First(guard => guard.Name == step.GetProperty("guard").ToString()).Y;
            default:
                return y;
        }
    }
}
