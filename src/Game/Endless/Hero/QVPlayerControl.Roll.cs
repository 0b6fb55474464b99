namespace Velbrand;

// When a gunman far away is about to fire, the hero dives under the shot and fires as he rolls.
public sealed partial class QVPlayerControl
{
    private const float RollsFrom = 20, Level = 4;

    /// <summary>The height of the hero while he rolls.</summary>
    private const float Rolled = 3.8f;

    private bool ShootRolling()
    {
        if (TargtedEnemy?.Get<QVEnemyPatrol>() is not { IsAboutToShoot: true } gunman || isOnStaircases
            || gunman.Node.Place.X - Node.Place.X < RollsFrom || MathF.Abs(gunman.Node.Place.Y - Node.Place.Y) > Level)
            return false;
        animator.Set("ShootStart", 2);
        animator.Reset("PistolShoot");
        animator.Fire("PistolShoot");
        Sound.Play(physicalAudio, "sfx_hero_roll_shoot", Sound.AnyPitch);
        SetHeight(Rolled);
        Fire();
        return true;
    }

    private void StandTall()
    {
        if (PlayerBoxCollider.Size.Y < PlayerCollider.Size.Y)
            SetHeight(PlayerCollider.Size.Y);
    }

    private void SetHeight(float high)
    {
        PlayerBoxCollider.Size = PlayerBoxCollider.Size with { Y = high };
        PlayerBoxCollider.Offset = PlayerBoxCollider.Offset with { Y = high / 2 };
    }
}
