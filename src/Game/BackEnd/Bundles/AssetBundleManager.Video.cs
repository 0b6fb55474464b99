/*
 * Fetches the zipped video, unpacks it into the Films folder and deletes the zip.
 * FetchMissingVideo starts this when a path is known and the file is absent, and a timer set
 * beside the request calls StopLateVideo if the download has not succeeded in time. The path stays
 * in videoPath, from which RetryVideoDownload starts again.
 */
namespace Velbrand;

// Downloads the archive with the video of an attack.
public sealed partial class AssetBundleManager
{
    private const string VideoFolder = "VideoZip", VideoArchive = VideoFolder + "/AttackVideo.zip", VideoFile = "Attack.mp4", Films = "StreamingFiles";
    private const float LongestVideoDownload = 80;
    private const int MostVideoAlerts = 3;

    public string videoPath = "";
    public int videoFailureCounter;

    private WebRequest? runningVideo;

    public IEnumerator<Wait> DownloadVideoZip(string _videoPath)
    {
        videoPath = _videoPath;
        WebRequest request = Fetch(videoPath);
        SetTimeOutForRequestForZipDownload(request);
        yield return Wait.For(request);
        // The player is asked when its time is over.
        if (request.Error.Length > 0)
            yield break;
        // Only a finished download gets here; after an error the timer keeps running and brings up
        // the question.
        CancelLater(StopLateVideo);
        GameFiles.Persistent.WriteBytes(VideoArchive, request.Bytes);
        bool isThere = UnzipFile(VideoArchive, Films);
        Log.Write(isThere ? "<AssetManager> << ATTACK VIDEO FILE DOWNLOADED >>" : "<AssetManager> << ATTACK VIDEO FILE DOWNLOAD FAILED >>");
        GameFiles.Persistent.DeleteFolder(VideoFolder);
    }

    public static bool UnzipFile(string filePath, string outputUnzipPath) =>
        Archive.Unpack(GameFiles.Persistent, filePath, outputUnzipPath, VideoFile, [VideoFile]);

    /// <summary>
    /// The old timer is cancelled first, so that a retry has its full time and only one timer runs.
    /// </summary>
    public void SetTimeOutForRequestForZipDownload(WebRequest request)
    {
        runningVideo = request;
        CancelLater(StopLateVideo);
        Later(LongestVideoDownload, StopLateVideo);
    }

    /// <summary>
    /// Cancelling the alert starts nothing; videoPath stays for a later attempt.
    /// </summary>
    public void RetryVideoDownload(bool isRightButton, bool isBack)
    {
        if (isRightButton)
            StartRoutine(DownloadVideoZip(videoPath));
    }

    private void FetchMissingVideo()
    {
        if (videoPath.Length == 0 || GameFiles.Persistent.Exists($"{Films}/{VideoFile}"))
            return;
        Log.Write("<AssetManager> << START DOWNLOAD VIDEO FILE >>");
        StartRoutine(DownloadVideoZip(videoPath));
    }

    /// <summary>
    /// Counts before it decides: with the counter at 0, 1 and 2 the player is asked, from 3 on the
    /// request is cancelled without a question.
    /// </summary>
    private void StopLateVideo()
    {
        if (videoFailureCounter++ < MostVideoAlerts)
            AskForRetry(RetryVideoDownload);
        runningVideo?.Cancel();
    }
}
