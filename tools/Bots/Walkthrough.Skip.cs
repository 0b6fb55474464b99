using System.Globalization;
using System.Text.Json;

namespace Velbrand.Bots;

// To look at one fight of a level the player starts right before it.
public sealed partial class Walkthrough
{
    /// <summary>Starts at a later step, with the content of the safes before it.</summary>
    /// <param name="to">Its number, or the first one of a kind.</param>
    /// <param name="place">Where the hero is then.</param>
    public void Skip(string to, Vector2 place)
    {
        JsonElement[] steps = Steps(), before = [.. steps.TakeWhile((step, number) => step.GetProperty("do").GetString() != to && number.ToString(CultureInfo.InvariantCulture) != to)];
        if (before.Length == steps.Length)
            throw new FormatException($"{level.Name} {name} has no step {to}");
        Done = before.Length;
        player.Listen();
        if (isAlone)
            SendGuardsHome();
        foreach (JsonElement step in before.Where(static step => step.GetProperty("do").GetString() == "safe"))
        {
            CollectibleSafe safe = game.World.Find(step.GetProperty("id").GetString()!)!.GetBelow<CollectibleSafe>(hidden: true)!;
            safe.playerXValue = game.Hero.Node.Place.X;
            safe.HandleCallback();
            game.Wait(2);
            player.Listen();
        }
        game.Hero.rigidBody.MoveTo(place + new Vector2(0, 0.2f));
        game.Wait(1.5f);
    }
}
