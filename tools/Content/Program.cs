using Velbrand.Content;
using Velbrand.Sounds;

// Content [REPOSITORY]         makes artifacts/content, what the game loads, out of content, what people edit; does nothing where nothing has changed
// Content check [REPOSITORY]   names what is wrong in pictures, rooms and cut-scenes
try
{
    bool isCheck = args.FirstOrDefault() == "check";
    string repository = Path.GetFullPath(args.ElementAtOrDefault(isCheck ? 1 : 0) ?? ".");
    return isCheck ? ContentCheck.Run(repository) : new ContentBuild(repository).Run();
}
catch (Exception wrong) when (wrong is InvalidDataException or IOException or RecipeException or AggregateException { InnerException: InvalidDataException })
{
    Console.Error.WriteLine($"content error: {(wrong is AggregateException ? wrong.InnerException : wrong)!.Message}");
    return 1;
}
