namespace Velbrand;

// A hero who sneaks up to a guard may kill him quietly. Dogs hear the hero.
public sealed partial class EnemyPatrol
{
    public void CheckAndEnableStealthKillStabButton(bool playerVisible)
    {
        if (stabIndex != StabIndex.None || isEnemySpawnedAtLift || isEnemySpawned || playerDetected || !playerVisible
            || player is not { IsSneakWalking: true, IsJumping: false, isDashing: false, IsInAirVent: false, isInBoxMovingMode: false } hero
            || hero.playerMovingInLadder || hero.IsInLadder)
            return;
        Vector2 way = Vector2.Abs(hero.Node.Place - Node.Place);
        if (way.X >= propertiesComponent.stealthOffset || way.Y >= 2)
            return;
        if (IsDog)
            MoveToDogJumpState(0);
        else
            EnableStabButton(StabIndex.FromBehind);
    }
}
