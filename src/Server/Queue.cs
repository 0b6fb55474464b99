namespace Velbrand.Server;

/// <summary>
/// Handles requests in the order in which they came, and no more at once than the database can serve: in a crowd everybody waits longer, but
/// nobody for ever.
/// </summary>
internal sealed class Queue(int places)
{
    /// <summary>The game waits 20 s. Whoever sends for hours would fill the disk with what has arrived so far.</summary>
    private static readonly TimeSpan longestUpload = TimeSpan.FromMinutes(1);

    private readonly SemaphoreSlim free = new(places);

    /// <summary>Slow uploads and downloads take no place: only the work itself counts.</summary>
    public void Use(RouteGroupBuilder api) => api.AddEndpointFilter(async (context, next) =>
    {
        HttpRequest request = context.HttpContext.Request;
        CancellationToken aborted = context.HttpContext.RequestAborted;
        if (HttpMethods.IsPost(request.Method))
        {
            request.EnableBuffering();
            using var late = CancellationTokenSource.CreateLinkedTokenSource(aborted);
            late.CancelAfter(longestUpload);
            try
            {
                await request.Body.CopyToAsync(Stream.Null, late.Token);
            }
            catch (OperationCanceledException) when (!aborted.IsCancellationRequested)
            {
                return Results.StatusCode(StatusCodes.Status408RequestTimeout);
            }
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
