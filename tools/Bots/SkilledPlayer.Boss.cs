namespace Velbrand.Bots;

public sealed partial class SkilledPlayer
{
    private bool hasBeatenBoss;

    private EnemyPatrol? Boss => Mission.enemyController.enemiesList.Find(static guard => guard.propertiesComponent.currentEnemyType == EnemyType.kMeetVantrel);

    /// <summary>
    /// On the floor the boss is quicker. So the hero leaps, and fires while the fight pauses in mid-air: at the boss below, then at the boss who
    /// came up. When that has brought the boss down, the hero dives at him with the blade in his shoe.
    /// </summary>
    public void FightBoss(float seconds = 240)
    {
        // After a retry the boss may be alive again.
        if (hasBeatenBoss && Boss is not { isEnemyDied: false })
            return;
        game.Until(() => Boss is not null, 20, "waits for the boss");
        game.Wait(1);
        Listen();
        for (double end = game.Now + seconds; Boss is { isEnemyDied: false } boss; game.Wait(0.1f))
        {
            if (game.Now > end)
                throw new StuckException($"cannot beat the boss, who has {boss.propertiesComponent.lives} left, {game.Place()}");
            if (!IsReady)
                game.Frame();
            else if (chance.NextSingle() < Carelessness)
                Blunder(boss);
            else if (Hero.isPaused)
                StrikeFromAir(boss);
            else
                LeapInRoom(boss);
        }
        game.Until(() => Boss is null or { isEnemyDied: true, isDeathSequenceStarted: false }, 30, "sees him go");
        hasBeatenBoss = true;
        Listen();
    }

    private void StrikeFromAir(EnemyPatrol boss)
    {
        // The boss has just moved and cannot be hit for a moment.
        game.Wait(0.4f);
        bool isBelow = !boss.isPaused && MathF.Abs(boss.Node.Place.X - X) < Hero.MeleeAttackRange;
        string weapon = isBelow && HasShots(ShoeKnife) || !HasShots(Rifle) ? ShoeKnife : Rifle;
        if (Hero.selectedWeapon != weapon)
            Take(weapon);
        else if (weapon == Rifle && !isBelow)
            hand.Tap(ScreenPlace(boss));
        else if (boss.shoeKnifeButton is { Node.IsShown: true } icon)
            TapOn(icon);
        else
            // From here the hero could only use the knife, which the boss blocks.
            Dash(MathF.Sign(X - boss.Node.Place.X) * 25, -12);
        game.Wait(0.3f);
    }

    /// <summary>A blunder of a player who has not found out yet how to beat the boss.</summary>
    private void Blunder(EnemyPatrol boss)
    {
        if (chance.Next(2) == 0)
            Dash(chance.Next(2) == 0 ? 25 : -25, Hero.isPaused ? -12 : 0);
        else if (IconOver(boss) is { } icon)
            TapOn(icon);
        else
            hand.Tap(ScreenPlace(boss));
        game.Wait(0.3f);
    }

    /// <summary>Leaps far enough for the fight to pause in mid-air, to the side with more room.</summary>
    private void LeapInRoom(EnemyPatrol boss)
    {
        const float way = 34, margin = 4;
        Box room = boss.roomSizeCollider!.Bounds;
        float to = X + (X > room.Centre.X ? -way : way);
        Jump(to - margin, to + margin, Y);
    }

    private bool Has(string weapon) => Mission.mainDriver?.weaponSelectionScript is { } bar && ItemOf(bar, weapon) is not null;

    private bool HasShots(string weapon) => Mission.mainDriver?.weaponSelectionScript is { } bar && ItemOf(bar, weapon) is { } item && item.GetAvailableAmmo() > 0;
}
