namespace Velbrand;

/// <summary>A group of levels in the order of play.</summary>
public partial class EpisodeModel : OWBaseModal
{
    public List<LevelModel> AllLevels = [];
}
