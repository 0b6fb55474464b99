namespace Velbrand;

// An item of the map's strip: it stands for up to eight levels and shows the stars won in them.
public sealed partial class ScrollMenuItem
{
    private const int LevelsOfChapter = 8;

    private static readonly Colour bright = new(1, 0.92f, 0.016f);

    public Node? lockObject, starCountText, stars;
    public List<Node> StarPanel = [];
    public Node? normalBG, greyImage;

    /// <summary>Colour of the star count while the chapter is out of focus.</summary>
    public Colour textgreyColor = Colour.White;

    private void LightStars(bool isInFocus)
    {
        if (stars is null)
            return;
        foreach (Node star in StarPanel)
            star.Active = isInFocus;
        starCountText?.Get<Label>()?.Colour = isInFocus ? bright : textgreyColor;
        greyImage?.Active = !isInFocus;
        normalBG?.Active = isInFocus;
    }

    private void ShowChapterStars()
    {
        if (GameManager.Instance is not { levelStates: { LevelType: not LOADED_LEVEL_TYPE.BASEB_UILDER_EDITOR }, gameSessionHandler: { } player })
            return;
        int first = LevelsOfChapter * index;
        if (player.CurrentCampaignLevel <= first || starCountText is not { } text)
            return;
        text.Active = true;
        lockObject?.Active = false;
        int won = CampaignLevels.StarsIn(player.gameSession?.episodeData.FirstOrDefault()?.AllLevels
            .Where(level => CampaignLevels.NumberOf(level.objectCode) is { } number && number > first && number <= first + LevelsOfChapter) ?? []);
        // The last part has fewer levels.
        int levels = Math.Min(CampaignLevels.Count - first, LevelsOfChapter);
        text.Get<Label>()?.Text = $"{won}/{levels * CampaignLevels.StarsOfLevel}";
    }
}
