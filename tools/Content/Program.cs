/*
 * Reads the arguments and hands the work to ContentCheck for "check" or to ContentBuild otherwise,
 * whose result becomes the exit code. Help ends with 0, a missing "content" folder with 2, and a
 * foreseen failure with 1 and a line on the error output.
 */
using Velbrand.Content;
using Velbrand.Sounds;

const string Help = """
    Builds the content that the game loads.

    content [REPOSITORY]         builds artifacts/content from the folder "content"; only what has changed
    content check [REPOSITORY]   lists mistakes in pictures, rooms and cut-scenes

    REPOSITORY is the current folder unless given.
    """;
if (args.FirstOrDefault() is "--help" or "-h")
{
    Console.WriteLine(Help);
    return 0;
}
try
{
    // The path comes second after "check" and first otherwise: "check a" and "a" both give the
    // full path of a, and no path gives the current folder.
    bool isCheck = args.FirstOrDefault() == "check";
    string repository = Path.GetFullPath(args.ElementAtOrDefault(isCheck ? 1 : 0) ?? ".");
    if (!Directory.Exists(Path.Combine(repository, "content")))
    {
        Console.Error.WriteLine($"content error: there is no folder \"content\" in {repository}\n\n{Help}");
        return 2;
    }
    return isCheck ? ContentCheck.Run(repository) : new ContentBuild(repository).Run();
}
catch (Exception wrong) when (CauseOf(wrong) is InvalidDataException or IOException or RecipeException or OutOfMemoryException)
{
    string why = CauseOf(wrong) is OutOfMemoryException ? "there is too little memory: it takes 2 GB. Close other programs and try again." : CauseOf(wrong).Message;
    Console.Error.WriteLine($"content error: {why}");
    return 1;
}

// What happens on several threads comes wrapped.
static Exception CauseOf(Exception wrong) => wrong is AggregateException several ? several.Flatten().InnerExceptions[0] : wrong;
