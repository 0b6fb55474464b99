/*
 * Tests the zones of a level that act when the hero enters them: cutscenes, spawned guards, exits,
 * lessons, a ceiling that falls. Most tests add a zone of their own with Zone<T>, walk the hero
 * into it and look at its triggered flag or its effect. Others use the zones that a level already
 * has, and those that need real leaps and landings run on a FieldStage of their own instead of the
 * shared stage. A mission must be playing before the hero can walk.
 */
namespace Velbrand.Tests;

public sealed class ZoneTests : IDisposable
{
    /// <summary>
    /// Where Zone puts a new zone unless the test moves it, and where the tests then send the hero.
    /// </summary>
    private static readonly Vector2 place = new(300, 300);

    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_cutscene_waits_for_the_end_of_a_dialogue_and_plays_once()
    {
        stage.Play("Level3", 3);
        CutsceneTrigger zone = Zone<CutsceneTrigger>(static zone => (zone.cutsceneType, zone.cutsceneCode) = (CutsceneType.Photo, "map"));
        DialogueController.instance!.DisplayDialogue(1);
        stage.Walk(place);
        Assert.False(zone.triggered);
        DialogueController.instance.DismissDialogue(false);
        // The hero has not moved since he entered: the zone must start by itself once the dialogue
        // is gone, without a second entry.
        stage.Wait(0.1f);
        Assert.Equal((true, "map"), (zone.triggered, stage.Mission.mainDriver!.currentCutsceneCode));
    }

    [Theory]
    [InlineData("Level5", 5, 130, 235)]
    [InlineData("Level10", 10, 108, 115)]
    public void No_leap_carries_the_hero_past_the_place_where_the_boss_comes(string layout, int chapter, float x, float y)
    {
        stage.Play(layout, chapter);
        stage.Walk(new(x, y));
        // Either kind of zone may bring the boss, so one triggered zone of the two is enough.
        Assert.True(stage.World.FindAll<EnemySpawner>().Exists(static zone => zone.triggered)
            || stage.World.FindAll<CutsceneTrigger>().Exists(static zone => zone.triggered));
    }

    /// <summary>The console has turned every leash on its owner.</summary>
    [Fact]
    public void Nobody_who_wore_a_leash_waits_at_the_river_gate_any_more()
    {
        stage.Play("Level10", 10);
        SecurityRoom console = stage.World.Find("console")!.GetBelow<SecurityRoom>()!;
        // Ends the hack directly, without playing it, before the hero comes to the gate.
        console.OnHackAnimCompleted(console.Node);
        stage.Walk(new(738, 11));
        // Hidden spawners are searched too, since a zone may have been switched off after it was
        // triggered.
        Assert.DoesNotContain(stage.World.FindAll<EnemySpawner>(hidden: true), static zone => zone.triggered);
    }

    [Fact]
    public void Whoever_leaps_into_the_hall_of_the_boss_comes_down_before_the_camera_shows_them_both()
    {
        using var level = new FieldStage("Level5", 5);
        level.Put(new(115, 190));
        level.Aim(new(25, 45));
        level.LiftFinger();
        level.WaitFor(() => level.Hero.IsPlayerInCombatMode);
        // Checked at the moment when the fight begins: the hero must be back at the height he
        // leapt from, 190, and not still in the air.
        Assert.Equal(190, level.Hero.Node.Place.Y, 0.2f);
    }

