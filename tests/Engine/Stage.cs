namespace Velbrand.Engine.Tests;

/// <summary>A small world for tests: frames of one physics step by default.</summary>
internal sealed class Stage : IDisposable
{
    public World World { get; } = new();

    public void Frames(int count, float seconds = Clock.Step)
    {
        for (int i = 0; i < count; i++)
            World.Frame(seconds);
    }

    /// <summary>Frames until so much time has passed.</summary>
    public void Pass(float seconds, float frame = Clock.Step) => Frames((int)MathF.Round(seconds / frame), frame);

    public void Dispose() => World.Dispose();
}

/// <summary>Writes down which calls it gets.</summary>
internal class Recorder : Component
{
    public List<string> Calls { get; } = [];

    public override void Created() => Calls.Add("created");

    public override void Enabled() => Calls.Add("enabled");

    public override void FirstFrame() => Calls.Add("first");

    public override void Disabled() => Calls.Add("disabled");

    public override void Destroyed() => Calls.Add("destroyed");
}
