/*
 * Keeps the list of archives and runs their download in two passes. InitAssetBundlesDownload sorts
 * the list into required and lazy archives, then DownloadAssetBundles starts the routine if the
 * machine is online, or asks the player if not. The routine loads one archive after another, calls
 * the callback after the required ones, starts the video and goes on with the lazy ones after a
 * pause. The m_Bundles dictionary is shared by all of this: a name without content means
 * downloaded, a name with content means open.
 */
namespace Velbrand;

/// <summary>
/// Downloads the archives of content that the master data lists, required ones first. The content of an open archive replaces the
/// delivered content.
/// </summary>
public sealed partial class AssetBundleManager : Component
{
    public delegate void DownloadStatus(Status status);

    public delegate void InitialAssetsDownloaded();

    public delegate void LazyDownloadDidCompleted();

    public delegate void InitialAssetDidDownloaded(int currentIndex, int totalAssets);

    private const string Video = "AttackVideo";
    private const float PauseBeforeLazy = 8;

    /// <summary>
    /// The required archives are in p1, the lazy ones in p2. The video is in neither, as only its
    /// path is kept.
    /// </summary>
    public readonly Dictionary<string, BundleModel> m_BundlesInformationp1 = [];
    public readonly Dictionary<string, BundleModel> m_BundlesInformationp2 = [];

    /// <summary>The downloaded archives by name; null: not open.</summary>
    public readonly Dictionary<string, Resources?> m_Bundles = [];
    public Status e_Status;
    /// <summary>
    /// Set to null just before it is called, so a repeated run does not call it again.
    /// </summary>
    public InitialAssetsDownloaded? InitialAssetsDownloadCompleteCallBack;
    /// <summary>
    /// Steps made since the last StartAnew, which sets it back to 0.
    /// </summary>
    public int assetIndex;

    public static event DownloadStatus? AssetsDownloadStatus;

    public static event InitialAssetDidDownloaded? OnInitialAssetDownloaded;

    /// <summary>Never raised.</summary>
    public static event InitialAssetsDownloaded OnInitialAssetsDownloaded
    {
        add { }
        remove { }
    }

    /// <summary>Never raised.</summary>
    public static event LazyDownloadDidCompleted OnLazyDownloadDidCompleted
    {
        add { }
        remove { }
    }

    /// <summary>
    /// A run begins only from E_None. It passes through E_Downloading, and E_Error if an archive
    /// fails, to E_Successful or E_Failed; E_NotStarted means that the machine was offline.
    /// </summary>
    public enum Status
    {
        E_None = 0,
        E_NotStarted = 1,
        E_Downloading = 2,
        E_Error = 3,
        E_Successful = 4,
        E_Failed = 5,
    }

    /// <summary>
    /// Raises the event at every assignment, even of the same value. Code that must not tell the
    /// listeners writes e_Status instead.
    /// </summary>
    public Status AssetBundlesStatus
    {
        get => e_Status;
        set
        {
            e_Status = value;
            AssetsDownloadStatus?.Invoke(value);
        }
    }

    public override void Created() => Node.Persist();

    public override void Disabled() => UnloadAllBundles();

    /// <param name="info">The archives that the master data lists.</param>
    /// <param name="callback">Called when all required archives have been tried.</param>
    public void InitAssetBundlesDownload(List<BundleModel> info, InitialAssetsDownloaded? callback)
    {
        InitialAssetsDownloadCompleteCallBack = callback;
        foreach (BundleModel bundle in info)
            ProcessAssetBundle(bundle.name, bundle);
        DownloadAssetBundles();
    }

    /// <summary>
    /// Cached archives get their entry here, which is what lets the run skip their download. Of two
    /// archives with the same name in one list, the first stays.
    /// </summary>
    public void ProcessAssetBundle(string name, BundleModel bundle)
    {
        if (BundleCache.Has(bundle.Version))
            m_Bundles.TryAdd(name, null);
        if (name == Video)
            videoPath = bundle.Path;
        else
            (bundle.forceDownload ? m_BundlesInformationp1 : m_BundlesInformationp2).TryAdd(name, bundle);
    }

    public void DownloadAssetBundles()
    {
        if (InternetValidator.Instance.IsInternetAvailable)
        {
            StartRoutine(DownloadingAssetBundles());
            return;
        }
        // This state also blocks the routine, so the next run has to come through StartAnew.
        AssetBundlesStatus = Status.E_NotStarted;
        Later(1, CheckForInternetAndRetry);
    }

