/*
 * Sneaking follows from where the guards are, not from a button. UpdateSneaking asks CanSneakWalk,
 * which looks for a guard on either side, and hands the answer to IsSneakWalking; that setter
 * swaps the music, and the animator is brought into line afterwards. StopSneakWalk ends it from
 * outside and halts the hero too.
 */
namespace Velbrand;

// Behind a guard who has not noticed him, the hero sneaks automatically.
public sealed partial class PlayerControl
{
    internal const string Sneaks = "Sneakwalk";
    private const float EyeHeight = 2.5f, SneakRange = 12.5f;
    private const float MusicInFront = 0.65f, SneakMusic = 0.75f;

    public bool IsSneakWalking
    {
        get => isSneakWalking;
        set
        {
            // In the stealth attack pose a false is ignored, so the blow is not broken off when
            // the guard no longer counts as approachable.
            if (isSneakWalking == value || (!value && inStealthAttackPose))
                return;
            isSneakWalking = value;
            if (value)
            {
                AudioSources.Instance.music[0].Volume = 0;
                SoundManager.Instance.PlayMusic("music_sneakwalk", 1, volume: SneakMusic);
            }
            else
            {
                StopSneakMusic();
                AudioSources.Instance.music[0].Volume = MusicInFront;
            }
        }
    }

    /// <summary>Guards are near, and none of them would notice him.</summary>
    public bool CanSneakWalk()
    {
        if (!isGrounded || deed is not OnFoot || inCombatMode)
            return false;
        EnemyPatrol? left = GuardAhead(-1), right = GuardAhead(1);
        return (left ?? right) is not null && (left is null || CanApproach(left)) && (right is null || CanApproach(right));
    }

    public void StopSneakWalk()
    {
        IsSneakWalking = false;
        movementDirection = rigidBody.Velocity = Vector2.Zero;
        holdTime = 0;
        // Passes on the flag, not a plain false, because the setter may have kept it true.
        animator.Set(Sneaks, isSneakWalking);
    }

    private void UpdateSneaking()
    {
        IsSneakWalking = CanSneakWalk();
        if (animator.GetBool(Sneaks) == isSneakWalking)
            return;
        inRollState = false;
        animator.Set(Sneaks, isSneakWalking);
        animator.Set("SneakWalkState", CanShowHandAction(Constants.KNIFE) ? 1 : 0);
    }

    private static void StopSneakMusic() => SoundManager.Instance.Stop(AudioSources.Instance.music[1]);

    /// <summary>A living guard in front of the next wall.</summary>
    private EnemyPatrol? GuardAhead(float direction)
    {
        Vector2 eyes = Node.Place + new Vector2(0, EyeHeight);
        // The ray stops at whatever it meets first, so a wall nearer than the guard gives null.
        return World.Physics.Find(Probe.Ray(eyes, new(direction, 0), SneakRange), Layers.Enemy | Layers.Ground, out Hit hit)
            && hit.Node.Layer == Layers.Enemy && hit.Node.GetAbove<EnemyPatrol>() is { isEnemyDied: false } guard ? guard : null;
    }

    /// <summary>
    /// With the hero at X 10 facing right, a guard at 15 looking right passes; one at 5 fails,
    /// since the hero would have to face left.
    /// </summary>
    private bool CanApproach(EnemyPatrol guard)
    {
        bool looksRight = guard.Node.Scale.X >= 0;
        bool isBehind = looksRight ? Node.Place.X < guard.Node.Place.X : Node.Place.X > guard.Node.Place.X;
        return !guard.playerDetected && isBehind && looksRight == IsFacingRight && !isInLadder && !isRopeWalk && !IsPlayerHidden
            && !guard.isEnemySpawnedAtLift && !guard.spawnEnemyWalking && !guard.IsEnemyDisabled() && !IsPlayerInAttackState();
    }
}