    /// <summary>The hall stayed empty and locked until he leapt or dashed again.</summary>
    [Theory]
    [InlineData("Falling", 0)]
    [InlineData("Landing", 0.1f)]
    public void The_boss_comes_although_a_grenade_makes_the_hero_stagger_as_he_lands_in_the_hall(string deed, float later)
    {
        using var level = new FieldStage("Level5", 5);
        level.Put(new(115, 190));
        level.Aim(new(25, 45));
        level.LiftFinger();
        // Picks the exact moment of the hit: the frame in which he touches the ground but still
        // counts as falling, or 0.1 s into his landing.
        level.WaitFor(() => level.Hero.Doing == deed && level.Hero.IsGrounded);
        level.Wait(later);
        level.Hero.CheckAndDie(new(50) { Staggers = true });
        // Makes sure that the hit did interrupt the landing; without the stagger the wait below
        // would prove nothing.
        Assert.Equal("Staggering", level.Hero.Doing);
        level.WaitFor(() => level.Hero.IsPlayerInCombatMode);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void He_leaves_by_the_rope_ladder_whatever_he_does_when_it_comes(bool dashes)
    {
        using var level = new FieldStage("Level9", 9);
        // The exit is still switched off, so the search includes hidden nodes. The one with an
        // animator is the one with the ladder.
        MissionAchieved exit = level.World.FindAll<MissionAchieved>(hidden: true).First(static zone => zone.animator is not null);
        exit.Node.Active = true;
        level.Put(exit.Node.Get<BoxCollider>()!.Bounds.Centre);
        level.WaitFor(() => exit.animator!.Active);
        level.Wait(0.8f);
        // Dashes 5 to the right, 0.8 s after the ladder began to move; the mission must be
        // completed either way.
        if (dashes)
            level.Hero.Do(new Dashing(level.Hero, level.Hero.Node.Place + new Vector2(5, 0)));
        level.WaitFor(() => level.Mission.missionCompleted, 6);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_thing_is_switched_once_and_a_revive_puts_it_back(bool afterDialogue, bool isHard)
    {
        stage.Manager.hardLevelSelected = isHard;
        stage.Play("Level3", 3);
        var thing = new Node("thing");
        // An index of -1 stands for no dialogue; the row with a dialogue uses number 1.
        DisableObjectOnTrigger zone = Zone<DisableObjectOnTrigger>(zone =>
            (zone.objectToDisable, zone.setStatusAfterDialogue, zone.dialogueIndex) = (thing, afterDialogue, afterDialogue ? 1 : -1));
        stage.Walk(place);
        // Still there in two cases: the switch waits for the dialogue to end, or the level is
        // hard, where the zone does nothing.
        Assert.Equal(afterDialogue || isHard, thing.Active);
        if (isHard)
            return;
        // Hurries through the dialogue in steps of 0.2 s. The limit of 60 steps, 12 s, keeps a
        // dialogue that does not end from blocking the test.
        for (int i = 0; i < 60 && DialogueController.instance!.displaying; i++)
        {
            DialogueController.instance.SkipTyping();
            stage.Wait(0.2f);
        }
        Assert.False(thing.Active);
        zone.Reset();
        Assert.Equal((true, false), (thing.Active, zone.triggered));
    }

    [Theory]
    [InlineData("IconDisableTrigger", 1, false)]
    [InlineData("IconDisableTrigger", 3, true)]
    public void A_step_of_a_lesson_acts_in_its_chapters_only(string name, int chapter, bool hasLearned)
    {
        stage.Play($"Level{chapter}", chapter);
        stage.Mission.playerController!.shootLearned = true;
        // The name decides what the step does and must be set before the zone wakes, which Zone
        // sees to. The one named step is switched off at the start.
        TutorialTrigger zone = Zone<TutorialTrigger>(zone => zone.Node.Name = name);
        TutorialTrigger nameless = Zone<TutorialTrigger>(static zone => zone.Node.Name = "step");
        stage.Wait(0.1f);
        Assert.Equal((true, false), (zone.Node.Active, nameless.Node.Active));
        stage.Walk(place);
        // The zone goes away in both chapters, but the hero forgets how to shoot in chapter 1
        // alone.
        Assert.Equal((false, hasLearned), (zone.Node.Active, stage.Mission.playerController.shootLearned));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fallen_ceiling_tells_the_level(bool isResumed)
    {
        stage.Play("Level3", 3);
        Node[] ceiling = [new("whole"), new("left"), new("right")];
        foreach (Node piece in ceiling)
            piece.Active = false;
        int told = 0;
        // The array is read by position: the whole ceiling first, then its left and right piece.
        NarrativeObject zone = Zone<NarrativeObject>(zone => (zone.isFallingAnimationTrigger, zone.fallingCeilingObj) = (true, ceiling));
        zone.OnTriggerPublished += _ => told++;
        if (isResumed)
            zone.PerformNarration(resume: true);
        else
            stage.Walk(place);
        // On entry the whole ceiling shows first and the pieces follow later; a resumed narration
        // has the left piece there at once. Neither has told the level yet.
        Assert.Equal((true, isResumed, 0), (ceiling[0].Active, ceiling[1].Active, told));
        stage.Wait(1.5f);
        // Steps 20 aside, well out of a box 4 wide, and comes back: entering again must not tell
        // the level a second time.
        stage.Walk(place + new Vector2(20, 0));
        stage.Walk(place);
        stage.Wait(1.5f);
        Assert.Equal((true, 1), (ceiling[2].Active, told));
    }

    [Fact]
    public void Guards_come_through_the_next_doors_and_only_once()
    {
        stage.Play("Level2", 2);
        stage.Wait(1);
        // Moves the zone from the common place to the doors, at height 44; its box is 12 high, so
        // it still reaches the hero walking at 40.1.
        Zone<EnemySpawner>(static zone => (zone.Node.Place, zone.minEnemies, zone.maxEnemies) = (new(190, 44), 2, 3));
        for (int i = 0; i < 2; i++)
        {
            stage.Walk(new(205, 40.1f));
            stage.Walk(new(190, 40.1f));
            stage.Wait(0.5f);
            // Guards that came through the doors are told apart by skipRevive. Two must be there
            // after the first pass and still two after the second.
            Assert.Equal(2, stage.Mission.enemyController.enemiesList.Count(static guard => guard.skipRevive));
        }
    }

    /// <summary>
    /// Builds the node switched off, so that set has filled in the fields before the component
    /// first runs; then wakes it. The box is a trigger, 4 wide and 12 high, and set may still
    /// change name or place.
    /// </summary>
    private static T Zone<T>(Action<T> set) where T : Component, new()
    {
        var node = new Node("zone") { Place = place, Active = false };
        BoxCollider box = node.Add<BoxCollider>();
        (box.Size, box.Trigger) = (new(4, 12), true);
        T zone = node.Add<T>();
        set(zone);
        node.Active = true;
        return zone;
    }
}
