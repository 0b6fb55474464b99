namespace Velbrand;

// Dialogues that are steps of a lesson: they stand until the player has done what they say.
public sealed partial class DialogueController
{
    private static readonly int[] firstChapterSteps = [10, 11, 12, 19, 21, 24, 25, 28, 29, 30, 31, 32, 33, 34];

    private static bool IsStep(int dialogue) => Mission is { arTutorialEnabled: true } || Manager.currentChapterIndex switch
    {
        1 => firstChapterSteps.Contains(dialogue),
        2 => dialogue == 12,
        _ => false,
    };

    /// <summary>The hero's part of the lesson begins when the line has been read.</summary>
    private static void TeachAfterLine(int dialogue, int line)
    {
        PlayerControl? hero = Mission?.playerController;
        switch (Manager.currentChapterIndex, dialogue)
        {
            case (1, 10) when line > 2:
            case (1, 29) when line > 0:
            case (1, >= 30 and <= 34):
            case (2, 12 or 14):
            case (2, 13 or 15) when line > 0:
                hero?.SetCombatJumpTutorialParameters();
                break;
            case (1, 25 or 28):
                hero?.shootLearned = true;
                TeachWeapon();
                break;
            case (1, 19) when line > 0:
            case (1, 21 or 24):
                TeachWeapon();
                break;
        }
    }

    private static void TeachWeapon() => Open.Seam();

    private static void TeachShoeKnife() => Open.Seam();
}
