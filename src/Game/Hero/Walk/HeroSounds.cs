namespace Velbrand;

/// <summary>What is heard of the hero: his body, his voice, his steps.</summary>
internal sealed class HeroSounds
{
    private const string LadderSteps = "sfx_ladder_loop", TunnelSteps = "sfx_footsteps_tunnel_loop";

    private readonly PlayerControl hero;
    private readonly SoundSource body, voice;

    private bool areStepsHeard;

    public HeroSounds(PlayerControl hero)
    {
        this.hero = hero;
        body = hero.Node.GetOrAdd<SoundSource>();
        voice = hero.Node.Add<SoundSource>();
        (body.PlaceMix, body.Priority) = (0.4f, 64);
        (voice.PlaceMix, voice.Priority) = (0.4f, 65);
    }

    /// <summary>The hero's steps on the floor that he walks on, and those while he pushes a crate.</summary>
    public string Steps { get; set; } = "sfx_footsteps_loop_hard";
    public string Pushing { get; set; } = "sfx_footsteps_pushing_loop_hard";

    /// <summary>The hero stands, or pushes against a wall.</summary>
    private bool GetsNowhere => MathF.Abs(hero.velocity.X) < 1;

    public void Play(string name) => Sound.Play(body, name);

    /// <summary>Another one each time: no two sound quite the same.</summary>
    public void PlayAnew(string name, float delay = 0) => Sound.Play(body, name, Sound.AnyPitch, delay);

    public void Cry(string name) => Sound.Play(voice, name, Sound.AnyPitch);

    /// <summary>Every step of physics.</summary>
    public void Walk()
    {
        Vector2 speed = hero.rigidBody.Velocity;
        if (areStepsHeard)
        {
            bool stands = hero.isInLadder ? speed.Y == 0 : speed.X == 0 || GetsNowhere;
            if (stands)
            {
                if (IsStep(body.Clip?.Name))
                    Stop();
                return;
            }
            if (hero.isClinging || hero.IsPlayerHidden)
            {
                Stop();
                return;
            }
        }
        if (speed != Vector2.Zero && !body.IsPlaying && StepsNow() is { } steps)
        {
            areStepsHeard = true;
            Sound.Play(body, steps, Sound.PitchWithin(0.1f));
        }
    }

    private bool IsStep(string? clip) =>
        clip is not null && (hero.isInLadder ? clip == LadderSteps : clip == Steps || clip == Pushing || clip == TunnelSteps);

    private string? StepsNow()
    {
        if (hero.IsJumping || hero.deed is Dashing || hero.IsSneakWalking || hero.isClinging || hero.inStealthAttackPose)
            return null;
        if (hero.isInLadder && hero.velocity.X == 0)
            return LadderSteps;
        if (!hero.isGrounded || GetsNowhere)
            return null;
        return hero.inAirVent ? TunnelSteps : hero.isInBoxMovingMode ? Pushing : Steps;
    }

    private void Stop()
    {
        areStepsHeard = false;
        SoundManager.Instance.Stop(body);
    }
}
