namespace Velbrand.Sounds;

/// <summary>How one clip is made.</summary>
public sealed class ClipRecipe
{
    public string Made { get; init; } = "";
    /// <summary>The family's folder if left out.</summary>
    public string? Folder { get; init; }
    public double Seconds { get; init; }
    public bool Loop { get; init; }
    /// <summary>How many versions to render: name.wav, name.2.wav and so on.</summary>
    public int Takes { get; init; } = 1;
    /// <summary>Decibels louder or softer than the family.</summary>
    public double Level { get; init; }
    /// <summary>The family's place if left out.</summary>
    public Place? Room { get; init; }
    /// <summary>The family's if left out.</summary>
    public Tone? Tone { get; init; }
    /// <summary>The family's if left out.</summary>
    public double? Press { get; init; }
    public Layer[] Layers { get; init; } = [];
    public Score? Score { get; init; }
}
