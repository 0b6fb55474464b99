namespace Velbrand;

/// <summary>A package of assets that can be downloaded.</summary>
public sealed class BundleModel
{
    public string name = "";
    public bool forceDownload;
    public int Priority;
    public string Version = "";
    public string Path = "";
}
