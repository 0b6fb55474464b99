/*
 * Plays scenes of characters at 100 between walls at 20 and 260, with the hero at 110 to start
 * with. HandlePause begins a scene once the hero is ready for it; then the figure waits, walks off
 * and is switched off when it is out of sight or has come to a wall. The action type given to Make
 * decides how the scene ends.
 */
namespace Velbrand.Tests;

/// <summary>Scenes of characters who do not fight.</summary>
public sealed class StoryCharacterTests : IDisposable
{
    private readonly GuardStage stage = new();

    public StoryCharacterTests()
    {
        stage.Wall(20);
        stage.Wall(260);
        stage.Floor(0, 300);
        stage.PutHero(110);
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("Lirra", ActionType.SpawnDog)]
    [InlineData("Lirra", ActionType.Escape)]
    [InlineData("Fenwy", ActionType.Escape)]
    public void After_their_words_they_walk_off_and_are_gone(string template, ActionType action)
    {
        NarrativeEnemyBehaviour figure = Make(template, action);
        figure.isVisible = true;
        figure.TargetHeroCharcter();
        figure.HandlePause();
        // After 1 second the figure still stands where it was, and 8 seconds later it has moved
        // left, away from the hero. It is switched off only when it is no longer visible.
        stage.Wait(1);
        Assert.Equal(100, figure.Node.Position.X);
        stage.Wait(8);
        Assert.True(figure.Node.Position.X < 99);
        figure.isVisible = false;
        stage.Wait(0.1f);
        Assert.False(figure.Node.Active);
    }

    /// <summary>Lirra ran past the hero, through the locked door of chapter 8's mess hall, and on through the air.</summary>
    [Theory]
    [InlineData(110, 20, 25)]
    [InlineData(90, 255, 260)]
    public void They_run_from_where_the_hero_is_by_then_and_no_farther_than_a_locked_door(float hero, float from, float to)
    {
        NarrativeEnemyBehaviour figure = Make("Lirra", ActionType.SpawnDog);
        figure.isVisible = true;
        figure.TargetHeroCharcter();
        figure.HandlePause();
        // He moves after the scene has begun but before they leave. With the hero at 90 they run
        // right to the wall at 260, with him at 110 left to the one at 20.
        stage.Hero.Node.Place = new(hero, 0);
        stage.Wait(15);
        // It stays visible all along, so here the wall ends the run and not leaving the screen.
        Assert.False(figure.Node.Active);
        Assert.InRange(figure.Node.Place.X, from, to);
    }

    /// <summary>Fenwy walks past the guards of chapter 6's hall while the hero fights them.</summary>
    [Fact]
    public void Whoever_walks_out_of_a_fight_does_not_let_the_guards_move_in_the_heros_turn()
    {
        NarrativeEnemyBehaviour figure = Make("Fenwy", ActionType.Escape);
        figure.isVisible = true;
        figure.HandlePause();
        stage.Wait(9);
        stage.Hero.IsPlayerInCombatMode = true;
        stage.Hero.UpdatePlayersTurn(true);
        // The test itself holds the clock. When the figure goes, it must not release a pause that
        // belongs to the hero's turn.
        stage.Mission.timeManager.Pause(this);
        figure.isVisible = false;
        stage.Wait(0.1f);
        Assert.False(figure.Node.Active);
        Assert.True(stage.Mission.timeManager.IsPaused);
    }

    [Theory]
    [InlineData(ActionType.Death, true)]
    [InlineData(ActionType.Escape, false)]
    public void A_story_character_dies_only_if_it_is_meant_to(ActionType action, bool dies)
    {
        NarrativeEnemyBehaviour figure = Make("Fenwy", action);
        // The same call for both types: with Escape it leaves the figure alive.
        figure.Die();
        Assert.Equal(dies, figure.isDead);
    }

    [Fact]
    public void The_professor_waits_until_the_hero_stands_and_nobody_fights_him()
    {
        NarrativeEnemyBehaviour professor = Make("Scientist", ActionType.Escape);
        stage.Hero.isGrounded = false;
        professor.HandlePause();
        Assert.False(professor.isDeathSequenceStarted);
        // Now he stands, but in a fight, so the second condition is tested by itself. A refused
        // call changes nothing that would hinder the next one.
        stage.Hero.isGrounded = stage.Hero.IsPlayerInCombatMode = true;
        professor.HandlePause();
        Assert.False(professor.isDeathSequenceStarted);
        stage.Hero.IsPlayerInCombatMode = false;
        professor.HandlePause();
        Assert.True(professor.isDeathSequenceStarted && stage.Hero.PausedByNarratveEnemy);
    }

    private NarrativeEnemyBehaviour Make(string template, ActionType action)
    {
        Node node = stage.World.Resources.Load<Template>($"Prefabs/Lvl_Prefabs/Enemies/{template}")!.Build(new(100, 0, 11.5f), parent: stage.Director.levelAssets);
        NarrativeEnemyBehaviour figure = node.Get<NarrativeEnemyBehaviour>()!;
        figure.CalculateBounds();
        figure.CurrentType = action;
        // A frame of no length lets the figure run once with its type set, without any time
        // passing in the scene.
        stage.World.Frame(0);
        return figure;
    }
}
