/*
 * Carries out the steps of a route that move the hero. Do asks Goes before the other groups, and
 * false means that the step belongs to one of them. Targets come from the step or, by its id, from
 * the level table, while the hero's present place settles which lift stop or which end of a duct
 * is meant. A DisturbedException leaves the step uncounted, and Play takes the route up again
 * after a short wait.
 */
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
                player.Walk(Number(step, "to"));
                break;
            case "climb":
                player.Climb(Thing("ladders", step).X, Number(step, "y"));
                break;
            case "jump":
                // Without "at" he leaps from where he stands.
                if (step.TryGetProperty("at", out JsonElement start))
                    player.Walk(start.GetSingle());
                JsonElement land = step.GetProperty("land");
                // The lull is awaited for the middle of the landing range: 10 to 14 gives 12.
                if (player.IsCareful)
                    player.WaitForLull(new((land[0].GetSingle() + land[1].GetSingle()) / 2, Number(step, "y")));
                // Taken after the walk and the wait, so that the distance below measures the leap
                // alone.
                Vector2 before = game.Hero.Node.Place;
                player.Jump(land[0].GetSingle(), land[1].GetSingle(), Number(step, "y"));
                // Something has cut the leap off.
                if (Vector2.Distance(game.Hero.Node.Place, before) < 1)
                    throw new DisturbedException(game.Place());
                break;
            case "drop":
                if (player.IsCareful)
                    player.WaitForLull(new(Number(step, "to"), HeightAfter(step, game.Hero.Node.Place.Y)));
                player.Drop(Number(step, "to"));
                break;
            case "lift":
                LevelThing lift = Thing("lifts", step);
                // He boards at the stop nearest to his present height: with stops at 0, 12 and 24
                // and the hero at 13, it is the one at 12.
                player.Ride(lift.More["stops"].EnumerateArray().MinBy(stop => MathF.Abs(Number(stop, "y") - game.Hero.Node.Place.Y)).GetProperty("x").GetSingle(),
                    Number(step, "y"));
                break;
            case "slip":
                player.Walk(Number(step, "to"));
                break;
            case "ledge":
                LevelThing ledge = Thing("ledges", step);
                if (step.TryGetProperty("at", out JsonElement below))
                {
                    // The wait has to come before the walk, while he is not yet at that spot.
                    if (player.IsInFog(new(below.GetSingle(), game.Hero.Node.Place.Y)))
                        player.WaitForLull(Place(ledge));
                    player.Walk(below.GetSingle());
                }
                const float highestJump = 40;
                // From a height of 10, a ledge at 50 is grabbed and one at 55 is soared to. The
                // soar is given a start 4 to the right of a "left" ledge, or 4 to the left of
                // another.
                if (ledge.Y - game.Hero.Node.Place.Y > highestJump)
                    player.Soar(ledge.X + (ledge.Side == "left" ? 4 : -4), ledge.X, ledge.Y);
                else
                    player.Grab(ledge.X, ledge.Y);
                break;
            case "vent":
                // He enters at the end where he stands. In a duct from 20 to 50, a hero at 21
                // crawls from 20 to 50, and one at 22 or beyond crawls from 50 to 20.
                LevelThing duct = Thing("vents", step);
                (float from, float to) = game.Hero.Node.Place.X < duct.X0 + 2 ? (duct.X0, duct.X1) : (duct.X1, duct.X0);
                // Set only around the crawl. When Crawl throws, the reset below is skipped and the
                // far end stays set.
                ductEnd = new(to, duct.More["base"].GetSingle());
                player.Crawl(from, to);
                ductEnd = null;
                break;
            case "weave":
                player.Weave(game.World.Find(step.GetProperty("id").GetString()!)!.Get<OnOffLaseTrap>()!.laserBeams, Number(step, "to"));
                break;
            case "ride" or "over":
                player.TakePlatform(game.World.Find(step.GetProperty("id").GetString()!)!.GetBelow<MovingPlatform>()!, Number(step, "to"), rides: what == "ride");
                break;
            case "wait":
                player.Linger(Number(step, "time"));
                break;
            case "lull":
                player.WaitForWay(Number(step, "to"));
                break;
            case "dash":
                // Dash takes a signed distance, not a place: from 30 to 24 is -6.
                player.Dash(Number(step, "to") - game.Hero.Node.Place.X);
                break;
            case "smash":
                player.Smash(Find<GlassScattering>(step)!);
                break;
            default:
                return false;
        }
        return true;
    }
}
