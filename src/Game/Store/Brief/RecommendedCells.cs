namespace Velbrand;

/// <summary>A weapon that helps in a level, and how good it should be.</summary>
public sealed class RecomendedWeaponCell : Component
{
    public Image weaponIcon = null!;
    public Label weaponLevelText = null!;
    public Label? lvlText;
    public Node parent = null!;

    /// <summary>After a defeat the level is not told.</summary>
    public bool isLevelFail;

    /// <summary>Of the level: his own weapon is as good, or it is not.</summary>
    public Colour enough, tooLow;

    public void Init(RecomedWeapons? weapon)
    {
        parent.Active = weapon is not null;
        if (weapon is null)
            return;
        weaponLevelText.Number = weapon.weaponLevelNo;
        int own = GameManager.Instance.gameSessionHandler.gameSession?.armoryData.GetArmoryLevel(weapon.weaponCode) ?? 1;
        weaponLevelText.Colour = own < weapon.weaponLevelNo ? tooLow : enough;
        lvlText?.Colour = weaponLevelText.Colour;
        weaponIcon.Sprite = World.Resources.Load<Sprite>($"MainMenu/UI/Armory/WeaponIcons/{weapon.weaponCode}_2");
        weaponLevelText.Node.Active = !isLevelFail;
        lvlText?.Node.Active = !isLevelFail;
    }
}

/// <summary>Somebody who waits in a level.</summary>
public sealed class RecomededEnemyCell : Component
{
    public Image enemyIcon = null!;
    public Label enemyLevelText = null!;
    public Node parent = null!;

    public void Init(string code, int levelNo)
    {
        parent.Active = true;
        enemyIcon.Sprite = World.Resources.Load<Sprite>($"InGame/EnemyIcons/{code}_1");
        enemyLevelText.Number = Math.Max(levelNo, 1);
    }

    /// <summary>Nobody knows who will be there.</summary>
    public void InitUnknown()
    {
        parent.Active = true;
        enemyIcon.Sprite = World.Resources.Load<Sprite>("Art/raid/unknown");
        enemyLevelText.Node.Parent?.Active = false;
    }

    public void Hide() => parent.Active = false;
}

/// <summary>Shows what helps in the current level, on any screen.</summary>
public sealed class RecommendedWeaponsLoader : Component
{
    public LevelModel? levelData;
    public RecomendedWeaponCell[] recommendedWeaponCells = [];

    public override void FirstFrame()
    {
        levelData = GameManager.Instance.owDataHolder.GetLevel(GameManager.Instance.currentLevelCode);
        LoadRecommendedWeapons();
    }

    public void LoadRecommendedWeapons() => Fill(recommendedWeaponCells, levelData?.recomedWeapons);

    /// <summary>The row is there only for levels with recommendations.</summary>
    internal static void Fill(RecomendedWeaponCell[] cells, List<RecomedWeapons>? weapons)
    {
        if (cells.Length == 0)
            return;
        cells[0].Node.Parent?.Parent?.Active = weapons is not null;
        for (int i = 0; i < cells.Length; i++)
            cells[i].Init(weapons?.ElementAtOrDefault(i));
    }
}
