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
                spy.Use(Thing("safes", step).X, ClickableType.kActionCollectSafe);
                break;
            case "hide":
                spy.Use(Thing("hides", step).X, ClickableType.kActionHider);
                if (isAlone)
                    spy.LeaveHiding();
                break;
            case "push":
                Vector2 crate = Place(Thing("crates", step));
                spy.MoveCrate(game.World.FindAll<MovingBox>().MinBy(found => Vector2.Distance(found.Node.Place, crate))!.Node, Number(step, "to"));
                break;
            case "take":
                spy.Walk((level["medikits"].FirstOrDefault(thing => thing.Name == step.GetProperty("id").GetString()) ?? Thing("collectibles", step)).X);
                break;
            case "talk":
                if (!isAlone)
                    spy.Listen();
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
            case "terminal":
                spy.Use(Thing("terminals", step).X, ClickableType.kActionHackSystem);
                game.Wait(3);
                break;
            default:
                return false;
        }
        return true;
    }
}
