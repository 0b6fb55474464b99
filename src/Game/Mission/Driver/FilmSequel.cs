namespace Velbrand;

/// <summary>What the story does as soon as a film is over: somebody speaks, another film follows, guards are blown up.</summary>
internal static class FilmSequel
{
    private static LevelManager? Mission => LevelManager.Instance;

    private static DialogueController? Dialogues => DialogueController.instance;

    public static void Begin(string film, Films films)
    {
        // Whatever film it was, the player gets the controls back.
        if (film != "L5_2")
            Dialogues?.EnableHUD();
        switch (film)
        {
            case "L5_1":
                Credit("L5", ObjectiveType.kLocateTheProfessor2);
                Say(1, ping: true, 3.5f);
                break;
            case "L5_2":
                films.Play("L6_1", 1, endsMission: true, subtitles: 5);
                TapSound.Play("dialogue_ping");
                break;
            case "L9_1":
                Credit("L9", ObjectiveType.kDisableServers);
                Say(1, ping: true, 0.5f);
                break;
            case "L10_2":
                Mission?.enemyController.BlowAllEnemiesInLevel();
                Say(2, ping: false, 1.5f);
                break;
        }
    }

    private static void Say(int dialogue, bool ping, float delay) => Dialogues?.DisplayDialogue(dialogue, ping, delay);

    /// <summary>Counts before the talk about it: the hero may reach a checkpoint while somebody speaks.</summary>
    private static void Credit(string chapter, ObjectiveType type)
    {
        if (GameManager.Instance.gameSessionHandler.currentLevel == chapter)
            Mission?.objectiveController.UpdateObjective(type);
    }
}
