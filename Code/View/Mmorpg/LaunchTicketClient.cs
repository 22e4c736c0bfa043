using System.Collections;
using System.Text.Json;

namespace Velquor.View;

/// <summary>Fetches the ticket that the log-in server expects of clients with a boot configuration, and keeps it while it is valid.</summary>
/// <remarks>Main thread only: a fetch is a routine that its caller moves on once in every frame.</remarks>
public static class LaunchTicketClient
{
    private const int RequestTimeoutSec = 20;
    private const int RefreshMarginMinutes = 30;
    private const int DefaultMinutes = 240;
    private const int MaxReplyBytes = 64 * 1024;

    private static readonly HttpClient s_http = new()
    {
        Timeout = TimeSpan.FromSeconds(RequestTimeoutSec),
        MaxResponseContentBufferSize = MaxReplyBytes,
    };

    private static double s_ExpiresAt;

    /// <summary>The site's launch endpoint, empty without a site; null without a boot configuration.</summary>
    public static Func<string?>? LaunchApiUrl { get; set; }

    /// <summary>The ticket in hand.</summary>
    public static string? Ticket { get; private set; }

    /// <summary>The site has switched tickets off; the log-in needs none.</summary>
    public static bool Disabled { get; private set; }

    /// <summary>The site refuses this version.</summary>
    public static bool Outdated { get; private set; }

    /// <summary>The lowest version that the site takes; known when <see cref="Outdated"/>.</summary>
    public static string MinClientVersion { get; private set; } = "";

    /// <summary>Why the last fetch failed, for the player; empty when it did not.</summary>
    public static string Error { get; private set; } = "";

    /// <summary>Whether a fetch is under way.</summary>
    public static bool Running { get; private set; }

    /// <summary>Whether this client needs a ticket at all.</summary>
    public static bool Required => LaunchApiUrl?.Invoke() != null;

    /// <summary>Whether the player may go on to the log-in.</summary>
    public static bool Ready => !Required || Disabled || (Ticket != null && Utilities.RealTime() < s_ExpiresAt);

    /// <summary>Whether a fetch should be started.</summary>
    public static bool NeedsRefresh => Required && !Disabled && !Outdated
        && (Ticket == null || Utilities.RealTime() > s_ExpiresAt - RefreshMarginMinutes * 60);

    /// <summary>One fetch. It ends at once while another one is under way.</summary>
    public static IEnumerator Fetch()
    {
        if (Running)
            yield break;
        Running = true;
        try
        {
            if (LaunchApiUrl?.Invoke() is not { Length: > 0 } url)
            {
                Error = "site adresi yok";
                yield break;
            }
            using var cancel = new CancellationTokenSource();
            var request = Get($"{url}?clientVersion={Uri.EscapeDataString(Platform.Version)}", cancel.Token);
            try
            {
                while (!request.IsCompleted)
                    yield return null;
            }
            finally
            {
                cancel.Cancel(); // ends the request of a fetch that is given up
            }
            Take(request.Result);
        }
        finally
        {
            Running = false;
        }
    }

    /// <summary>Takes the site's reply. Gives why it brought no ticket; null for a ticket and for an outdated client.</summary>
    public static string? Apply(string body)
    {
        Reply? reply = null;
        try
        {
            reply = JsonSerializer.Deserialize<Reply>(body);
        }
        catch (JsonException)
        {
            // reported below
        }
        if (reply == null)
            return Failed("giriş bileti yanıtı okunamadı");
        if (reply.ok)
            return string.IsNullOrEmpty(reply.ticket) ? Failed("giriş bileti boş") : Hold(reply.ticket, reply.expiresInMinutes);
        switch (reply.error)
        {
            case "client_outdated":
                Outdated = true;
                MinClientVersion = reply.minClientVersion ?? "";
                Error = "";
                Log.warn("Velquor: istemci sürümü eski ({} < {})", Platform.Version, MinClientVersion);
                return null;
            case "rate_limited":
                return Failed("çok sık istek; biraz sonra yeniden deneyin");
            default:
                return Failed("giriş bileti verilmedi: " + reply.error);
        }
    }

    public static void ResetError() => Error = "";

    /// <summary>Forgets everything.</summary>
    public static void ResetForTest()
    {
        Ticket = null;
        Disabled = Outdated = Running = false;
        MinClientVersion = Error = "";
        s_ExpiresAt = 0;
    }

    private static string? Hold(string ticket, int minutes)
    {
        if (minutes < 1)
            minutes = DefaultMinutes;
        Ticket = ticket;
        s_ExpiresAt = Utilities.RealTime() + minutes * 60.0;
        Error = "";
        Outdated = false;
        Log.info("Velquor: giriş bileti alındı ({} dk)", minutes);
        return null;
    }

    private static string Failed(string why) => Error = why;

    private static void Take(Answer answer)
    {
        if (answer.Status == 404 && answer.Body.Contains("launch_ticket_disabled", StringComparison.Ordinal))
        {
            Disabled = true;
            Error = "";
            Log.info("Velquor: giriş bileti kapısı kapalı (sunucu); biletsiz giriş");
        }
        else if (answer.Failure == null)
        {
            Apply(answer.Body);
        }
        else
        {
            Failed($"giriş bileti alınamadı: {(answer.Status > 0 ? $"HTTP {answer.Status} " : "")}{answer.Failure}");
            Log.warn("Velquor: {}", Error);
        }
    }

    private static async Task<Answer> Get(string url, CancellationToken cancel)
    {
        try
        {
            using var response = await s_http.GetAsync(url, cancel).ConfigureAwait(false);
            var body = await response.Content.ReadAsStringAsync(cancel).ConfigureAwait(false);
            return new Answer((int)response.StatusCode, body, response.IsSuccessStatusCode ? null : response.ReasonPhrase ?? "");
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or InvalidOperationException or UriFormatException)
        {
            return new Answer(0, "", e.Message);
        }
    }

    /// <summary>What came back; <see cref="Failure"/> is null for a success.</summary>
    private sealed record Answer(int Status, string Body, string? Failure);

    // Named as the site names its fields.
    private sealed class Reply
    {
        public bool ok { get; set; }
        public string? ticket { get; set; }
        public string? error { get; set; }
        public string? minClientVersion { get; set; }
        public int expiresInMinutes { get; set; }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        LaunchApiUrl = null;
        ResetForTest();
    }
}
