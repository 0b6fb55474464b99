namespace Velbrand;

/// <summary>A player's floor in the house of the ranking.</summary>
public sealed class LeaderBoardItem : Component
{
    private static readonly Colour ownLine = new(22 / 255f, 1, 22 / 255f), otherLine = new(11 / 255f, 69 / 255f, 0);

    public Label RankLbl = null!, NameLbl = null!, ScoreLbl = null!;
    public Node upArrow = null!, downArrow = null!, SelectedImage = null!;
    public Image line = null!;

    /// <summary>Text colours of the player's own row and of all others.</summary>
    public Colour ownText, otherText;
    public int highestLevel, userRank;

    /// <summary>Place in the list, from 0.</summary>
    public int id;

    public void SetLeaderBoardParameters(int rank, string name, long score, long oldScore, bool player, int level, int userId)
    {
        (userRank, highestLevel, id) = (rank, level, userId);
        RankLbl.Number = rank;
        NameLbl.Text = Invariant.Upper(name);
        ScoreLbl.Text = Invariant.Text(score);
        if (score != oldScore)
            (upArrow.Active, downArrow.Active) = (score > oldScore, score < oldScore);
        SelectedImage.Active = player;
        line.Colour = player ? ownLine : otherLine;
        NameLbl.Colour = ScoreLbl.Colour = player ? ownText : otherText;
    }
}
