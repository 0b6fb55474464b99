using Velbrand.Content;
using Velbrand.Sounds;

const string Help = """
    Content [REPOSITORY]         makes artifacts/content, what the game loads, out of content, what people edit; only what has changed
    Content check [REPOSITORY]   names what is wrong in pictures, rooms and cut-scenes

    Without REPOSITORY: the folder where it is called.
    """;
if (args.FirstOrDefault() is "--help" or "-h")
{
    Console.WriteLine(Help);
    return 0;
}
try
{
    bool isCheck = args.FirstOrDefault() == "check";
    string repository = Path.GetFullPath(args.ElementAtOrDefault(isCheck ? 1 : 0) ?? ".");
    if (!Directory.Exists(Path.Combine(repository, "content")))
    {
        Console.Error.WriteLine($"content error: there is no folder \"content\" in {repository}\n\n{Help}");
        return 2;
    }
    return isCheck ? ContentCheck.Run(repository) : new ContentBuild(repository).Run();
}
catch (Exception wrong) when (wrong is InvalidDataException or IOException or RecipeException or AggregateException { InnerException: InvalidDataException })
{
    Console.Error.WriteLine($"content error: {(wrong is AggregateException ? wrong.InnerException : wrong)!.Message}");
    return 1;
}
