/*
 * Sets the hero among beams, hammers, saws and spikes at their coordinates in the levels, and
 * checks when they kill him. Every test opens its own stage, as the levels differ. Timers are set
 * by hand or time is stepped, so that a trap is in a known state before he is put there. Where
 * chance decides, OnceLucky replaces the world's random numbers, so that the first draw spares him
 * and later ones do not.
 */
namespace Velbrand.Tests;

/// <summary>The traps of the levels, in their places.</summary>
public sealed class TrapTests
{
    /// <summary>Upright, or along the floor.</summary>
    [Theory]
    [InlineData("Level7_2", 7, "row1", 3)]
    [InlineData("Level6", 6, "beams2", 5)]
    public void One_beam_of_a_row_is_dark_and_the_next_one_two_seconds_later(string layout, int chapter, string name, int beams)
    {
        using var stage = new FieldStage(layout, chapter);
        OnOffLaseTrap row = stage.World.FindAll<OnOffLaseTrap>().Single(row => row.Node.Name == name);
        // Runs one step past the last beam to see the row wrap: with 3 beams, dark 3 means beam 3
        // % 3 = 0.
        for (int dark = row.offLaserBeamIndex; dark < beams + 1; dark++)
        {
            Assert.Equal(Enumerable.Range(0, beams).Select(i => i != dark % beams), row.laserBeams.Select(static beam => beam.Active));
            // Sets the timer to the full two seconds, so the next short step switches the beams
            // without a real wait.
            row.timer = 2;
            stage.Wait(0.02f);
        }

        stage.Put(row.laserBeams[row.offLaserBeamIndex].Parent!.Place);
        Assert.False(stage.Hero.isDead);
        // The next beam is lit, and only the pretended ride keeps him alive there. With the ride
        // over, the beam after it, lit as well, must kill him.
        stage.Hero.PretendToRide();
        stage.Put(row.laserBeams[(row.offLaserBeamIndex + 1) % beams].Parent!.Place);
        Assert.False(stage.Hero.isDead);
        stage.Hero.PretendToRide(false);
        stage.Put(row.laserBeams[(row.offLaserBeamIndex + 2) % beams].Parent!.Place);
        Assert.True(stage.Hero.isDead);
    }

    /// <summary>The guards let him think for ten seconds, and he cannot walk meanwhile.</summary>
    [Fact]
    public void A_hero_who_is_discovered_below_a_dark_beam_has_his_whole_turn()
    {
        using var stage = new FieldStage("Level7_2", 7);
        OnOffLaseTrap row = stage.World.FindAll<OnOffLaseTrap>().Single(static row => row.Node.Name == "row1");
        stage.Put(row.laserBeams[row.offLaserBeamIndex].Parent!.Place);
        // The test object itself is the holder of this pause, and the same object has to be given
        // to Resume.
        stage.Mission.timeManager.Pause(this);
        // 5 seconds would be enough for the row to move on twice. He lives only if the beams stand
        // still with the paused time.
        stage.Wait(5);
        Assert.False(stage.Hero.isDead);
        stage.Mission.timeManager.Resume(this);
        // Proves that the beam above him does light up once time goes on, so he survived because
        // of the pause.
        stage.WaitFor(() => stage.Hero.isDead);
    }

    [Fact]
    public void The_hum_of_beams_waits_in_the_pause_goes_with_the_other_sounds_and_comes_back_with_the_beams()
    {
        using var stage = new MissionStage();
        _ = AudioSources.Instance; // from now on each scene brings its sounds
        stage.Play("Level7_2", 7);
        Node row = stage.Find("row1");
        SoundSource hum = row.Get<OnOffLaseTrap>()!.laserSound[0].Get<SoundSource>()!;
        stage.Mission.mainDriver!.PauseGame();
        Assert.True(hum.IsPaused);
        stage.World.Touches.PressBack();
        stage.Wait(0.1f);
        Assert.False(hum.IsPaused);
        // Switching the row off and on again must start the hum anew, and not leave it silent.
        row.Active = false;
        row.Active = true;
        Assert.Equal((true, false), (hum.IsPlaying, hum.Mute));
        SoundManager.Instance.SoundMute = true;
        Assert.True(hum.Mute);
    }

