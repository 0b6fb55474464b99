using System.Text.Json;
using System.Text.Json.Serialization;

namespace Velbrand;

/// <summary>The book of weapons, by their codes in the catalogue.</summary>
public static class Weapons
{
    private const string File = "DataFiles/Weapons";

    private static readonly JsonSerializerOptions form = new()
    {
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    private static Dictionary<string, Weapon> Book => GameManager.Instance.weapons;

    /// <summary>Reads the book, which otherwise happens when somebody first looks into it.</summary>
    public static void Open() => _ = Book;

    /// <summary>Null for a code that is neither a weapon nor gear.</summary>
    public static Weapon? Of(string? code) => code is null ? null : Book.GetValueOrDefault(code);

    public static Weapon? Of(WeaponType type)
    {
        if (type != WeaponType.None)
            foreach (Weapon weapon in Book.Values)
                if (weapon.Type == type)
                    return weapon;
        return null;
    }

    /// <summary>Everything that is not a weapon counts as the pistol.</summary>
    public static Weapon InHand(string? code) => Of(code) is { Type: not WeaponType.None } weapon ? weapon : Book[Constants.GUN];

    internal static Dictionary<string, Weapon> Read(Resources resources)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, Weapon>>(resources.Load<string>(File) ?? throw new InvalidDataException($"{File} is missing"), form)!;
        }
        catch (JsonException wrong)
        {
            throw new InvalidDataException($"{File}, {wrong.Path}, line {wrong.LineNumber + 1}: {wrong.Message}", wrong);
        }
    }
}
