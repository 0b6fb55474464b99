/*
 * Checks that a LevelComponentsLoader turns its lists into doors, computers, cameras and lifts
 * that are connected as the lists say. Each test writes a layout as JSON, builds it into the world
 * of the stage, runs one frame and only then looks for the parts. They are found by the name of
 * their kind and their index in the list, such as Door0.
 */
namespace Velbrand.Tests;

/// <summary>Layouts that place their parts from lists.</summary>
public sealed class LevelComponentsLoaderTests : IDisposable
{
    private readonly PlayerStage stage = new();

    public LevelComponentsLoaderTests() => BuiltContent.AddTo(stage.World);

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("", false, true, true)]
    [InlineData("\"doorIndicator\": \"light\",", false, true, false)]
    [InlineData("", true, true, true)]
    public void Doors_and_cameras_know_their_computers(string light, bool hasMainSystem, bool isTextShown, bool isLockShown)
    {
        // The light is either empty or a whole property with its comma, so the JSON stays valid in
        // both cases. A main system is a single empty entry in SystemHackRooms.
        Template.Parse("lists", $$"""
            [{ "name": "light", "id": "light" },
             { "name": "parts", "LevelComponentsLoader": {
                "SecurityHackRooms": [{ "position": [10, 0] }, { "position": [40, 0], "isLevelFinishedTrigger": true }],
                "DoorsList": [{ "DoorPosition": [60, 0], "DoorTriggerList": ["vault"], {{light}} "hackSourceIndexes": [1] }, { "DoorPosition": [90, 0] }],
                "SecurityCamerasList": [{ "cameraPosition": [30, 20], "isLeftFacing": true, "hackSourceIndexes": [0] }],
                "SystemHackRooms": {{(hasMainSystem ? "[{}]" : "[]")}} } }]
            """).BuildAll(stage.World);
        stage.World.Frame(0.02f);

        Node parts = stage.World.Find("parts")!;
        // Indexes count from 0, so SecurityRoom1 is the second entry, at 40. Its
        // isLevelFinishedTrigger is true in the list, but the placed room is expected to have
        // false.
        SecurityRoom second = parts.Find("SecurityRoom1")!.Get<SecurityRoom>()!;
        Assert.Equal((new Vector2(40, 0), false), (second.Node.Place, second.isLevelFinishedTrigger));
        Node door = parts.Find("Door0")!;
        // The 1 in hackSourceIndexes refers to the list of computers, not to the door's own index,
        // so the first door belongs to the second computer.
        Assert.Equal([second], door.Get<TwoPanelDoor>()!.directHackSources);
        Assert.Equal(["vault"], door.Find("EventSourceRight")!.Get<EventSource>()!.triggersList);
        // A door with a light of its own hides the lock but keeps the text.
        Assert.Equal((isTextShown, isLockShown), (door.Find("DoorLockedText")!.Active, door.Find("DoorLock")!.Active));
        // The second door names no computer and therefore shows no text.
        Assert.False(parts.Find("Door1/DoorLockedText")!.Active);

        Node? camera = parts.Find("CCCamera0");
        // With a main system in the layout the camera is not placed at all.
        Assert.Equal(hasMainSystem, camera is null);
        if (camera is not null)
            Assert.True(camera.GetBelow<CCCameraController>()!.isLeftFacing && camera.Scale.X < 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Lifts_have_doors_and_a_choice_but_stairs_do_not(bool isStairs)
    {
        Template.Parse("lists", $$"""
            [{ "name": "parts", "LevelComponentsLoader": {
                "ElivatorsList": [{ "isStairCase": {{(isStairs ? "true" : "false")}}, "elevatorStopList": [{ "stopPosition": [0, 0] }, { "stopPosition": [0, 30] }] }] } }]
            """).BuildAll(stage.World);
        stage.World.Frame(0.02f);
        // The three parts of a stop go together: stairs have neither door nor icons, a lift has
        // all of them. Comparing them as one tuple shows all three in a failure.
        Assert.All(stage.World.FindFirst<Elevator>()!.stops, stop => Assert.Equal((isStairs, isStairs, isStairs), (stop.door is null, stop.upIcon is null, stop.downIcon is null)));
    }
}
