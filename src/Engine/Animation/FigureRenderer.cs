namespace Velbrand.Engine;

/// <summary>
/// Shows a figure as its animator moves it: the way from one clip to the next, steps that keep pace with the real movement, breath
/// and coat. Switched off, pose and picture stand still while the animator may go on.
/// </summary>
public sealed partial class FigureRenderer : Renderer
{
    /// <summary>A figure that moves faster was placed elsewhere, not moved.</summary>
    private const float Fastest = 300;

    /// <summary>One of the figures that show him from different sides.</summary>
    private sealed class Side(Figure figure)
    {
        public readonly PosePlayer Player = new(figure);
        public readonly Stance Stance = new(figure), Before = new(figure);
    }

    private readonly Dictionary<string, Side> sides = [];
    private readonly Coat coat = new();
    private Animator? animator;
    private Side? side;
    private int beginning = -1;
    private bool comes;
    private float clock, since, walked;
    private Vector2 place, velocity;

    /// <summary>The figure that is drawn: "Art/figures/Zuvek". Changing it changes the skin.</summary>
    public Figure? Figure
    {
        get;
        set
        {
            field = value;
            sides.Clear();
            side = null;
            beginning = -1;
            Show();
        }
    }

    /// <summary>A look that lasts whatever the clip shows: every part that is drawn in it wears it.</summary>
    public string? LastingLook { get; set; }

    internal Stance? Stance => side?.Stance;

    public override void Created()
    {
        animator = Node.GetAbove<Animator>();
        if (animator is not null)
            animator.Figure = this;
        Show();
    }

    public override void Enabled()
    {
        place = Node.Place;
        velocity = default;
    }

    public override void Destroyed()
    {
        if (animator is not null && ReferenceEquals(animator.Figure, this))
            animator.Figure = null;
    }

    /// <param name="seconds">Game time.</param>
    /// <param name="passed">The same at the speed of the animator.</param>
    internal void Advance(float seconds, float passed)
    {
        if (!IsRunning)
            return;
        Measure(seconds);
        clock += passed;
        since += passed;
        if (animator?.Clip is FigureClip { Speed: not 0 } clip && beginning == animator.Beginnings)
        {
            walked += passed * ((clip.Climbs ? velocity.Y : velocity.X) / clip.Speed);
            walked -= MathF.Floor(walked / clip.Turn) * clip.Turn;
        }
        if (side is not null)
            coat.Swing(side.Stance, velocity, passed);
        Show();
    }

    /// <summary>Takes the pose of this moment.</summary>
    internal void Show()
    {
        if (Figure is null || animator?.Clip is not FigureClip clip)
            return;
        if (beginning != animator.Beginnings)
            Begin(clip);
        Stance stance = side!.Stance;
        side.Player.Show(clip, clip.Speed != 0 ? walked : animator.Time, stance, animator.Aim, PosePlayer.Breath(clock));
        if (LastingLook is { } look)
            stance.Wear(look);
        if (comes && since < clip.In)
            stance.ComeFrom(side.Before, KeyEase.Rise.At(since / clip.In));
        coat.Hang(stance);
        PlacePoints();
    }

    private void Begin(FigureClip clip)
    {
        Side next = SideOf(clip.View);
        // A figure seen from another side cannot blend into that view, so it switches at once.
        comes = next == side && animator!.FreshBeginning != animator.Beginnings;
        if (comes)
            side!.Stance.CopyTo(side.Before);
        (side, beginning, walked) = (next, animator!.Beginnings, animator.Time);
        since = animator.Time;
    }

    /// <summary>Measures the figure's real speed, ahead and up.</summary>
    private void Measure(float seconds)
    {
        Vector2 now = Node.Place;
        Vector2 way = (now - place) / seconds;
        place = now;
        velocity = way.LengthSquared() > Fastest * Fastest ? default : new(Node.WorldScale.X < 0 ? -way.X : way.X, way.Y);
    }

    private Side SideOf(string view)
    {
        if (sides.TryGetValue(view, out Side? known))
            return known;
        Figure? other = view == "" ? Figure : Figure!.From(view);
        return sides[view] = other is null ? SideOf("") : new(other);
    }
}
