/*
 * Covers how a player's session is started, changed, saved and loaded again. A typical test
 * resumes the session, changes it through UpdateScore or the session object, saves it, calls
 * stage.Launch to start the game anew and resumes once more, so that what it then reads has to
 * come from the files in the persistent folder. The 10 intel and 2 badges of the delivered session
 * are the base of many sums. Where levels, prices or weapon slots matter, the test first fills the
 * master tables on the stage.
 */
namespace Velbrand.Tests;

public sealed class SessionTests : IDisposable
{
    private readonly PlayerStage stage = new();

    /// <summary>
    /// Read from the stage at each use, so after Launch it is the handler that the stage holds
    /// then.
    /// </summary>
    private GameSessionHandler Player => stage.Player;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_new_player_starts_from_the_delivered_session()
    {
        Player.ResumeUserSession();

        Assert.Equal((1, 0, 10L, 2, 300L), (Player.level, Player.xp, Player.intel, Player.badges, Player.totalIntelStorage));
        Assert.Equal(4, Player.gameSession!.questsList.Count);
        Assert.True(Assert.Single(Player.gameSession.episodeData[0].AllLevels).levelUnlocked);
        Assert.Equal(1, Player.CurrentCampaignLevel);
        Assert.True(Player.userInfo!.firstLaunch);
    }

    [Fact]
    public void With_master_data_he_starts_with_what_its_first_level_gives()
    {
        // The master data must be there before the session is resumed, because the starting
        // amounts are taken from its first entry instead of the delivered session.
        stage.Manager.owDataHolder = OWDataHolder.LoadDataFromResources()!;
        Player.ResumeUserSession();

        Cost first = stage.Manager.owDataHolder.levelsInfo[0].income!;
        Assert.Equal((1, (long)first.intel, first.badges), (Player.level, Player.intel, Player.badges));
        Assert.True(Player.totalIntelStorage > 0);
    }

