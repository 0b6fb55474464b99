/*
 * Feeds malformed session and replay JSON to the loaders by writing it into the persistent folder,
 * then uses what was loaded, so that an exception on the way fails the test. One more test records
 * slots and checks when playback reaches them. xUnit builds a new instance, and so a new stage,
 * for every case.
 */
namespace Velbrand.Tests;

/// <summary>What other players send may be anything.</summary>
public sealed class ForeignFilesTests : IDisposable
{
    private readonly PlayerStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("[1, 2]")]
    [InlineData("null")]
    [InlineData("""{"level": "x", "intel": {}, "userInfo": [1], "armoryData": 7, "episodeData": "none", "GuestProfileName": 5}""")]
    [InlineData("""{"episodeData": [3, null, {"AllLevels": 4}], "armoryData": {"armories": [null, 1]}, "level": 1e99}""")]
    public void A_strange_session_gives_a_fresh_opponent(string text)
    {
        GameFiles.Persistent.WriteText("LocalDB/PvpUsers/GameSession.json", text);
        GameSession opponent = GameSession.LoadFromPVPFile();
        Assert.True(opponent is { level: <= 0, intel: <= 0 });
        stage.Player.pvpGameSession = opponent;
        // Whatever the text held, the opponent must still give a guard level from 1 to 4, and
        // saving him must not throw.
        Assert.InRange(RaidHouse.GuardLevel(2), 1, 4);
        GameSession.SavePvpSessionToFile(opponent);
    }

    [Theory]
    [InlineData("{")]
    [InlineData("[]")]
    [InlineData("""{"aTS": 5, "weapons": {}, "userIntel": "much"}""")]
    [InlineData("""{"aTS": [null, 7, {"id": "x", "t": [], "pd": 3, "ed": [null, {"ep": "a,b,c"}], "cd": {"at": 99, "id": -1}}], "weapons": [1, null]}""")]
    public void A_strange_replay_plays_and_changes_nothing(string text)
    {
        ReplayManager replay = stage.Manager.replayManager = stage.Manager.AddComponent<ReplayManager>();
        GameFiles.Persistent.WriteText("Replay/ReplayFile.json", text);
        replay.timeSlotDataController.allTimeSlots = GameSession.LoadFromReplayFile();
        replay.playReplay = true;
        replay.Init();
        for (int i = 0; i < 10; i++)
            stage.World.Frame(0.1f);
        // After ten frames, one second of play, the file must still hold the same text.
        Assert.Equal(text, GameFiles.Persistent.ReadText("Replay/ReplayFile.json"));
    }

    [Fact]
    public void A_replay_keeps_its_pace_and_waits_in_a_pause()
    {
        ReplayManager replay = stage.Manager.AddComponent<ReplayManager>();
        replay.Init();
        // The pauses add up, so the three slots lie at about 0, 0.5 and 2 seconds.
        foreach (float pause in (float[])[0, 0.5f, 1.5f])
        {
            Pass(pause);
            replay.saveSlots(new PlayerData());
        }
        replay.playReplay = true;
        replay.Init();
        Assert.Equal(1, replay.nextIndex);
        Pass(0.6f);
        Assert.Equal(2, replay.nextIndex);
        replay.isPuased = true;
        // Playback is paused at index 2: this call must add no fourth slot, and three seconds,
        // twice the gap of 1.5, must not move the index.
        replay.saveSlots(new PlayerData());
        Pass(3);
        Assert.Equal((2, 3), (replay.nextIndex, replay.timeSlotDataController.allTimeSlots.Count));
        replay.isPuased = false;
        Pass(0.2f);
        // The last slot is reached within 0.2 seconds after the pause; with none left the
        // difference is -1.
        Assert.Equal((3, -1f), (replay.nextIndex, replay.getNextSlotTimeDiff()));
    }

    private void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.1f)
            stage.World.Frame(0.1f);
    }
}
