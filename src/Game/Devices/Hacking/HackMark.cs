namespace Velbrand;

/// <summary>The mark that pulses on a device while it is being hacked through the glasses.</summary>
internal sealed class HackMark
{
    private const float Large = 4, Small = 3.3f, Beat = 1;

    private readonly Node picture;
    private Tween? beat;

    private HackMark(Node picture) => this.picture = picture;

    public static HackMark? Build(Node parent, Vector3 place)
    {
        if (parent.World.Resources.Load<Template>("Prefabs/Ingame_Prefabs/AR/HackImage")?.Build(parent: parent) is not { } picture)
            return null;
        picture.Active = false;
        picture.LocalPosition = place;
        return new HackMark(picture);
    }

    public void Show(bool isOn)
    {
        if (picture.Gone)
            return;
        beat?.Destroy();
        beat = null;
        picture.Active = isOn;
        // Puts the mark among the devices, which the glasses draw over everything else.
        picture.Layer = isOn ? Layers.AREffected : Layers.Default;
        picture.Scale = new(Large);
        if (isOn)
            beat = picture.ScaleTo(new(Small, Small, Large), Beat).Repeat();
    }

    public void ShowAt(Vector3 place)
    {
        picture.Position = place;
        Show(true);
    }

    public void Destroy() => picture.Destroy();
}
