namespace Velbrand.Engine;

/// <summary>
/// A part of a node that carries behaviour. Its calls come in this order: <see cref="Created"/> once, <see cref="Enabled"/>,
/// <see cref="FirstFrame"/> once, then steps and frames, <see cref="Disabled"/> at every hiding, <see cref="Destroyed"/>.
/// Only calls that a class overrides cost anything.
/// </summary>
public abstract partial class Component
{
    private bool on = true, created, enabled, ended, leaving;

    public Node Node { get; private set; } = null!;

    public World World => Node.World;

    /// <summary>The component's own switch. Hidden or off, it gets no frames; off alone, its routines go on.</summary>
    public bool On
    {
        get => on;
        set
        {
            if (on == value)
                return;
            on = value;
            if (created)
                UpdateEnabled();
        }
    }

    /// <summary>Whether the component is switched on, its node is shown, and Enabled was called.</summary>
    public bool IsRunning => enabled;

    public bool Gone => ended || Node is { Gone: true };

    internal bool IsLeaving => leaving || ended;

    /// <summary>Running, and neither the component nor its node is leaving: only then does it get steps and frames.</summary>
    internal bool IsPresent { get; private set; }

    internal bool HasStarted { get; private set; }

    /// <summary>Which repeated calls the class asks for.</summary>
    internal Calls Wants { get; private set; }

    /// <summary>Once, inside the call that makes the object or shows it for the first time. All fields and references are set.</summary>
    public virtual void Created()
    {
    }

    /// <summary>After creation, and again at every showing or switching on.</summary>
    public virtual void Enabled()
    {
    }

    /// <summary>Once, before the first step, frame or contact.</summary>
    public virtual void FirstFrame()
    {
    }

    /// <summary>Every 0.02 s of game time, before bodies move.</summary>
    public virtual void PhysicsStep()
    {
    }

    /// <summary>Every frame; <see cref="Clock.Delta"/> tells how long it is.</summary>
    public virtual void EachFrame()
    {
    }

    /// <summary>Every frame, after all frames, tweens, routines and animations.</summary>
    public virtual void LateFrame()
    {
    }

    /// <summary>At every hiding or switching off, and before the end.</summary>
    public virtual void Disabled()
    {
    }

    /// <summary>Once, at the end. Unsubscribe here from whatever outlives the scene.</summary>
    public virtual void Destroyed()
    {
    }

    /// <summary>A collider of this object, or one that its body carries, began to touch another one.</summary>
    public virtual void TouchBegan(in Contact contact)
    {
    }

    /// <summary>At every later step in which the two still touch.</summary>
    public virtual void TouchStayed(in Contact contact)
    {
    }

    public virtual void TouchEnded(in Contact contact)
    {
    }

    /// <summary>The program went to the background, came back, is about to quit.</summary>
    public virtual void Noticed(Notice notice)
    {
    }

    /// <summary>A picture on this object came into the view of the first camera that shows it.</summary>
    public virtual void CameIntoView()
    {
    }

    /// <summary>No camera shows the pictures of this object any more.</summary>
    public virtual void LeftView()
    {
    }

    /// <summary>Takes away this component alone, at the end of the frame.</summary>
    public void Remove()
    {
        if (IsLeaving)
            return;
        leaving = true;
        PresenceChanged();
        World.Doom(this);
    }

    internal void Join(Node node)
    {
        if (Node is not null)
            throw new InvalidOperationException($"{GetType().Name} belongs to {Node.Path} already");
        Node = node;
        Wants = CallsOf.Type(GetType());
        Joined();
    }

    /// <summary>The component has its node now; for parts of the engine that count before any call.</summary>
    internal virtual void Joined()
    {
    }

    /// <summary>The component is about to leave its node for good.</summary>
    internal virtual void Left()
    {
    }

    /// <summary>The component or its node was hidden, shown, or asked to go.</summary>
    internal virtual void PresenceChanged() => IsPresent = enabled && !leaving && Node.IsPresent;

    internal void Wake()
    {
        if (created || ended)
            return;
        created = true;
        World.Guard(this, static c => c.Created());
    }

    internal void UpdateEnabled()
    {
        bool now = on && created && !ended && Node.IsShown;
        if (!Node.IsShown)
            EndRoutines();
        if (now == enabled)
            return;
        enabled = now;
        PresenceChanged();
        if (now && !HasStarted)
            World.Owe(this);
        World.Guard(this, now ? static c => c.Enabled() : static c => c.Disabled());
    }

    /// <summary>Gives the first-frame call if it is still owed.</summary>
    internal void Begin()
    {
        if (HasStarted || !enabled || ended)
            return;
        HasStarted = true;
        World.Guard(this, static c => c.FirstFrame());
        World.Enlist(this);
    }

    /// <summary>The first frame comes before any contact. Being switched off does not keep contacts away.</summary>
    internal void Tell(Phase phase, in Contact contact)
    {
        Begin();
        if (!HasStarted || IsLeaving)
            return;
        try
        {
            if (phase == Phase.Begin)
                TouchBegan(contact);
            else if (phase == Phase.Stay)
                TouchStayed(contact);
            else
                TouchEnded(contact);
        }
        catch (Exception fault) when (World.IsReportable(fault))
        {
            World.Report(this, fault);
        }
    }

    internal void End()
    {
        if (ended)
            return;
        leaving = true;
        if (enabled)
        {
            enabled = false;
            PresenceChanged();
            World.Guard(this, static c => c.Disabled());
        }
        EndRoutines();
        if (created)
            World.Guard(this, static c => c.Destroyed());
        Left();
        ended = true;
    }

    public override string ToString() => $"{GetType().Name} of {Node?.Path}";
}

/// <summary>What the system tells the program.</summary>
public enum Notice
{
    WentToBackground,
    CameBack,
    LostFocus,
    GotFocus,
    Quitting,
}
