namespace Velbrand;

// Words over the hero's head: the weapon he has found, "out of ammunition", the health from a medikit.
public sealed partial class QVPlayerControl
{
    /// <summary>In real seconds: game time slows down in a leap, reading does not.</summary>
    private const float ReadTime = 2;

    public Node? OutOfAmmo;
    public WorldText? HealthUpdateText;

    private double readUntil;

    /// <param name="text">Null for "out of ammunition".</param>
    public void EnableOutOfAmmoPopUp(string? text)
    {
        if (OutOfAmmo?.Get<WorldText>() is { } words)
            Write(words, text ?? LocalizationManager.Instance.GetText("TL240"));
    }

    public void showHealthReceivedPopUp()
    {
        if (HealthUpdateText is { } words)
            Write(words, $"+{GameManager.Instance.owDataHolder.masterValues?.medikitHealth}");
    }

    private void Write(WorldText words, string text)
    {
        words.Text = text;
        words.Node.Active = true;
        Facing.PutUpright(words.Node);
        readUntil = World.Time.RealNow + ReadTime;
    }

    private void WipeWhatWasRead()
    {
        if (World.Time.RealNow < readUntil)
            return;
        OutOfAmmo?.Active = false;
        HealthUpdateText?.Node.Active = false;
    }
}
