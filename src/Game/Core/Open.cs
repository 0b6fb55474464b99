using System.Runtime.CompilerServices;

namespace Velbrand;

/// <summary>Marks calls that lead to a part of the game which is not there yet. Each says so once.</summary>
internal static class Open
{
    private static readonly HashSet<(string, string)> told = [];

    public static void Seam([CallerFilePath] string file = "", [CallerMemberName] string member = "")
    {
        lock (told)
            if (told.Add((file, member)))
                Log.Write($"not built yet: {Path.GetFileName(file).Split('.')[0]}.{member}");
    }

    public static T Seam<T>(T answer, [CallerFilePath] string file = "", [CallerMemberName] string member = "")
    {
        Seam(file, member);
        return answer;
    }
}
