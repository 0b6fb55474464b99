/*
 * Collects the faults of the content folder in one list and prints it. Find reads the drawings and
 * the picture plan once, then joins the faults of style, those that the plan met, the pictures
 * that nothing shows and the names that lead nowhere. Run prints them and returns 1 if there are
 * any, else 0.
 */
namespace Velbrand.Content;

/// <summary>For authors: lists mistakes in pictures, rooms and cut-scenes, and missing pictures that documents refer to.</summary>
internal static class ContentCheck
{
    public static int Run(string repository)
    {
        List<string> faults = Find(Path.Combine(repository, "content"));
        faults.ForEach(Console.WriteLine);
        Console.WriteLine(faults.Count == 0 ? "nothing is wrong" : $"{faults.Count} faults");
        return Math.Min(faults.Count, 1);
    }

    public static List<string> Find(string content)
    {
        var drawings = new Drawings(content);
        var plan = new PicturePlan(content, drawings);
        var shown = plan.Groups.SelectMany(g => g.Orders).Select(o => o.Picture).ToHashSet();
        var pictures = drawings.Names.Order(StringComparer.Ordinal).ToList();
        // Pictures are checked in parallel, so Drawings has to bear reads from several threads.
        // AsOrdered keeps the faults in the order of the names all the same, and Distinct reports
        // a fault once per picture however many elements share it.
        return
        [
            .. pictures.AsParallel().AsOrdered().SelectMany(p => PictureCheck.Find(drawings, p).Distinct().Select(fault => $"pictures/{p}.svg: {fault}")),
            .. plan.Faults,
            .. pictures.Where(p => !shown.Contains(p)).Select(p => $"pictures/{p}.svg: no cut-scene shows it"),
            .. pictures.Where(p => IsOfRooms(p) && !plan.InRooms.Contains(p)).Select(p => $"pictures/{p}.svg: no room shows it"),
            .. NameCheck.Find(content, drawings),
        ];
    }

    private static bool IsOfRooms(string picture) =>
        (picture.StartsWith("Art/rooms/") || picture.StartsWith("Art/dressing/")) && !RoomPlan.IsThing(picture);
}
