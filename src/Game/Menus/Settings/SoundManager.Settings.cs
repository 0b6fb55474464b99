namespace Velbrand;

// What the player has chosen.
public sealed partial class SoundManager
{
    /// <summary>Takes both mutes from the player's settings.</summary>
    public void UpdateAudioSettings()
    {
        if (GameManager.Instance.gameSessionHandler.userInfo is not { } user)
            return;
        SoundMute = !user.soundOn;
        MusicMute = !user.musicOn;
    }
}
