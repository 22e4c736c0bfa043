using System.Diagnostics;
using System.Globalization;

namespace Velquor.View;

/// <summary>The client's connections: one to the log-in server, one to a game server. It joins them to <see cref="CAPISocket"/>.</summary>
/// <remarks>
/// Packets that the game sends while a connection is being set up wait for it. A connection that is lost stays lost:
/// the game decides whether to connect again. Main thread only.
/// </remarks>
public sealed partial class ZuNetHost : IDisposable
{
    public const byte LS_MMORPG_LAUNCH_TICKET = 248;
    public const byte LS_MMORPG_DEVICE = 249;

    private const string LaunchTicketEnv = "VELQUOR_LAUNCH_TICKET";
    private const string DeviceIdEnv = "VELQUOR_DEVICE_ID";
    private const int DropLines = 3;
    private const double DropSummarySec = 5;

    private static readonly Stopwatch s_dropClock = Stopwatch.StartNew();

    private ZuNetClient? _login;
    private ZuNetClient? _game;
    private int _dropCount;
    private int _dropLogged;
    private double _dropSummaryAt;

    /// <param name="clientVersion">The version that the servers are told.</param>
    /// <param name="manual">The transport gets no thread of its own.</param>
    public ZuNetHost(string clientVersion, bool manual)
    {
        ClientVersion = clientVersion;
        Manual = manual;
        Current = this;
    }

    /// <summary>The game's transport gets no thread: somebody runs client and server by turns.</summary>
    public static bool NeedsNoThread { get; set; }

    /// <inheritdoc cref="ZuNetClient.SlowLine"/>
    public static SlowLine? SlowLine { get; set; }

    /// <summary>The host made last.</summary>
    public static ZuNetHost? Current { get; private set; }

    /// <summary>Why the last connection failed or ended; empty after a success.</summary>
    public static string LastConnectError
    {
        get => CAPISocket.LastConnectError;
        private set => CAPISocket.LastConnectError = value;
    }

    public string ClientVersion { get; }

    /// <summary>Whether the transport of the next connection gets no thread of its own.</summary>
    public bool Manual { get; set; }

    /// <summary>Where log-in connections go instead of the address that the game asks for.</summary>
    public string? LoginHostOverride { get; set; }

    /// <summary>The port for log-in connections, when above 0.</summary>
    public int LoginPortOverride { get; set; }

    /// <summary>The port by which the game means the log-in server.</summary>
    public int LoginPort { get; set; } = (int)CAPISocket.LoginPort;

    /// <summary>The port of the game servers.</summary>
    public int GamePort { get; set; } = 15001;

    /// <summary>How long a connection may take to come about, without the time in which no frame came.</summary>
    public int ConnectTimeoutMs { get; set; } = 5000;

    /// <summary>The last connection of this host that failed, and why.</summary>
    public string LastError { get; private set; } = "";

    /// <summary>Takes the lines for the log.</summary>
    public Action<string>? Log { get; set; }

    /// <summary>The version and the catalog hash of the content once it is ready, for the log-in server.</summary>
    public Func<(string Version, string? CatalogHash)?>? ReadyContent { get; set; }

    public ZuNetClient? Login => _login;
    public ZuNetClient? Game => _game;

    /// <summary>What the game server agreed to; nothing while there is no open connection.</summary>
    public VelquorCaps GameCaps => OpenGame?.AcceptedCaps ?? VelquorCaps.None;

    private ZuNetClient? OpenGame => _game is { IsOpen: true } && _pending?.Client != _game ? _game : null;

    /// <summary>Becomes the way out of every <see cref="CAPISocket"/>.</summary>
    public void Install()
    {
        CAPISocket.HostConnect = Connect;
        CAPISocket.HostDisconnect = Disconnect;
        CAPISocket.HostSend = packet => Send(_game, "oyun", packet, packet.Length);
        CAPISocket.HostSendLogin = packet => Send(_login, "giris", packet, packet.Length);
        CAPISocket.HostSendN = (packet, length) => Send(_game, "oyun", packet, length);
        CAPISocket.HostSendLoginN = (packet, length) => Send(_login, "giris", packet, length);
    }

    /// <summary>Delivers what has arrived and moves a connection on that is being set up. Called in every frame.</summary>
    public void Poll()
    {
        _login?.Poll();
        _game?.Poll();
        ResolvePending();
        PollFarewells();
    }

    public void Dispose()
    {
        _pending = null;
        _login?.Dispose();
        _game?.Dispose();
        _login = _game = null;
        foreach (var farewell in _farewells)
            farewell.Dispose();
        _farewells.Clear();
        if (CAPISocket.HostConnect == Connect)
            CAPISocket.HostConnect = null;
    }

    /// <summary>Tells the game server the player's settings for moves, when it agreed to take them.</summary>
    public void SendNetSettings()
    {
        if (!GameCaps.HasFlag(VelquorCaps.NetSettings) || VelquorGraphics.G is not { } graphics)
            return;
        OpenGame!.Send(new VelquorNetSettings
        {
            MoveSmoothness = (byte)Math.Clamp(graphics.playerMotion, 0, 2),
            VisibleCap = (ushort)Math.Clamp(graphics.visiblePlayers, 0, ushort.MaxValue),
        }.Write());
    }

    /// <summary>Reports the client's performance to the game server; false when it does not take reports.</summary>
    public bool SendClientPerf(VelquorClientPerf record) =>
        GameCaps.HasFlag(VelquorCaps.Telemetry) && OpenGame!.Send(record.Write());

    private void Send(ZuNetClient? client, string which, byte[] packet, int length)
    {
        if (client == null || !SendOrQueue(client, packet.AsSpan(0, length)))
            Dropped(which, packet[0]);
    }

    private bool SendOrQueue(ZuNetClient client, ReadOnlySpan<byte> packet)
    {
        if (_pending?.Client != client)
            return client.Send(packet);
        _pending.Queue.Add(packet.ToArray());
        return true;
    }

    // A game that runs on without a connection sends in every frame, so only the first packets get a line each.
    private void Dropped(string which, byte opcode)
    {
        _dropCount++;
        if (Log == null)
            return;
        if (_dropLogged < DropLines)
        {
            _dropLogged++;
            Log(string.Create(CultureInfo.InvariantCulture, $"[net] {which} soketi kapali, paket dustu {opcode:X2}"));
        }
        else if (s_dropClock.Elapsed.TotalSeconds >= _dropSummaryAt)
        {
            _dropSummaryAt = s_dropClock.Elapsed.TotalSeconds + DropSummarySec;
            Log(string.Create(CultureInfo.InvariantCulture, $"[net] soket kapali: toplam {_dropCount} paket dustu (ozet)"));
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => (Current, NeedsNoThread, SlowLine) = (null, false, null);
}
