/*
 * Plays a cut scene through VideoPlayer in a world with the game's content, stepping frames by
 * hand. The constructor sets the player up on a node, and the tests then drive it with Prepare,
 * Play, Pause, Turn and Stop. They check its clock and events, the lookup of a key in a
 * StoryTrack, and that the pictures are let go after stopping.
 */
namespace Velbrand.Tests;

public sealed class CutSceneTests : IDisposable
{
    private readonly World world = new() { Scenes = { LoadsAtOnce = true } };
    private readonly VideoPlayer player;

    public CutSceneTests()
    {
        GameContent.AddTo(world, ContentFolder.Find());
        player = new Node("screen").Add<VideoPlayer>();
        player.Address = "StreamingAssets/VBIntro.mp4";
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_cut_scene_is_held_by_its_subtitles_and_ends_once_in_real_time()
    {
        (int prepared, int ended) = (0, 0);
        player.Prepared += () => prepared++;
        player.Ended += () => ended++;

        player.Prepare();
        world.Frame(0.001f);
        Assert.Equal((1, 10.5f), (prepared, MathF.Round(player.Length, 2)));

        // The game stands still while it plays.
        world.Time.Scale = 0;
        player.Play();
        Pass(1);
        player.Pause();
        Pass(2);
        Assert.Equal(1, player.Time, 2);
        player.Resume();
        // The pause does not count, so this brings the player to 10.4 of 10.5 seconds, still
        // playing. One more second passes the end, and Ended must have come just once.
        Pass(9.4f);
        Assert.Equal((0, true), (ended, player.IsPlaying));
        Pass(1);
        Assert.Equal((1, false), (ended, player.IsPlaying));

        void Pass(float seconds)
        {
            for (int i = 0; i < seconds / 0.05f; i++)
                world.Frame(0.05f);
        }
    }

    /// <summary>
    /// The key is at 1.1 and the time asked for is 0.00001 less, which must already give the key's
    /// 420.
    /// </summary>
    [Fact]
    public void A_thing_is_in_its_place_in_a_frame_that_is_early_by_rounding() =>
        Assert.Equal(420, new StoryTrack(0, [new(1.1f, 0, KeyEase.Cut, 420)]).At(1.09999f));

    [Fact]
    public void Skipping_quickly_through_a_cut_scene_frees_all_its_pictures()
    {
        player.Play();
        for (int i = 0; i < 4; i++)
        {
            world.Frame(0.02f);
            player.Turn();
        }
        player.Stop();
        PicturePage[] pages = [.. world.Resources.Load<Story>("stories/VBIntro")!.Panels.SelectMany(static panel => panel.Pages)];
        // Without pages the check below would pass with nothing tested.
        Assert.NotEmpty(pages);
        // What is still being read comes later.
        Thread.Sleep(500);
        // A page that is not read yet is not ready either, hence the wait before this. Then it
        // asks again until no page is ready and fails after 20 seconds.
        Assert.True(SpinWait.SpinUntil(() => !Array.Exists(pages, static page => page.IsReady), 20_000));
    }
}
