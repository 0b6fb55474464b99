/*
 * Carries out the steps of a route in which the hero handles an object or listens. Do offers a
 * step to Uses once Goes has declined it, and asks Meets when Uses answers false too. Objects are
 * found in the level table by the step's id, and an id that its list lacks throws.
 */
using System.Text.Json;

namespace Velbrand.Bots;

// Steps in which the hero uses something, or listens.
public sealed partial class Walkthrough
{
    /// <returns>False when the step is another one.</returns>
    private bool Uses(string what, JsonElement step)
    {
        switch (what)
        {
            case "safe":
                player.Use(Thing("safes", step).X, ClickableType.kActionCollectSafe);
                break;
            case "hide":
                player.Use(Thing("hides", step).X, ClickableType.kActionHider);
                // With guards about, the step ends without LeaveHiding; Play calls ComeOut before
                // the next step unless that is a stab or a lull.
                if (isAlone)
                    player.LeaveHiding();
                break;
            case "push":
                Vector2 crate = Place(Thing("crates", step));
                // The table gives a place but no node, so the box now nearest to that place is
                // pushed.
                player.MoveCrate(game.World.FindAll<MovingBox>().MinBy(found => Vector2.Distance(found.Node.Place, crate))!.Node, Number(step, "to"));
                break;
            case "take":
                // The medikits are searched first, and the collectibles only when none of them has
                // the id.
                player.Walk((level["medikits"].FirstOrDefault(thing => thing.Name == step.GetProperty("id").GetString()) ?? Thing("collectibles", step)).X);
                break;
            case "talk":
                if (!isAlone)
                    player.Listen();
                break;
            case "hack":
                player.Hack(Thing("computers", step).X);
                break;
            case "ar":
                player.HackThroughGlasses(Place(Device(step)));
                if (isAlone)
                    TakeFromAll(step, fromAfar: true);
                else
                    player.LetGunWork(Guards(step));
                break;
            case "terminal":
                player.Use(Thing("terminals", step).X, ClickableType.kActionHackSystem);
                game.Wait(3);
                break;
            default:
                return false;
        }
        return true;
    }
}
