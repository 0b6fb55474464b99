using System.Data.Common;
using System.Net.Sockets;
using Velbrand.Server;

if (args is ["--help" or "-h"])
{
    Console.WriteLine(ServerOptions.Help);
    return 0;
}
try
{
    if (!Operator.Answer(new ServerOptions(args), Console.Out))
        GameServer.Create(args).Run();
    return 0;
}
catch (Exception fault) when (fault is IOException or SocketException or UnauthorizedAccessException or ArgumentException or FormatException
    or NotSupportedException or DbException)
{
    // An option is wrong, the address is taken, a file is missing or the database does not answer.
    Console.Error.WriteLine(fault.Message);
    return 1;
}
