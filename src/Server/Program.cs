using System.Data.Common;
using System.Net.Sockets;
using System.Text;
using Velbrand.Server;

if (args is ["--help" or "-h"])
{
    Console.WriteLine(ServerOptions.Help);
    return 0;
}
Encoding? usual = null;
try
{
    var options = new ServerOptions(args);
    // Players write in all languages. A Windows console knows the letters of one, and would show question marks for all others.
    if (OperatingSystem.IsWindows() && Operator.IsAsked(options))
        (usual, Console.OutputEncoding) = (Console.OutputEncoding, Encoding.UTF8);
    if (!Operator.Answer(options, Console.Out))
        GameServer.Create(args).Run();
    return 0;
}
catch (Exception fault) when (fault is IOException or SocketException or UnauthorizedAccessException or ArgumentException or FormatException
    or NotSupportedException or DbException)
{
    // An option is wrong, the address is taken, a file is missing or the database does not answer.
    // Of an address on which it may not listen, the system says no more than "Permission denied".
    Console.Error.WriteLine(fault is SocketException ? $"--urls: {fault.Message}" : fault.Message);
    return 1;
}
finally
{
    // The rest of the operator's script would be read in the changed encoding, too.
    if (usual is not null)
        Console.OutputEncoding = usual;
}
