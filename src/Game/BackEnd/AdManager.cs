namespace Velbrand;

/// <summary>The source of advertisements. The game has none, so none is ever ready.</summary>
public sealed class AdManager : Component
{
    public delegate void StatusCallback(bool success);

    private const float Pause = 30;

    [ThreadStatic] private static AdManager? mInstance;

    public static StatusCallback? OnVideoWatched;

    public bool isInitialized;

    public static AdManager? Instance
    {
        get
        {
            if (mInstance is not { Gone: false } || !ReferenceEquals(mInstance.World, World.Current))
                mInstance = World.Current.Find(nameof(AdManager))?.Get<AdManager>();
            return mInstance;
        }
    }

    /// <summary>The connection is checked last, because the check may take a moment.</summary>
    public bool IsReady => isInitialized && InternetValidator.Instance.IsInternetAvailable;

    public override void Created() => Node.Persist();

    public IEnumerator<Wait> CheckForInternet()
    {
        while (!InternetValidator.Instance.IsInternetAvailable)
            yield return Pause;
    }

    public void Initialize()
    {
    }

    /// <param name="onVideoWatched">Never called: there is no video to reward.</param>
    public void ShowAd(StatusCallback? onVideoWatched)
    {
    }

    public void ShowInterstitialAd()
    {
    }

    public void ResetAdsShownLimit()
    {
    }

    public void RewardUser(bool isAdShown)
    {
    }

    public void ShowNoVideosAlert()
    {
    }

    public void Log(string text)
    {
    }

    public void onVideoAdClicked(string unitId)
    {
    }

    public void onAdClose(string message)
    {
    }
}
