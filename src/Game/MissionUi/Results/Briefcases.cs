namespace Velbrand;

/// <summary>The cases in which rewards come.</summary>
internal static class Briefcases
{
    private static readonly string[] pictures = ["wooden_box", "silver_box", "leather_box", "gold_box", "epic_box"];

    public static int Best => pictures.Length;

    /// <param name="type">From 1, the cheapest, to the best one.</param>
    public static Sprite? PictureOf(int type) =>
        type >= 1 && type <= Best ? World.Current.Resources.Load<Sprite>("Sprites/Store_Icons/" + pictures[type - 1]) : null;
}
