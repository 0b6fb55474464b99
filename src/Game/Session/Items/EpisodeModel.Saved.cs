/*
 * Saves a chapter as the base keys plus its levels, and reads both parts back into a new episode.
 */
namespace Velbrand;

public partial class EpisodeModel
{
    /// <summary>
    /// The lambda level =&gt; level does convert: LevelModel's implicit operator makes the record.
    /// </summary>
    private static readonly SavedForm<EpisodeModel> Form = new SavedForm<EpisodeModel>()
        .List("AllLevels", e => ref e.AllLevels, level => level, json => (LevelModel)json);

    public static implicit operator JsonRecord(EpisodeModel episode) => Form.Write(episode, GetBaseJson(episode));

    public static explicit operator EpisodeModel(JsonRecord json)
    {
        EpisodeModel episode = Form.Read(json, new EpisodeModel());
        GetBaseModel(json, episode);
        return episode;
    }
}
