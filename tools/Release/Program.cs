/*
 * Publishes and packs the game for the systems named as arguments, or for all in the list when
 * none is named, and stops at the first that cannot be published.
 */
using Velbrand.Release;

const string Help = """
    Packs the game for players. Run it in the folder of the repository.

    release [SYSTEM …]   builds artifacts/release/SYSTEM, a folder ready to play, and an archive of it

    Systems: win-x64 win-arm64 linux-x64 linux-arm64 osx-x64 osx-arm64. Without a name: all of them.
    """;
string[] systems = ["win-x64", "win-arm64", "linux-x64", "linux-arm64", "osx-x64", "osx-arm64"];
// One unknown name is enough to build nothing. Help lands here too, and gives 0 only when it
// stands alone: "--help win-x64" gives 2.
if (args.Except(systems).Any())
{
    Console.WriteLine(Help);
    return args is ["--help" or "-h"] ? 0 : 2;
}
if (!File.Exists("src/Desktop/Desktop.csproj"))
{
    Console.Error.WriteLine("src/Desktop not found: run this in the folder of the repository.");
    return 1;
}
foreach (string system in args.Length > 0 ? args : systems)
{
    var release = new GameRelease(system);
    if (!release.Publish())
    {
        Console.Error.WriteLine($"{system}: dotnet publish failed, see above.");
        return 1;
    }
    string archive = release.Pack();
    Console.WriteLine($"{archive}, {new FileInfo(archive).Length / 1_000_000} MB");
}
return 0;
