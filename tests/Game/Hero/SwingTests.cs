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
        stage.Play("Level3", 3);
        stage.SendGuardsAway();
        DialogueController.instance!.DismissDialogue(false);
        PlayerControl hero = stage.Mission.playerController!;
        stage.Player.selectedArmories.Add(stage.Manager.owDataHolder.GetArmory(Constants.UMBRELLAGUN)!);
        hero.UpdateSelectedWeapon(Constants.UMBRELLAGUN);
        hero.shootLearned = true;
        Vector2 jar = stage.World.FindFirst<Swingable>()!.Node.Place;
        stage.Walk(jar + new Vector2(-2, 0.2f));
        stage.ReleaseHero();
        EnemyPatrol guard = LoneGuard.Put(stage.Mission, jar + new Vector2(-14, 0.2f));
        guard.On = false;
        stage.Wait(0.3f);
        int rounds = hero.availableAmmoCount;

        hero.TappedOnEnemy(guard);
        stage.Wait(0.5f);
        // With armour he may evade the hit.
        stage.Mission.mainDriver!.playerArmor?.Active = false;
        if (dies)
            hero.CheckAndDie(new(hero.GetPlayerLifes()));
        stage.Wait(1.5f);

        Assert.Equal((!dies, rounds), (guard.IsEnemyFallDown, hero.availableAmmoCount));
    }
}
