/*
 * Presents a new level in two steps: updateUI fills the screen from a dictionary of strings, and
 * half a second after the first frame the old number gives way to the new. updateUI has to run
 * before that, because the delayed step reads levelNo.
 */
namespace Velbrand;

/// <summary>Announces the level that the player has reached, and its rewards.</summary>
public sealed class LevelUpScreen : Component
{
    public Label intelReward = null!, tokensReward = null!, levelText = null!;
    public Label? xpReward;
    public Image? weaponImage;
    public int levelNo;

    public void updateUI(Dictionary<string, string> dictionary)
    {
        levelNo = Invariant.Int(dictionary["name"]);
        // With "name" at "5" this shows 4, until SetTheLevelNumber puts 5 in its place.
        levelText.Number = levelNo - 1;
        intelReward.Text = dictionary["intelReward"];
        xpReward?.Text = dictionary["xpReward"];
        string badges = dictionary["badgesReward"], weapon = dictionary["weapon"];
        // Switches the label's parent, so an empty reward hides whatever else hangs there too.
        tokensReward.Node.Parent?.Active = badges.Length > 0;
        tokensReward.Text = badges;
        if (weaponImage is not { } image)
            return;
        image.Node.Parent?.Parent?.Active = weapon.Length > 0;
        if (weapon.Length > 0)
            image.Sprite = WeaponPicture.LightOf(weapon);
    }

    /// <summary>Replaces the old number by the new one.</summary>
    public void SetTheLevelNumber() => levelText.Number = levelNo;

    public override void FirstFrame() => Later(0.5f, SetTheLevelNumber);

    public void CloseAction()
    {
        Node.Root.Destroy();
        GameManager.Instance.uiManager.alertController.CurrentAlert?.Get<AlertView>()?.Uncover();
    }
}
