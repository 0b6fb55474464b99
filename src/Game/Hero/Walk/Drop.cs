namespace Velbrand;

/// <summary>The hero walks over an edge: his legs hang, and he is seen and heard to arrive.</summary>
internal sealed class Drop(PlayerControl hero)
{
    public const string StepDown = "StepDown";

    /// <summary>Shorter drops are steps.</summary>
    private const float Shortest = 3;

    private float? from;
    private bool isShown;

    /// <summary>Every step in the air.</summary>
    /// <param name="pull">The hero's speed downwards.</param>
    public void Go(float pull)
    {
        from ??= hero.Node.Place.Y;
        if (isShown || from - hero.Node.Place.Y < Shortest)
            return;
        isShown = true;
        hero.Animator.Fire(PlayerControl.JumpAscending);
        hero.Animator.Set(PlayerControl.JumpVelocity, pull);
    }

    public void End()
    {
        from = null;
        if (!isShown)
            return;
        isShown = false;
        // Something else may have taken the hero over on the way.
        if (hero.Animator.State != PlayerControl.JumpAscending)
            return;
        hero.Animator.Fire(hero.isGrounded && hero.movementDirection == Vector2.Zero ? StepDown : PlayerControl.GoToIdle);
        if (!hero.isGrounded)
            return;
        hero.Sounds.Play("sfx_hero_land");
        hero.KickUpDust();
    }
}
