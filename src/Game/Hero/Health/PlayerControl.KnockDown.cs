namespace Velbrand;

// Called by those who knock the hero down, and by those who wait until he stands.
public sealed partial class PlayerControl
{
    /// <summary>A wall stops the hero's next fall.</summary>
    public bool wallhit;

    public bool fallDown => deed is Lying or Reeling { IsThrownDown: true };

    public EnemyPatrol? enemyKicked => (deed as Lying)?.By;

    public bool getUpAnimCalled => deed is Lying { GetsUp: true };

    public bool canFallFromBalcony => deed is Lying { IsOverEdge: true } or Falling { IsOutOfHold: true };

    public bool fallFromVantrelAttack => deed is Lying { IsFromAir: true };

    public bool IsPlayerFallDown => fallDown;

    /// <summary>A dog holds the hero.</summary>
    public bool InDogAttack
    {
        get => deed is Lying { IsBitten: true };
        set
        {
            if (deed is Lying lying)
                lying.IsBitten = value;
        }
    }

    public bool isDogDeathTriggered => deed is Lying { IsAtThroat: true };

    /// <summary>A guard is about to strike the hero down, and the hero can do nothing about it.</summary>
    public void Brace(EnemyPatrol enemy)
    {
        Do(new Lying(this, enemy));
        Controls.Take(deed);
        DisablePlayerTurnIndicator();
    }

    /// <param name="endPosition">Where the blow sends the hero.</param>
    public void FallDown(EnemyPatrol enemy, Vector3 endPosition, int damage)
    {
        // A bullet was faster than the guard's foot: a dead hero must not get up again.
        if (isDead)
            return;
        if (deed is not Lying { GetsUp: false } lying)
        {
            lying = new Lying(this, enemy) { Bleeds = true };
            Do(lying);
        }
        lying.Strike(enemy, endPosition, damage);
    }

    public void PunchedByThessinRoboticArm(EnemyPatrol enemy, Vector3 endPosition, int damage)
    {
        int strength = enemy.propertiesComponent.playerDamage;
        // The hero's own blow, already begun, still lands.
        (deed as Stab)?.Land();
        if (fallDown)
            CheckAndDie(new(strength));
        else
            FallDown(enemy, endPosition, strength);
    }

    public void GetUpWithDelay(float delay) => (deed as Lying)?.Rise(delay);

    /// <summary>The hero stands again.</summary>
    public void StoodBack() => (deed as Lying)?.Stand();

    /// <summary>A heavy guard had kicked the hero.</summary>
    internal void RiseAfterKick() => (deed as Reeling)?.Finish();

    public void DisableAnimatorAndMoveZuvek() => (deed as Lying)?.SlideDownWall();

    public void EnableAnimator() => animator.On = true;

    /// <summary>The hero lies on his back, and the dog is at his throat.</summary>
    public void TriggerDogDeath()
    {
        if (deed is not Lying { IsBitten: true } lying)
            return;
        animator.Fire("DogDeath");
        lying.IsAtThroat = true;
        Controls.LetGo(lying);
        ShowWords("uiTapFast");
    }

    /// <summary>Fast taps throw the dog off.</summary>
    public void OnMultiTap()
    {
        if (deed is not Lying { IsAtThroat: true } lying || TargtedEnemy is null)
            return;
        DisableOutOfBulletsTextPopUp();
        animator.Fire("ThrowDog");
        lying.IsAtThroat = false;
    }

    /// <summary>Not everybody can tap five times a second, and many tap on the action button: more taps, anywhere and at any speed, throw the dog off too.</summary>
    private void Struggle()
    {
        const int enough = 6;
        if (deed is Lying { IsAtThroat: true } lying && ++lying.Taps >= enough)
            OnMultiTap();
    }

    public void TriggerDogHitFromPlayerPush()
    {
        TriggerEnemyShoot();
        HandlePlayersTurnCompletion();
        TargtedEnemy?.Get<EnemyPatrol>()?.DogHitInAttack(false);
    }
}
