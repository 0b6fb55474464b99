using System.Globalization;
using Velbrand.Sounds;

const string Help = """
    Run in the folder of the repository.

    render OUT [part of a name …]     writes WAV files to listen to, all or some
    check [part of a name …]          measures sounds against the head of their family and against each other
    """;
const string Recipes = "content/sounds";
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
try
{
    switch (args)
    {
        case ["render", var output, .. var names]:
            Render(new(Recipes), output, names);
            return 0;
        case ["check", .. var names]:
            return new Check(new(Recipes)).Run(names) ? 0 : 1;
        default:
            Console.WriteLine(Help);
            return 2;
    }
}
catch (Exception wrong) when (wrong.GetBaseException() is RecipeException or DirectoryNotFoundException)
{
    Console.Error.WriteLine(wrong.GetBaseException().Message);
    return 1;
}

static void Render(Studio studio, string output, string[] names)
{
    Directory.CreateDirectory(output);
    var files = studio.Files.Where(f => names.Length == 0 || names.Any(f.Name.Contains)).ToArray();
    Parallel.ForEach(files, f => File.WriteAllBytes(Path.Combine(output, f.File), studio.Render(f.Name, f.Take).ToWav()));
    Console.WriteLine($"{files.Length} sounds in {output}");
}
