/*
 * Checks the umbrella's two ways to deal with a guard: hurling a jar that stands near, or
 * shooting. StandAtJar sets up both tests, with the hero beside a jar and a guard to his left who
 * is switched off. The first test taps the guard from there and the second from the air, away from
 * the jar. The ammunition tells the two ways apart, as a shot costs a round and a hurled jar none.
 */
namespace Velbrand.Tests;

public sealed class SwingTests : IDisposable
{
    private readonly MissionStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void With_the_umbrella_he_hurls_a_jar_at_a_guard_unless_he_dies_first(bool dies)
    {
        (PlayerControl hero, EnemyPatrol guard, _) = StandAtJar();
        int rounds = hero.availableAmmoCount;

        hero.TappedOnEnemy(guard);
        // The player's thumb does not pull the hero away from the jar.
        stage.PushStick(JoyStickDirection.Right, 1.2f);
        // With armour he may evade the hit.
        stage.Mission.mainDriver!.playerArmor?.Active = false;
        // The hit is as large as all his lives. It comes 1.2 seconds into the swing, before the
        // jar has felled the guard, so the guard must stay on his feet.
        if (dies)
            hero.CheckAndDie(new(hero.GetPlayerLifes()));
        stage.Wait(0.8f);

        Assert.Equal((!dies, rounds), (guard.IsEnemyFallDown, hero.availableAmmoCount));
    }

    /// <summary>He was carried through the air, back to the jar.</summary>
    [Fact]
    public void A_hero_who_has_leapt_away_from_the_jar_shoots_the_guard_whom_the_player_taps()
    {
        (PlayerControl hero, EnemyPatrol guard, Vector2 jar) = StandAtJar();
        int rounds = hero.availableAmmoCount;
        Vector2 pause = jar + new Vector2(-8, 14);
        stage.Walk(pause);
        // Hovering holds him 8 to the left of the jar and 14 above it, as if a leap had been
        // paused there.
        hero.Do(new Hovering(hero, default, default));
        stage.Wait(0.1f);
        // The camera must be at its new place before a point of the world is turned into a point
        // on the screen.
        stage.Mission.cameraController!.Snap();
        stage.Tap(stage.Mission.mainDriver!.mainCamera!.ToScreen(guard.Node.Place + new Vector2(0, 4)));
        Assert.True(hero.isShooting);
        // Stops after 20 seconds at the latest, so a shot that never ends cannot hang the test.
        for (int i = 0; i < 1000 && hero.isShooting; i++)
            stage.Wait(0.02f);
        Assert.Equal(rounds - 1, hero.availableAmmoCount);
    }

    /// <summary>The hero holds the umbrella, and a guard stands to his left.</summary>
    private (PlayerControl Hero, EnemyPatrol Guard, Vector2 Jar) StandAtJar()
    {
        stage.Play("Level3", 3);
        stage.SendGuardsAway();
        DialogueController.instance!.DismissDialogue(false);
        PlayerControl hero = stage.Mission.playerController!;
        // The umbrella has to be among the weapons he carries before it can be selected.
        stage.Player.selectedArmories.Add(stage.Manager.owDataHolder.GetArmory(Constants.UMBRELLAGUN)!);
        hero.UpdateSelectedWeapon(Constants.UMBRELLAGUN);
        hero.shootLearned = true;
        Vector2 jar = stage.World.FindFirst<Swingable>()!.Node.Place;
        stage.Walk(jar + new Vector2(-2, 0.2f));
        stage.ReleaseHero();
        // The hero is 2 to the left of the jar and the guard 14, so there are 12 between them.
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, jar + new Vector2(-14, 0.2f));
        guard.On = false;
        stage.Wait(0.3f);
        return (hero, guard, jar);
    }
}
