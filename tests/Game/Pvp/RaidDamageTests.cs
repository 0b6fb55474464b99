/*
 * Plays a raid level in a temporary folder, destroys everything that defends the house and checks
 * the damage shown and the moments recorded for the replay.
 */
using Velbrand.Bots;

namespace Velbrand.Tests;

public sealed class RaidDamageTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velbrand").FullName;

    [Fact]
    public void Nothing_is_left_of_a_house_whose_guards_are_dead_and_whose_gun_was_shot_to_pieces()
    {
        using var game = new PlayedGame(BuiltContent.All, folder, 1);
        game.Open(game.World.Resources.Load<LevelTable>("Raid3")!);
        game.Wait(1.5f);
        foreach (EnemyPatrol guard in game.Mission.enemyController.enemiesList)
            guard.Die(default);
        // The gun has to fall before the mission ends, because the 100% is read right after that.
        game.Mission.sentryGuns.Single().CheckAndDie(10000);
        game.Mission.MissionAchieved();
        Assert.Equal("100%", new MenuPlayer(game).Read("damageText"));
        // The recording must also hold at least one shot of the gun.
        Assert.Contains(GameManager.Instance.replayManager!.timeSlotDataController.allTimeSlots,
            static moment => moment.slotSentryGunData is { actionType: SentryGunData.ActionType.TurretShoot });
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