    [Fact]
    public void The_hammer_comes_down_when_the_hero_steps_on_the_plate()
    {
        using var stage = new FieldStage("Level7_1", 7);
        HammerTrap hammer = stage.World.FindAll<HammerTrap>().Single(static hammer => hammer.Node.Name == "press1");
        // Gives the hammer time to settle before its resting height is taken, which the last check
        // compares with.
        stage.Wait(1);
        float height = hammer.Node.Place.Y;
        // First he stands under the hammer without having touched the plate, to show that the
        // place alone is harmless.
        stage.Put(new Vector2(268, 10));
        Assert.False(stage.Hero.isDead);

        // Stepping on the plate at 258.5 sets off the hammer; he is then moved back under it in
        // time to be struck.
        stage.Put(new Vector2(258.5f, 10));
        stage.Put(new Vector2(268, 10));
        Assert.True(hammer.Node.Place.Y < height);
        stage.Wait(0.3f);
        Assert.True(stage.Hero.isDead);
        // Everything stands still after a lost mission.
        stage.Mission.CreateNewPlayerFromCheckPoint();
        // The hammer must return to its height after the retry, ready for another fall.
        stage.Wait(2);
        Assert.Equal(height, hammer.Node.Place.Y, 0.01f);
    }

    [Fact]
    public void The_hammer_is_heard_when_it_strikes()
    {
        using var stage = new FieldStage("Level7_1", 7);
        stage.Put(new Vector2(258.5f, 10));
        stage.Wait(0.5f);
        Assert.Contains(stage.World.FindAll<SoundSource>(), static source => source is { IsPlaying: true, Clip.Name: "sfx_platform_drop_metal" });
    }

    [Fact]
    public void Lucky_armour_does_not_carry_him_through_a_saw_nor_says_so()
    {
        using var stage = new FieldStage("Level7_1", 7);
        stage.Mission.mainDriver!.playerArmor?.Active = true;
        // The first draw would let a hit miss. A saw must kill him all the same.
        stage.World.Random = new OnceLucky();
        stage.Hero.weaponType = WeaponType.Gun;
        stage.Put(new Vector2(203, 10));
        Assert.True(stage.Hero.isDead);
        // No "Miss" over a dead man.
        Assert.False(stage.Hero.OutOfAmmo!.Active);
    }

    [Fact]
    public void A_beam_that_misses_lucky_armour_takes_nothing()
    {
        using var stage = new FieldStage("Level7_1", 7);
        stage.Mission.mainDriver!.playerArmor?.Active = true;
        stage.World.Random = new OnceLucky();
        int before = stage.Hero.lifes;
        stage.Hero.PerformPlayerLaserDeath(0);
        Assert.Equal((false, before), (stage.Hero.isDead, stage.Hero.lifes));
        // The first beam used up the lucky draw, so this one hits and takes all his lives.
        stage.Hero.PerformPlayerLaserDeath(0);
        Assert.Equal((true, 0), (stage.Hero.isDead, stage.Hero.lifes));
    }

    [Fact]
    public void A_dash_carries_him_over_spikes()
    {
        using var stage = new FieldStage("Level9", 9);
        stage.Put(new Vector2(270, 100));
        // From 270 to 300 he passes over the spikes. The check at 283 afterwards shows that they
        // kill whoever stands there, so the dash has really saved him.
        stage.Hero.StartDash(new Vector2(1, 0), new Vector2(300, 100));
        stage.Wait(1);
        Assert.Equal((true, false), (stage.Hero.Node.Place.X > 291, stage.Hero.isDead));
        stage.Put(new Vector2(283, 100));
        Assert.True(stage.Hero.isDead);
    }

    /// <summary>The first hit misses the hero, no other does.</summary>
    private sealed class OnceLucky : Random
    {
        /// <summary>
        /// Stays true after the first draw, which makes the luck last for a single number.
        /// </summary>
        private bool wasLucky;

        /// <summary>
        /// Returns 0 once and then 0.5 for each later call. Only this method is replaced, so code
        /// that draws numbers in another way is not affected.
        /// </summary>
        public override float NextSingle()
        {
            bool isLucky = !wasLucky;
            wasLucky = true;
            return isLucky ? 0 : 0.5f;
        }
    }
}
