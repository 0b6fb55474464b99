namespace Velbrand;

/// <summary>When the hero catches hold of an edge or a wall.</summary>
internal static class Catching
{
    /// <summary>The hero does not catch hold of what he has just jumped off.</summary>
    private const float ShortestFlight = 15;

    /// <param name="facingRight">How the hero has to face when he comes in a jump.</param>
    public static bool MayCatch(PlayerControl hero, Vector2 place, bool facingRight)
    {
        if (GameManager.Instance.isInfiniteLevel || !hero.CanPlayerCling())
            return false;
        var start = new Vector2(hero.JumpStartPosition.X, hero.JumpStartPosition.Y);
        if ((hero.IsJumping || hero.isDashing) && Vector2.Distance(start, place) < ShortestFlight)
            return false;
        return !hero.IsJumping || hero.inJumpEndAnim || hero.IsFacingRight == facingRight;
    }

    public static float HeightOf(PlayerControl hero) => hero.PlayerCollider.Bounds.Size.Y;
}
