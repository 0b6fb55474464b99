/*
 * Checks the helpers of Utility and the address lookup of GameConstants by comparing results with
 * fixed values. The stage is created for each test and disposed after it, and the folder test
 * works below the root of GameFiles.Persistent.
 */
namespace Velbrand.Tests;

public sealed class UtilityTests : IDisposable
{
    private readonly PlayerStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// A trailing slash is kept in the result. A leading one does not lead out of the root: "/etc"
    /// becomes a folder below it. Climbing out with ".." throws.
    /// </summary>
    [Fact]
    public void Folders_are_made_and_stay_below_the_root()
    {
        Assert.Equal(GameFiles.Persistent.Root, Utility.DataPathWithDirectory());
        Assert.True(Directory.Exists(Utility.DataPathWithDirectory("LocalDB/PvpUsers")));
        Assert.Equal(GameFiles.Persistent.Root + "/GameInfo/", Utility.DataPathWithDirectory("GameInfo/"));
        Assert.True(Directory.Exists(Utility.DataPathWithDirectory("/etc")));
        Assert.True(GameFiles.Persistent.FolderExists("etc"));
        Assert.Throws<UnauthorizedAccessException>(() => Utility.DataPathWithDirectory("../etc"));
    }

    /// <summary>
    /// A fourth part is ignored, while fewer than three give the zero vector instead of an
    /// exception.
    /// </summary>
    [Theory]
    [InlineData("1,2.5,-3", 1, 2.5f, -3)]
    [InlineData("1,2,3,4", 1, 2, 3)]
    [InlineData("1,2", 0, 0, 0)]
    public void Vectors_are_read_from_three_parts(string text, float x, float y, float z) =>
        Assert.Equal(new Vector3(x, y, z), Utility.DeserializeVector3(text));

    /// <summary>
    /// No wait still costs 1. An hour costs 20 and a week, 604800 s, costs 1000, which is also the
    /// ceiling for longer waits.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1830, 10)]
    [InlineData(3600, 20)]
    [InlineData(604800, 1000)]
    [InlineData(9000000, 1000)]
    public void Longer_waits_cost_more_to_end(int seconds, int badges) =>
        Assert.Equal(badges, Utility.GetSpeedUpCostForRemainingTime(seconds));

    /// <summary>
    /// Two neighbouring units are shown: 183600 s are 2 days (172800) and 3 hours (10800). Below an
    /// hour, minutes are shown even when they are zero.
    /// </summary>
    [Theory]
    [InlineData(183600, "02D :03H")]
    [InlineData(3660, "01H :01M")]
    [InlineData(9, "00M :09S")]
    public void Durations_show_their_largest_units(float seconds, string text) => Assert.Equal(text, Utility.FormattedString(seconds));

    /// <summary>With a blank at its end the server still seemed to be there, but no request was sent to it.</summary>
    [Theory]
    [InlineData("https://play.example:5080 ")]
    [InlineData("\"https://play.example:5080\"")]
    [InlineData("https://play.example:5080/ ")]
    public void A_server_is_found_as_the_windows_prompt_passes_its_address(string written)
    {
        const string Variable = "VELBRAND_TEST_ADDRESS";
        Environment.SetEnvironmentVariable(Variable, written);
        Assert.Equal("https://play.example:5080", GameConstants.AddressIn(Variable));
    }

    [Fact]
    public void A_treemap_fills_its_rectangle_in_proportion()
    {
        var target = new Box(new Vector2(10, 20), new Vector2(16, 24));
        // The values add up to 24, the area of the 6 by 4 target, so each piece's area must equal
        // its value without scaling.
        float[] values = [6, 6, 4, 3, 2, 2, 1];

        Box[] pieces = Utility.GetTreemapRects(values, target);

        for (int i = 0; i < values.Length; i++)
        {
            Assert.Equal(values[i], pieces[i].Size.X * pieces[i].Size.Y, 3);
            // Neighbours share edges, so one box is shrunk by 0.001 on each side to keep mere
            // touching from counting. The slice compares each pair once.
            Assert.DoesNotContain(pieces[(i + 1)..], other => Utility.IsInside(Shrunk(pieces[i]), other));
            Assert.True(pieces[i].Min.X > 9.999f && pieces[i].Max.X < 16.001f && pieces[i].Min.Y > 19.999f && pieces[i].Max.Y < 24.001f);
        }
        // The known example: two thirds of the height, then the next column begins.
        Assert.Equal([new Box(new Vector2(10, 20), new Vector2(13, 22)), new Box(new Vector2(10, 22), new Vector2(13, 24))], pieces[..2]);
        // Here 5 fills an area of 24, so values are shares of their sum, not areas.
        Assert.Equal([target], Utility.GetTreemapRects([5], target));

        static Box Shrunk(Box box) => new(box.Min + new Vector2(0.001f), box.Max - new Vector2(0.001f));
    }
}
