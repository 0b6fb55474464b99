/*
 * Compares pictures of a whole level, taken as LevelState, around the two ways back into a
 * mission: a retry in the same run and a resumption after a restart. ChangeEverything first alters
 * what it finds through Change, one case per kind of thing, so that there is much to take back or
 * to keep. The other tests follow single guards and one crate through a retry. There TakeSnapshot
 * has to come before the changes, as CreateNewPlayerFromCheckPoint returns to it.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

/// <summary>A retry finds every thing of every level as it was, a resumed mission as it was left.</summary>
public sealed class RememberedThingsTests : IDisposable
{
    /// <summary>A crate is only recorded where the hero lets go of it, which does not happen here.</summary>
    private static readonly string[] differ = ["/crate", "/pot", "/jar", "/vase", "finished"];

    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Asked for anew each time, because a restart loads another level object.
    /// </summary>
    private Node Layout => stage.Mission.missionBaseLoader!.levelObject!;

    [Theory]
    [MemberData(nameof(LevelAssemblyTests.Layouts), MemberType = typeof(LevelAssemblyTests))]
    public void A_retry_takes_back_whatever_changed(string name)
    {
        stage.Play(name, stage.World.Resources.Load<LevelTable>(name)!.Chapter);
        stage.SendGuardsAway();
        stage.Mission.TakeSnapshot();
        // The next one would begin a new list.
        foreach (MissionCheckPoint checkpoint in Layout.GetAllBelow<MissionCheckPoint>(hidden: true))
            checkpoint.finished = true;
        stage.Wait(1);
        LevelState atCheckpoint = new(Layout);
        // For about nine seconds nobody acts. What differs from the first picture all by itself is
        // overlooked in the later comparison.
        for (int i = 0; i < 15; i++)
        {
            stage.Wait(0.6f);
            atCheckpoint.Overlook(atCheckpoint, new(Layout));
        }

        ChangeEverything();
        // Guards against an empty test: if hardly anything had changed, the retry would have
        // nothing to take back.
        Assert.True(atCheckpoint.ChangesUntil(new(Layout)).Length > 50);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(4);

        // The helicopter hunts the hero wherever he lives again.
        AssertNone([.. atCheckpoint.ChangesUntil(new(Layout)).Where(static change => !change.Contains("CMP_Chopper"))]);
    }

    [Theory]
    [MemberData(nameof(LevelAssemblyTests.Layouts), MemberType = typeof(LevelAssemblyTests))]
    public void A_resumed_mission_finds_everything_as_it_was_left(string name)
    {
        int chapter = stage.World.Resources.Load<LevelTable>(name)!.Chapter;
        stage.Play(name, chapter);
        stage.SendGuardsAway();
        List<MissionCheckPoint> checkpoints = Layout.GetAllBelow<MissionCheckPoint>(hidden: true);
        // No checkpoint may save while ChangeEverything leads the hero through the level.
        // Afterwards only the first is opened again, so that it saves with the changes made.
        foreach (MissionCheckPoint checkpoint in checkpoints)
            checkpoint.finished = true;
        ChangeEverything();
        checkpoints[0].finished = false;
        checkpoints[0].Node.Active = true;
        stage.Walk(checkpoints[0].Node.Place);
        Assert.True(checkpoints[0].finished);
        stage.Wait(4);
        LevelState left = new(Layout);
        string[] open = OpenDoors();

        // From here only the files are left, so what is found again must have been saved.
        stage.Restart();
        stage.Play(name, chapter, isResumed: true);
        stage.SendGuardsAway();
        stage.Wait(4);
        LevelState found = new(Layout);
        for (int i = 0; i < 15; i++)
        {
            stage.Wait(0.6f);
            // The resumed mission is compared with itself, to learn what moves without help.
            // Comparing with the old picture would overlook the very losses that are sought.
            left.Overlook(found, new(Layout));
        }
        AssertNone([.. left.LossesUntil(found).Where(static change => !Array.Exists(differ, change.Contains))]);
        // Locks are compared apart, by the paths of the open doors in the order of the layout.
        Assert.Equal(open, OpenDoors());
    }

    /// <summary>The hero has opened a door before he killed the guard behind it.</summary>
    [Fact]
    public void A_guard_who_lives_again_looks_no_farther_than_his_door()
    {
        stage.Play("Level3", 3);
        stage.Wait(1);
        stage.Mission.TakeSnapshot();
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList.Single(static guard => guard.id == 5);
        // Taken while the door is shut. Opening it lets the guard look farther, and he dies in
        // that state, so the retry must bring back the old width along with his life.
        float room = guard.roomWidth;
        stage.World.FindAll<TwoPanelDoor>().Single(static door => door.Node.Name == "d_pack").openDoorOnDelay();
        stage.Wait(1);
        guard.Die(default);
        stage.Wait(3);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal(room, guard.roomWidth);
    }

    /// <summary>The hero has kicked him with the shoe knife, and an explosion has alarmed him.</summary>
    [Fact]
    public void A_guard_aims_as_well_as_before_and_searches_no_longer()
    {
        stage.Play("Level3", 3);
        stage.Wait(1);
        stage.Mission.TakeSnapshot();
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList[0];
        guard.SetMissTargetProperties(true);
        guard.propertiesComponent.searchTimerFactor = 1.5f;
        Assert.True(guard.propertiesComponent.shootMissPrecision > 0);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        Assert.Equal((0, 1), (guard.propertiesComponent.shootMissPrecision, guard.propertiesComponent.searchTimerFactor));
    }

    /// <summary>He has not died in a fight: he fell into acid, or the base blew up.</summary>
    /// <param name="state">Null: he had just stunned the guard.</param>
    [Theory]
    [InlineData(EnemyState.Search), InlineData(EnemyState.Alert), InlineData(EnemyState.Collapse), InlineData(null)]
    public void Nobody_looks_for_a_hero_who_lives_again_elsewhere(EnemyState? state)
    {
        stage.Play("Level9", 9);
        stage.Wait(1);
        stage.Mission.TakeSnapshot();
        EnemyPatrol guard = stage.Mission.enemyController.enemiesList.Find(static guard => guard.id == 5)!;
        Vector2 before = stage.Hero.Place;
        stage.Walk(new(guard.Node.Place.X - 12, 71));
        guard.playerDetected = true;
        if (state is { } what)
            guard.SetEnemyState(what);
        else
            guard.SetStunnedProperties(true);
        stage.Wait(0.1f);
        stage.Mission.LevelFailed(null);
        // The hero is to live again where he began, away from the guard, who could otherwise find
        // him anew and blur whether the old alarm was cleared.
        stage.Player.levelSession.place = before;
        stage.Mission.CreateNewPlayerFromCheckPoint();
        stage.Wait(3);
        Assert.Equal((EnemyState.NormalWalk, false, false), (guard.currentState, guard.isEnemyStunned, stage.Mission.mainDriver!.SearchModeAlertPanel.Active));
    }

    /// <summary>A guard who searched the hall went through the crate, or stopped inside it, where no shot reached him.</summary>
    [Fact]
    public void Guards_walk_up_to_the_crate_that_a_crane_has_lowered_and_after_a_retry_as_far_as_before()
    {
        stage.Play("Level4", 4);
        stage.Wait(2);
        stage.Mission.TakeSnapshot();
        EnemyPatrol[] guards = [.. stage.Mission.enemyController.enemiesList.Where(static guard => guard.id is 11 or 12)];
        (Vector3, Vector3)[] ways = Ways();
        CraneAnimationEventDispatcher crane = stage.World.FindFirst<CraneAnimationEventDispatcher>()!;
        MovingBox crate = crane.movingBox!;
        float height = crate.Node.Place.Y;
        guards[1].Do(new Searching(guards[1], isAfterBody: false));
        // He searches 5 to the right of the crate, too close to it. With the crate at x 100 he
        // stands at 105; once it is down, both guards and the left ends of their patrols must be
        // beyond 106.
        guards[1].Node.Place = new Vector2(crate.Node.Place.X + 5, guards[1].Node.Place.Y);
        crane.EnableAnimator();
        stage.Wait(4);
        Assert.True(crate.isActive);
        Assert.All(guards, guard => Assert.True(MathF.Min(guard.Node.Place.X, guard.patrolLeftEndPosition.X) > crate.Node.Place.X + 6));
        guards[0].Die(default);
        stage.Wait(1);
        // The crane was started directly, so the trigger is noted here by hand for the retry to
        // set back.
        stage.Mission.NoteForRevive(stage.World.FindFirst<CameraPanTrigger>()!);
        stage.Mission.CreateNewPlayerFromCheckPoint();
        // Checked before another frame runs: the ways must be right at once, while the crate gets
        // a second to return to its height.
        Assert.Equal(ways, Ways());
        stage.Wait(1);
        Assert.Equal(height, crate.Node.Place.Y, 0.01f);

        (Vector3, Vector3)[] Ways() => [.. guards.Select(static guard => (guard.leftPatrolEndPosition, guard.rightPatrolEndPosition))];
    }

    private string[] OpenDoors() =>
        [.. Layout.GetAllBelow<TwoPanelDoor>(hidden: true).Where(static door => !door.isDoorLocked).Select(static door => door.Node.Path)];

    /// <summary>
    /// The differences become the message, one per line, so a failure names the things concerned.
    /// </summary>
    private static void AssertNone(string[] differences) => Assert.True(differences.Length == 0, string.Join('\n', differences));

    private void ChangeEverything()
    {
        // The list is gathered before the first change, so a thing that only appears through a
        // change is not visited.
        foreach (IRemembered thing in Layout.GetAllBelow<IRemembered>())
        {
            Change(thing);
            stage.Wait(0.04f);
            // The change may have won or lost the mission.
            stage.Mission.missionCompleted = false;
        }
        stage.Wait(3);
    }

    /// <summary>
    /// The order of the cases matters: an active MovingBox has to be caught before the later case
    /// that leaves boxes alone. A new kind of IRemembered needs a case of its own, or the tests of
    /// the layouts that contain it fail with its name.
    /// </summary>
    private void Change(IRemembered thing)
    {
        switch (thing)
        {
            case TwoPanelDoor door:
                // The first tap pays.
                door.keyRecieved = door.flashkeyRecieved = door.retinakeyRecieved = door.docKeyRecieved = true;
                door.TriggerDoor(null);
                door.TransitionState(true, 0, false);
                break;
            case DarkRoomBehaviour room:
                room.RevealRoom();
                break;
            case CCCameraController camera:
                camera.CheckAndDie(9999);
                break;
            case DefenceGun gun:
                gun.CheckAndDie(9999);
                break;
            case GlassScattering glass:
                glass.TentativeCollisionCheck(1);
                break;
            case ShootableProp prop:
                prop.OnPropShot();
                break;
            case BarrelGroup barrel:
                barrel.StartExplosion(0);
                break;
            // The pot is lifted by 3 and broken without the hero, then noted by hand for the
            // retry.
            case Swingable pot:
                pot.Node.Position += new Vector3(0, 3, 0);
                pot.Explode();
                stage.Mission.NoteForRevive(pot);
                break;
            case LaserDoor curtain:
                curtain.TriggerDoor(curtain.Node);
                break;
            case SecurityRoom computer:
                computer.DisableLock();
                computer.OnHackAnimCompleted(computer.Node);
                if (computer.showCutSceneOnHack)
                    computer.CutSceneDismissed(null);
                break;
            case CollectibleSafe safe:
                safe.HandleCallback();
                break;
            // The hero never lets go of the crate, so its new place, 2 farther on, is not
            // recorded. A retry still has to undo it, while the resumed mission is excused through
            // differ.
            case MovingBox { isActive: true } crate:
                crate.EnableMovingBoxMode(true, false);
                crate.Node.Position += new Vector3(2, 0, 0);
                break;
            // Zones work by touch, so the hero walks into the middle of the box, and a dialogue
            // that starts there is closed. MissionAchieved, MissionCheckPoint and ElevatorStop are
            // left out and fall to the next case, which does nothing.
            case Component { Node.Layer: var layer } zone and not (MissionAchieved or MissionCheckPoint or ElevatorStop) when layer == Layers.Trigger && zone.Node.Get<BoxCollider>() is { } box:
                stage.Walk(box.Bounds.Centre);
                DialogueController.instance!.DismissDialogue(false);
                break;
            case MovingBox or ElevatorStop or MissionAchieved or MissionCheckPoint or Chopper or ComponentUnhider:
                break;
            default:
                Assert.Fail($"nobody has said how a {thing.GetType().Name} changes");
                break;
        }
    }
}
