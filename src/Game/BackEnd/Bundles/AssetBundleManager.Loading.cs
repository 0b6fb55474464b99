/*
 * Fetches archives into BundleCache and opens them into World.Resources, in routines that other
 * routines can wait for. LoadBundle only fills the cache and notes the name in m_Bundles with
 * null, while LoadBundleOnRunTIme also opens the archive and stores its content there. Both hand
 * the finished request to Keep, which reports trouble through Fail. When LoadBundle's request is
 * given up, everything stops and the player is asked; the answer leads to StartAnew at once or
 * after RetryPause.
 */
namespace Velbrand;

// Downloads and opens single archives.
public sealed partial class AssetBundleManager
{
    /// <summary>
    /// LongestDownload limits the requests of LoadBundle; LoadBundleOnRunTIme sets no limit.
    /// </summary>
    private const float LongestDownload = 35, RetryPause = 60;

    /// <summary>Downloads an archive without opening it.</summary>
    public IEnumerator<Wait> LoadBundle(string name, bool isMainThread)
    {
        if (IsBundleLoaded(name))
        {
            // Counts although nothing is fetched, so that the progress can still reach the number
            // of required archives.
            CountStep();
            yield break;
        }
        yield return Wait.Frame;
        if (GetBundle(name) is not { } bundle)
            yield break;
        if (!BundleCache.Has(bundle.Version))
        {
            WebRequest request = Fetch(bundle.Path);
            SetTimeOutForRequest(request);
            yield return Wait.For(request);
            if (request.IsGivenUp)
            {
                // Stops the routine that waits for this one as well; the later start goes through
                // the whole list again.
                StopForRetry();
                yield break;
            }
            // A failed archive makes no step and gets no entry in m_Bundles, so a later run tries
            // it again.
            if (!Keep(bundle, request, isMainThread))
                yield break;
        }
        CountStep();
        // An archive opened meanwhile keeps its content, because TryAdd leaves an existing entry
        // alone.
        m_Bundles.TryAdd(name, null);
    }

    /// <summary>Opens an archive. From now on its content replaces the game's own content of the same name.</summary>
    public IEnumerator<Wait> LoadBundleOnRunTIme(string bundleName, bool isMainThread)
    {
        if (IsBundleLoaded(bundleName))
            yield break;
        yield return Wait.Frame;
        if (GetBundle1(bundleName) is not { } bundle)
            yield break;
        if (!BundleCache.Has(bundle.Version))
        {
            WebRequest request = Fetch(bundle.Path);
            yield return Wait.For(request);
            if (!Keep(bundle, request, isMainThread))
                yield break;
        }
        // Another routine may have opened the same archive meanwhile.
        if (IsBundleLoaded(bundleName))
            yield break;
        if (BundleCache.Open(World, bundle.Version) is not { } content)
        {
            Fail(bundle, isMainThread, "INVALID");
            yield break;
        }
        World.Resources.Add(content);
        // UnloadBundle needs this entry to take the content out of World.Resources again.
        m_Bundles[bundleName] = content;
    }

    public static void SetTimeOutForRequest(WebRequest request) => request.GiveUpAfter(LongestDownload);

    /// <summary>
    /// Only asks; the connection is checked in DownloadAssetBundles once the answer has led there.
    /// </summary>
    public void CheckForInternetAndRetry() => AskForRetry(RetryAssetDownloads);

    public void RetryAssetDownloads(bool isRightButton, bool isBack)
    {
        if (isRightButton)
            StartAnew();
        else
            ReInitiateDownloadAfterSomeTime();
    }

    public void ReInitiateDownloadAfterSomeTime() => Later(RetryPause, StartAnew);

    /// <summary>
    /// Sets the field, not the property, so AssetsDownloadStatus is not raised. Without E_None,
    /// DownloadingAssetBundles would leave at once.
    /// </summary>
    private void StartAnew()
    {
        (assetIndex, e_Status) = (0, Status.E_None);
        DownloadAssetBundles();
    }

    /// <summary>
    /// The routine of the video stops too, so its timer must go; otherwise StopLateVideo would ask
    /// about a download that nobody waits for.
    /// </summary>
    private void StopForRetry()
    {
        StopAllRoutines();
        CancelLater(StopLateVideo);
        CheckForInternetAndRetry();
    }

    /// <summary>The game's own server does not know by which address players reach it.</summary>
    private static WebRequest Fetch(string path) =>
        WebRequest.Get(path.StartsWith('/') ? GameConstants.URL_PREFIX + path : path, BundleCache.MostBytes);

    private bool Keep(BundleModel bundle, WebRequest request, bool isMainThread)
    {
        if (request.Error.Length > 0)
            return Fail(bundle, isMainThread, $"DOWNLOAD ERROR << {request.Error} >>");
        if (!BundleCache.Keep(bundle.Version, request.Bytes))
            return Fail(bundle, isMainThread, "INVALID");
        Log.Write($"<AssetManager> Downloaded --> ASSETBUNDLE << {bundle.name} >>");
        return true;
    }

    /// <summary>
    /// The result is always false, so that Keep can return it directly. E_Error does not end the
    /// run: the next archives are still tried, and the run turns it into E_Failed at its end.
    /// </summary>
    private bool Fail(BundleModel bundle, bool isMainThread, string reason)
    {
        Log.Write($"<AssetManager> ASSETBUNDLE << {bundle.name} >> {reason}");
        if (isMainThread)
            AssetBundlesStatus = Status.E_Error;
        return false;
    }

    private static void AskForRetry(Action<bool, bool> answer)
    {
        LocalizationManager texts = LocalizationManager.Instance;
        AlertController alerts = GameManager.Instance.uiManager.AlertControllerInstance;
        alerts.Ask(texts.GetText("alert"), texts.GetText("updateBroken"), texts.GetText("cancel"), texts.GetText("retry"), answer);
        alerts.LetBackKeyAnswer();
    }
}
