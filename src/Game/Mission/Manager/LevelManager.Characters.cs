namespace Velbrand;

// Other ways to bring characters into a level: in parts, and the hero of the player's own base.
public sealed partial class LevelManager
{
    /// <summary>Creates the guards that belong to a part of the level, one after the other.</summary>
    public IEnumerator<Wait> CreateEnemies(int partNumber, Node? parent)
    {
        if (GameCharacterModal.Load($"Level{GameManager.Instance.currentChapterIndex}") is not { } cast)
            yield break;
        foreach (GameCharacter character in cast.characters)
        {
            if (character is not { objectType: CharacterType.kEnemy, activeStatus: true } || character.partNumber != partNumber
                || World.Resources.Load<Template>(character.path) is not { } template)
                continue;
            CreateEnemy(template, character);
            yield return 0.1f;
        }
    }

    /// <summary>The hero of the player's own base, whose ladders and lifts are built with him.</summary>
    public void LoadBaseBuilder()
    {
        playerController = World.Resources.Load<Template>(GameCharacterModal.GetPathForCharacterType(CharacterType.kHero, EnemyType.kNone))
            ?.Build().Get<PlayerControl>();
        StartRoutine(componentLoader.AssignComponentsOnDelay());
    }

    private void CreateEnemy(Template template, GameCharacter character)
    {
        int number = enemyController.enemiesList.Count;
        Node created = template.Build(character.position with { Z = Depths.Guards }, character.rotation, missionBaseLoader?.GetLevelTransfrom());
        created.Name = Invariant.Text(number);
        created.Scale = created.Scale with { X = MathF.Abs(created.Scale.X) * (character.scale.X < 0 ? -1 : 1) };
        if (created.Get<EnemyPatrol>() is not { } guard)
            return;
        (guard.idleByDefault, guard.updateDisabled, guard.lastWords) = (character.patrolDisabled, character.updateDisabled, LastWords.Of(character));
        guard.id = number;
        enemyController.enemiesList.Add(guard);
        if (guard.propertiesComponent is not { } properties)
            return;
        properties.enemyLevel = 1;
        properties.GetEnemyInfo();
    }
}
