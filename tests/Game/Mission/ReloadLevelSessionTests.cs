/*
 * Checks what ReloadLevelSession keeps of a mission: what survives the file, how interactables are
 * told apart, and how older or damaged JSON is read. The tests fill the record directly, or write
 * the file by hand, and look at what comes back. SaveToFile does double duty, for it also marks
 * the state to which ForgetSinceCheckpoint returns.
 */
namespace Velbrand.Tests;

public sealed class ReloadLevelSessionTests : IDisposable
{
    private readonly PlayerStage stage = new();
    private readonly ReloadLevelSession record = new();

    public void Dispose() => stage.Dispose();

    private static Node At(float x, float y) => new() { Position = new Vector3(x, y, 11) };

    [Fact]
    public void What_a_checkpoint_writes_comes_back()
    {
        record.playerWeaponInfo.Add(new ArmoryModel { objectCode = Constants.GUN, ammoCount = 7, objectLevel = 3 });
        record.AddInterationOfTypeAtPosition(InteractableType.kCamera, At(10.5f, -2.6f), DefenseSaveState.Hacked);
        record.hasJumpBoots = true;
        record.playerUsb = 2;
        ReloadLevelSession.SaveToFile(record);

        var read = ReloadLevelSession.LoadFromSavedFile();
        Assert.Equal((Constants.GUN, 7, 3), (read.playerWeaponInfo[0].objectCode, read.playerWeaponInfo[0].ammoCount, read.playerWeaponInfo[0].objectLevel));
        // Where no number was given, objectIndex is -1.
        Assert.Equal((10.5f, -2.6f, DefenseSaveState.Hacked, -1),
            (read.interactables[0].posx, read.interactables[0].posy, read.interactables[0].defenseSaveState, read.interactables[0].objectIndex));
        Assert.Equal((true, 2), (read.hasJumpBoots, read.playerUsb));

        ReloadLevelSession.DeleteSavedFile();
        // A missing file is read as an empty record, not as null.
        Assert.Empty(ReloadLevelSession.LoadFromSavedFile().interactables);
    }

    [Fact]
    public void An_object_is_noted_once_by_its_place_and_a_guard_by_his_number()
    {
        record.AddInterationOfTypeAtPosition(InteractableType.kDoor, At(20.2f, 1));
        // Places 0.7 apart in x and 0.5 in y still count as the same door. The type matters too,
        // so a room at the very place of the first door gets its own entry.
        record.AddInterationOfTypeAtPosition(InteractableType.kDoor, At(20.9f, 1.5f));
        record.AddInterationOfTypeAtPosition(InteractableType.kRoom, At(20.2f, 1));
        record.AddInterationOfTypeAtPosition(InteractableType.kEnemy, At(5, 1), 3);
        // For guards the number decides: 3 is one guard at x 5 and at x 40, while 4 is another at
        // the same place. The six calls leave four entries.
        record.AddInterationOfTypeAtPosition(InteractableType.kEnemy, At(40, 1), 3);
        record.AddInterationOfTypeAtPosition(InteractableType.kEnemy, At(5, 1), 4);

        Assert.Equal([(InteractableType.kDoor, -1), (InteractableType.kRoom, -1), (InteractableType.kEnemy, 3), (InteractableType.kEnemy, 4)],
            record.interactables.Select(interactable => (interactable.type, interactable.objectIndex)));
    }

    [Fact]
    public void After_a_revive_only_what_the_checkpoint_knew_has_happened()
    {
        Node box = At(20, 1);
        record.AddInterationOfTypeAtPosition(InteractableType.kMovingBox, box, new Vector2(25, 1));
        record.AddInterationOfTypeAtPosition(InteractableType.kMovingBox, box, new Vector2(30, 1));
        Assert.Equal(30, Assert.Single(record.interactables).savedPosX);
        ReloadLevelSession.SaveToFile(record);

        // Both changes come after the save, one to a known box and one for a new guard, so both
        // must go: the box is back at 30 and is the single entry.
        record.AddInterationOfTypeAtPosition(InteractableType.kMovingBox, box, new Vector2(50, 1));
        record.AddInterationOfTypeAtPosition(InteractableType.kEnemy, At(5, 1), 1);
        record.ForgetSinceCheckpoint();
        Assert.Equal(30, Assert.Single(record.interactables).savedPosX);
    }

    [Fact]
    public void An_older_record_shows_the_hint_that_its_steps_had_reached()
    {
        GameFiles.Persistent.WriteText("LocalDB/ReloadLevel.json", """{"level": "L1", "objectiveCounts": [2, 0, 1]}""");

        // The file has no index of its own, so the steps are added up: 2 + 0 + 1 = 3.
        Assert.Equal(3, ReloadLevelSession.LoadFromSavedFile().objectiveIndex);
    }

    [Fact]
    public void A_record_changed_by_hand_brings_no_unknown_objects_and_no_debts()
    {
        // Of the three entries, type 99 is unknown and 7 is no object, so only the one at 4 is
        // left. The negative number of keys becomes 0.
        GameFiles.Persistent.WriteText("LocalDB/ReloadLevel.json", """{"interactables": [{"type": 99}, {"type": 1, "posx": 4}, 7], "playerKeys": -5}""");

        var record = ReloadLevelSession.LoadFromSavedFile();
        Assert.Equal((4, 0), (Assert.Single(record.interactables).posx, record.playerKeys));
    }
}
