/*
 * Reads the steps of one named way from the level's table and has a Spy carry them out in turn.
 * Both public Play methods end in one loop, which defends, may move Done to another step, performs
 * the step through Do and only then counts it. After a disturbance, or when a stuck step is worth
 * another try, the loop starts over without counting; defeat ends it. With isAlone the guards are
 * removed before the first step, and steps against them turn into collecting what they carry. Done
 * is an index into the steps left after filtering by difficulty, and it lasts between calls.
 */
using System.Text.Json;

namespace Velbrand.Player;

/// <summary>Plays a level by one of the ways its table describes.</summary>
/// <param name="isAlone">The guards have the day off; what they carry he finds where they would stand.</param>
public sealed partial class Walkthrough(PlayedGame game, LevelTable level, string name, bool isAlone = false)
{
    /// <summary>
    /// One Spy serves the whole walkthrough, so what he remembers, such as a beaten boss, holds
    /// across repeated steps and further calls of Play.
    /// </summary>
    private readonly Spy spy = new(game);

    /// <summary>What was done, and when.</summary>
    public event Action<string>? Did;

    /// <summary>How many steps are behind him. Who goes on from a checkpoint says here how far he had come.</summary>
    public int Done { get; set; }

    /// <summary>See there.</summary>
    public float Carelessness { set => spy.Carelessness = value; }

    /// <summary>To the end of the mission.</summary>
    public void Play()
    {
        Play(static () => false);
        // A first half ends by loading the second.
        game.Until(static () => LevelManager.Instance is not { missionCompleted: false }, 30, "has finished the mission");
    }

