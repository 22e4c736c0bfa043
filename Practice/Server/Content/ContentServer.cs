/*
 * Answers GET requests for the files of one folder on the loopback address. The constructor starts
 * the listener and then Serve, which accepts requests until Dispose closes the listener. Each
 * request runs in an Answer of its own that nobody awaits, so a slow download doesn't hold up the
 * next.
 */
using System.Net;
using System.Net.Sockets;

namespace Velquor.Practice.Server;

/// <summary>Hands out the files of a folder over HTTP, to this machine only: the realm's published content, or its web site.</summary>
public sealed class ContentServer : IDisposable
{
    private const int PieceBytes = 64 * 1024;

    private readonly HttpListener _listener = new();
    private readonly string _folder;

    /// <param name="folder">What is handed out.</param>
    /// <param name="port">0 takes a free one.</param>
    /// <exception cref="PortException">It cannot listen there.</exception>
    public ContentServer(string folder, int port)
    {
        port = port == 0 ? FreePort() : port;
        // The separator at the end matters for the prefix test in Answer: without it, a folder
        // "site" would also match its neighbour "site2".
        _folder = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        Address = FormattableString.Invariant($"http://127.0.0.1:{port}/");
        _listener.Prefixes.Add(Address);
        try
        {
            _listener.Start();
        }
        catch (HttpListenerException e)
        {
            throw PortException.Of(port, SocketType.Stream, e.Message);
        }
        _ = Serve();
    }

    /// <summary>What clients start with.</summary>
    public string Address { get; }

    /// <summary>How fast an answer goes out at most; 0 for no limit.</summary>
    public int BytesPerSecond { get; set; }

    public void Dispose() => _listener.Close();

    private static int FreePort()
    {
        // Port 0 has the system choose. The probe is closed on return, which leaves the number to
        // the HttpListener.
        using var any = new TcpListener(IPAddress.Loopback, 0);
        any.Start();
        return ((IPEndPoint)any.LocalEndpoint).Port;
    }

    private async Task Serve()
    {
        while (_listener.IsListening)
        {
            try
            {
                _ = Answer(await _listener.GetContextAsync());
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or InvalidOperationException)
            {
                return; // closed
            }
        }
    }

    private async Task Answer(HttpListenerContext context)
    {
        try
        {
            using var response = context.Response;
            // The leading slash goes because Combine would drop the folder before a rooted path.
            // GetFullPath resolves any ".." before the prefix is compared.
            var path = Path.GetFullPath(Path.Combine(_folder, Uri.UnescapeDataString(context.Request.Url!.AbsolutePath).TrimStart('/')));
            // Other methods, paths outside the folder, missing files and folders themselves all
            // get the same 404.
            if (context.Request.HttpMethod != "GET" || !path.StartsWith(_folder, StringComparison.Ordinal) || !File.Exists(path))
            {
                response.StatusCode = (int)HttpStatusCode.NotFound;
                return;
            }
            await using var file = File.OpenRead(path);
            // Must be set before the first write, which sends the headers.
            response.ContentLength64 = file.Length;
            if (path.EndsWith(".css", StringComparison.Ordinal))
                response.ContentType = "text/css"; // without it browsers pass a style over
            var piece = new byte[PieceBytes];
            // The wait after each piece keeps to the limit: at 65,536 bytes per second a full
            // piece is followed by one second. The limit is read anew each time, so a change also
            // affects downloads under way.
            for (int read; (read = await file.ReadAsync(piece)) > 0;)
            {
                await response.OutputStream.WriteAsync(piece.AsMemory(0, read));
                if (BytesPerSecond > 0)
                    await Task.Delay(TimeSpan.FromSeconds((double)read / BytesPerSecond));
            }
        }
        catch (Exception e) when (e is HttpListenerException or IOException or ObjectDisposedException or ProtocolViolationException)
        {
            Log.info("A client left before it had {}", context.Request.RawUrl);
        }
    }
}
