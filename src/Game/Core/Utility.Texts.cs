namespace Velbrand;

// Texts of saved files and of labels.
public static partial class Utility
{
    private const int Day = 86400;
    private const int Hour = 3600;
    private const int Minute = 60;

    /// <summary>"x,y,z", the same on every machine.</summary>
    public static string SerializeVector3(Vector3 vector) => Invariant.Text(vector);

    public static Vector3 DeserializeVector3(string text)
    {
        int count = text.Split(',').Length;
        if (count < 3)
            Log.Write($"component count mismatch. Expected 3 components but got {count}");
        return count >= 3 && Invariant.TryVector(text, out Vector3 vector) ? vector : Vector3.Zero;
    }

    /// <summary>A duration in its largest unit and the next smaller one: "02D :03H", "05M :09S".</summary>
    public static string FormattedString(float duration)
    {
        int seconds = (int)duration;
        (int days, int hours, int minutes) = (seconds / Day, seconds / Hour % 24, seconds / Minute % 60);
        return days > 0 ? $"{days:00}D :{hours:00}H"
            : hours > 0 ? $"{hours:00}H :{minutes:00}M"
            : $"{minutes:00}M :{seconds % Minute:00}S";
    }

    /// <summary>A colour that always belongs to the same name.</summary>
    public static Colour GetColorForName(string name)
    {
        Span<int> sums = [0, 0, 0];
        for (int i = 0; i < name.Length; i++)
            sums[i % 3] += name[i];
        return new Colour(Channel(sums[0]), Channel(sums[1]), Channel(sums[2]));

        static float Channel(int sum) => (sum % 128 + 96) / 255f;
    }
}
