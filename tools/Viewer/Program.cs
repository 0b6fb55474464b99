/*
 * Draws what the command line names into a PNG and returns 0 for success or a lone help option, 1
 * for an expected failure, 2 for too few arguments.
 */
using Velbrand.Viewer;

if (args is not [var file, var kind, var name, .. var more])
{
    Console.WriteLine(Request.Help);
    return args is ["--help" or "-h"] ? 0 : 2;
}
try
{
    var request = Request.Read(kind, name, more);
    using var table = new Table();
    table.Lay(request);
    table.Save(file, request);
    return 0;
}
catch (Exception fault) when (fault is FormatException or InvalidDataException or IOException or UnauthorizedAccessException or NoGraphicsException)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
