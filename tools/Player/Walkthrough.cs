using System.Text.Json;

namespace Velbrand.Player;

/// <summary>Plays a level by one of the ways its table describes.</summary>
public sealed class Walkthrough(PlayedGame game, LevelTable level, string name)
{
    private readonly Spy spy = new(game);

    /// <summary>What was done, and when.</summary>
    public event Action<string>? Did;

    public void Play()
    {
        if (!level.Others["walks"].TryGetProperty(name, out JsonElement walk))
            throw new ArgumentException($"{level.Name} has no way \"{name}\"");
        foreach (JsonElement step in walk.GetProperty("steps").EnumerateArray())
        {
            try
            {
                Do(step);
            }
            catch (StuckException stuck)
            {
                throw new StuckException($"{level.Name} {name}, {step}: {stuck.Message}");
            }
            Did?.Invoke($"{game.Place()} after {step}");
        }
    }

    private void Do(JsonElement step)
    {
        string what = step.GetProperty("do").GetString()!;
        switch (what)
        {
            case "walk":
                spy.Walk(Number(step, "to"));
                break;
            case "climb":
                spy.Climb(Thing("ladders", step).X, Number(step, "y"));
                break;
            case "jump":
                if (step.TryGetProperty("at", out JsonElement start))
                    spy.Walk(start.GetSingle());
                JsonElement land = step.GetProperty("land");
                spy.Jump(land[0].GetSingle(), land[1].GetSingle(), Number(step, "y"));
                break;
            case "safe":
                spy.Use(Thing("safes", step).X, ClickableType.kActionCollectSafe);
                break;
            case "hide":
                spy.Use(Thing("hides", step).X, ClickableType.kActionHider);
                break;
            default:
                throw new StuckException($"does not know how to {what}");
        }
    }

    private LevelThing Thing(string list, JsonElement step)
    {
        string id = step.GetProperty("id").GetString()!;
        return level[list].First(thing => thing.Name == id);
    }

    private static float Number(JsonElement step, string field) => step.GetProperty(field).GetSingle();
}
