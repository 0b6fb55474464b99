using System.Text.Json;

namespace Velbrand.Bots;

/// <summary>Plays a level by one of the routes in its table.</summary>
/// <param name="isAlone">Without guards; the things that they carry are where they would stand.</param>
public sealed partial class Walkthrough(PlayedGame game, LevelTable level, string name, bool isAlone = false)
{
    private readonly SkilledPlayer player = new(game);

    /// <summary>What was done, and when.</summary>
    public event Action<string>? Did;

    /// <summary>The name of the route.</summary>
    public string Name => name;

    /// <summary>The number of finished steps. Set it to continue from a checkpoint.</summary>
    public int Done { get; set; }

    /// <summary>The current step when the hero passed the last checkpoint.</summary>
    public int DoneAtCheckpoint { get; set; }

    /// <inheritdoc cref="SkilledPlayer.Carelessness"/>
    public float Carelessness { set => player.Carelessness = value; }

    /// <inheritdoc cref="SkilledPlayer.LetGo"/>
    public void LetGo() => player.LetGo();

    /// <inheritdoc cref="SkilledPlayer.TakeUp"/>
    public void TakeUp() => player.TakeUp();

    /// <summary>Plays to the end of the mission.</summary>
    public void Play()
    {
        Play(static () => false);
        // A first half ends by loading the second: it is over when it is gone.
        game.Until(static () => LevelManager.Instance is not { } mission || (mission.missionCompleted && !GameManager.Instance.sceneSwitcher.IsChanging),
            60, "has finished the mission");
        // The hero can still die on his way out.
        if (LevelManager.Instance is { HasFailed: true })
            throw new DefeatException(game.Place());
    }

    /// <summary>Stops at the end of the step in which the condition became true; that step does not count as done.</summary>
    public void Play(Func<bool> isEnough)
    {
        JsonElement[] steps = Steps();
        game.Framed += LookForDefeat;
        try
        {
            Play(steps, isEnough);
        }
        finally
        {
            game.Framed -= LookForDefeat;
        }
    }

    /// <summary>Some steps differ on hard, where other guards are hostile.</summary>
    private JsonElement[] Steps()
    {
        string mode = GameManager.Instance.hardLevelSelected ? "hard" : "normal";
        return level.Others["walks"].TryGetProperty(name, out JsonElement walk)
            ? [.. walk.GetProperty("steps").EnumerateArray().Where(step => !step.TryGetProperty("on", out JsonElement on) || on.GetString() == mode)]
            : throw new FormatException($"{level.Name} has no way \"{name}\", only {string.Join(", ", level.Others["walks"].EnumerateObject().Select(static way => way.Name))}");
    }

    private void Play(JsonElement[] steps, Func<bool> isEnough)
    {
        player.IsPatient = !isAlone && level.Others["walks"].GetProperty(name).TryGetProperty("unseen", out _);
        player.Listen();
        if (isAlone && Done == 0)
            SendGuardsHome();
        heights = Heights(steps);
        while (Done < steps.Length)
        {
            needsPeace = false;
            // The defeat is announced when the hero has fallen.
            while (game.Hero.isDead)
                game.Frame();
            // A fight may have led him out of the first half of the chapter.
            if (GameManager.Instance.CurrentBaseName != level.Name)
                return;
            player.Defend();
            player.ClimbBack();
            Done = WayBack() ?? Done;
            JsonElement step = steps[Done];
            player.IsCareful = IsQuiet(steps.AsSpan(Done));
            try
            {
                if (step.GetProperty("do").GetString() is not ("stab" or "lull"))
                    player.ComeOut();
                if (!IsBehindHim(steps.AsSpan(Done)))
                    Do(step);
            }
            catch (DisturbedException disturbed)
            {
                if (++disturbances > 60)
                    throw new StuckException($"{level.Name} {name}, {step}: is kept from it again and again, {disturbed.Message}");
                needsPeace = false;
                player.LetGo();
                game.Wait(0.5f);
                continue;
            }
            catch (DefeatException defeat)
            {
                throw new DefeatException($"{level.Name} {name}, {step}: {defeat.Message}");
            }
            catch (StuckException) when (LevelManager.Instance is null)
            {
                // The mission is won already, and the second half of the chapter loads.
                return;
            }
            catch (StuckException stuck) when (!IsWorthAnotherTry(stuck))
            {
                throw new StuckException($"{level.Name} {name}, {step}: {stuck.Message}");
            }
            catch (StuckException)
            {
                // He may have run from a guard: the step begins where the last one led.
                if (Done > 0 && steps[Done - 1].GetProperty("do").GetString() is "walk" or "slip")
                    Done--;
                continue;
            }
            Did?.Invoke($"{game.Place()} after {step}");
            if (isEnough())
                return;
            Done++;
        }
    }

    private void Do(JsonElement step)
    {
        string what = step.GetProperty("do").GetString()!;
        needsPeace = !isAlone && what is "safe" or "hide" or "push" or "drop" or "lift" or "ride" or "over" or "terminal";
        if (!Goes(what, step) && !Uses(what, step) && !Meets(what, step))
            throw new StuckException($"does not know how to {what}");
    }

    /// <summary>The camera or gun of a step.</summary>
    private LevelThing Device(JsonElement step)
    {
        string id = step.GetProperty("id").GetString()!;
        return new[] { "cameras", "turrets", "sentries" }.SelectMany(list => level[list]).First(thing => thing.Name == id);
    }

    private static Vector2 Place(LevelThing thing) => new(thing.X, thing.Y);

    private LevelThing Thing(string list, JsonElement step)
    {
        string id = step.GetProperty("id").GetString()!;
        return level[list].First(thing => thing.Name == id);
    }

    private static float Number(JsonElement step, string field) => step.GetProperty(field).GetSingle();
}
