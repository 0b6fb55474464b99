namespace Velbrand.Engine;

/// <summary>
/// Plays a clip from an object, in real time: a game that stands still is still heard. It falls silent when the object is
/// hidden or the component is switched off.
/// </summary>
public sealed class SoundSource : Component
{
    private const float SlowestPitch = 0.01f;

    private readonly Voice voice = new();

    /// <summary>What the next play plays. Another clip ends the one that is heard.</summary>
    public Clip? Clip
    {
        get;
        set
        {
            if (!ReferenceEquals(field, value))
                Stop();
            field = value;
        }
    }

    public bool Loop
    {
        get => voice.Loop;
        set => voice.Loop = value;
    }

    /// <summary>1 = as recorded.</summary>
    public float Pitch
    {
        get => voice.Pitch;
        set => voice.Pitch = MathF.Max(SlowestPitch, value);
    }

    /// <summary>0 to 1.</summary>
    public float Volume
    {
        get => voice.Volume;
        set => voice.Volume = Math.Clamp(value, 0, 1);
    }

    /// <summary>Silences the source without stopping it.</summary>
    public bool Mute
    {
        get => voice.Mute;
        set => voice.Mute = value;
    }

    /// <summary>For music, and the air of a place: it gets softer while something happens.</summary>
    public bool Behind
    {
        get => voice.Behind;
        set => voice.Behind = value;
    }

    /// <summary>When too many sounds play at once, those with the highest numbers are not heard.</summary>
    public int Priority
    {
        get => voice.Priority;
        set => voice.Priority = value;
    }

    /// <summary>0: from the middle, 1: from where the object is seen.</summary>
    public float PlaceMix { get; set; }

    /// <summary>Play as soon as the object comes to life.</summary>
    public bool PlayAtStart { get; set; }

    /// <summary>From the play to the end of the clip; a delayed play counts from its booking, a paused one stays.</summary>
    public bool IsPlaying => voice.IsPlaying;

    public bool IsPaused => voice.IsPlaying && voice.Paused;

    /// <summary>Seconds of the clip that have been heard; 0 when nothing plays.</summary>
    public float Position => voice.IsPlaying ? (float)(voice.Position / Mixer.Rate) : 0;

    /// <summary>Plays the clip from its start.</summary>
    /// <param name="delay">Real seconds to wait first.</param>
    public void Play(float delay = 0)
    {
        if (Clip is not { } clip || !Node.IsShown || !On)
            return;
        TakePlace();
        World.Mixer.Play(voice, clip.Pick(World.Mixer.Random), MathF.Max(0, delay));
    }

    /// <summary>Goes on from another second of the clip; behind its end it stops.</summary>
    public void GoTo(float seconds) => World.Mixer.GoTo(voice, seconds);

    public void Pause() => voice.Paused = true;

    /// <summary>Goes on after a pause; without one it does nothing.</summary>
    public void Resume() => voice.Paused = false;

    public void Stop()
    {
        if (voice.IsPlaying)
            World.Mixer.Stop(voice);
    }

    public override void Enabled()
    {
        if (PlayAtStart && !HasStarted)
            Play();
    }

    public override void LateFrame() => TakePlace();

    public override void Disabled() => Stop();

    /// <summary>What stands at the edge of the picture comes from that side.</summary>
    private void TakePlace()
    {
        voice.Pan = 0;
        if (PlaceMix <= 0)
            return;
        foreach (Camera camera in World.Screen.Cameras)
            if (camera.IsRunning && camera.Layers.Meets(Node.Layer))
            {
                voice.Pan = PlaceMix * Math.Clamp((Node.Place.X - camera.Node.Place.X) / camera.HalfWidth, -1, 1);
                return;
            }
    }
}