    /// <summary>Stops at the end of the step in which something became so; that step does not count as done.</summary>
    public void Play(Func<bool> isEnough)
    {
        JsonElement[] steps = Steps();
        // Taken off again in the finally, so that a Play that throws or stops early leaves no
        // second LookForDefeat behind for the next call.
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

    /// <summary>Some differ: who minds nobody on normal stands guard on hard.</summary>
    private JsonElement[] Steps()
    {
        // A step without "on" belongs to both modes. Of three steps with the second marked "hard",
        // normal keeps two, so Done = 1 means the third step there, but the second on hard.
        string mode = GameManager.Instance.hardLevelSelected ? "hard" : "normal";
        return level.Others["walks"].TryGetProperty(name, out JsonElement walk)
            ? [.. walk.GetProperty("steps").EnumerateArray().Where(step => !step.TryGetProperty("on", out JsonElement on) || on.GetString() == mode)]
            : throw new ArgumentException($"{level.Name} has no way \"{name}\"");
    }

    private void Play(JsonElement[] steps, Func<bool> isEnough)
    {
        spy.Listen();
        if (isAlone && Done == 0)
            SendGuardsHome();
        heights = Heights(steps);
        while (Done < steps.Length)
        {
            // Do sets this for its own step. Cleared here, the value of the last step does not
            // reach into Defend and ComeOut.
            needsPeace = false;
            spy.Defend();
            // Null keeps the index, a number replaces it. The step is read only afterwards, so
            // that the step, his care and IsBehindHim all go by the same index.
            Done = WayBack() ?? Done;
            JsonElement step = steps[Done];
            spy.IsCareful = IsQuiet(steps.AsSpan(Done));
            try
            {
                // Before a stab he stays as he is, so that a "hide" followed by a "stab" can go on
                // from the hiding spot.
                if (step.GetProperty("do").GetString() != "stab")
                    spy.ComeOut();
                // A step already behind him is not performed, yet it is reported and counted like
                // one that was.
                if (!IsBehindHim(steps.AsSpan(Done)))
                    Do(step);
            }
            catch (DisturbedException disturbed)
            {
                // Sixty disturbances are borne, the next one ends the run. The catches beside this
                // one do not see what is thrown here, so this StuckException is not tried again.
                if (++disturbances > 60)
                    throw new StuckException($"{level.Name} {name}, {step}: is kept from it again and again, {disturbed.Message}");
                needsPeace = false;
                spy.LetGo();
                game.Wait(0.5f);
                continue;
            }
            catch (DefeatException defeat)
            {
                throw new DefeatException($"{level.Name} {name}, {step}: {defeat.Message}");
            }
            catch (StuckException) when (LevelManager.Instance is null)
            {
                // He was through already when the step ended, and the second half of the chapter loads.
                return;
            }
            catch (StuckException stuck) when (!IsWorthAnotherTry(stuck))
            {
                throw new StuckException($"{level.Name} {name}, {step}: {stuck.Message}");
            }
            catch (StuckException)
            {
                // Done stays as it was, and Defend and WayBack get their turn before the next try.
                // This loop does not count such tries; IsWorthAnotherTry decides when they end.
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
        // The words joined by "or" form one pattern, so !isAlone governs them all: "ride" gives
        // true with guards and false without them, "walk" gives false either way.
        needsPeace = !isAlone && what is "safe" or "hide" or "push" or "drop" or "lift" or "ride" or "over" or "terminal";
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
                if (spy.IsCareful)
                    spy.WaitForLull(new((land[0].GetSingle() + land[1].GetSingle()) / 2, Number(step, "y")));
                spy.Jump(land[0].GetSingle(), land[1].GetSingle(), Number(step, "y"));
                break;
            case "safe":
                spy.Use(Thing("safes", step).X, ClickableType.kActionCollectSafe);
                break;
            case "hide":
                spy.Use(Thing("hides", step).X, ClickableType.kActionHider);
                // Without guards a following stab becomes a mere walk, and the loop leaves out
                // ComeOut before a stab, so he has to come out here.
                if (isAlone)
                    spy.LeaveHiding();
                break;
            case "push":
                Vector2 crate = Place(Thing("crates", step));
                spy.MoveCrate(game.World.FindAll<MovingBox>().MinBy(found => Vector2.Distance(found.Node.Place, crate))!.Node, Number(step, "to"));
                break;
            case "drop":
                if (spy.IsCareful)
                    spy.WaitForLull(new(Number(step, "to"), HeightAfter(step, game.Hero.Node.Place.Y)));
                spy.Drop(Number(step, "to"));
                break;
            case "take":
                // Medikits are searched before collectibles, so an id found in both lists means
                // the medikit. An id in neither makes First throw.
                spy.Walk((level["medikits"].FirstOrDefault(thing => thing.Name == step.GetProperty("id").GetString()) ?? Thing("collectibles", step)).X);
                break;
            // The cases for isAlone must stand above the plain ones of the same word, which would
            // otherwise take the step first.
            case "stab" when isAlone:
                TakeFrom(step.GetProperty("guard"));
                break;
            case "fight" when isAlone:
                TakeFromAll(step);
                break;
            case "stab":
                spy.Stab(Guard(step.GetProperty("guard")));
                break;
            case "fight":
                spy.Fight(Guards(step));
                break;
            case "talk":
                if (!isAlone)
                    spy.Listen();
                break;
            case "lift":
                LevelThing lift = Thing("lifts", step);
                // He boards at the stop nearest to his present height: with stops at 0, 20 and 40
                // and the hero at 18, the x of the second. The step's own y is where the lift
                // shall take him.
                spy.Ride(lift.More["stops"].EnumerateArray().MinBy(stop => MathF.Abs(Number(stop, "y") - game.Hero.Node.Place.Y)).GetProperty("x").GetSingle(),
                    Number(step, "y"));
                break;
            case "slip":
                spy.Walk(Number(step, "to"));
                break;
            case "hack":
                spy.Hack(Thing("computers", step).X);
                break;
            case "ar":
                spy.HackThroughGlasses(Place(Device(step)));
                if (isAlone)
                    TakeFromAll(step, fromAfar: true);
                else
                    spy.LetGunWork(Guards(step));
                break;
            case "ledge":
                LevelThing ledge = Thing("ledges", step);
                if (step.TryGetProperty("at", out JsonElement below))
                {
                    if (spy.IsInFog(new(below.GetSingle(), game.Hero.Node.Place.Y)))
                        spy.WaitForLull(Place(ledge));
                    spy.Walk(below.GetSingle());
                }
                const float highestJump = 40;
                // Measured after the walk to "at", from where he then stands. A ledge exactly 40
                // above him is still grabbed, one at 41 needs Soar, whose first place lies 4 to
                // the right of a "left" ledge and 4 to the left of others.
                if (ledge.Y - game.Hero.Node.Place.Y > highestJump)
                    spy.Soar(ledge.X + (ledge.Side == "left" ? 4 : -4), ledge.X, ledge.Y);
                else
                    spy.Grab(ledge.X, ledge.Y);
                break;
            case "vent":
                LevelThing duct = Thing("vents", step);
                // The 2 lets him stand a little inside the left end: for a duct from 10 to 30 he
                // crawls right from 11.9, but left from 12 on.
                bool toRight = game.Hero.Node.Place.X < duct.X0 + 2;
                spy.Crawl(toRight ? duct.X0 : duct.X1, toRight ? duct.X1 : duct.X0);
                break;
            case "weave":
                spy.Weave(game.World.Find(step.GetProperty("id").GetString()!)!.Get<OnOffLaseTrap>()!.laserBeams, Number(step, "to"));
                break;
            case "ride" or "over":
                spy.TakePlatform(game.World.Find(step.GetProperty("id").GetString()!)!.GetBelow<MovingPlatform>()!, Number(step, "to"), rides: what == "ride");
                break;
            case "rescue":
                spy.Rescue();
                break;
            case "villain":
                spy.Execute();
                break;
            case "boss":
                spy.FightBoss();
                break;
            case "wait":
                spy.Linger(Number(step, "time"));
                break;
            case "dash":
                spy.Dash(Number(step, "to") - game.Hero.Node.Place.X);
                break;
            case "smash":
                float pane = Thing("glass", step).X;
                // Aims 6 beyond the pane, seen from him, and Dash wants a signed way, not a place:
                // pane at 50 and hero at 40 give 16, hero at 60 gives -16.
                spy.Dash(pane + 6 * MathF.Sign(pane - game.Hero.Node.Place.X) - game.Hero.Node.Place.X);
                break;
            case "mine" or "throw" or "drums" or "load" or "dart" or "shoot" or "called" or "listen" when isAlone:
                TakeFromAll(step, fromAfar: true);
                break;
            case "shoot":
                // The mere presence of "air" counts, whatever its value.
                spy.ShootDevice(Place(Device(step)), step.TryGetProperty("air", out _));
                break;
            case "drums":
                spy.ShootDrums(Place(Thing("barrels", step)), step.TryGetProperty("called", out _) ? spy.Called() : Guards(step));
                break;
            case "load":
                LevelThing load = Thing("loads", step);
                spy.ShootLoad(new((load.X0 + load.X1) / 2, load.Y), load.X0, load.X1, Guards(step));
                break;
            case "throw":
                // The height comes from the first guard named, so the step must name at least one.
                spy.ThrowAt(new(Number(step, "to"), Guards(step)[0].Node.Place.Y + 1), Guards(step));
                break;
            case "mine":
                spy.LayMine(Number(step, "to"), Guards(step));
                break;
            case "dart":
                spy.Sedate(Guard(step.GetProperty("guard")));
                break;
            case "called":
                spy.MeetCalled();
                break;
            case "listen":
                spy.Walk(Number(step, "at"));
                game.Wait(1);
                spy.Listen();
                break;
            case "terminal":
                spy.Use(Thing("terminals", step).X, ClickableType.kActionHackSystem);
                game.Wait(3);
                break;
            default:
                throw new StuckException($"does not know how to {what}");
        }
    }

    /// <summary>Lessons that need a guard to end go with them, and so does the helicopter.</summary>
    private void SendGuardsHome()
    {
        game.Mission.enemyController.DeleteEnemies();
        // TryGetProperty throws on anything but an object, hence the check of the kind first. A
        // zone with "minEnemies" stays on if it also has "spawnVantrel" and none of the other
        // three fields. Zones that the world does not hold are passed over.
        foreach (LevelThing zone in level["zones"])
            if (zone.Set.ValueKind == JsonValueKind.Object
                && (zone.Set.TryGetProperty("enableTrajectory", out _) || zone.Set.TryGetProperty("forceShoot", out _)
                    || zone.Set.TryGetProperty("choppenToBeEnabled", out _) || zone.Set.TryGetProperty("minEnemies", out _) && !zone.Set.TryGetProperty("spawnVantrel", out _)))
                game.World.Find(zone.Name)?.Active = false;
    }

    private void TakeFromAll(JsonElement step, bool fromAfar = false)
    {
        if (step.TryGetProperty("guards", out JsonElement guards))
            foreach (JsonElement guard in guards.EnumerateArray())
                TakeFrom(guard, fromAfar);
        else if (step.TryGetProperty("guard", out JsonElement one))
            TakeFrom(one, fromAfar);
    }

    /// <summary>Picks up where a guard would stand what he would carry.</summary>
    private void TakeFrom(JsonElement id, bool fromAfar = false)
    {
        // ToString makes the id 7 and the id "7" alike, since rows are found by name, while Guard
        // compares numbers.
        LevelThing guard = level["guards"].First(row => row.Name == id.ToString());
        if (!fromAfar)
            spy.Walk(guard.X);
        if (!guard.More.TryGetValue("drops", out JsonElement drops))
            return;
        if (drops.TryGetProperty("key", out JsonElement keys))
            game.Hero.AddKeys(keys.GetInt32());
        if (drops.TryGetProperty("retina", out JsonElement retinas))
            game.Hero.AddRetinaKeys(retinas.GetInt32());
        if (drops.TryGetProperty("drive", out JsonElement drives))
            game.Hero.AddFlashDrives(drives.GetInt32());
    }

    private EnemyPatrol Guard(JsonElement id) => game.Mission.enemyController.enemiesList.First(guard => guard.id == id.GetInt32());

    private EnemyPatrol[] Guards(JsonElement step) => step.TryGetProperty("guards", out JsonElement ids) ? [.. ids.EnumerateArray().Select(Guard)] : [];

    /// <summary>A camera or a gun.</summary>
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
