namespace Velbrand;

/// <summary>
/// Spikes: on a wall, under a ceiling, or plates in the floor. Plates come out under the hero, and once more as a warning when he comes into
/// their room. A dash carries him over them.
/// </summary>
public sealed class SpikeWall : Component, IHarmful
{
    private const string Up = "SpikePlateUp", Down = "SpikePlateDown";

    public Animator? animator;
    /// <summary>On a wall or ceiling; otherwise a plate in the floor.</summary>
    public bool isSpikeWall;
    /// <summary>On a wall; otherwise on a ceiling.</summary>
    public bool sideWall = true;
    public BoxCollider? roomSizeCollider;

    private BoxCollider zone = null!;
    private List<Animator> plates = [];

    /// <summary>How a victim of the spikes dies.</summary>
    private (string Clip, EffectType Effect) Death => !isSpikeWall ? ("SpikePlateDeath", EffectType.kSpikeGround)
        : ("SpikeWallDeath", sideWall ? EffectType.kSpikeWall : EffectType.kSpikeCeiling);

    private bool IsInView => LevelManager.Instance?.cameraController?.roomFollow is { } room && Holds(room.Bounds, zone.Bounds.Centre);

    public override void FirstFrame()
    {
        zone = Node.Get<BoxCollider>()!;
        plates = Node.GetAllBelow<Animator>(hidden: true);
        if (animator is not null && !plates.Contains(animator))
            plates.Add(animator);
        if (isSpikeWall)
        {
            if (sideWall)
                (zone.Size, zone.Offset) = (zone.Size with { Y = 22 }, zone.Offset with { Y = 12.5f });
            return;
        }
        if (World.RoomAt(zone.Bounds.Centre) is not { } room)
            return;
        roomSizeCollider = room;
        room.Node.Get<RoomBounds>()?.spikePlateObject.Add(Node);
    }

    public override void TouchBegan(in Contact contact)
    {
        if (!isSpikeWall && (contact.Hero() is { isDead: false } || contact.Runner() is not null))
            Rise();
        Pierce(contact.Runner());
        if (contact.Hero() is not { isDead: false } hero)
            return;
        if (!isSpikeWall)
        {
            if (!hero.isDashing)
                Kill(hero);
        }
        else if (!sideWall)
        {
            hero.Node.Place += new Vector2(0, 2);
            Kill(hero);
        }
        else if (IsInView)
            Kill(hero);
    }

    /// <summary>Lucky armour may save the hero once, not for as long as he leans against the spikes.</summary>
    public override void TouchStayed(in Contact contact)
    {
        Pierce(contact.Runner());
        if (contact.Hero() is { isDead: false } hero && (isSpikeWall ? !sideWall || IsInView : !hero.isDashing))
            Kill(hero);
    }

    public override void TouchEnded(in Contact contact)
    {
        if (!isSpikeWall)
            Play(Down);
    }

    public void PlaySpikeAnimation() => StartRoutine(Warn());

    private IEnumerator<Wait> Warn()
    {
        for (int i = 0; i < 2; i++)
        {
            Play(Up);
            yield return 1.5f;
            Play(Down);
            yield return 1.5f;
        }
    }

    private void Rise()
    {
        Play(Up);
        Sound.Play("sfx_spike_trap", Sound.AnyPitch);
    }

    private void Play(string state)
    {
        foreach (Animator plate in plates)
            plate.Fire(state);
    }

    /// <summary>Only a dash over plates saves the hero.</summary>
    private void Pierce(QVPlayerControl? runner)
    {
        if (runner is { isDead: false } && (isSpikeWall || !runner.isDashing))
            runner.CheckAndDie(new(runner.GetPlayerLifes()) { Effect = Death.Effect, Clip = Death.Clip });
    }

    private static bool Holds(in Box box, Vector2 point) =>
        point.X >= box.Min.X && point.X <= box.Max.X && point.Y >= box.Min.Y && point.Y <= box.Max.Y;

    private void Kill(PlayerControl hero)
    {
        hero.SkipHealthDeduction(false);
        hero.CheckAndDie(new(hero.GetPlayerLifes()) { Effect = Death.Effect, Clip = Death.Clip });
    }
}
