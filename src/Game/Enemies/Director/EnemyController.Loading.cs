namespace Velbrand;

// Brings the level's guards and story characters into the mission, one after the other.
public sealed partial class EnemyController
{
    /// <summary>
    /// The numbers up to this one belong to the level, which may get more people with an update. Spawned guards get higher ones, so that their
    /// death is never mistaken for that of somebody placed there.
    /// </summary>
    private const int MostPlaced = 100;

    private int lastId;

    public IEnumerator<Wait> LoadEnemies()
    {
        yield return Wait.Frame;
        if (LevelManager.Instance is not { EditorEnabled: false })
            yield break;
        yield return StartRoutine(CreateEnemyCharacters());
        if (levelFinishedWithPlayerDeath)
            EnableLevelFinishTrigger();
    }

    public IEnumerator<Wait> CreateEnemyCharacters()
    {
        yield return Wait.Frame;
        if (LevelManager.Instance is not { missionBaseLoader: { } loader } mission)
            yield break;
        levelAssets = loader.Node.Find("Characters");
        GameManager manager = GameManager.Instance;
        if (manager.CurrentBaseName.Length == 0)
            manager.CurrentBaseName = loader.levelname;
        if (GameCharacterModal.Load(GameCharacterModal.DocumentOf(manager.CurrentBaseName, manager.currentChapterIndex)) is { } cast)
        {
            enemiesList.Clear();
            foreach (GameCharacter character in cast.characters)
            {
                if (character is not { objectType: CharacterType.kEnemy, activeStatus: true })
                    continue;
                if (deadEnemyIndicesForResume.Contains(character.number))
                {
                    if (character.actionType != ActionType.None)
                    {
                        // Only guards are counted in the report.
                        deadEnemyIndicesForResume.Remove(character.number);
                        NarrativeEnemyBehaviour.RopesAt(World, new(character.position.X, character.position.Y))?.Active = true;
                    }
                    continue;
                }
                if (World.Resources.Load<Template>(character.path) is not { } template)
                    continue;
                Place(character, template);
                yield return Wait.Frame;
            }
            // The number of a guard who was called and died is not given again: otherwise his death and the next one's are the same to the record.
            lastId = deadEnemyIndicesForResume.Append(MostPlaced).Max();
            mission.componentLoader?.AssignEnemyDrops();
        }
        if (manager.currentChapterIndex == 2)
            GetLevelTwoTutorialEnemies();
    }

    /// <summary>The row of the catalogue for a guard.</summary>
    /// <param name="wanted">The level's own figures for a normal and a hard game; 0: not set.</param>
    public static int LevelOf((int Normal, int Hard) wanted, bool hard, int ofTemplate) => (wanted, hard) switch
    {
        ((0, 0), true) => 2,
        ((0, _), _) => 1,
        (_, false) => wanted.Normal,
        ((_, 0), true) => Math.Min(ofTemplate + 1, ENEMEY_MAX_UPGRADE_LEVEL),
        _ => wanted.Hard,
    };

    private void Place(GameCharacter character, Template template)
    {
        Node created = template.Build(character.position with { Z = Depths.Guards }, character.rotation, levelAssets, node =>
        {
            node.Name = Invariant.Text(character.number);
            node.Scale = node.Scale with { X = MathF.Abs(node.Scale.X) * (character.scale.X < 0 ? -1 : 1) };
        });
        if (created.Get<EnemyPatrol>() is { } guard)
        {
            guard.id = character.number;
            guard.canLevelFinish = levelFinishedWithPlayerDeath;
            guard.CalculateBounds(0);
            Take(guard, character);
            guard.rewardsCollected = guard.hadGivenAtCheckpoint = GameManager.Instance.gameSessionHandler.levelSession.guardsWithoutKeys.Contains(character.number);
        }
        else if (created.Get<NarrativeEnemyBehaviour>() is { } figure)
        {
            figure.id = character.number;
            figure.CalculateBounds();
            created.Position = character.position;
            figure.CurrentType = character.actionType == ActionType.None ? ActionType.Death : character.actionType;
            figure.dialogueIndex = character.dialogueIndex;
            figure.PlaceAgain = () => Place(character, template);
        }
    }

    /// <summary>Adds the guard to those of the level.</summary>
    internal void Take(EnemyPatrol guard, GameCharacter character)
    {
        Instruct(guard, character);
        enemiesList.Add(guard);
        guard.propertiesComponent.GetEnemyInfo();
    }

    private static void Instruct(EnemyPatrol guard, GameCharacter character)
    {
        guard.idleByDefault = character.patrolDisabled;
        guard.updateDisabled = character.updateDisabled;
        guard.lastWords = LastWords.Of(character);
        EnemyProperties properties = guard.propertiesComponent;
        (properties.hasKeyCard, properties.hasFlashDrive, properties.hasRetinaKey) =
            (character.hasKeyCard, character.hasFlashDrive, character.hasRetinaKey);
        properties.ammoReward = character.ammoReward;
        properties.enemyLevel = LevelOf((character.enemyLevel, character.enemyHardLevel), GameManager.Instance.hardLevelSelected, properties.enemyLevel);
        if (LevelManager.Instance?.raid is not null)
            properties.enemyLevel = RaidHouse.GuardLevel(properties.enemyLevel);
    }
}
