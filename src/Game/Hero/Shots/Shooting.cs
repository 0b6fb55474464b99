namespace Velbrand;

/// <summary>
/// A shot, from the first move of the hero's arm until he is ready for the next one. Its clip says when the bullet leaves and when the shot is
/// over; a low shot ends a moment after the bullet has left.
/// </summary>
internal sealed class Shooting(PlayerControl hero) : Deed(hero)
{
    public const float ArmTime = 0.25f;
    private const float Standing = 6, Crouched = 3.8f, Rolling = 2, LowTime = 0.3f, LowAfterRoll = 0.5f;

    private bool hasFired, isSpent, hasEnded, rolls;

    /// <summary>In the hero's hand when the shot began.</summary>
    public WeaponType Drawn { get; } = hero.weaponType;

    /// <summary>The hero has ducked below the answer.</summary>
    public bool IsLow { get; private set; }

    /// <summary>The icons over all other targets stay: they would blink with every shot.</summary>
    public override Allows Allows => Allows.Offers;

    public override void Begin()
    {
        // On the rungs the hero would keep climbing, past their end.
        if (From is OnLadder)
            Hero.rigidBody.Velocity = Vector2.Zero;
    }

    /// <summary>This clip says when the bullet leaves.</summary>
    public void Raise(string state) => Play(state);

    /// <param name="isSafe">Answering shots go over the hero's head.</param>
    public void Duck(bool isSafe)
    {
        IsLow = true;
        if (isSafe)
            SetHitHeight(Crouched);
    }

    /// <summary>The hero leaves his enemies' aim, and stays down until their bullets have passed: they come from afar.</summary>
    public void Roll()
    {
        rolls = true;
        SetHitHeight(Rolling);
    }

    public void BulletHasLeft()
    {
        hasFired = true;
        if (IsLow)
            Run(Rise());
    }

    /// <summary>The clip is over.</summary>
    public void ClipEnded()
    {
        hasEnded = true;
        Hero.holdTime = 0;
        HideFlash();
        if (Hero.HandSprite is { Active: true } arm)
            arm.TurnLocalTo(Vector3.Zero, ArmTime).Then(Finish);
        else if (IsLow)
            Spend();
        else if (From is Hovering hold && Hero.IsBossWaiting())
        {
            // The hero may fire again: the boss comes up to him.
            hold.HasFired = true;
            hold.Float();
            Done();
            Spend();
        }
        else
            Finish();
    }

    /// <summary>A hero who only stands there, or hangs on his ladder, was kept from shooting.</summary>
    protected override bool Shows(string state) => hasEnded || !(PlayerControl.IsIdle(state) || state == PlayerControl.GoToClimbIdle);

    protected override void End(bool isCutOff)
    {
        if (IsLow)
            SetHitHeight(Standing);
        HideFlash();
        Hero.HandSprite?.Active = false;
        Hero.TargtedEnemy = null;
        // A punch may end the shot before its clip does.
        if (hasFired)
            Spend();
    }

    private IEnumerator<Wait> Rise()
    {
        yield return rolls ? LowAfterRoll : LowTime;
        Finish();
    }

    /// <summary>The hero stands again, or falls on.</summary>
    private void Finish()
    {
        if (Hero.deed != this)
            return;
        if (From is Hovering pause)
            pause.FlyOn(Weapons.InHand(Hero.usedWeapon));
        else
        {
            bool stands = From is null;
            Done();
            if (stands)
                Hero.BeIdle();
            else if (Hero.IsInLadder)
                Hero.SetLadderIdleState();
        }
        Spend();
    }

    private void Spend()
    {
        if (!isSpent)
            Hero.UpdateAmmoCount(1, Hero.usedWeapon ?? "");
        isSpent = true;
    }

    private void HideFlash()
    {
        if (Weapons.InHand(Hero.usedWeapon).Shot is { Flash: var flash })
            Hero.effectsManager?.ShowEffect(flash, false);
    }

    private void SetHitHeight(float height)
    {
        BoxCollider box = Hero.PlayerBoxCollider;
        box.Size = box.Size with { Y = height };
        box.Offset = box.Offset with { Y = height / 2 };
    }
}
