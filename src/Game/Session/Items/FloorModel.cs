namespace Velbrand;

/// <summary>A piece of floor in the player's base.</summary>
public class FloorModel : GridItemModel
{
    private static readonly SavedForm<FloorModel> Form = new SavedForm<FloorModel>()
        .Name("wallType", f => ref f.direction)
        .Int("floorNumber", f => ref f.floorNumber);

    public Direction direction;
    public int floorNumber;

    public static JsonRecord GetBaseJson1(FloorModel floor) => Form.Write(floor, GetBaseJson(floor));

    public static void GetBaseModel1(JsonRecord json, FloorModel floor)
    {
        Form.Read(json, floor);
        GetBaseModel(json, floor);
    }
}

/// <summary>A wall of the player's base; it is saved like a floor.</summary>
public sealed class WallsModel : FloorModel
{
    public static implicit operator JsonRecord(WallsModel wall) => GetBaseJson1(wall);

    public static explicit operator WallsModel(JsonRecord json)
    {
        var wall = new WallsModel();
        GetBaseModel1(json, wall);
        return wall;
    }
}
