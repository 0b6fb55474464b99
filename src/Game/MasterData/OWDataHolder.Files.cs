namespace Velbrand;

/// <summary>Keeping the master data between launches.</summary>
public sealed partial class OWDataHolder
{
    private const string PlainWord = "levelsInfo";
    private const string BuiltInDocument = "DataFiles/RefinedGameInfo";

    public static bool IsSavedDataWhole => SavedText.IsWhole(SavedFiles.Catalogue, PlainWord);

    public static void SaveToFile(OWDataHolder holder) => SavedText.Write(SavedFiles.Catalogue, JsonFields.Write(holder));

    /// <summary>
    /// The stored master data, or an empty holder when there is none. A damaged file is replaced by its last good copy, or by the
    /// data that the game was delivered with.
    /// </summary>
    public static OWDataHolder LoadSavedData()
    {
        if (!GameFiles.Persistent.Exists(SavedFiles.Catalogue))
            return new OWDataHolder();
        if (SavedText.Read(SavedFiles.Catalogue, PlainWord) is { } text)
        {
            if (JsonFields.TryRead<OWDataHolder>(text, out OWDataHolder? holder, out string? error) && holder.masterValues is not null)
                return holder;
            Log.Write(error ?? "The stored master data has no values");
        }
        return LoadDataFromResources() ?? new OWDataHolder();
    }

    /// <summary>The master data that the game was delivered with; null when it is missing.</summary>
    public static OWDataHolder? LoadDataFromResources() =>
        World.Current.Resources.Load<string>(BuiltInDocument) is { } text ? JsonFields.Read<OWDataHolder>(text) : null;
}
