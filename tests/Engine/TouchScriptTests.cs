/*
 * Checks how a written script of touches, keys and pictures is parsed and played into a world.
 * Advance hands over what is due, and the frame after it turns that into touches and held keys, so
 * the two take turns in this order. The first test writes fingers, the back key and wanted
 * pictures into one list, which tests their order among each other as well.
 */
namespace Velbrand.Engine.Tests;

public sealed class TouchScriptTests
{
    [Fact]
    public void A_script_plays_by_fingers_keys_and_pictures()
    {
        using var stage = new Stage();
        stage.World.Screen.Size = new(800, 600);
        List<string> seen = [];
        var script = TouchScript.Parse("""
            # a slide while another finger taps
            0.10 drag 100 50 200 50 0.2
            0.16 tap 400 590
            0.4 key back

            0.5 shot end.png
            """);
        script.ShotWanted += seen.Add;
        while (!script.IsDone)
        {
            script.Advance(stage.World);
            stage.Frames(1);
            foreach (Finger finger in stage.World.Touches.All)
                if (finger.Phase is TouchPhase.Began or TouchPhase.Ended)
                    seen.Add(FormattableString.Invariant($"{finger.Id} {finger.Phase} {finger.Position}"));
            if (stage.World.Touches.BackWentDown)
                seen.Add("back");
        }
        // Scripts count from the upper edge, fingers from the lower one: 600 - 50 = 550 and 600 -
        // 590 = 10.
        Assert.Equal(["0 Began <100, 550>", "1 Began <400, 10>", "1 Ended <400, 10>", "0 Ended <200, 550>", "back", "end.png"], seen);
    }

    [Theory]
    [InlineData("3", Key.Three)]
    [InlineData("D", Key.D)]
    [InlineData("Enter", Key.Enter)]
    public void A_key_is_called_what_stands_on_it(string name, Key key)
    {
        using var stage = new Stage();
        var script = TouchScript.Parse($"0 key {name} 1");
        script.Advance(stage.World);
        stage.Frames(1);
        Assert.Equal([key], stage.World.Keys.Held.ToArray());
    }

    /// <summary>
    /// The test puts an empty line in front, so the damaged one is number 2, counted from one.
    /// </summary>
    [Theory]
    [InlineData("1 tap 5")]
    [InlineData("tap 5 5")]
    [InlineData("1 drag 1 1 2 x 1")]
    [InlineData("1 key home")]
    [InlineData("1 key 22 0.1")]
    public void Damaged_lines_are_named(string line) =>
        Assert.StartsWith($"line 2: \"{line}\"", Assert.Throws<FormatException>(() => TouchScript.Parse("\n" + line)).Message);
}
