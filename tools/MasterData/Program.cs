/*
 * Combines two JSON files through OWDataRefiner and lays the result out as one field after
 * another, with a line for each record of a list. The holder is written as JSON and read back,
 * because that yields a dictionary whose fields can be formatted singly.
 */
using Velbrand;

if (args.Length > 0)
{
    Console.WriteLine("""
        Rebuilds content/data/RefinedGameInfo.json, which the game reads, from GameInfo.json beside it.
        Run it without arguments in the folder of the repository after every change of GameInfo.json.
        """);
    return args is ["--help" or "-h"] ? 0 : 2;
}
const string folder = "content/data";
try
{
    OWDataHolder holder = new OWDataRefiner().Refine(
        File.ReadAllText(Path.Combine(folder, "GameInfo.json")), File.ReadAllText(Path.Combine(folder, "AllEpisods.json")));
    var data = (Dictionary<string, object?>)JsonTree.Read(JsonFields.Write(holder))!;
    // The text is complete before the file is opened, so a FormatException leaves the former file
    // untouched.
    File.WriteAllText(Path.Combine(folder, "RefinedGameInfo.json"), $"{{\n{string.Join(",\n", data.Select(Field))}\n}}\n");
    return 0;
}
catch (Exception fault) when (fault is FormatException or IOException)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}

// A line for each record, so that changes can be compared.
static string Field(KeyValuePair<string, object?> field) => field.Value is List<object?> { Count: > 0 } records
    ? $"\"{field.Key}\": [\n  {string.Join(",\n  ", records.Select(JsonTree.Write))}\n]"
    : $"\"{field.Key}\": {JsonTree.Write(field.Value)}";
