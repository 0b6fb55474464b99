namespace Velbrand;

/// <summary>
/// The search for an opponent: over a map of the town a lamp goes from door to door, until the door of one house opens.
/// </summary>
public sealed class PvPSearchAnimation : Component
{
    /// <summary>Passed in place of a scene's name when no house was found.</summary>
    internal const string Abort = "Abort";

    private const string In = "PVP_In_anim", Flicker = "Flickering", Out = "PVP_Out_anim", Needle = "PVP_Nav_Flicker", NeedleRest = "Rest";
    private const int LastHop = 2, BarTime = 3;
    private const float Speed = 1300, Pause = 1;

    /// <summary>The lamp; its object goes from door to door.</summary>
    public Animator anim = null!;

    /// <summary>The doorsteps, from the middle of the screen, y up.</summary>
    public List<Vector2> targetPositions = [];
    public Node? map;
    public Image searchProgress = null!;
    public Animator Nav_up = null!, Nav_down = null!, Nav_right = null!, Nav_left = null!;

    /// <summary>The search is over, with or without an opponent.</summary>
    public bool sceneLoaded;
    public float duration = 0.4f;
    public int searchCount;

    private readonly List<Vector2> _dummyPositions = [];
    private Routine? search, bar;
    private Tween? hop;
    private bool isLeaving;

    private static GameManager? Manager => GameManager.Instance;

    /// <summary>Built with the program, long before the first raid. A frame later it would already have been seen.</summary>
    public override void Created()
    {
        Node.Active = false;
        Manager?.sceneSwitcher.OnLevelLoaded += OnPvPSearchEnd;
        Manager?.pvpController?.OnPvPSearchStart += OnPvPSearchStart;
    }

    public override void Enabled() => searchProgress.Fill = 0;

    public override void Destroyed()
    {
        Manager?.sceneSwitcher.OnLevelLoaded -= OnPvPSearchEnd;
        Manager?.pvpController?.OnPvPSearchStart -= OnPvPSearchStart;
    }

    public void OnPvPSearchStart()
    {
        if (Manager is not { pvpController: { } raids })
            return;
        raids.pvpSearchAnimRunning = true;
        sceneLoaded = isLeaving = false;
        searchCount = 0;
        // The last search may have been cancelled a moment ago: its lamp would go on beside the new one.
        search?.Stop();
        hop?.Destroy();
        CancelLater(MovementFinished);
        Node.Active = true;
        anim.Play(In);
    }

    /// <param name="sceneName">The scene that is there now, or "Abort".</param>
    public void OnPvPSearchEnd(string sceneName)
    {
        // The radar closes whatever kind of mission has been started meanwhile.
        if (!Node.Active || Manager is not { pvpController: { } raids } || sceneName is not (SceneNames.Mission or Abort))
            return;
        raids.pvpSearchAnimRunning = false;
        sceneLoaded = true;
        if (sceneName == Abort)
            Leave();
    }

    public void OnPvPSearchStartAnimCompleted() => GoOn();

    public void OnPvPSearchIdleAnimCompleted()
    {
        if (sceneLoaded)
            Leave();
    }

    public void OnPvPSearchEndAnimCompleted()
    {
        anim.Node.Scale = Vector3.One;
        Node.Active = false;
    }

    /// <summary>Moves the lamp to the next door.</summary>
    public IEnumerator<Wait> StartSearch()
    {
        yield return Wait.EndOfFrame;
        if (searchCount > 0)
        {
            anim.Play(Flicker);
            yield return Pause;
        }
        else
        {
            bar?.Stop();
            bar = StartRoutine(StartFillBar(BarTime));
        }
        Area lamp = anim.Node.Area!;
        Vector2 door = GetRandomPosition(), here = lamp.AnchoredPosition;
        HandleNavigationAnimation(door, here);
        duration = Vector2.Distance(door, here);
        hop = lamp.SlideTo(door, duration / Speed).Ease(Ease.Linear).Then(Arrive);
    }

    /// <summary>Fills the bar, which only shows that the search goes on.</summary>
    public IEnumerator<Wait> StartFillBar(int value)
    {
        for (float time = 0; time < value;)
        {
            time += World.Time.Delta;
            searchProgress.Fill = time / value;
            yield return Wait.EndOfFrame;
        }
    }

    /// <summary>The next door: all doors take their turn before any is repeated.</summary>
    public Vector2 GetRandomPosition()
    {
        if (_dummyPositions.Count == 0)
            _dummyPositions.AddRange(targetPositions);
        int chosen = World.Random.Next(_dummyPositions.Count);
        Vector2 door = _dummyPositions[chosen];
        _dummyPositions.RemoveAt(chosen);
        return door;
    }

    public void HandleNavigationAnimation(Vector2 targetPos, Vector2 currentPos)
    {
        Point(targetPos.X > currentPos.X, Nav_right, Nav_left);
        Point(targetPos.Y > currentPos.Y, Nav_up, Nav_down);
    }

    public void MovementFinished()
    {
        if (sceneLoaded)
            Leave();
        else
            GoOn();
    }

    private void Arrive()
    {
        if (searchCount < LastHop)
        {
            searchCount++;
            GoOn();
            return;
        }
        searchCount = 0;
        Later(Pause, MovementFinished);
    }

    private void GoOn()
    {
        if (!isLeaving)
            search = StartRoutine(StartSearch());
    }

    private void Leave()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        search?.Stop();
        anim.Play(Out);
    }

    private static void Point(bool isFirst, Animator first, Animator second)
    {
        (isFirst ? first : second).Play(Needle);
        (isFirst ? second : first).Play(NeedleRest);
    }
}
