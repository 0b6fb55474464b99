using System.Diagnostics;

namespace Velbrand;

/// <summary>
/// Knows whether the server can be reached: a thread asks it every 5 s. While the answer is no, each read of
/// <see cref="IsInternetAvailable"/> asks again, so a connection that is back is noticed at once.
/// </summary>
public sealed class InternetValidator : Component
{
    public delegate void Callback();

    public delegate void StatusCallback(bool success);

    private const string ObjectName = "Internet";
    private const int ProbeTimeout = 5000;
    private const int Pause = 5000;
    /// <summary>The picture stands still meanwhile.</summary>
    private const int LongestWait = 1000;

    [ThreadStatic] private static InternetValidator? instance;

    private volatile bool isInternetAvailable = true;
    /// <summary>The server did not answer the last question in time: asking again on the game's thread would freeze the picture.</summary>
    private volatile bool isSilent;
    private volatile Thread? checker;

    /// <summary>Raised on the checking thread: a listener must not touch the game's objects.</summary>
    public static event StatusCallback? OnInternetReachabilityChanged;

    /// <summary>Never raised.</summary>
    public event Action<Node> InternetReachabilityChanged
    {
        add { }
        remove { }
    }

    public static InternetValidator Instance
    {
        get
        {
            if (instance is not { Gone: false } || !ReferenceEquals(instance.World, World.Current))
                instance = (World.Current.Find(ObjectName) ?? new Node(ObjectName)).GetOrAdd<InternetValidator>();
            return instance;
        }
    }

    /// <summary>The checking thread's last result. Reading it never waits.</summary>
    public bool IsReachable => isInternetAvailable;

    /// <summary>Reading it while there is no connection asks the server again, unless the player would have to wait for that.</summary>
    public bool IsInternetAvailable
    {
        get
        {
            if (!isInternetAvailable && !isSilent)
                Utility.CheckInternetConnectivity(LongestWait);
            return isInternetAvailable;
        }
        set => isInternetAvailable = value;
    }

    public bool RunInternetCheckingThread
    {
        get => checker is not null;
        set
        {
            if (value == RunInternetCheckingThread)
                return;
            checker = value ? new Thread(CheckingInternet) { IsBackground = true, Name = nameof(InternetValidator) } : null;
            checker?.Start();
        }
    }

    public override void Created()
    {
        if (!ReferenceEquals(Instance, this))
        {
            Node.Destroy();
            return;
        }
        Node.Persist();
        // Without a server there is nothing to ask.
        if (Utility.GetUrlForInternetValidation().Length == 0)
            isInternetAvailable = false;
        else
            RunInternetCheckingThread = true;
    }

    public override void Destroyed() => RunInternetCheckingThread = false;

    /// <summary>Calls back as soon as there is a connection.</summary>
    public void CheckForInternet(float checkInterval, Callback? callback) => StartRoutine(CheckingForInternet(checkInterval, callback));

    public IEnumerator<Wait> CheckingForInternet(float checkInterval, Callback? callback)
    {
        while (!IsInternetAvailable)
            yield return checkInterval;
        callback?.Invoke();
    }

    private void CheckingInternet()
    {
        while (checker == Thread.CurrentThread)
        {
            var watch = Stopwatch.StartNew();
            bool isOnline = Utility.IsOnlineAnswer(Utility.GetHtmlFromUri(Utility.GetUrlForInternetValidation(), ProbeTimeout));
            // Stopped meanwhile, the thread has nothing more to say.
            if (checker != Thread.CurrentThread)
                return;
            isSilent = !isOnline && watch.ElapsedMilliseconds > LongestWait;
            if (isOnline != isInternetAvailable)
            {
                isInternetAvailable = isOnline;
                OnInternetReachabilityChanged?.Invoke(isOnline);
            }
            Thread.Sleep(Pause);
        }
    }
}
