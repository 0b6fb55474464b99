namespace Velbrand;

// The knife, and the blade in his shoe: on his feet, out of a hold, or as a dive from the pause in mid-air.
public sealed partial class PlayerControl
{
    /// <summary>Before a guard at whom he strikes face to face.</summary>
    private const float KnifeReach = 3.5f;

    internal bool HoldsShoeKnife => selectedWeapon == Constants.SHOE_KNIFE;

    /// <summary>After his last blade the bar hands him another weapon while that blow is still on its way.</summary>
    internal bool StrikesWithBlade => usedWeapon == Constants.SHOE_KNIFE;

    /// <param name="isEnemyAbove">He holds on below the guard, and comes up to him.</param>
    public void StabEnemyWithKnife(EnemyPatrol enemy, bool isEnemyAbove)
    {
        usedWeapon = selectedWeapon;
        playerJumpedOrDashed = false;
        if ((HoldsShoeKnife && !CheckForAvailableAmmo(true, Constants.SHOE_KNIFE, false)) || isMovingToPlaceMine || inBulletImpact)
            return;
        if (deed is Holding hold)
            StabOutOfHold(hold, enemy, isEnemyAbove);
        else if (deed is not Hiding hiding)
            StabFreely(enemy);
        else if (!HoldsShoeKnife)
            Do(new LeapingOut(this, enemy, hiding.Spot));
        AnswerCombatLesson();
        HandlePlayersTurnCompletion();
    }

    public void StabNarrativeEnemyWithKnife(NarrativeEnemyBehaviour enemy)
    {
        usedWeapon = selectedWeapon;
        BeginAttack(null);
        narrativeEnemyToBeStabbed = enemy;
        isEnemyStabbed = true;
        animator.Fire("KnifeGroundAttack");
        CheckAndFlip(enemy.Node.Place.X - Node.Place.X);
        GoToPosition(Node.Position with { X = enemy.Node.Place.X - 2 * Ahead }, null, 0.3f, false);
        PlayBlow("sfx_stealth_kill");
        HandlePlayersTurnCompletion();
        Report("knife_usage");
    }

    /// <summary>Holds the game's timers until the blow has landed.</summary>
    internal void BeginAttack(EnemyPatrol? enemy)
    {
        timeManager?.Pause();
        enemyToBeStabbed = enemy;
        isInIdleState = false;
    }

    private void StabOutOfHold(Holding hold, EnemyPatrol enemy, bool isEnemyAbove)
    {
        BeginAttack(enemy);
        if (isEnemyAbove)
            Do(new SwingingUp(this, enemy, hold.Top.Y));
        else
            DropOnto(hold, enemy);
        PlayBlow("sfx_knife_slice", 0.2f);
    }

    /// <summary>Lets go and falls at him; touching him ends it.</summary>
    private void DropOnto(Holding hold, EnemyPatrol enemy)
    {
        hold.ShowLettingGo();
        Do(new Diving(this, enemy) { IsOutOfHold = true });
    }

    private void StabFreely(EnemyPatrol enemy)
    {
        BeginAttack(enemy);
        if (isPaused)
            Do(new Diving(this, enemy));
        else if (HoldsShoeKnife)
        {
            StrikeOnGround(enemy, "ShoeKnifeKick");
            PlayBlow("sfx_knife_slice", 0.3f);
        }
        else
        {
            StrikeOnGround(enemy, "KnifeGroundAttack");
            PlaySteadily("sfx_stealth_kill");
            PlayBlow("sfx_knife_stab", 0.2f);
            PlayBlow("sfx_knife_slice", 0.75f);
        }
        SpendBlade();
    }

    private void StrikeOnGround(EnemyPatrol enemy, string trigger)
    {
        isEnemyStabbed = true;
        animator.Fire(trigger);
        float side = enemy.IsFacingRight ? KnifeReach : -KnifeReach;
        if (!HasFloorBefore(enemy, side))
            side = enemy.Node.Place.X < Node.Place.X ? KnifeReach : -KnifeReach;
        GoToPosition(Node.Position with { X = enemy.Node.Place.X + side }, null, 0.3f, false);
        IsFacingRight = side < 0;
    }

    /// <summary>He does not go into a wall or over an edge to stand face to face.</summary>
    private bool HasFloorBefore(EnemyPatrol enemy, float side)
    {
        Vector2 chest = enemy.Node.Place + new Vector2(0, 3), place = chest + new Vector2(side, 0);
        return !World.Physics.Find(Probe.Line(chest, place), Layers.Ground, out _)
            && World.Physics.Find(Probe.Line(place, place - new Vector2(0, 5)), Layers.Ground, out _);
    }

    internal void SpendBlade()
    {
        if (HoldsShoeKnife)
            UpdateAmmoCount(1, Constants.SHOE_KNIFE);
        Report(HoldsShoeKnife ? "shoeKnife_usage" : "knife_usage");
    }

    /// <summary>The lessons ask for this very attack.</summary>
    private static void AnswerCombatLesson()
    {
        if (Chapter != 1 || Teacher is not { combatTutorialShowing: true, currentDialogueIndex: 10 or 11 } lesson)
            return;
        bool asksForWeapon = lesson.currentDialogueIndex == 11;
        lesson.DismissDialogue(false);
        if (asksForWeapon)
            Mission?.mainDriver?.weaponSelectionScript?.DisableTutorialArrow();
    }

    internal static void PlayBlow(string name, float delay = 0) =>
        SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, name, delay, false, false, AnyPitch, 1, false);

    private static void PlaySteadily(string name) =>
        SoundManager.Instance.PlaySound(AudioSources.Instance.sfxAudio, name, false, false, 1, 1, false);

    internal static void Report(string name) => AnalyticsManager.FireAnalyticsEvent(name, null);
}
