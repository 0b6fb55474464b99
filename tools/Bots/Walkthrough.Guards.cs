/*
 * Carries out the steps of a plan that involve guards, in two modes. Normally Meets finds the
 * living guards a step names and has the player stab, shoot, mine or fight them. When isAlone is
 * set, most of these steps only collect what the guards would have dropped, through TakeFromAll
 * and TakeFrom, so that later steps still find their keys and drives. SendGuardsHome prepares the
 * level for that mode. Living guards are looked up in the mission, but drops and standing places
 * come from the level data, which still lists removed guards.
 */
using System.Text.Json;

namespace Velbrand.Bots;

// Steps that are about guards and what they carry.
public sealed partial class Walkthrough
{
    /// <returns>False when the step is another one.</returns>
    private bool Meets(string what, JsonElement step)
    {
        // The cases with isAlone must stay above the plain ones of the same name, since the first
        // match wins. Rescue, villain and boss are played alike in both modes.
        switch (what)
        {
            case "stab" when isAlone:
                TakeFrom(step.GetProperty("guard"));
                break;
            case "fight" when isAlone:
                TakeFromAll(step);
                break;
            case "stab":
                // A guard who is no longer there makes the step a no-op, but it still counts as
                // handled and returns true.
                if (Guard(step.GetProperty("guard")) is { } quarry)
                    player.Stab(quarry);
                break;
            case "fight":
                player.Fight(Guards(step));
                break;
            case "rescue":
                player.Rescue();
                break;
            case "villain":
                player.Execute();
                break;
            case "boss":
                player.FightBoss();
                break;
            // These steps work from a distance or name no place to stand, so the drops are taken
            // without walking to the guard.
            case "mine" or "throw" or "drums" or "load" or "dart" or "shoot" or "called" or "listen" when isAlone:
                TakeFromAll(step, fromAfar: true);
                break;
            case "shoot":
                player.ShootDevice(Place(Device(step)), step.TryGetProperty("air", out _));
                break;
            case "drums":
                // The mere presence of "called" decides, whatever its value: then the targets come
                // from the player instead of the ids in the step.
                player.ShootDrums(Place(Thing("barrels", step)), step.TryGetProperty("called", out _) ? player.Called() : Guards(step));
                break;
            case "load":
                LevelThing load = Thing("loads", step);
                // The aim is the middle of the load: from 10 to 16 it is 13. Both edges are passed
                // on as well.
                player.ShootLoad(new((load.X0 + load.X1) / 2, load.Y), load.X0, load.X1, Guards(step));
                break;
            case "throw":
                // The height of the throw comes from the first guard still found, so an empty
                // group has to skip it.
                if (Guards(step) is [var first, ..] group)
                    player.ThrowAt(new(Number(step, "to"), first.Node.Place.Y + 1), group);
                break;
            case "mine":
                player.LayMine(Number(step, "to"), Guards(step));
                break;
            case "dart":
                if (Guard(step.GetProperty("guard")) is { } target)
                    player.Sedate(target);
                break;
            case "called":
                player.MeetCalled();
                break;
            case "listen":
                player.Walk(Number(step, "at"));
                game.Wait(1);
                player.Listen();
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>Removes the guards, with the lessons that need a guard to end, and the helicopter.</summary>
    private void SendGuardsHome()
    {
        game.Mission.enemyController.DeleteEnemies();
        // The check for an object comes first because TryGetProperty throws on other kinds. A zone
        // with minEnemies is kept if it also has spawnVantrel, unless one of the other three
        // settings is present.
        foreach (LevelThing zone in level["zones"])
            if (zone.Set.ValueKind == JsonValueKind.Object
                && (zone.Set.TryGetProperty("enableTrajectory", out _) || zone.Set.TryGetProperty("forceShoot", out _)
                    || zone.Set.TryGetProperty("choppenToBeEnabled", out _) || zone.Set.TryGetProperty("minEnemies", out _) && !zone.Set.TryGetProperty("spawnVantrel", out _)))
                game.World.Find(zone.Name)?.Active = false;
    }

    private void TakeFromAll(JsonElement step, bool fromAfar = false)
    {
        // The list takes precedence over a single guard. A step with neither, as "listen" may be,
        // gives nothing.
        if (step.TryGetProperty("guards", out JsonElement guards))
            foreach (JsonElement guard in guards.EnumerateArray())
                TakeFrom(guard, fromAfar);
        else if (step.TryGetProperty("guard", out JsonElement one))
            TakeFrom(one, fromAfar);
    }

    /// <summary>Picks up the things of a removed guard where he would stand.</summary>
    private void TakeFrom(JsonElement id, bool fromAfar = false)
    {
        // Throws when the level has no such guard, unlike the lookup of living guards, which gives
        // null.
        LevelThing guard = level["guards"].First(row => row.Name == id.ToString());
        // The walk happens even without drops, so the hero ends up where the plan expects him
        // after the step.
        if (!fromAfar)
            player.Walk(guard.X);
        if (!guard.More.TryGetValue("drops", out JsonElement drops))
            return;
        // The counts are added to the hero directly; no object has to lie on the floor.
        if (drops.TryGetProperty("key", out JsonElement keys))
            game.Hero.AddKeys(keys.GetInt32());
        if (drops.TryGetProperty("retina", out JsonElement retinas))
            game.Hero.AddRetinaKeys(retinas.GetInt32());
        if (drops.TryGetProperty("drive", out JsonElement drives))
            game.Hero.AddFlashDrives(drives.GetInt32());
    }

    /// <summary>Null when the guard died before the player left the mission and came back.</summary>
    private EnemyPatrol? Guard(JsonElement id) => game.Mission.enemyController.enemiesList.Find(guard => guard.id == id.GetInt32());

    /// <summary>
    /// Guards no longer in the mission are dropped by OfType: of ids 4, 5 and 6 with 5 gone, two
    /// remain, in the order of the step.
    /// </summary>
    private EnemyPatrol[] Guards(JsonElement step) =>
        step.TryGetProperty("guards", out JsonElement ids) ? [.. ids.EnumerateArray().Select(Guard).OfType<EnemyPatrol>()] : [];
}
