namespace Velbrand;

/// <summary>A clip that is read beside the frames.</summary>
internal sealed class ClipLoad : IDone
{
    private readonly Task<Clip?> reading;

    public ClipLoad(ClipLibrary clips, string path) => reading = Task.Run(() =>
    {
        Clip? clip = clips.Find(path);
        clip?.Load();
        return clip;
    });

    public bool IsDone => reading.IsCompleted;

    public Clip? Clip => reading.Result;
}
