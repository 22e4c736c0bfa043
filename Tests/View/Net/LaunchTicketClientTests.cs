/*
 * Checks how LaunchTicketClient obtains, holds and gives up its launch ticket. The client's state
 * is static, so the constructor resets it before each test and puts a clock in place that moves
 * only when a test adds to _now. Some tests hand a reply body straight to Apply. The others step
 * the Fetch enumerator through Run, mostly against Serve, a local HTTP listener that answers a
 * single request and records its first line.
 */
using System.Collections;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Velquor.Tests.View;

public class LaunchTicketClientTests
{
    /// <summary>
    /// Time in seconds, as the 209 * 60 steps for minutes show.
    /// </summary>
    private double _now = 1000;

    public LaunchTicketClientTests()
    {
        LaunchTicketClient.ResetForTest();
        // An empty address still counts as wanting tickets; only a null function switches them
        // off, as the end of the first test shows.
        LaunchTicketClient.LaunchApiUrl = () => "";
        Utilities.HostRealTime = () => _now;
    }

    [Fact]
    public void A_ticket_is_held_for_its_time_and_fetched_anew_before_its_end()
    {
        Assert.True(LaunchTicketClient.NeedsRefresh);
        Assert.False(LaunchTicketClient.Ready);
        // Null means accepted. An expiresInMinutes of 0 does not end the ticket at once: it is
        // fresh at 209 minutes, due for renewal but still usable at 211, and over at 241.
        Assert.Null(LaunchTicketClient.Apply("""{"ok":true,"ticket":"t","expiresInMinutes":0}"""));
        _now += 209 * 60;
        Assert.False(LaunchTicketClient.NeedsRefresh);
        _now += 2 * 60;
        Assert.True(LaunchTicketClient.NeedsRefresh);
        Assert.True(LaunchTicketClient.Ready);
        _now += 30 * 60;
        Assert.False(LaunchTicketClient.Ready);

        // The held ticket has run out by now, so Ready can only come from there being no address
        // function.
        LaunchTicketClient.LaunchApiUrl = null;
        Assert.True(LaunchTicketClient.Ready);
        Assert.False(LaunchTicketClient.NeedsRefresh);
    }

    [Theory]
    [InlineData("no json", "giriş bileti yanıtı okunamadı")]
    [InlineData("null", "giriş bileti yanıtı okunamadı")]
    [InlineData("[1]", "giriş bileti yanıtı okunamadı")]
    [InlineData("""{"ok":true}""", "giriş bileti boş")]
    [InlineData("""{"ok":false,"error":"rate_limited"}""", "çok sık istek; biraz sonra yeniden deneyin")]
    [InlineData("""{"error":"closed"}""", "giriş bileti verilmedi: closed")]
    public void A_refusal_says_why_and_keeps_the_ticket_in_hand(string body, string expected)
    {
        // A good ticket comes first, since a refusal must leave it usable.
        LaunchTicketClient.Apply("""{"ok":true,"ticket":"t"}""");
        Assert.Equal(expected, LaunchTicketClient.Apply(body));
        Assert.Equal((expected, "t"), (LaunchTicketClient.Error, LaunchTicketClient.Ticket));
    }

    [Fact]
    public void An_outdated_client_stops_asking()
    {
        // Null although ok is false: an outdated client is reported through its own flag and
        // version, and Error stays empty.
        Assert.Null(LaunchTicketClient.Apply("""{"ok":false,"error":"client_outdated","minClientVersion":"2.0"}"""));
        Assert.Equal((true, "2.0", ""), (LaunchTicketClient.Outdated, LaunchTicketClient.MinClientVersion, LaunchTicketClient.Error));
        Assert.False(LaunchTicketClient.NeedsRefresh);
        Assert.False(LaunchTicketClient.Ready);
    }

