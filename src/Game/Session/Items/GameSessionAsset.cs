namespace Velbrand;

/// <summary>An asset placed in a level.</summary>
public sealed class GameSessionAsset
{
    public string objectName = "";
    public Vector3 position;
    public Vector3 scale;
    public Vector3 rotation;
    public string path = "";
}
