namespace Velbrand;

/// <summary>The sign over a device that works for the hero.</summary>
internal sealed class HackSign
{
    private Node? shown;

    public void Show(Node? parent, Vector3 place)
    {
        if (shown is not null || LevelManager.Instance?.ComputerHackEffect is not { } effect)
            return;
        shown = effect.Copy(parent, static copy => copy.Name = "HackEffect");
        shown.Position = place;
        shown.Active = true;
    }

    public void Remove()
    {
        shown?.Destroy();
        shown = null;
    }
}
