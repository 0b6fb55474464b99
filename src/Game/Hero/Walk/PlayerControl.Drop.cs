namespace Velbrand;

// The hero walks over an edge: his legs hang, and he is seen and heard to arrive.
public sealed partial class PlayerControl
{
    private const string StepDown = "StepDown";

    /// <summary>Shorter drops are steps.</summary>
    private const float ShortestDrop = 3;

    private float? dropFrom;
    private bool isDropShown;

    private void ShowDrop()
    {
        dropFrom ??= Node.Place.Y;
        if (isDropShown || dropFrom - Node.Place.Y < ShortestDrop)
            return;
        isDropShown = true;
        animator.Fire(JumpAscending);
        animator.Set(JumpVelocity, PullDown);
    }

    private void EndDrop()
    {
        dropFrom = null;
        if (!isDropShown)
            return;
        isDropShown = false;
        // Something else may have taken the hero over on the way.
        if (animator.State != JumpAscending)
            return;
        animator.Fire(isGrounded && movementDirection == Vector2.Zero ? StepDown : GoToIdle);
        if (!isGrounded)
            return;
        PlayBodySound("sfx_hero_land");
        KickUpDust();
    }
}
