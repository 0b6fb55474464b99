using System.Text.Json.Serialization;

namespace Velbrand.Sounds;

/// <summary>What is struck or rubbed: "oak 220 .3" is a material, its lowest pitch and how many seconds it rings.</summary>
[JsonConverter(typeof(FromText<Thing>))]
public sealed record Thing(string Material, Amount Pitch, Amount Ring) : IFromText<Thing>
{
    public static Thing Parse(string text) => text.Split(' ') is [var material, var pitch, var ring]
        ? new(material, Amount.Parse(pitch), Amount.Parse(ring))
        : throw new FormatException($"'{text}' should be a material, a pitch and seconds");
}
