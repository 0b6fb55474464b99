namespace Velbrand.Content;

/// <summary>For authors: names everything that is wrong in pictures, rooms and cut-scenes.</summary>
internal static class ContentCheck
{
    public static int Run(string repository)
    {
        var content = Path.Combine(repository, "content");
        var drawings = new Drawings(content);
        var plan = new PicturePlan(content, drawings);
        var needed = plan.Groups.SelectMany(g => g.Orders).Select(o => o.Picture).ToHashSet();
        var faults = drawings.Names.Order(StringComparer.Ordinal).AsParallel().AsOrdered()
            .SelectMany(picture => PictureCheck.Find(drawings, picture).Distinct().Select(fault => $"pictures/{picture}.svg: {fault}"))
            .Concat(plan.Faults.AsParallel().AsOrdered())
            .Concat(drawings.Names.Where(p => !needed.Contains(p)).Order(StringComparer.Ordinal).AsParallel().AsOrdered().Select(p => $"pictures/{p}.svg: no cut-scene shows it"))
            .ToList();
        faults.ForEach(Console.WriteLine);
        Console.WriteLine(faults.Count == 0 ? $"{drawings.Names.Count} pictures, nothing is wrong" : $"{faults.Count} faults");
        return Math.Min(faults.Count, 1);
    }
}
