namespace Velbrand.Sounds;

/// <summary>How a material rings: ratios of its partials (or those of a plate), how they get duller and die.</summary>
public sealed class Material
{
    public string? Modes { get; init; }
    /// <summary>Side ratio and number of partials of a rectangular plate.</summary>
    public string? Plate { get; init; }
    /// <summary>
    /// "60 1.2 30": so many further partials, strewn between two ratios. They lie elsewhere at every blow, as nobody strikes the
    /// same spot twice; without them wood and stone sound like bars of a xylophone.
    /// </summary>
    public string? Cloud { get; init; }
    /// <summary>Decibels an octave that higher partials are softer.</summary>
    public double Dull { get; init; } = 3;
    /// <summary>0: all partials ring equally long, 1: twice as high, half as long.</summary>
    public double Damp { get; init; } = 0.7;

    internal double[] Ratios => field ??= Modes?.Split(' ').Select(Amount.Number).ToArray() ?? PlateRatios();

    /// <summary>All partials of one blow.</summary>
    internal IEnumerable<double> Strike(Dice dice)
    {
        if (Cloud == null)
            return Ratios;
        double[] row = Cloud.Split(' ').Select(Amount.Number).ToArray();
        // the higher, the denser
        return Ratios.Concat(Enumerable.Range(0, (int)row[0])
            .Select(_ => row[1] * Math.Pow(row[2] / row[1], Math.Sqrt(dice.Next()))));
    }

    private double[] PlateRatios()
    {
        double[] row = Plate!.Split(' ').Select(Amount.Number).ToArray();
        double side = row[0] * row[0];
        IEnumerable<int> waves = Enumerable.Range(1, 40);
        IEnumerable<double> ratios = from m in waves from n in waves select (m * m + n * n * side) / (1 + side);
        return ratios.Order().Take((int)row[1]).ToArray();
    }
}