    [Fact]
    public void What_was_saved_is_there_after_the_next_launch()
    {
        Player.ResumeUserSession();
        // The arguments are experience, intel, badges, level and whether the storage limit is
        // ignored. Here 10 + 25 intel and 2 + 3 badges give the 35 and 5 expected after the
        // launch.
        Player.UpdateScore(0, 25, 3, 0, false);
        // A name marked as edited must also turn up as the profile name in the user info after the
        // next launch.
        Player.gameSession!.nameEdited = true;
        Player.gameSession.GuestProfileName = "Agent 7";
        Player.userInfo!.musicOn = false;
        // Taken before saving, so that the saved time stamp can be checked between this moment and
        // the end of the test.
        long before = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        Player.SaveAndUploadSession(false, false);

        stage.Launch();
        Player.ResumeUserSession();

        Assert.Equal((35L, 5), (Player.intel, Player.badges));
        Assert.Equal((false, "Agent 7", 1), (Player.userInfo!.musicOn, Player.userInfo.profileName, Player.userInfo.sessionSaveNumber));
        Assert.InRange(Player.gameSession!.localTimeStamp, before, DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        Assert.Single(Player.gameSession.episodeData);
    }

    [Fact]
    public void What_is_bought_between_missions_is_saved_at_once()
    {
        Player.ResumeUserSession();
        Player.UpdateScore(0, -4, 0, 0, false);
        // The price is paid before the thing is there.
        Player.gameSession!.armoryData.allArmories.Add(new ArmoryModel { objectCode = Constants.KNIFE });
        // No save is called: a single frame after the purchase must be enough to write 10 - 4 = 6
        // intel together with the new knife.
        stage.World.Frame(0.02f);
        AssertSaved(6);

        // What he finds in a mission is his when it ends.
        new Node("LevelManager").Add<LevelManager>();
        // While a LevelManager exists the gain of 50 stays in memory, so the file still says 6
        // after the next frame.
        Player.UpdateScore(0, 50, 0, 0, false);
        stage.World.Frame(0.02f);
        AssertSaved(6);

        void AssertSaved(long intel)
        {
            var saved = (GameSession)JsonRecord.Parse(GameFiles.Persistent.ReadText("ServerDB/GameSession.json"));
            Assert.Equal((intel, Constants.KNIFE), (saved.intel, saved.armoryData.allArmories[^1].objectCode));
        }
    }

    [Fact]
    public void What_a_later_version_has_saved_is_still_there_for_it()
    {
        Player.ResumeUserSession();
        Player.SaveAndUploadSession(false, false);
        string file = GameFiles.Persistent.Resolve("ServerDB/GameSession.json");
        // Puts in two keys that this version does not know, one in the session itself and one in a
        // level deep inside it. Both must come through loading, a change and another save, while
        // the known intel moves on from 10 to 30.
        File.WriteAllText(file, File.ReadAllText(file).Replace("{\"bbCompletedStage\"", "{\"medals\":[3],\"bbCompletedStage\"")
            .Replace("\"objectCode\":\"L1\"", "\"objectCode\":\"L1\",\"fastest\":95"));

        stage.Launch();
        Player.ResumeUserSession();
        Player.UpdateScore(0, 20, 0, 0, false);
        Player.SaveAndUploadSession(false, false);
        var saved = JsonRecord.Parse(File.ReadAllText(file));
        Assert.Equal((30, 3), (saved.Int("intel"), Assert.Single(saved.Ints("medals"))));
        Assert.Equal(95, saved.Records("episodeData")[0].Records("AllLevels")[0].Int("fastest"));
    }

    /// <summary>
    /// The storage holds 1000. A gain from 900 stops there, but 1200, already above it, is not cut
    /// down. Losses are taken from the full amount, so 1500 - 300 leaves 1200. With force 900 + 500
    /// reaches 1400, and 20 - 50 ends at 0 instead of below it.
    /// </summary>
    [Theory]
    [InlineData(900, 500, false, 1000)]
    [InlineData(1200, 500, false, 1200)]
    [InlineData(1200, -300, false, 900)]
    [InlineData(1500, -300, false, 1200)]
    [InlineData(900, 500, true, 1400)]
    [InlineData(20, -50, true, 0)]
    public void Intel_gains_stop_at_the_storage_and_losses_always_count(long intel, long change, bool force, long expected)
    {
        (Player.intel, Player.totalIntelStorage, Player.badges) = (intel, 1000, -1);
        (int, long, int, int) told = default;
        Player.OnUpdateScore += (xp, gain, badges, level) => told = (xp, gain, badges, level);

        Player.UpdateScore(0, change, 0, 0, force);

        Assert.Equal(expected, Player.intel);
        // The badges began at -1; even a change of 0 lifts them to 0.
        Assert.Equal(0, Player.badges);
        // Listeners hear the change that was asked for, not what was kept: from 900 intel they are
        // told 500 although only 100 fits.
        Assert.Equal((0, change, 0, 0), told);
    }

    [Fact]
    public void Experience_raises_one_level_at_a_time()
    {
        // The entry at index 1 holds what it takes to leave level 1, and so on; the first entry is
        // only a filler.
        stage.Manager.owDataHolder.levelsInfo = [new(), new() { points = 100 }, new() { points = 200 }];
        Player.level = 1;

        Player.UpdateScore(99, 0, 0, 0, false);
        Assert.Equal(1, Player.level);
        // Makes 299 points in all. That is well past the 100 needed, yet one call gives one level,
        // and the user info follows it.
        Player.UpdateScore(200, 0, 0, 0, false);
        Assert.Equal((2, 2), (Player.level, Player.userInfo!.userGameLevel));
        Player.UpdateScore(1, 0, 0, 0, false);
        // The table ends here.
        Player.UpdateScore(1000, 7, 0, 0, true);
        // Level 3 has no entry of its own, so further experience raises nothing, but the 7 intel
        // of the same call still count.
        Assert.Equal((3, 7L), (Player.level, Player.intel));
    }

    [Fact]
    public void A_launch_online_takes_over_what_was_reached_offline()
    {
        Player.ResumeUserSession();
        Player.UpdateScore(0, 20, 0, 0, false);
        Player.SaveAndUploadSession(false, false);

        stage.Launch(offline: true);
        Player.ResumeUserSession();
        // The offline game goes on from the 30 intel saved online and reaches 100, while both
        // badges are spent.
        Player.UpdateScore(0, 70, -2, 0, false);
        Player.gameSession!.armoryData.allArmories.Add(new ArmoryModel { objectCode = Constants.KNIFE });
        Player.Redeem("CC1", 0, 0);
        Player.SaveAndUploadSession(false, false);

        // The server gives back what it knew before.
        stage.Launch();
        var old = new GameSession { level = 1, xp = 5, intel = 30, badges = 2, intelCap = 300, offersRedeemed = "CC2" };
        GameFiles.Persistent.WriteText("ServerDB/GameSession.json", ((JsonRecord)old).ToString());
        Player.ResumeUserSession();
        AssertTakenOver();

        // Stopping the game now must not lose the session.
        stage.Launch();
        // Clearing the flag by hand makes this an ordinary launch that has nothing to take over,
        // so the merged session must already have been saved by the launch before.
        Player.userInfo!.isOfflineModeInPreviousLaunch = false;
        UserInfo.SaveToFile(Player.userInfo);
        Player.ResumeUserSession();
        AssertTakenOver();

        void AssertTakenOver()
        {
            // Intel and experience are those of the offline game, 100 and 0 against the server's
            // 30 and 5, while the badges are the server's 2. The redeemed codes of both sides are
            // kept.
            Assert.Equal((100L, 0, 2), (Player.intel, Player.xp, Player.badges));
            Assert.False(Player.gameSession!.armoryData.IsArmoryLocked(Constants.KNIFE));
            Assert.Equal((true, true), (Player.HasRedeemed("CC1"), Player.HasRedeemed("CC2")));
            Assert.False(Player.userInfo!.isOfflineModeInPreviousLaunch);
        }
    }

    [Fact]
    public void An_old_offline_copy_never_replaces_newer_progress()
    {
        stage.Launch(offline: true);
        Player.ResumeUserSession();
        Player.SaveAndUploadSession(false, false);
        // Putting 0 for the leading 1 of the time stamp makes this copy look far older than any
        // save made below.
        string copy = GameFiles.Persistent.ReadText("Offline/GameSession.json").Replace("\"localTimeStamp\":1", "\"localTimeStamp\":0");

        stage.Launch();
        Player.ResumeUserSession();
        // A launch online uses up the offline copy and removes it.
        Assert.False(GameFiles.Persistent.Exists("Offline/GameSession.json"));
        // Forced, as 10 + 600 is more than the storage of 300 would let in.
        Player.UpdateScore(0, 600, 0, 0, true);
        Player.SaveAndUploadSession(false, false);

        // Offline again, and killed before the first save.
        GameFiles.Persistent.WriteText("Offline/GameSession.json", copy);
        stage.Launch(offline: true);
        Player.ResumeUserSession();
        // Only the user info is written, so it tells of an offline launch while the session beside
        // it is still the old copy.
        UserInfo.SaveToFile(Player.userInfo!);
        stage.Launch();
        Player.ResumeUserSession();
        Assert.Equal(610, Player.intel);
    }

    /// <summary>
    /// One case is an empty file, the other a text cut off in the middle of a key.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"level\": 3, \"xp\"")]
    public void A_damaged_session_gives_way_to_the_one_before(string damage)
    {
        Player.ResumeUserSession();
        Player.SaveAndUploadSession(false, false);
        Player.UpdateScore(0, 20, 0, 0, false);
        Player.SaveAndUploadSession(false, false);
        // Both files are damaged after two saves. The second held 30 intel and save number 2, so
        // the 10 and 1 expected below can only come from the copies of the first save.
        foreach (string file in new[] { "ServerDB/GameSession.json", "LocalDB/UserInfo.json" })
            File.WriteAllText(GameFiles.Persistent.Resolve(file), damage);

        stage.Launch();
        Player.ResumeUserSession();

        Assert.Equal((10L, 1), (Player.intel, Player.userInfo!.sessionSaveNumber));
        Assert.True(Player.userInfo.musicOn);
    }

    /// <summary>
    /// The numbers lie at the ends of their types, where adding 1 would wrap round to a negative
    /// value. Loading has to leave room for a gain, so the test compares with the values after
    /// loading and not with the edited one.
    /// </summary>
    [Theory]
    [InlineData("xp", int.MaxValue)]
    [InlineData("intel", long.MaxValue)]
    [InlineData("badges", int.MaxValue)]
    [InlineData("badges", int.MinValue)]
    public void An_edited_number_in_the_save_turns_no_gain_into_a_loss(string key, long number)
    {
        Player.ResumeUserSession();
        Player.SaveAndUploadSession(false, false);
        string file = GameFiles.Persistent.Resolve(SavedFiles.OwnSession);
        File.WriteAllText(file, JsonRecord.Parse(File.ReadAllText(file)).Put(key, number).ToString());

        stage.Launch();
        Player.ResumeUserSession();
        (int xp, long intel, int badges) = (Player.xp, Player.intel, Player.badges);
        Player.UpdateScore(1, 1, 1, 0, true);
        Player.SaveAndUploadSession(false, false);
        Assert.True(Player.xp > xp && Player.intel > intel && Player.badges > badges);
        Assert.Equal(Player.badges, JsonRecord.Parse(File.ReadAllText(file)).Int("badges"));
    }

    [Fact]
    public void The_first_weapons_fill_the_open_slots()
    {
        Player.ResumeUserSession();
        foreach (string code in new[] { Constants.KNIFE, Constants.GUN, Constants.AR_GLASSES, Constants.SHOE_KNIFE, Constants.UMBRELLAGUN })
            Player.gameSession!.armoryData.allArmories.Add(new ArmoryModel { objectCode = code });
        stage.Manager.owDataHolder.masterValues = new OWMasterValues { weaponSlotsUnlockSecRoomLvlNo = [1, 1, 3, 12] };

        Player.FillDefaultSelectedWeaponList();

        // The glasses are passed over and the umbrella gun finds no room, so three of the five are
        // chosen, in the order in which they were added.
        Assert.Equal([Constants.KNIFE, Constants.GUN, Constants.SHOE_KNIFE], Player.selectedArmories.Select(weapon => weapon.objectCode));
    }

    [Fact]
    public void Whoever_begins_after_another_player_gets_weapons_of_the_first_level()
    {
        // Both players unlock the gun from this one table entry. If unlocking handed out the entry
        // itself, the first player's upgrades would show up in the second one's armory.
        stage.Manager.owDataHolder.armoryInfo.Add(new ArmoryModel { objectCode = Constants.GUN });
        Player.ResumeUserSession();
        ArmoryData first = Player.gameSession!.armoryData;
        first.UnlockArmory(Constants.GUN);
        first.UpdateArmoryLevel(Constants.GUN, 2);

        stage.Manager.RefreshUserSession();
        Player.ResumeUserSession();
        ArmoryData second = Player.gameSession!.armoryData;
        second.UnlockArmory(Constants.GUN);

        Assert.Equal((3, 1), (first.GetArmoryLevel(Constants.GUN), second.GetArmoryLevel(Constants.GUN)));
    }

    [Fact]
    public void Refills_get_dearer_for_a_day()
    {
        stage.Manager.owDataHolder.armoryInfo.Add(new ArmoryModel { objectCode = Constants.GUN });
        var armory = new ArmoryData();
        Assert.Equal((1, 0, true), (armory.GetArmoryLevel(Constants.GUN), armory.GetLastAmmoCost(Constants.GUN), armory.IsArmoryLocked(Constants.GUN)));
        ArmoryModel weapon = armory.UnlockArmory(Constants.GUN)!;
        Assert.Null(armory.UnlockArmory(Constants.GUN));
        Assert.Null(armory.UnlockArmory("o0"));

        const long Now = 1_700_000_000;
        ServerTimer.Instance.ServerStartupTime = Now;
        // The stored cost is the price paid and half of it again: 100 makes 150, and paying that
        // makes 225.
        armory.UpdateLastAmmoCost(Constants.GUN, 100, true);
        armory.UpdateLastAmmoCost(Constants.GUN, 150, true);
        // One second short of a day the raised price still holds; at 86,400 seconds it reads 0.
        ServerTimer.Instance.ServerStartupTime = Now + 86_399;
        Assert.Equal(225, armory.GetLastAmmoCost(Constants.GUN));

        ServerTimer.Instance.ServerStartupTime = Now + 86_400;
        Assert.Equal(0, armory.GetLastAmmoCost(Constants.GUN));
        armory.UpdateLastAmmoCost(Constants.GUN, 3, false);
        // Half is added in whole numbers, so 3 gives 4 and not 4.5.
        Assert.Equal(4, weapon.lastAmmoCost);

        // The machine's clock was a year ahead and is right again.
        weapon.ammoTimeStamp = Now + 365 * 86_400;
        // A stamp in the future counts as run out; otherwise the raised price would last for a
        // year.
        Assert.Equal(0, armory.GetLastAmmoCost(Constants.GUN));
    }
}
