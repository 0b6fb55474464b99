/*
 * Checks how replay records are gathered into time slots and how they survive the way through the
 * replay file. The store is filled directly with SaveSlot, so the times are chosen by the test and
 * need no running game; the stage supplies the files and the manager.
 */
namespace Velbrand.Tests;

public sealed class ReplayTests : IDisposable
{
    private readonly PlayerStage stage = new();
    private readonly TimeSlotsDataController store = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Records_of_one_moment_share_a_slot()
    {
        var first = new CameraData { cameraIndex = 1 };
        // Times are rounded to thousandths: 1.0004, 1.0001 and 1 all become 1, while 1.0006
        // becomes 1.001. Within a slot the first camera record stays, and a record of unknown type
        // opens no slot.
        store.SaveSlot(new PlayerData(), 1.0004f);
        store.SaveSlot(first, 1.0001f);
        store.SaveSlot(new CameraData { cameraIndex = 2 }, 1f);
        store.SaveSlot("unknown", 1.5f);
        store.SaveSlot(new EnemyData { enemyIndex = 7, actionType = EnemyData.ActionType.Death }, 1.0006f);
        store.SaveSlot(new EnemyData { enemyIndex = 7, actionType = EnemyData.ActionType.Death, randomType = 3 }, 4);

        Assert.Equal([(0, 1f), (1, 1.001f), (2, 4f)], store.allTimeSlots.Select(slot => (slot.slotID, slot.time)));
        Assert.Same(first, store.allTimeSlots[0].slotCameraData);
        // Enemy 7 has two death records; the later one, at 4 seconds, is returned.
        Assert.Equal(3, store.getEnemyDeathSlot(7)!.randomType);
        Assert.Null(store.getPlayerMovementSlotData(0));
    }

    [Fact]
    public void A_replay_comes_back_from_its_file()
    {
        Assert.Empty(GameSession.LoadFromReplayFile());
        ReplayManager replay = stage.Manager.replayManager = stage.Manager.AddComponent<ReplayManager>();
        replay.weaponsList = [Constants.GUN];
        // The enemy index is larger than an int can hold, so it must be read back as a long.
        store.SaveSlot(new PlayerData { movementDirection = new Vector2(1, -0.5f), attackedEnemyIndex = 5_000_000_000, lifes = 3 }, 0.5f);
        store.SaveSlot(new SentryGunData { actionType = SentryGunData.ActionType.TurretHack, sentryGunIndex = 4 }, 2);

        GameSession.SaveReplayToFile(store.allTimeSlots);
        // Emptied so that the gun found below can only have come from the file.
        replay.weaponsList = [];
        List<TimeSlot> slots = GameSession.LoadFromReplayFile();

        PlayerData player = slots[0].slotsPlayerData![0];
        Assert.Equal((new Vector2(1, -0.5f), 5_000_000_000, 3), (player.movementDirection, player.attackedEnemyIndex, player.lifes));
        Assert.Equal((2f, 4L, SentryGunData.ActionType.TurretHack),
            (slots[1].time, slots[1].slotSentryGunData!.sentryGunIndex, slots[1].slotSentryGunData!.actionType));
        Assert.Null(slots[1].slotCameraData);
        Assert.Equal([Constants.GUN], replay.weaponsList);
    }
}
