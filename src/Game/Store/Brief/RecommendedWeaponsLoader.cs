namespace Velbrand;

/// <summary>Shows the weapons recommended for the current level, on any screen.</summary>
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

    /// <summary>Fills the row, and hides it for levels without recommendations.</summary>
    internal static void Fill(RecomendedWeaponCell[] cells, List<RecomedWeapons>? weapons)
    {
        if (cells.Length == 0)
            return;
        cells[0].Node.Parent?.Parent?.Active = weapons is not null;
        for (int i = 0; i < cells.Length; i++)
            cells[i].Init(weapons?.ElementAtOrDefault(i));
    }
}
