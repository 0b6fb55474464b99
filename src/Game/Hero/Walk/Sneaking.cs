namespace Velbrand;

/// <summary>Behind a guard who has not noticed him, the hero sneaks automatically.</summary>
internal sealed class Sneaking(PlayerControl hero)
{
    public const string Clip = "Sneakwalk";
    private const float EyeHeight = 2.5f, Range = 12.5f;
    private const float MusicInFront = 0.65f, SneakMusic = 0.75f;

    private bool isOn;

    /// <summary>A hero who is ready to strike goes on sneaking.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value || (!value && hero.inStealthAttackPose))
                return;
            isOn = value;
            if (value)
            {
                AudioSources.Instance.music[0].Volume = 0;
                SoundManager.Instance.PlayMusic("music_sneakwalk", 1, volume: SneakMusic);
            }
            else
            {
                StopMusic();
                AudioSources.Instance.music[0].Volume = MusicInFront;
            }
        }
    }

    /// <summary>Guards are near, and none of them would notice him. On fire he cannot strike either, and the world would wait for his blow.</summary>
    public bool IsPossible()
    {
        if (!hero.isGrounded || hero.deed is not OnFoot || hero.inCombatMode || hero.onFire)
            return false;
        EnemyPatrol? left = GuardAhead(-1), right = GuardAhead(1);
        return (left ?? right) is not null && (left is null || CanApproach(left)) && (right is null || CanApproach(right));
    }

    /// <summary>The hero stands still.</summary>
    public void Stop()
    {
        IsOn = false;
        hero.movementDirection = hero.rigidBody.Velocity = Vector2.Zero;
        hero.holdTime = 0;
        hero.Animator.Set(Clip, isOn);
    }

    /// <summary>Every step on foot. True when the hero begins or ceases to sneak.</summary>
    public bool Changes()
    {
        IsOn = IsPossible();
        if (hero.Animator.GetBool(Clip) == isOn)
            return false;
        hero.Animator.Set(Clip, isOn);
        hero.Animator.Set("SneakWalkState", hero.CanShowHandAction(Constants.KNIFE) ? 1 : 0);
        return true;
    }

    public static void StopMusic() => SoundManager.Instance.Stop(AudioSources.Instance.music[1]);

    /// <summary>A living guard in front of the next wall. From colleagues the hero has nothing to hide.</summary>
    private EnemyPatrol? GuardAhead(float direction)
    {
        Vector2 eyes = hero.Node.Place + new Vector2(0, EyeHeight);
        return hero.World.Physics.Find(Probe.Ray(eyes, new(direction, 0), Range), Layers.Enemy | Layers.Ground, out Hit hit)
            && hit.Node.Layer == Layers.Enemy && hit.Node.GetAbove<EnemyPatrol>() is { isEnemyDied: false, IsCalm: false } guard ? guard : null;
    }

    private bool CanApproach(EnemyPatrol guard)
    {
        bool looksRight = guard.Node.Scale.X >= 0;
        bool isBehind = looksRight ? hero.Node.Place.X < guard.Node.Place.X : hero.Node.Place.X > guard.Node.Place.X;
        return !guard.playerDetected && isBehind && looksRight == hero.IsFacingRight && !hero.isInLadder && !hero.isRopeWalk && !hero.IsPlayerHidden
            && !guard.isEnemySpawnedAtLift && !guard.spawnEnemyWalking && !guard.IsEnemyDisabled() && !hero.IsPlayerInAttackState();
    }
}
