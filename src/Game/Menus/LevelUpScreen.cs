namespace Velbrand;

/// <summary>The player has reached another level, and what it gives him.</summary>
public sealed class LevelUpScreen : Component
{
    public Label intelReward = null!, tokensReward = null!, levelText = null!;
    public Label? xpReward;
    public Image? weaponImage;
    public int levelNo;

    public void updateUI(Dictionary<string, string> dictionary)
    {
        levelNo = Invariant.Int(dictionary["name"]);
        levelText.Number = levelNo - 1;
        intelReward.Text = dictionary["intelReward"];
        xpReward?.Text = dictionary["xpReward"];
        string badges = dictionary["badgesReward"], weapon = dictionary["weapon"];
        tokensReward.Node.Parent?.Active = badges.Length > 0;
        tokensReward.Text = badges;
        if (weaponImage is not { } image)
            return;
        image.Node.Parent?.Parent?.Active = weapon.Length > 0;
        if (weapon.Length > 0)
            image.Sprite = WeaponPicture.LightOf(weapon);
    }

    /// <summary>After the old number was seen.</summary>
    public void SetTheLevelNumber() => levelText.Number = levelNo;

    /// <summary>Nothing else changes the number.</summary>
    public override void FirstFrame() => Later(0.5f, SetTheLevelNumber);

    public void CloseAction() => Node.Root.Destroy();
}
