namespace Velbrand;

/// <summary>
/// Makes the sounds of an object as loud as the hero is near. They are silent while the camera frames another room, in the AR
/// view, during a film and after the mission. It may push the main track into the background.
/// </summary>
public sealed class AudioAttenuation : Component
{
    private const float PlaceMix = 0.4f, MusicBehind = 0.65f;

    /// <summary>Beyond this distance the hero hears nothing, and within the smaller one everything.</summary>
    public float zeroDistance = 20;
    public float minDistance;
    public float maxVolume = 1;
    /// <summary>Priority of the object's sources; the lowest numbers are heard first.</summary>
    public int priority = 128;
    /// <summary>The louder this is, the softer the main track.</summary>
    public bool reduceMusicVolume;
    public bool ignoreRoom;

    internal SoundSource[] audioSources = [];
    private BoxCollider? room;

    /// <summary>0 while a film hides the game; the sounds fade with the picture.</summary>
    private float shown = 1;

    public override void Created() => audioSources = [.. Node.GetAll<SoundSource>()];

    public override void FirstFrame()
    {
        foreach (SoundSource source in audioSources)
            (source.PlaceMix, source.Priority) = (PlaceMix, priority);
        minDistance = Math.Min(minDistance, zeroDistance);
        if (!ignoreRoom)
            CalculateBounds();
    }

    public override void EachFrame()
    {
        bool isHidden = LevelManager.Instance is { mainDriver.IsGameHidden: true };
        shown = Math.Clamp(shown + (isHidden ? -World.Time.Delta : World.Time.Delta) / Films.Fade, 0, 1);
        float volume = CanPlay() ? Math.Clamp(maxVolume * (1 - Remoteness()) * shown, 0, 1) : 0;
        SetVolume(volume);
        if (reduceMusicVolume)
            PushMusicBack(volume);
    }

    /// <summary>Whether the object may be heard now, at any distance.</summary>
    public bool CanPlay()
    {
        CameraController? camera = LevelManager.Instance?.cameraController;
        if (LevelManager.Instance is { missionCompleted: true } || GlassesView.IsOn)
            return false;
        // In the tower the camera frames no room.
        return ignoreRoom || GameManager.Instance.isInfiniteLevel || camera?.roomFollow == room;
    }

    /// <summary>Finds the room of the object.</summary>
    public void CalculateBounds() => room = World.RoomAt(Node.Place);

    /// <summary>0: as near as can be, 1: out of hearing.</summary>
    private float Remoteness()
    {
        Component? hero = GameManager.Instance.isInfiniteLevel
            ? LevelManager.Instance?.qvPlayerController
            : LevelManager.Instance?.playerController;
        if (hero is not { Gone: false })
            return 1;
        float beyond = Vector2.Distance(hero.Node.Place, Node.Place) - minDistance;
        return beyond <= 0 ? 0 : Math.Min(1, beyond / (zeroDistance - minDistance));
    }

    private void PushMusicBack(float volume)
    {
        PlayerControl? hero = LevelManager.Instance?.playerController;
        SoundSource mainTrack = AudioSources.Instance.music[0];
        if (hero is not { IsSneakWalking: true } && !GameManager.Instance.timeManager.IsPaused)
            mainTrack.Volume = (1 - volume) * MusicBehind;
        if (hero is not { IsPlayerInCombatMode: true })
            return;
        mainTrack.Pause();
        SetVolume(0);
    }

    private void SetVolume(float volume)
    {
        foreach (SoundSource source in audioSources)
            source.Volume = volume;
    }
}
