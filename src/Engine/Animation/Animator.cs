namespace Velbrand.Engine;

/// <summary>
/// Plays a controller: on the figure of its object, or on the objects below it. What the game writes acts at the animator's next
/// step, after all frames, tweens and routines. Unknown names do no harm.
/// Switched off or at speed 0 the exact pose stays and everything waits; hidden and shown again, it restarts in its home state,
/// with the floats and bools that it had. Clips call public methods without parameters on the components of this object.
/// </summary>
public sealed partial class Animator : Component
{
    private readonly List<AnimationState> pending = new(8);
    private float[] values = [];
    private bool boolChanged;

    /// <summary>The document that it plays. Documents name it by its path: "animation/door".</summary>
    public AnimationController? Controller
    {
        get;
        set
        {
            field = value;
            if (value is not null)
                Load(value);
        }
    }

    public float Speed { get; set; } = 1;

    /// <summary>The name of the state that plays; it is that of the trigger that led here.</summary>
    public string State
    {
        get
        {
            NoticeShowing();
            return state?.Name ?? "";
        }
    }

    /// <summary>What it shows after its next step, if nothing else is fired until then.</summary>
    public string Next => pending.Count > 0 ? pending[^1].Name : State;

    /// <summary>Degrees by which the clip aims. The game may write the real angle over that of the document.</summary>
    public float Aim { get; set; }

    /// <summary>A state was left; its name.</summary>
    public event Action<string>? LeftState;

    /// <summary>Of several triggers the last one fired wins. For a bool it means "on". Fired on a hidden object it is lost.</summary>
    public void Fire(string trigger)
    {
        if (Controller is null)
            return;
        NoticeShowing();
        foreach ((string name, _, _) in Controller.Bools)
            if (name == trigger)
            {
                Set(name, true);
                return;
            }
        if (!Node.IsShown || !Controller.States.TryGetValue(trigger, out AnimationState? wanted))
            return;
        pending.Remove(wanted);
        pending.Add(wanted);
    }

    /// <summary>Takes a trigger back that no step has seen yet.</summary>
    public void Reset(string trigger)
    {
        if (Controller?.States.TryGetValue(trigger, out AnimationState? wanted) == true)
            pending.Remove(wanted);
    }

    public bool IsPending(string trigger)
    {
        NoticeShowing();
        return Controller?.States.TryGetValue(trigger, out AnimationState? wanted) == true && pending.Contains(wanted);
    }

    public float GetFloat(string name) => Controller?.Float(name) is >= 0 and var number ? values[number] : 0;

    public bool GetBool(string name) => GetFloat(name) != 0;

    public void Set(string name, float value)
    {
        if (Controller?.Float(name) is >= 0 and var number)
            values[number] = value;
    }

    public void Set(string name, bool value)
    {
        boolChanged |= GetBool(name) != value;
        Set(name, value ? 1 : 0);
    }

    /// <summary>Goes to a state at once, from its beginning.</summary>
    public void Play(string name)
    {
        NoticeShowing();
        if (Controller?.States.TryGetValue(name, out AnimationState? wanted) == true)
            Enter(wanted);
    }

    /// <summary>The same without blending from the pose before, for a figure that was moved elsewhere.</summary>
    public void CutTo(string name)
    {
        pending.Clear();
        Play(name);
        FreshBeginning = Beginnings;
    }

    /// <summary>At once, everything that clips have moved, coloured or hidden is as it was before them.</summary>
    public void PutBack() => objects?.PutBack();

    public override void Enabled()
    {
        World.Animators.Add(this);
        NoticeShowing();
    }

    public override void FirstFrame()
    {
        if (Controller is not null)
            AnimationCalls.Prepare(Controller, Node);
    }
}
