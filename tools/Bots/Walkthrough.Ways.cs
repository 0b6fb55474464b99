using System.Text.Json;

namespace Velbrand.Bots;

// Steps that take the hero somewhere else.
public sealed partial class Walkthrough
{
    /// <returns>False when the step is another one.</returns>
    private bool Goes(string what, JsonElement step)
    {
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
            case "drop":
                if (spy.IsCareful)
                    spy.WaitForLull(new(Number(step, "to"), HeightAfter(step, game.Hero.Node.Place.Y)));
                spy.Drop(Number(step, "to"));
                break;
            case "lift":
                LevelThing lift = Thing("lifts", step);
                spy.Ride(lift.More["stops"].EnumerateArray().MinBy(stop => MathF.Abs(Number(stop, "y") - game.Hero.Node.Place.Y)).GetProperty("x").GetSingle(),
                    Number(step, "y"));
                break;
            case "slip":
                spy.Walk(Number(step, "to"));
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
                if (ledge.Y - game.Hero.Node.Place.Y > highestJump)
                    spy.Soar(ledge.X + (ledge.Side == "left" ? 4 : -4), ledge.X, ledge.Y);
                else
                    spy.Grab(ledge.X, ledge.Y);
                break;
            case "vent":
                LevelThing duct = Thing("vents", step);
                bool toRight = game.Hero.Node.Place.X < duct.X0 + 2;
                spy.Crawl(toRight ? duct.X0 : duct.X1, toRight ? duct.X1 : duct.X0);
                break;
            case "weave":
                spy.Weave(game.World.Find(step.GetProperty("id").GetString()!)!.Get<OnOffLaseTrap>()!.laserBeams, Number(step, "to"));
                break;
            case "ride" or "over":
                spy.TakePlatform(game.World.Find(step.GetProperty("id").GetString()!)!.GetBelow<MovingPlatform>()!, Number(step, "to"), rides: what == "ride");
                break;
            case "wait":
                spy.Linger(Number(step, "time"));
                break;
            case "lull":
                spy.WaitForWay(Number(step, "to"));
                break;
            case "dash":
                spy.Dash(Number(step, "to") - game.Hero.Node.Place.X);
                break;
            case "smash":
                float pane = Thing("glass", step).X;
                spy.Dash(pane + 6 * MathF.Sign(pane - game.Hero.Node.Place.X) - game.Hero.Node.Place.X);
                break;
            default:
                return false;
        }
        return true;
    }
}
