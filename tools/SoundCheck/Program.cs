/*
 * Command line that renders recipes to WAV files or checks them. The shape of the arguments picks
 * the job, and the exit code tells a script the result: 0 for success, 1 for faults or a recipe or
 * folder error, 2 for arguments that fit no command.
 */
using System.Globalization;
using Velbrand.Sounds;

const string Help = """
    Renders and measures the sounds in content/sounds. Run it in the folder of the repository.

    soundcheck render FOLDER [NAME …]   saves sounds as WAV files in FOLDER
    soundcheck check [NAME …]           compares the level and tone of sounds with the others of their family

    NAME is part of a sound's name. Without one: all sounds.
    """;
const string Recipes = "content/sounds";
// Figures get a decimal point whatever the language of the machine.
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
            return args is ["--help" or "-h"] ? 0 : 2;
    }
}
catch (Exception wrong) when (wrong.GetBaseException() is RecipeException or DirectoryNotFoundException)
{
    // Parallel loops wrap an error in an AggregateException; the base exception holds the message
    // worth showing.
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
