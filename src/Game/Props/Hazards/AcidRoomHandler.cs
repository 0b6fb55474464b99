/*
 * Drowns a living hero or runner on touch and fails the mission after a delay. TouchBegan chooses
 * Drown or DrownRunner by the game mode; both place the splash, then let Sink take the controls,
 * slow the body and start the Fail routine. They set isDead at the end, which keeps another touch
 * from starting a second drowning.
 */
namespace Velbrand;

/// <summary>A pool of acid. A hero who falls in drowns, and the mission is lost a little later.</summary>
public sealed class AcidRoomHandler : Component, IHarmful
{
    private const float SplashHeight = 3, Delay = 2, RisingDelay = 5, HideDelay = 1.5f;
    private const float Drag = 3, Sinking = 0.25f, Plunging = 5;

    /// <summary>The pool fills while the hero is there.</summary>
    public bool willRise;
    /// <summary>The splash.</summary>
    public Node? rippleEffect;

    private float splashFoot;

    /// <summary>
    /// Only the resting height is kept. With a foot at 1 each splash appears at 4, where adding to
    /// the current height would lift it to 4, then 7.
    /// </summary>
    public override void Created() => splashFoot = rippleEffect?.Position.Y ?? 0;

    public override void TouchBegan(in Contact contact)
    {
        if (!contact.IsHero() || LevelManager.Instance is not { } mission)
            return;
        if (GameManager.Instance.isInfiniteLevel)
            DrownRunner(mission);
        else if (mission.playerController is { isDead: false } hero)
            Drown(mission, hero);
    }

    /// <summary>The pool fills again the next time.</summary>
    public override void Disabled()
    {
        if (willRise)
            Node.Scale = new Vector3(1, 0, 1);
    }

    private void Drown(LevelManager mission, PlayerControl hero)
    {
        Splash(hero.bounds.Centre.X, hero.Node.Position.Z);
        if (willRise)
            hero.effectsManager?.ShowEffect(EffectType.kAcidDrown, true);
        Sink(mission, hero.rigidBody, hero.isDashing);
        hero.isDead = true;
        hero.HealthPointsBg?.Active = false;
        // The delay of 1.5 is shorter than either wait in Fail, so the hero is out of sight before
        // the mission is lost.
        hero.SetSkeletonRendererActive(false, HideDelay);
    }

    private void DrownRunner(LevelManager mission)
    {
        // A runner without a body is left alone altogether, as Sink has nothing to slow down.
        if (mission.qvPlayerController is not { isDead: false } runner || runner.Node.Get<Body>() is not { } body)
            return;
        Splash(runner.Node.Position.X, runner.Node.Position.Z);
        Sink(mission, body, runner.isDashing);
        runner.isDead = true;
    }

    private void Splash(float x, float z)
    {
        if (rippleEffect is not { } splash)
            return;
        splash.Position = new Vector3(x, splashFoot + SplashHeight, z);
        // It is still on from the last time: shown anew, it splashes again.
        splash.Active = false;
        splash.Active = true;
    }

    /// <summary>
    /// Drag is the same for both, but a dashing body gets a gravity scale of 5 and plunges, while
    /// any other gets 0.25 and sinks slowly. The mission fails after 2, or after 5 in a pool that
    /// rises.
    /// </summary>
    private void Sink(LevelManager mission, Body body, bool isDashing)
    {
        mission.cameraController?.StopRoomFollow();
        Controls.Take(mission);
        (body.Drag, body.GravityScale) = (Drag, isDashing ? Plunging : Sinking);
        Sound.Play("sfx_acid_pool_drown");
        StartRoutine(Fail(mission, willRise ? RisingDelay : Delay));
    }

    private static IEnumerator<Wait> Fail(LevelManager mission, float delay)
    {
        yield return delay;
        mission.LevelFailed();
    }
}
