using System.Text.Json.Serialization;

namespace Velbrand.Sounds;

/// <summary>Where it sounds: "office -20" is a room and how many decibels its answer is softer than the sound.</summary>
[JsonConverter(typeof(FromText<Place>))]
public sealed record Place(string Room, double Level) : IFromText<Place>
{
    public static Place Parse(string text) => text.Split(' ') is [var room, var level]
        ? new(room, Amount.Number(level)) : throw new FormatException($"'{text}' should be a room and decibels");
}
