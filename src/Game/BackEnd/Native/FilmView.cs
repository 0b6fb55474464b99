/*
 * Shows a video on its own node while the other root canvases are off. Both the natural end and
 * Skip report the title given to Play to the NativeCallbackListener on the same node. A natural
 * end does not call Close here; NativeHandler does that through ReleaseVideoPlayer.
 */
namespace Velbrand;

/// <summary>A video over the whole window, whatever is open there.</summary>
public sealed class FilmView : Component
{
    public Node skip = null!;

    private readonly List<Canvas> covered = [];
    private VideoPlayer player = null!;
    private string title = "";

    public override void Created()
    {
        player = Node.GetOrAdd<VideoPlayer>();
        player.Ended += () => Node.Get<NativeCallbackListener>()?.onVideoFinish(title);
    }

    public void Play(string title, string film, bool showSkip)
    {
        Close();
        (this.title, player.Address) = (title, film);
        // Canvases always cover a video.
        covered.AddRange(World.FindAll<Canvas>().Where(canvas => canvas.On && canvas.Node != Node && canvas.Node.Parent is null));
        covered.ForEach(static canvas => canvas.On = false);
        skip.Active = showSkip;
        player.Prepare();
        player.Play();
    }

    public void Skip()
    {
        // Closing comes first because NativeHandler does not release the view after a skip.
        Close();
        Node.Get<NativeCallbackListener>()?.onVideoClose(title);
    }

    /// <summary>Closes the video, and shows again what it covered.</summary>
    public void Close()
    {
        player.Stop();
        skip.Active = false;
        // Canvases may have been destroyed during the video.
        foreach (Canvas canvas in covered)
            if (canvas is { Gone: false })
                canvas.On = true;
        covered.Clear();
    }
}
