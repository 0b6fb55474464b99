namespace Velbrand;

// The names by which the rest of the game has a guard show what the hero can do to him.
public sealed partial class EnemyPatrol
{
    /// <summary>A value of <see cref="StabIndex"/>: what the icon over the guard offers.</summary>
    public int stabIndex;

    internal AttackChoice Choice => field ??= new(this);

    public void CheckAndEnablePlayerSelectedWeapon() => Choice.Decide();

    public void CheckAndEnableStabButtonWhenEnemyFalldownOnGround() => Choice.DecideOnFloor();

    public void CheckAndEnableStealthKillStabButton(bool playerVisible) => Choice.DecideFromBehind(playerVisible);

    /// <param name="index">A value of <see cref="StabIndex"/>.</param>
    public void EnableStabButton(int index) => Choice.OfferStab(index);

    public void ShowNearAttackWeapons(bool enemyAbovePlayer) => Choice.OfferNearBlow(enemyAbovePlayer);

    public void DisableStabButton() => Choice.TakeBackStab();

    public void DisableStealthKillStabButton() => Choice.TakeBackFromBehind();

    public void EnableOrDisableKnifeButton(bool status)
    {
        enemyBehaviour.DisableStatusForButtons(knifeButton);
        enemyBehaviour.SetVisibilityStatusForKnifeButton(status);
    }

    public void EnableOrDisableShoeKnifeButton(bool status)
    {
        enemyBehaviour.DisableStatusForButtons(shoeKnifeButton);
        enemyBehaviour.SetVisibilityStatusForShoeKnifeButton(status);
    }

    public void EnableOrDisableHandActionButton(bool status)
    {
        enemyBehaviour.DisableStatusForButtons(handActionButton);
        enemyBehaviour.SetVisibilityStatusForHandActionButton(status);
    }

    /// <summary>The hero turns away from the guard's back.</summary>
    internal void ForgetQuietKill()
    {
        DisableStealthKillStabButton();
        EnableOrDisableHandActionButton(false);
    }
}