    [Fact]
    public void A_fetch_asks_the_site_with_the_version_and_runs_once_at_a_time()
    {
        // Holds the reply back so that the first fetch is certain to be still under way when the
        // second is tried.
        var bothHaveAsked = new TaskCompletionSource();
        var asked = Serve("HTTP/1.1 200 OK", """{"ok":true,"ticket":"abc","expiresInMinutes":5}""", bothHaveAsked.Task);
        using var log = new LogLines();
        var fetch = LaunchTicketClient.Fetch();
        Assert.True(fetch.MoveNext());
        // The second enumerator ends on its first step because another fetch is running.
        Assert.False(LaunchTicketClient.Fetch().MoveNext());
        bothHaveAsked.SetResult();
        Run(fetch);
        Assert.StartsWith($"GET /api/launch?clientVersion={Platform.Version} ", Assert.Single(asked));
        Assert.Equal(("abc", false), (LaunchTicketClient.Ticket, LaunchTicketClient.Running));
        // The ticket's text must not be written to the log.
        Assert.DoesNotContain(log, line => line.Contains("abc"));
    }

    /// <summary>
    /// The 404 status alone does not decide: with the body launch_ticket_disabled the client is
    /// ready without a ticket, with an empty body it is an error.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 404 Not Found", "launch_ticket_disabled", "", true)]
    [InlineData("HTTP/1.1 404 Not Found", "", "giriş bileti alınamadı: HTTP 404 Not Found", false)]
    [InlineData("HTTP/1.1 503 Busy", "", "giriş bileti alınamadı: HTTP 503 Busy", false)]
    public void A_site_without_tickets_is_told_from_one_that_fails(string status, string body, string error, bool disabled)
    {
        Serve(status, body);
        Run(LaunchTicketClient.Fetch());
        Assert.Equal((error, disabled, disabled), (LaunchTicketClient.Error, LaunchTicketClient.Disabled, LaunchTicketClient.Ready));
    }

    [Fact]
    public void A_fetch_that_is_given_up_makes_room_for_the_next()
    {
        LaunchTicketClient.LaunchApiUrl = () => "http://127.0.0.1:9/api/launch";
        var fetch = LaunchTicketClient.Fetch();
        // One step starts the fetch; disposing the half-run iterator then runs its finally blocks,
        // after which Running must be false.
        fetch.MoveNext();
        ((IDisposable)fetch).Dispose();
        Assert.False(LaunchTicketClient.Running);

        // The error text proves that this fetch really tried, and did not end at once as a second
        // one beside a running fetch would.
        Run(LaunchTicketClient.Fetch());
        Assert.StartsWith("giriş bileti alınamadı: ", LaunchTicketClient.Error);
        LaunchTicketClient.LaunchApiUrl = () => "";
        Run(LaunchTicketClient.Fetch());
        Assert.Equal("site adresi yok", LaunchTicketClient.Error);
    }

    /// <summary>Answers one request, not before it may, and gives the list that its first line comes into.</summary>
    private static List<string> Serve(string status, string body, Task? mayAnswer = null)
    {
        // Port 0 lets the system pick a free port, which the address function reads back.
        var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        LaunchTicketClient.LaunchApiUrl = () => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/api/launch";
        var asked = new List<string>();
        _ = Task.Run(async () =>
        {
            using var client = await listener.AcceptTcpClientAsync();
            var stream = client.GetStream();
            using var reader = new StreamReader(stream);
            asked.Add(await reader.ReadLineAsync() ?? "");
            // Reads the headers up to the empty line; a closed connection gives null and ends the
            // loop too.
            while (await reader.ReadLineAsync() is { Length: > 0 })
            {
            }
            await (mayAnswer ?? Task.CompletedTask);
            var bytes = Encoding.UTF8.GetBytes(body);
            // The length counts UTF-8 bytes, not characters, and the close header keeps the client
            // from reusing a connection whose listener stops.
            await stream.WriteAsync(Encoding.ASCII.GetBytes($"{status}\r\nContent-Length: {bytes.Length}\r\nConnection: close\r\n\r\n"));
            await stream.WriteAsync(bytes);
            listener.Stop();
        });
        return asked;
    }

    /// <summary>
    /// Each check of the condition advances the fetch by one step; what it yields is ignored.
    /// </summary>
    private static void Run(IEnumerator fetch) => Patience.Until(() => !fetch.MoveNext());
}
