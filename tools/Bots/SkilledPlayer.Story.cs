/*
 * Plays two story scenes by finding the character through Someone, which throws if none of that
 * type exists, and then watching his flags under a 60 second limit.
 */
namespace Velbrand.Bots;

// People who do not fight like guards.
public sealed partial class SkilledPlayer
{
    /// <summary>Goes to the professor and stays until the scene is over.</summary>
    public void Rescue()
    {
        NarrativeEnemyBehaviour professor = Someone(EnemyType.kSceintist);
        // Stops 3.5 short of him on the hero's side: from X 10 to a professor at 30, the target is
        // 26.5.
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
            // A visible icon comes first; without one the hero is pushed towards the villain until
            // the death sequence starts, and after that the loop only waits.
            if (villain.shootButton is { Node.IsShown: true } icon)
                TapOn(icon);
            else if (!villain.isDeathSequenceStarted)
                Push(MathF.Sign(villain.Node.Place.X - X), 0, () => villain.isDeathSequenceStarted, 1);
        }
    }

    private NarrativeEnemyBehaviour Someone(EnemyType who) =>
        game.World.FindAll<NarrativeEnemyBehaviour>().Find(character => character.currentEnemyType == who) ?? throw new StuckException($"{who} is not here");
}
