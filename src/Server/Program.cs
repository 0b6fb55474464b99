using Velbrand.Server;

if (args is ["--help" or "-h"])
{
    Console.WriteLine(GameServer.Help);
    return 0;
}
try
{
    GameServer.Create(args).Run();
    return 0;
}
catch (IOException fault)
{
    // The address is taken, or a file is missing.
    Console.Error.WriteLine(fault.Message);
    return 1;
}
