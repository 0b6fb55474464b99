namespace Velbrand.Server;

/// <summary>
/// Handles requests in the order in which they came, and no more at once than the database can serve: in a crowd everybody waits longer, but
/// nobody for ever.
/// </summary>
internal sealed class Queue(int places)
{
    private readonly SemaphoreSlim free = new(places);

    /// <summary>Slow uploads and downloads take no place: only the work itself counts.</summary>
    public void Use(RouteGroupBuilder api) => api.AddEndpointFilter(async (context, next) =>
    {
        HttpRequest request = context.HttpContext.Request;
        CancellationToken aborted = context.HttpContext.RequestAborted;
        if (HttpMethods.IsPost(request.Method))
        {
            request.EnableBuffering();
            await request.Body.CopyToAsync(Stream.Null, aborted);
            request.Body.Position = 0;
        }
        await free.WaitAsync(aborted);
        try
        {
            return await next(context);
        }
        finally
        {
            free.Release();
        }
    });
}
