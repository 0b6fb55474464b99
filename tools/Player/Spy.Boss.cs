namespace Velbrand.Player;

public sealed partial class Spy
{
    private const string Rifle = Constants.AUTOMATIC_RIFFLE;

    private bool hasBeatenBoss;

    private EnemyPatrol? Boss => Mission.enemyController.enemiesList.Find(static guard => guard.propertiesComponent.currentEnemyType == EnemyType.kMeetVantrel);

    /// <summary>
    /// On the floor the boss is quicker. So he leaps, and fires while the fight hangs in mid-air: at the man below him, then at him who
    /// came up. Whom that has brought down he dives at with the blade in his shoe.
    /// </summary>
    public void FightBoss(float seconds = 240)
    {
        if (hasBeatenBoss)
            return;
        game.Until(() => Boss is not null, 20, "waits for the boss");
        for (double end = game.Now + seconds; Boss is { isEnemyDied: false } boss; game.Wait(0.1f))
        {
            if (game.Now > end)
                throw new StuckException($"cannot beat the boss, who has {boss.propertiesComponent.lives} left, {game.Place()}");
            Say(boss);
            if (!IsReady)
                game.Frame();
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
        string weapon = !boss.isPaused && HasShots(ShoeKnife) && hits % 3 == 2 || !HasShots(Rifle) ? ShoeKnife : Rifle;
        if (Hero.selectedWeapon != weapon)
            Take(weapon);
        else if (weapon == Rifle)
        {
            hand.Tap(ScreenPlace(boss));
            hits++;
            game.Wait(0.5f);
        }
        else if (boss.shoeKnifeButton is { Node.IsShown: true } icon)
        {
            TapOn(icon);
            hits++;
            game.Wait(0.5f);
        }
        else
            Dash(MathF.Sign(boss.Node.Place.X - X) * -25, -12);
    }

    private int hits;
    private string said = "";
    private void Say(EnemyPatrol boss)
    {
        string now = FormattableString.Invariant($"boss {boss.propertiesComponent.lives} {boss.animator.State} {boss.currentState} air {boss.isPaused} shoots {boss.shooting} {boss.Node.Place.X:0},{boss.Node.Place.Y:0} | hero {Hero.lifes}+{Hero.armorPoints} {Hero.Animator.State} air {Hero.isPaused} turn {Hero.isPlayersTurn} ready {IsReady} {X:0},{Y:0} {Hero.selectedWeapon}");
        if (now != said) Console.WriteLine(FormattableString.Invariant($"  {game.Now:0.0} {now}"));
        said = now;
    }

    /// <summary>So far that the fight stops him on the way, to the side that has more room.</summary>
    private void LeapInRoom(EnemyPatrol boss)
    {
        const float way = 34, margin = 4;
        Box room = boss.roomSizeCollider!.Bounds;
        float to = X + (X > room.Centre.X ? -way : way);
        Jump(to - margin, to + margin, Y);
    }

    private bool HasShots(string weapon) => Mission.mainDriver?.weaponSelectionScript is { } bar && ItemOf(bar, weapon) is { } item && item.GetAvailableAmmo() > 0;
}
