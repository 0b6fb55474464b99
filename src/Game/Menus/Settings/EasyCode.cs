namespace Velbrand;

/// <summary>A code that strangers try first. They read names in the rankings, and would have the player's progress.</summary>
public static class EasyCode
{
    private const int FewestPieces = 4;

    private static readonly string[] words =
    [
        "password", "passwort", "qwert", "azerty", "uiop", "asdf", "йцукен", "1q2w3e4r", "1qaz2wsx", "iloveyou", "sunshine", "princess", "football",
        "superman", "welcome", "hello", "hallo", "velbrand",
    ];

    /// <summary>Whether hardly anything is left without the name and the commonest words. "1234", "cba" and "777" are one piece each.</summary>
    public static bool IsOne(string name, string code)
    {
        string left = Invariant.Lower(code.Trim());
        foreach (string word in words.Prepend(Invariant.Lower(name.Trim())))
            left = left.Replace(word, "", StringComparison.Ordinal);
        int pieces = 0;
        for (int i = 0; i < left.Length; i++)
        {
            if (i == 0 || Math.Abs(left[i] - left[i - 1]) > 1)
                pieces++;
        }
        return pieces < FewestPieces;
    }
}
