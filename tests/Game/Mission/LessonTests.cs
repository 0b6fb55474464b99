/*
 * Checks the lessons that dialogues give during the missions: when they appear, what they let the
 * hero do, and what is left of them after an answer, a death or a retry. A test plays a level,
 * sets weapons or combat flags, and then shows a dialogue by its number, walks into a trigger zone
 * or lets a guard shoot. The outcome is read from DialogueController.instance, the hero and
 * Lessons, which belong to the level in play, so Play has to come first. Where the moment is not
 * known beforehand, a loop waits in small steps up to a fixed count, and a condition that is never
 * met fails at a check instead of hanging.
 */
namespace Velbrand.Tests;

public sealed class LessonTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>A new dialogue between the others moves all that follow, and the lessons ask for them by number.</summary>
    [Fact]
    public void Each_step_of_a_lesson_is_in_the_script_and_lets_him_begin_before_it_ends()
    {
        // A dialogue number beyond the script gives null and counts as missing. So does a step
        // that would start after the last line: with AfterLine 2 a dialogue needs at least three
        // lines. The keys are collected so that a failure names the chapter and the dialogue.
        var missing = Lessons.steps
            .Where(static step => DialogueScript.Of($"L{step.Key.Chapter}").ElementAtOrDefault(step.Key.Dialogue) is not { } lines
                || lines.Length <= step.Value.AfterLine)
            .Select(static step => step.Key);
        Assert.Empty(missing);
    }

    [Fact]
    public void A_player_who_has_taken_the_pistol_of_the_lesson_learns_to_shoot()
    {
        stage.Play("Level1", 1);
        stage.Player.selectedArmories = [new() { objectCode = Constants.KNIFE }, new() { objectCode = Constants.GUN }];
        WeaponSlide bar = stage.Mission.mainDriver!.weaponSelectionScript!;
        // The bar is rebuilt from the selection set above it. The knife is then at index 0 and the
        // pistol at 1, which is the slot clicked below.
        bar.ResetWeaponsAfterCheckpoint();
        PlayerControl hero = stage.Mission.playerController!;
        (hero.IsPlayerInCombatMode, hero.shootLearned) = (true, false);
        DialogueController.instance!.DisplayDialogue(Lessons.TakePistolToShoot);
        stage.Wait(4);
        bar.OnClickedWeapon(1);
        stage.Wait(4);
        // The dialogue index has moved on from the text that asks for the pistol, so the choice of
        // weapon itself led to the next text.
        Assert.Equal((WeaponType.Gun, Lessons.ShootNow, true), (hero.weaponType, DialogueController.instance.currentDialogueIndex, hero.shootLearned));
    }

    [Fact]
    public void Whoever_dies_while_an_arc_shows_him_where_to_leap_can_walk_after_the_retry()
    {
        stage.Play("Level2", 2);
        PlayerControl hero = stage.Mission.playerController!;
        // The arc points thirty units to the right, the same way as the push, and still the push
        // must not move him while the arc is up.
        hero.DrawCurve(hero.Node.Position + new Vector3(30, 0, 0), 6, 30, combatGradient: false);
        Assert.False(Push());
        // Calls the part of a retry that resets the hero, without a death before it. The same push
        // then has to work again.
        hero.SetParametersAtCheckPoint();
        Assert.True(Push());

        bool Push()
        {
            // A push is a touch that begins and then goes on, so both states are sent before the
            // direction is read.
            foreach (TouchState touch in (TouchState[])[TouchState.Began, TouchState.Touching])
                hero.OnMoving(Vector2.UnitX, touch, Vector2.UnitX, JoyStickDirection.Right);
            return hero.GetMovementDirection().X > 0;
        }
    }

    /// <summary>He has stabbed every guard so far, and his first leap was too short for the pause in which shooting is explained.</summary>
    [Fact]
    public void Whoever_is_told_to_leap_again_may_shoot()
    {
        stage.Play("Level1", 1);
        PlayerControl hero = stage.Mission.playerController!;
        (hero.IsPlayerInCombatMode, hero.shootLearned) = (true, false);
        // No weapon is chosen and no shot is fired, so the permission has to come from showing
        // this text.
        DialogueController.instance!.DisplayDialogue(Lessons.LeapAgain);
        stage.Wait(4);
        Assert.True(hero.shootLearned);
    }

    [Fact]
    public void A_pistol_emptied_in_one_mission_is_full_when_the_lesson_of_the_next_hands_it_out()
    {
        stage.Play("Level1", 1);
        // The armoury belongs to the session and outlasts the second Play, which stands for the
        // next mission. The pistol enters it with no rounds left and eight used.
        ArmoryData owned = stage.Player.gameSession!.armoryData;
        owned.UnlockArmory(Constants.GUN);
        ArmoryModel pistol = owned.GetArmory(Constants.GUN)!;
        (pistol.ammoCount, pistol.usedAmmoCount) = (0, 8);
        stage.Play("Level1", 1);
        // Just the knife is selected, so the lesson has to add the pistol as well as fill it.
        stage.Player.selectedArmories = [new() { objectCode = Constants.KNIFE }];
        stage.Mission.playerController!.IsPlayerInCombatMode = true;
        DialogueController.instance!.DisplayDialogue(Lessons.TakePistolToShoot);
        stage.Wait(4);
        Assert.Contains(pistol, stage.Player.selectedArmories);
        // The expected number is read from the level data of the weapon, so a change of balance
        // does not break the test.
        Assert.Equal(stage.Manager.owDataHolder.GetArmoryLevelData(Constants.GUN)!.ammoUseLimit, pistol.ammoCount);
    }

    [Theory]
    [InlineData(-14, false, 1)]
    [InlineData(14, false, -1)]
    [InlineData(-14, true, -1)]
    public void A_player_found_before_the_first_fight_is_shown_how_to_dash_at_the_guard(float distance, bool aimsBackwards, float side)
    {
        stage.Play("Level1", 1);
        stage.Player.gameSession!.userInfo = new() { trajectroyReversed = aimsBackwards };
        stage.Wait(0.5f);
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList.Single(static guard => guard.id == 3);
        stage.Mission.playerController!.HasJumpBoots = true;
        // At -14 the hero stands left of the guard and the hand keeps its scale of 1; at 14 he
        // stands to the right and it is mirrored to -1. Reversed aiming turns the sign once more,
        // so -14 then gives -1.
        stage.Walk(new(guard.Node.Place.X + distance, guard.Node.Place.Y));
        guard.Shoot();
        Node hand = DialogueController.instance!.dashControl!;
        // The hand must still be hidden two seconds after the shot and be there after four, so it
        // does not cover the beginning of the fight.
        stage.Wait(2);
        Assert.False(hand.IsShown);
        stage.Wait(2);
        Assert.Equal((true, side), (hand.IsShown, hand.Scale.X));
    }

    [Fact]
    public void Whoever_turns_the_aim_round_while_he_learns_to_leap_sees_the_other_hand_and_then_the_arc()
    {
        stage.Play("Level1", 1);
        stage.Player.gameSession!.userInfo = new() { trajectroyReversed = true };
        stage.Wait(0.5f);
        PlayerControl hero = stage.Mission.playerController!;
        hero.HasJumpBoots = true;
        DialogueController lesson = DialogueController.instance!;
        // The lesson needs something to highlight, and not every zone has it, so the first zone
        // with a highlight is taken.
        lesson.ShowControlScreen(ControlScreen.jump, stage.World.FindAll<DialogueTrigger>().First(static zone => zone.jumpHighlight is not null).jumpHighlight);
        stage.Wait(0.5f);
        // The setting changes while the hand is already on the screen, and the hands have to swap
        // at once and not at the next lesson.
        stage.Manager.IsTrajectoryControlReversed = false;
        stage.Wait(0.1f);
        Assert.Equal((true, false), (lesson.jumpControl!.IsShown, lesson.jumpControlReversed!.IsShown));
        stage.Wait(5);
        // The arc comes after the hand, and changing the setting must not have stopped the lesson
        // on its way there.
        Assert.True(hero.JumpArc.Binds);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_does_nothing_for_long_is_reminded_of_leaps_only_where_he_can_leap(bool isInVent)
    {
        stage.Play("Level4", 4);
        stage.Wait(0.5f);
        PlayerControl hero = stage.Mission.playerController!;
        hero.HasJumpBoots = true;
        if (isInVent)
            hero.Do(new InVent(hero, hero.Node.Position));
        DialogueController talk = DialogueController.instance!;
        // Waits up to forty seconds, one at a time, and stops as soon as a reminder is up. The
        // hint to walk is due in both rows, the hint to leap just outside the vent.
        for (int second = 0; second < 40 && !talk.showingControls; second++)
            stage.Wait(1);
        Assert.Equal((true, !isInVent), (talk.moveIdleText!.IsShown, talk.jumpIdleText!.IsShown));

        // A fight takes the reminder away within a tenth of a second.
        hero.IsPlayerInCombatMode = true;
        stage.Wait(0.1f);
        Assert.False(talk.showingControls);
    }

    /// <summary>Short of it he falls into the cellar, or stands where he was.</summary>
    [Theory]
    [InlineData(140, 10, true)]
    [InlineData(155, 10, true)]
    [InlineData(110, 40, true)]
    [InlineData(147, 40, false)]
    [InlineData(168, 40, false)]
    public void The_first_leap_is_taught_until_he_is_across(float x, float y, bool isTaughtAgain)
    {
        stage.Play("Level1", 1);
        stage.Wait(0.5f);
        // The text that opens the chapter is closed first. Each later dismissal serves the same
        // end: what is displayed at the last line can then come from the second visit to the zone
        // alone.
        DialogueController.instance!.DismissDialogue(false);
        DialogueTrigger zone = stage.World.FindAll<DialogueTrigger>().Single(static zone => zone.showJumpTutorial);
        stage.Walk(zone.Node.Place);
        DialogueController.instance.DismissDialogue(false);
        zone.DisplayJumpTutorial();
        // Sets him where the leap is to have ended. Position and height both count: (147, 40) is
        // across, while (155, 10) is further on but down in the cellar, and (110, 40) is high
        // enough but too far back.
        stage.Walk(new(x, y));
        // Reports the end of a leap that was never flown, so the place he was set to is judged as
        // the landing.
        stage.Mission.playerController!.TellJumpEnd();
        DialogueController.instance.DismissControlScreen();
        DialogueController.instance.DismissDialogue(false);
        stage.Walk(zone.Node.Place);
        Assert.Equal(isTaughtAgain, DialogueController.instance.displaying);
    }

    /// <summary>The hand would cover the hero until he has landed. Where it teaches, an aim that leads into the hole must not start a leap.</summary>
    [Theory]
    [InlineData("Level4", 4, false)]
    [InlineData("Level1", 1, true)]
    public void Whoever_aims_is_no_longer_shown_how(string level, int chapter, bool isLesson)
    {
        stage.Play(level, chapter);
        stage.Wait(0.5f);
        PlayerControl hero = stage.Mission.playerController!;
        hero.HasJumpBoots = true;
        DialogueController talk = DialogueController.instance!;
        // The lesson shows the screen for leaping, the other row the one for both controls. A
        // level without a dialogue zone passes null as the highlight.
        talk.ShowControlScreen(isLesson ? ControlScreen.jump : ControlScreen.both, stage.World.FindFirst<DialogueTrigger>()?.Node);
        stage.Wait(0.5f);
        Assert.True(talk.showingControls);
        Vector2 size = stage.World.Screen.Size;
        // The touch points are shares of the screen size, so the drag has the same shape on any
        // screen: a tenth of the width and a fifth of the height.
        stage.World.Touches.Down(1, size * new Vector2(0.6f, 0.5f));
        stage.Wait(0.1f);
        stage.World.Touches.Move(1, size * new Vector2(0.7f, 0.7f));
        stage.Wait(0.2f);
        // The finger is still down here. The help has to go while he aims and not when he lets go,
        // and the arc binds him in the lesson but not in ordinary play.
        Assert.Equal((false, isLesson), (talk.showingControls, hero.JumpArc.Binds));
    }

    [Fact]
    public void Whoever_hides_until_a_guard_has_passed_is_not_told_to_walk_on()
    {
        stage.Play("Level4", 4);
        stage.Wait(0.5f);
        PlayerControl hero = stage.Mission.playerController!;
        // The nearest spot is used, and the hero is moved onto it directly, because the distance
        // to it has no part in the test.
        PlayerHider spot = stage.World.FindAll<PlayerHider>().MinBy(place => Vector2.Distance(place.Node.Place, hero.Node.Place))!;
        hero.rigidBody.MoveTo(spot.Node.Place);
        stage.Wait(0.1f);
        spot.HandleButtonClick(null);
        // Forty seconds is as long as the reminder test waits at most. He is checked to be still
        // hidden each time, as silence would prove little if he had come out.
        for (int second = 0; second < 40; second++)
        {
            stage.Wait(1);
            Assert.Equal((true, false), (hero.IsPlayerHidden, DialogueController.instance!.showingControls));
        }
    }

    /// <summary>A leap can pass over the zone of the text that usually comes just before.</summary>
    [Theory]
    [InlineData(8)]
    [InlineData(16)]
    public void The_first_opponent_explains_how_a_fight_works_whatever_was_said_before(int said)
    {
        stage.Play("Level1", 1);
        stage.Wait(0.5f);
        // Single throws unless exactly one guard fits, so a change in the level that makes the
        // first opponent ambiguous shows up here.
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList.Single(Lessons.IsFirstOpponent);
        stage.Mission.playerController!.HasJumpBoots = true;
        DialogueController lesson = DialogueController.instance!;
        lesson.DisplayDialogue(said);
        stage.Wait(0.5f);
        // The earlier text is closed before the fight, so the one displayed at the end was brought
        // up by the guard.
        lesson.DismissDialogue(false);
        stage.Walk(new(guard.Node.Place.X - 14, guard.Node.Place.Y));
        guard.Shoot();
        stage.Wait(1);
        Assert.Equal((true, Lessons.Turns), (lesson.displaying, lesson.currentDialogueIndex));
    }

    [Fact]
    public void No_tap_goes_on_from_a_text_that_asks_for_the_shoe_knife()
    {
        stage.Play("Level1", 1);
        DialogueController lesson = DialogueController.instance!;
        lesson.DisplayDialogue(Lessons.ShoeKnife, enableTrajectory: true);
        stage.Wait(1);
        // One second in, the dialogue can still be carried on. After twelve more it is still
        // displayed, but there is no way on, so the player has to answer by taking the weapon.
        Assert.NotNull(lesson.WayOn);
        stage.Wait(12);
        Assert.Equal((true, null), (lesson.displaying, lesson.WayOn));
    }

    /// <summary>Whoever plays the chapter again may come to this lesson with another weapon than the new player.</summary>
    [Theory]
    [InlineData(Constants.KNIFE)]
    [InlineData(Constants.GUN)]
    public void A_player_who_is_to_take_the_shoe_knife_can_do_so_whatever_the_hero_holds(string inHand)
    {
        stage.Play("Level1", 1);
        stage.Player.selectedArmories =
            [new() { objectCode = Constants.KNIFE }, new() { objectCode = Constants.SHOE_KNIFE }, new() { objectCode = Constants.GUN }];
        PlayerControl hero = stage.Mission.playerController!;
        WeaponSlide bar = stage.Mission.mainDriver!.weaponSelectionScript!;
        bar.ResetWeaponsAfterCheckpoint();
        // The weapon is put in his hand after the bar has been rebuilt, as the rebuild could
        // otherwise change it.
        bar.EquipWeapon(inHand);
        DialogueController.instance!.DisplayDialogue(Lessons.ShoeKnife, enableTrajectory: true);
        // Waits at most 1000 times 0.02, that is twenty seconds, for the arrow. The pattern treats
        // an arrow that does not exist yet like a hidden one.
        for (int i = 0; i < 1000 && bar.weaponTutorialArrow is not { IsShown: true }; i++)
            stage.Wait(0.02f);
        // The slot is found by the weapon in it and not by its position, and hidden items are
        // searched too, so the order of the slots does not matter.
        stage.Tap(bar.weaponSlots.Single(static slot => slot.Node.GetBelow<WeaponItem>(hidden: true) is { objectCode: Constants.SHOE_KNIFE }));
        // Having the weapon in hand is half of it; the lesson must also have stopped asking for
        // it.
        Assert.Equal((WeaponType.ShoeKnife, false), (hero.weaponType, hero.Taught.TakesShoeKnife));
    }

    /// <summary>The first fight gives the player a turn; the target on the terrace only a weapon, and no fight.</summary>
    [Theory]
    [InlineData(Lessons.Leap, true)]
    [InlineData(Lessons.Shoot, false)]
    public void The_stick_is_seen_again_after_a_lesson_that_hides_it(int dialogue, bool isFight)
    {
        stage.Play("Level1", 1);
        stage.SendGuardsAway();
        stage.Mission.playerController!.IsPlayerInCombatMode = isFight;
        DialogueController lesson = DialogueController.instance!;
        CanvasGroup stick = stage.Mission.JoyStickController!.canvasGroup!;
        lesson.DisplayDialogue(dialogue, disableHUD: true);
        for (int i = 0; i < 1000 && stick.Alpha > 0; i++)
            stage.Wait(0.02f);
        // Once the stick has faded out, a little more time passes before the check, so a stick
        // that came straight back would be noticed.
        stage.Wait(0.1f);
        Assert.Equal(0, stick.Alpha);

        lesson.DismissDialogue(false);
        // Both rows end without a fight, so the stick is judged under the same conditions. Any
        // value above zero will do, as it may still be fading in.
        stage.Mission.playerController.IsPlayerInCombatMode = false;
        stage.Wait(0.1f);
        Assert.True(stick.Alpha > 0);
    }

    /// <summary>The text says "Tap the guard", not "Tap the icon above him".</summary>
    [Theory]
    [InlineData(false, 0.04f)]
    [InlineData(false, 0.35f)]
    [InlineData(true, 0.04f)]
    public void Whoever_shoots_the_guard_of_the_lesson_has_done_it(bool tapsIcon, float seconds)
    {
        EnemyPatrol guard = LearnToShoot(266);
        DialogueController lesson = DialogueController.instance!;
        // Either the icon itself or a point four units above the guard's place, which is a tap on
        // him and not on the icon.
        Vector2 target = tapsIcon ? guard.shootButton!.Node.Place : guard.Node.Place + new Vector2(0, 4);
        // The rows press for 0.04 or 0.35 seconds, so a finger that rests a little longer on the
        // guard counts as a tap as well.
        stage.Tap(stage.Mission.mainDriver!.mainCamera!.ToScreen(target), seconds);
        for (int i = 0; i < 1000 && !guard.attackedByGun; i++)
            stage.Wait(0.02f);
        // The hit and the end of the text are compared together, because a shot that left the
        // lesson open would hold the player up.
        Assert.Equal((true, false), (guard.attackedByGun, lesson.displaying));
    }

    /// <summary>A short leap from the door ends at the curtain.</summary>
    [Fact]
    public void Told_to_shoot_whoever_presses_the_button_before_a_curtain_shoots()
    {
        EnemyPatrol guard = LearnToShoot(272);
        // Uses the action button and not a tap on the guard. A hiding spot is within reach here
        // too, and if the button chose it the guard would not be hit within the four seconds
        // below.
        stage.Mission.singleActionController!.performAction();
        for (int i = 0; i < 200 && !guard.attackedByGun; i++)
            stage.Wait(0.02f);
        Assert.True(guard.attackedByGun);
    }

    [Theory]
    [InlineData(Constants.GUN, Lessons.TakePistolToShoot, 0, false)]
    [InlineData(Constants.GUN, Lessons.TakePistolToShoot, 1, true)]
    [InlineData(Constants.SHOE_KNIFE, Lessons.ShoeKnife, 0, false)]
    [InlineData(Constants.SHOE_KNIFE, Lessons.ShoeKnife, 1, true)]
    public void Nobody_is_told_to_use_an_empty_weapon(string weapon, int dialogue, int ammo, bool isTold)
    {
        stage.Play("Level1", 1);
        // The knife is there in all rows, so the rows of a weapon differ just in its rounds: with
        // 0 the zone stays silent, with 1 it speaks.
        stage.Player.selectedArmories = [new() { objectCode = Constants.KNIFE, ammoCount = 1 }, new() { objectCode = weapon, ammoCount = ammo }];
        stage.Wait(0.5f);
        DialogueController.instance!.DismissDialogue(false);
        // The zone is found by the dialogue it starts. Walking into it is the trigger, so the text
        // is not shown by a direct call.
        stage.Walk(stage.World.FindAll<DialogueTrigger>().Single(zone => zone.dialogueIndex == dialogue).Node.Place);
        Assert.Equal(isTold, DialogueController.instance.displaying);
    }

    [Fact]
    public void After_a_retry_the_lesson_about_hits_knows_nothing_of_those_before()
    {
        stage.Play("Level2", 2);
        PlayerControl hero = stage.Mission.playerController!;
        hero.CheckAndDie(new(10));
        // The life is read after the first hit, so the second one takes exactly what is left.
        hero.CheckAndDie(new(hero.GetPlayerLifes()));
        stage.Wait(1);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(0.1f);
        // The hero fetched before his death is used again after the retry, so the test counts on
        // the same controller living on. The step is armed by hand, and the verdict must come out
        // as if he had not been hit.
        hero.showDamageStep = true;
        hero.FightLesson.ShowDamageStep();
        stage.Wait(0.5f);
        Assert.Equal(Lessons.NoDamageTaken, DialogueController.instance!.currentDialogueIndex);
    }

    [Fact]
    public void Whoever_was_hurt_before_the_lesson_about_hits_and_leaps_clear_in_it_hears_that_he_did()
    {
        stage.Play("Level2", 2);
        stage.Wait(1);
        PlayerControl hero = stage.Mission.playerController!;
        // The hit comes before the guard aims, that is before the lesson begins, and so must not
        // count against him when the lesson judges him.
        hero.CheckAndDie(new(10));
        Lessons.GuardAims(stage.Mission.enemyController.enemiesList.Find(Lessons.IsMarksman)!, hero);
        hero.showDamageStep = true;
        hero.FightLesson.ShowDamageStep();
        stage.Wait(0.5f);
        Assert.Equal(Lessons.NoDamageTaken, DialogueController.instance!.currentDialogueIndex);
    }

    /// <summary>Two guards of the last fight in chapter 1, and two of the three who show what a hit costs in chapter 2.</summary>
    [Theory]
    [InlineData(1, new[] { 2, 6 }, Lessons.AllAreDown, 5)]
    [InlineData(2, new[] { 8, 9 }, Lessons.OneIsLeft, 7)]
    public void What_is_said_at_the_end_of_a_fight_is_not_said_again_when_others_die(int chapter, int[] fight, int said, int other)
    {
        stage.Play($"Level{chapter}", chapter);
        stage.Wait(1);
        DialogueController talk = DialogueController.instance!;
        foreach (int guard in fight)
            Kill(guard);
        Assert.Equal((true, said), (talk.displaying, talk.currentDialogueIndex));
        // The closing words are dismissed, so that anything displayed after the next death would
        // have to be new.
        talk.DismissDialogue(false);
        Kill(other);
        Assert.False(talk.displaying);

        // The guard is looked up by his id when he is to die, and Single throws if the id is
        // missing or used twice. The wait lets one death take effect before the next.
        void Kill(int id)
        {
            stage.Mission.enemyController.enemiesList.Single(guard => guard.id == id).Die(default);
            stage.Wait(0.1f);
        }
    }

    /// <summary>Chapter 2: the last guard falls while the player still reads what a fight teaches.</summary>
    [Fact]
    public void A_lesson_read_after_the_fight_shows_no_clock()
    {
        stage.Play("Level2", 2);
        PlayerControl hero = stage.Mission.playerController!;
        // The right-hand assignment runs first, so the clock is already allowed when the fight
        // begins.
        hero.IsPlayerInCombatMode = hero.enableCombatTimer = true;
        DialogueController.instance!.DisplayDialogue(Lessons.NoDamageTaken);
        // The fight ends while the text is still up and nobody dismisses it. In the ten seconds
        // after that the dialogue may run on, but it must not bring the clock panel back.
        hero.IsPlayerInCombatMode = false;
        stage.Wait(10);
        Assert.False(stage.Mission.mainDriver!.CombatTimerPanel.Active);
    }

    /// <summary>Chapter 2: the marksman is near enough for the knife, although the text speaks of jumps.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lesson_under_fire_is_over_when_the_hero_strikes_or_his_time_is_up(bool strikes)
    {
        stage.Play("Level2", 2);
        stage.Wait(1);
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList.Single(static guard => guard.id == 14);
        // Six units from the guard is close enough for an action to be offered, which the loop
        // below also waits for.
        stage.Walk(new(guard.Node.Place.X + 6, guard.Node.Place.Y));
        guard.Shoot();
        PlayerControl hero = stage.Mission.playerController!;
        SingleActionController button = stage.Mission.singleActionController!;
        // The clock runs again as soon as the text has been read.
        for (int i = 0; i < 1000 && !(Lessons.IsUnderFire && hero.enableCombatTimer && button.CurrentClickableObject is not null); i++)
            stage.Wait(0.02f);
        Assert.True(Lessons.IsUnderFire);
        if (strikes)
            stage.Tap(button.Node.Area!);
        // A stroke has to end the lesson almost at once. Otherwise the wait is the time still left
        // on the hero's clock plus one second, worked out before the wait starts.
        stage.Wait(strikes ? 0.1f : hero.counter + 1);
        Assert.False(Lessons.IsUnderFire);
    }

    /// <summary>Chapter 2 played again: the hero has a grenade, or the marksman stands on an old mine.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lesson_under_fire_is_over_when_a_grenade_flies_or_nobody_is_left_who_aims(bool throws)
    {
        stage.Play("Level2", 2);
        stage.Wait(1);
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList.Single(static guard => guard.id == 14);
        // Twenty units away, so the answer here is a throw or the death of the marksmen and not a
        // stroke.
        stage.Walk(new(guard.Node.Place.X - 20, guard.Node.Place.Y));
        guard.Shoot();
        PlayerControl hero = stage.Mission.playerController!;
        for (int i = 0; i < 1000 && !(Lessons.IsUnderFire && hero.enableCombatTimer); i++)
            stage.Wait(0.02f);
        Assert.True(Lessons.IsUnderFire);
        // A throw is aimed at the guard's place on the screen. In the other row all marksmen die
        // and not just guard 14, since one who is left could still aim.
        if (throws)
            hero.CheckAndPlaceGranade(stage.Mission.mainDriver!.mainCamera!.ToScreen(guard.Node.Place));
        else
            foreach (EnemyPatrol marksman in stage.Mission.enemyController.enemiesList.Where(Lessons.IsMarksman))
                marksman.Die(default);
        // A tenth of a second after the throw is enough, so throwing counts as the answer. When
        // nobody is left to aim, the lesson gets up to three seconds to notice.
        stage.Wait(throws ? 0.1f : 3);
        Assert.False(Lessons.IsUnderFire);
    }

    /// <summary>The text speaks of jumps, and hides health, clock and pause until the player has answered.</summary>
    [Fact]
    public void A_shot_answers_the_last_practice_of_chapter_1_too()
    {
        stage.Play("Level1", 1);
        stage.Player.selectedArmories = [new() { objectCode = Constants.KNIFE }, new() { objectCode = Constants.GUN }];
        WeaponSlide bar = stage.Mission.mainDriver!.weaponSelectionScript!;
        bar.ResetWeaponsAfterCheckpoint();
        bar.EquipWeapon(Constants.GUN);
        stage.Wait(1);
        PlayerControl hero = stage.Mission.playerController!;
        // He must already know how to shoot and have his boots, as a player would at this point of
        // the chapter.
        hero.HasJumpBoots = hero.shootLearned = true;
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList.Single(static guard => guard.id == 2);
        stage.Walk(new(guard.Node.Place.X - 16, guard.Node.Place.Y));
        guard.Shoot();
        DialogueController lesson = DialogueController.instance!;
        // Both the clock and the icon are awaited: the text has then been read, and there is
        // something to tap.
        for (int i = 0; i < 1000 && !(hero.enableCombatTimer && guard.shootButton!.Node.IsShown); i++)
            stage.Wait(0.02f);
        // Makes sure that this is the practice and that the display is hidden, without which its
        // return after the shot would prove nothing.
        Assert.Equal((Lessons.Practice, false), (lesson.currentDialogueIndex, lesson.isHUDActive));
        stage.Tap(stage.Mission.mainDriver!.mainCamera!.ToScreen(guard.shootButton!.Node.Place));
        stage.Wait(0.1f);
        Assert.True(lesson.isHUDActive);
    }

    /// <summary>Chapter 2: the hero dies while the player still reads what the first marksman teaches.</summary>
    [Fact]
    public void A_player_who_dies_during_a_lesson_has_turns_with_a_clock_after_the_retry()
    {
        stage.Play("Level2", 2);
        stage.Wait(1);
        PlayerControl hero = stage.Mission.playerController!;
        // The lesson switches the clock off, which the next line confirms. He then dies without
        // the lesson having come to its end.
        Lessons.GuardAims(stage.Mission.enemyController.enemiesList.Single(static guard => guard.id == 8), hero);
        Assert.False(hero.enableCombatTimer);
        hero.CheckAndDie(new(hero.GetPlayerLifes()));
        stage.Wait(1);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        // Checked with no wait after the retry, so creating the player has to switch the clock on
        // again itself.
        Assert.True(hero.enableCombatTimer);
    }

    /// <summary>The camera follows an aim, and a window can be turned in the middle of the lesson.</summary>
    [Fact]
    public void The_sign_that_judges_a_leap_stays_at_the_arc_of_the_lesson()
    {
        stage.Play("Level1", 1);
        stage.Wait(0.5f);
        PlayerControl hero = stage.Mission.playerController!;
        hero.HasJumpBoots = true;
        hero.JumpArc.Draw(hero.Node.Position + new Vector3(20, 0, 0), 14, 30, inFight: false);
        // The middle is kept as a place in the world and turned into a screen point at the end,
        // when the camera has moved. The same statement makes the window upright, and size takes
        // the new value.
        Vector2 middle = hero.trajectory!.tutorialMiddle, size = stage.World.Screen.Size = new(720, 1280);
        stage.Wait(1);
        // On this screen the finger goes from (432, 640) to (504, 896), and it stays down, so the
        // sign is judged during the aim.
        stage.World.Touches.Down(1, size * new Vector2(0.6f, 0.5f));
        stage.Wait(0.1f);
        stage.World.Touches.Move(1, size * new Vector2(0.7f, 0.7f));
        stage.Wait(1);
        Area sign = stage.Mission.mainDriver!.trajectoryTutorialCheck!.Node.Area!;
        Assert.True(sign.Node.IsShown);
        // Up to 60 units on the screen are allowed between the sign and the arc, as it belongs
        // beside the arc and not exactly on its middle.
        Assert.InRange(Vector2.Distance(sign.ScreenMiddle, stage.Mission.mainDriver.mainCamera!.ToScreen(middle)), 0, 60);
    }

    [Fact]
    public void While_he_may_only_leap_along_the_arc_the_stick_does_not_pretend_to_move_him()
    {
        stage.Play("Level1", 1);
        stage.Wait(0.5f);
        PlayerControl hero = stage.Mission.playerController!;
        hero.HasJumpBoots = true;
        hero.JumpArc.Draw(hero.Node.Position + new Vector3(20, 0, 0), 14, 30, inFight: false);
        // A whole aim is begun, held and let go, and the next check shows that it did not free him
        // from the arc.
        hero.trajectory!.OnDragging(default, default, TouchState.Began);
        hero.trajectory.OnDragging(new(0, -1000), new(200, -300), TouchState.Touching);
        hero.trajectory.OnDragging(new(0, -1000), new(200, -300), TouchState.Ended);
        Assert.True(hero.JumpArc.Binds);
        // The stick gets a real push to the right. As the hero cannot follow it, it must stay
        // invisible.
        stage.Mission.JoyStickController!.OnMoving(Vector2.UnitX, TouchState.Touching, default, JoyStickDirection.Right);
        Assert.False(stage.Mission.JoyStickController.IsVisible);
    }

    /// <summary>Chapter 1: the hero stands at x with his pistol, and is told to shoot the guard.</summary>
    private EnemyPatrol LearnToShoot(float x)
    {
        stage.Play("Level1", 1);
        // The pistol is his sole weapon and has eight rounds, so the lesson cannot meet an empty
        // one. The bar is rebuilt afterwards to take it up.
        stage.Player.selectedArmories = [new() { objectCode = Constants.GUN, ammoCount = 8 }];
        stage.Mission.mainDriver!.weaponSelectionScript!.ResetWeaponsAfterCheckpoint();
        stage.Wait(0.5f);
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList.Single(Lessons.IsTarget);
        stage.ReleaseHero();
        stage.Walk(new(x, guard.Node.Place.Y));
        // Puts the camera in place at once, as callers turn world places into screen points for
        // their taps.
        stage.Mission.cameraController!.Snap();
        DialogueController.instance!.DisplayDialogue(Lessons.ShootNow, disableHUD: true);
        // Waits up to twenty seconds until he may shoot and the icon is shown. The guard is
        // returned even if that never happens, and the caller's check on the hit then fails.
        for (int i = 0; i < 1000 && !(stage.Mission.playerController!.shootLearned && guard.shootButton!.Node.IsShown); i++)
            stage.Wait(0.02f);
        return guard;
    }
}