    /// <summary>
    /// True for a closed archive too, since its name stays as a key with null; IsBundleLoaded asks
    /// for content.
    /// </summary>
    public bool IsBundleCached(string bundleName) => m_Bundles.ContainsKey(bundleName);

    public bool IsBundleLoaded(string bundleName) => m_Bundles.GetValueOrDefault(bundleName) is not null;

    /// <param name="bundleName">The name of an open archive.</param>
    /// <param name="assetName">The path in it, as for all resources.</param>
    public T? GetAssetFromBundle<T>(string bundleName, string assetName) where T : class => m_Bundles.GetValueOrDefault(bundleName)?.Load<T>(assetName);

    /// <summary>
    /// A required archive comes before a lazy one of the same name; null if the master data listed
    /// neither.
    /// </summary>
    public BundleModel? GetBundle(string bundleName) =>
        m_BundlesInformationp1.GetValueOrDefault(bundleName) ?? m_BundlesInformationp2.GetValueOrDefault(bundleName);

    public BundleModel? GetBundle1(string bundleName) => GetBundle(bundleName);

    /// <summary>Closes an archive. Content that is in use stays.</summary>
    public void UnloadBundle(string name)
    {
        if (m_Bundles.GetValueOrDefault(name) is not { } bundle)
            return;
        World.Resources.Remove(bundle);
        // The key stays, so the archive still counts as downloaded and can be opened again from
        // the cache.
        m_Bundles[name] = null;
    }

    public void UnloadAllBundles()
    {
        // Goes through a copy of the names, because UnloadBundle writes to the dictionary
        // meanwhile.
        foreach (string name in m_Bundles.Keys.ToArray())
            UnloadBundle(name);
    }

    private IEnumerator<Wait> DownloadingAssetBundles()
    {
        // Keeps a second run from starting beside the first, or after one that has ended, until
        // StartAnew resets the state.
        if (e_Status != Status.E_None)
            yield break;
        AssetBundlesStatus = Status.E_Downloading;
        // Lowest Priority first; equal ones keep the order of the dictionary.
        foreach (BundleModel bundle in m_BundlesInformationp1.Values.OrderBy(static bundle => bundle.Priority))
        {
            if (IsBundleCached(bundle.name))
            {
                CountStep();
                yield return Wait.EndOfFrame;
                continue;
            }
            Log.Write($"<AssetManager>  START DOWNLOAD--> ASSETBUNDLE << {bundle.name} >>");
            // Waits for each archive, so that they load one at a time and in this order.
            yield return StartRoutine(LoadBundle(bundle.name, isMainThread: true));
        }
        Log.Write("<AssetManager> ALL ASSETS DOWNLOADED");
        InitialAssetsDownloaded? callback = InitialAssetsDownloadCompleteCallBack;
        // Cleared before the call, so that a callback which sets a new one does not lose it.
        InitialAssetsDownloadCompleteCallBack = null;
        callback?.Invoke();
        // Starts its own routine and is not waited for, so the lazy archives may load beside the
        // video.
        FetchMissingVideo();
        yield return PauseBeforeLazy;

        foreach (BundleModel bundle in m_BundlesInformationp2.Values.OrderBy(static bundle => bundle.Priority))
        {
            // Skipped without a step, unlike a required archive, because the total counts only
            // required ones.
            if (IsBundleCached(bundle.name))
                continue;
            Log.Write($"<AssetManager> LAZY START DOWNLOAD --> ASSETBUNDLE << {bundle.name} >>");
            yield return StartRoutine(LoadBundle(bundle.name, isMainThread: true));
        }
        // A second start may have found the machine offline, and asks the player.
        if (e_Status is Status.E_Downloading or Status.E_Error)
            AssetBundlesStatus = e_Status == Status.E_Error ? Status.E_Failed : Status.E_Successful;
    }

    /// <summary>
    /// With three required archives, the first step reports 1 of 3. Archives already cached are
    /// counted again after StartAnew, so the progress runs from the beginning.
    /// </summary>
    private void CountStep() => OnInitialAssetDownloaded?.Invoke(++assetIndex, m_BundlesInformationp1.Count);
}
