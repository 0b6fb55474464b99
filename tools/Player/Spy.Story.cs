/*
 * Leads the hero through the scenes with the professor, the villain and the boss. Rescue and
 * Execute look their man up once through Someone, while FightBoss asks Boss afresh each round and
 * chooses one action from distance, weapon in hand and ammunition. The loops run against a limit
 * of game time. hasBeatenBoss outlives the call, so that a repeated boss step ends at once.
 */
namespace Velbrand.Player;

// People who do not fight like guards.
public sealed partial class Spy
{
    private bool hasBeatenBoss;

    private EnemyPatrol? Boss => Mission.enemyController.enemiesList.Find(static guard => guard.propertiesComponent.currentEnemyType == EnemyType.kMeetVantrel);

    /// <summary>Goes to the professor and stays until the scene is over.</summary>
    public void Rescue()
    {
        NarrativeEnemyBehaviour professor = Someone(EnemyType.kSceintist);
        // Stops 3.5 short of him on the side he comes from: on the way from 80 to a professor at
        // 100, Sign gives -1 and the goal is 96.5.
        Walk(professor.Node.Place.X + 3.5f * MathF.Sign(X - professor.Node.Place.X));
        game.Until(() => professor.isDead, 60, "hears the professor");
        game.Wait(1);
        game.Until(() => DialogueController.instance is { displaying: false }, 60, "is alone with the body");
        Listen();
    }

    /// <summary>One shot, when the villain has spoken.</summary>
    public void Execute()
    {
        NarrativeEnemyBehaviour villain = Someone(EnemyType.kMordecast);
        for (double end = game.Now + 60; !villain.isDead && !Mission.missionCompleted; game.Wait(0.3f))
        {
            if (game.Now > end)
                throw new StuckException($"the villain lives, {game.Place()}");
            // A shown icon goes first. Without one he moves closer, but only until the death
            // sequence begins; after that the loop just waits.
            if (villain.shootButton is { Node.IsShown: true } icon)
                TapOn(icon);
            else if (!villain.isDeathSequenceStarted)
                Push(MathF.Sign(villain.Node.Place.X - X), 0, () => villain.isDeathSequenceStarted, 1);
        }
    }

    /// <summary>Only the rifle hurts him, and what explodes. He is beaten when he lies there or makes off.</summary>
    public void FightBoss(float seconds = 240)
    {
        if (hasBeatenBoss)
            return;
        game.Until(() => Boss is not null, 20, "waits for the boss");
        for (double end = game.Now + seconds; Boss is { isEnemyDied: false } boss;)
        {
            if (game.Now > end)
                throw new StuckException($"cannot beat the boss, who has {boss.propertiesComponent.lives} left, {game.Place()}");
            bool isNear = IconOver(boss) is not null || MathF.Abs(boss.Node.Place.X - X) < 8;
            // The order decides: near the boss, the blade comes before the retreat by 30, and a
            // rifle not yet in hand is taken in one round and fired in a later one.
            if (!IsReady)
                game.Frame();
            else if (HasShots(ShoeKnife) && (isNear || !HasShots(Rifle)))
                KickWithBlade(boss);
            else if (isNear)
                Dash(MathF.Sign(X - boss.Node.Place.X) * 30);
            else if (Hero.weaponType != WeaponType.AutomaticRiffle && HasShots(Rifle))
                Take(Rifle);
            else if (HasShots(Rifle) && Hero.CanSeeEnemy(boss) && IsOnScreen(boss))
                hand.Tap(ScreenPlace(boss));
            else if (!Strike(boss))
                game.Frame();
            game.Wait(0.1f);
        }
        // isEnemyDied ends the loop while the death sequence may still run. The boss counts as
        // beaten only when that is over or he has left the list.
        game.Until(() => Boss is null or { isEnemyDied: true, isDeathSequenceStarted: false }, 30, "sees him go");
        hasBeatenBoss = true;
        Listen();
    }

    private void KickWithBlade(EnemyPatrol boss)
    {
        if (Hero.weaponType != WeaponType.ShoeKnife)
            Take(ShoeKnife);
        Dash(boss.Node.Place.X - X);
    }

    private bool HasShots(string weapon) => Mission.mainDriver?.weaponSelectionScript is { } bar && ItemOf(bar, weapon) is { } item && item.GetAvailableAmmo() > 0;

    private NarrativeEnemyBehaviour Someone(EnemyType who) =>
        game.World.FindAll<NarrativeEnemyBehaviour>().Find(character => character.currentEnemyType == who) ?? throw new StuckException($"{who} is not here");
}
