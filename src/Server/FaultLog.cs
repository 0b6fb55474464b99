using System.Data.Common;
using System.Text.RegularExpressions;

namespace Velbrand.Server;

/// <summary>
/// Logs what went wrong in a request. System errors name files, and some of these names are ids of players, which
/// open accounts: these are left out.
/// </summary>
internal static partial class FaultLog
{
    public static void Use(WebApplication server) => server.Use(async (context, next) =>
    {
        try
        {
            await next(context);
        }
        catch (BadHttpRequestException fault) when (!context.Response.HasStarted)
        {
            context.Response.StatusCode = fault.StatusCode;
        }
        catch (Exception fault) when (Database.MissesPlayer(fault) && !context.Response.HasStarted)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        }
        catch (Exception fault) when (!context.RequestAborted.IsCancellationRequested && !context.Response.HasStarted)
        {
            string user = context.Request.Query["username"].ToString();
            server.Logger.LogError("{Page} for {Player}: {Fault}", context.Request.Path, Secret.IsOne(user) ? Secret.PublicOf(user) : "nobody",
                Ids.Replace(TextOf(fault), "…"));
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    });

    /// <summary>While the database is away or a disk is full, each request fails in the same way: fifty lines for each would fill the disk again.</summary>
    private static string TextOf(Exception fault) => fault switch
    {
        DbException => $"the database cannot serve: {fault.GetBaseException().Message.ReplaceLineEndings(" ")}",
        IOException => fault.Message,
        _ => fault.ToString(),
    };

    [GeneratedRegex("[0-9a-f]{32}")]
    private static partial Regex Ids { get; }
}
