/*
 * Takes a connection from the game's request to an open line, and ends it again. Connect puts a
 * new client in the slot of its role, log-in or game, and in _pending, the one place for a
 * connection still being set up. Packets for that client wait in its queue until ResolvePending,
 * run by Connect and by Poll, finds it open, failed or too slow. OnOpen then sends the queue,
 * while a failure leads to Retry or FailPending. Disconnect moves clients that may still have
 * something to send to _farewells.
 */
using System.Globalization;
using System.Net;

namespace Velquor.View;

// From a request to connect to an open connection, and its end.
public sealed partial class ZuNetHost
{
    private const int UpdateTimeMs = 15;
    private const int FrameGapMs = 500;
    private const int RetryAfterMs = 1500;
    private const int MaxDeviceId = 128;

    private readonly List<Farewell> _farewells = [];
    private PendingConnect? _pending;

    /// <summary>What identifies this device to the log-in server; empty when nothing does.</summary>
    public static string DeviceId
    {
        get
        {
            var id = Environment.GetEnvironmentVariable(DeviceIdEnv) is { Length: > 0 } given ? given : DeviceIdentity.UniqueId;
            // The filter runs before the cut, so the 128 count only kept characters: printable
            // ASCII without the space.
            return id == "n/a" ? "" : string.Concat(id.Where(c => c is >= '\x21' and <= '\x7E').Take(MaxDeviceId));
        }
    }

    /// <summary>Begins a connection; true when it is under way. A connection that is still being set up is given up for it.</summary>
    public bool Connect(string ip, uint port)
    {
        var isLogin = port == LoginPort;
        _dropLogged = 0;
        if (!TryResolveTarget(ip, port, isLogin, out var host, out var target))
        {
            LastConnectError = LastError = "sunucu adresi gecersiz: " + ip;
            return false;
        }

        var client = new ZuNetClient(ClientVersion, Manual, UpdateTimeMs) { SlowLine = SlowLine };
        if (isLogin)
            client.Content = BuildHelloContent();
        else
            client.Caps = VelquorCaps.All;
        client.PacketReceived += body =>
        {
            // A client that has left its slot may still deliver; its packets must not reach the
            // game.
            if (IsCurrent(client))
                CAPISocket.HostReceive(body);
        };
        client.Disconnected += why => OnDisconnected(client, isLogin, why);
        if (!client.Connect(host, target))
        {
            LastConnectError = LastError = client.LastError;
            client.Dispose();
            return false;
        }

        // Only now that the new client has started is anything old given up, so a failed start
        // leaves existing connections alone. The pending one goes even if it has the other role.
        FailPending(null);
        ref var slot = ref Slot(isLogin);
        slot?.Dispose();
        slot = client;
        _pending = new PendingConnect { Client = client, IsLogin = isLogin, Host = host, Port = target, Ip0 = ip, Port0 = port };
        if (isLogin)
        {
            // These need _pending to be set: SendOrQueue then queues them, ahead of whatever the
            // game sends.
            SendLaunchTicket(client);
            SendDeviceId(client);
            _pending.FirstRecords = _pending.Queue.Count;
        }
        // This first look may already settle the connection, so _pending can be null when Connect
        // returns true.
        client.Poll();
        ResolvePending();
        return true;
    }

    /// <summary>Closes the connection that a port stands for. What the game sent before still reaches the server.</summary>
    public void Disconnect(uint port)
    {
        ref var slot = ref Slot(port == LoginPort);
        if (slot is not { } client)
            return;
        // With the slot empty, IsCurrent is false, and a late packet or end of this client no
        // longer reaches the game.
        slot = null;
        var pending = _pending?.Client == client ? _pending : null;
        if (pending != null)
            _pending = null;

        // FirstRecords counts the host's own records. With 2 of them, a queue of 2 holds nothing
        // from the game and the client is dropped; a queue of 3 is still delivered.
        if (pending != null && pending.Queue.Count > pending.FirstRecords)
            _farewells.Add(new Farewell(client, pending.Queue));
        else if (pending == null && client.IsOpen)
            _farewells.Add(new Farewell(client, []));
        else
            client.Dispose();
    }

    private ref ZuNetClient? Slot(bool isLogin) => ref isLogin ? ref _login : ref _game;

    private bool IsCurrent(ZuNetClient client) => _login == client || _game == client;

    /// <summary>
    /// A game address may carry its own port, which wins: "host:16000" with port 15001 gives "host"
    /// and 16000. If no number follows the last colon, the text stays whole and the given port
    /// counts. A port outside 1 to 65535 makes the result false.
    /// </summary>
    internal bool TryResolveTarget(string ip, uint port, bool isLogin, out string host, out int target)
    {
        host = ip;
        long wanted = port;
        if (isLogin)
        {
            if (!string.IsNullOrEmpty(LoginHostOverride))
                host = LoginHostOverride;
            if (LoginPortOverride >= 1)
                wanted = LoginPortOverride;
        }
        else if (ip.LastIndexOf(':') is > 0 and var colon
            && (ip[0] == '[' || !IPAddress.TryParse(ip, out _)) // not a bare IPv6 address
            && long.TryParse(ip.AsSpan(colon + 1), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var given))
        {
            wanted = given;
            host = ip[..colon];
        }
        target = wanted is >= 1 and <= ushort.MaxValue ? (int)wanted : 0;
        return target != 0;
    }

    private HelloContent BuildHelloContent()
    {
        // While the content is not ready, version and hash go out empty and do not hold up the
        // log-in.
        var (version, hash) = ReadyContent?.Invoke() ?? ("", null);
        return new HelloContent
        {
            CatalogVersion = version,
            CatalogHash = hash ?? "",
            TablesVersion = TablePackage.Current?.ContentVersion ?? 0,
        };
    }

    private void SendLaunchTicket(ZuNetClient client)
    {
        var ticket = Environment.GetEnvironmentVariable(LaunchTicketEnv) is { Length: > 0 } given ? given : LaunchTicketClient.Ticket;
        if (!string.IsNullOrEmpty(ticket))
            SendRecord(client, LS_MMORPG_LAUNCH_TICKET, ticket);
    }

    private void SendDeviceId(ZuNetClient client)
    {
        if (DeviceId is { Length: > 0 } id)
            SendRecord(client, LS_MMORPG_DEVICE, id);
    }

    private void SendRecord(ZuNetClient client, byte opcode, string text)
    {
        var bytes = HelloPolicy.Ascii(text);
        SendOrQueue(client, PacketWriter.Of(opcode).U16((ushort)bytes.Length).Bytes(bytes).Written);
    }

    private void ResolvePending()
    {
        if (_pending is not { } pending)
            return;
        var now = pending.Age;
        var gap = now - pending.SonPoll;
        // Time without frames is not held against the server. After a gap of 800 ms, a limit of
        // 5000 ms is reached at 5800 ms; gaps up to 500 ms count as normal waiting.
        if (gap > FrameGapMs)
        {
            pending.Donma += gap;
            Log?.Invoke(string.Create(CultureInfo.InvariantCulture,
                $"[net] baglanirken {gap} ms kare gelmedi ({pending.SonPoll} -> {now} ms)"));
        }
        pending.SonPoll = now;

        var client = pending.Client;
        if (client.IsOpen)
        {
            OnOpen(pending, now);
            return;
        }
        if (client.LastReject == null && client.LastError.Length == 0 && pending.Error == null && now - pending.Donma < ConnectTimeoutMs)
            return;
        var reason = client.LastError.Length > 0 ? client.LastError : pending.Error ?? "zaman asimi";
        // A retry needs at least 1500 ms of missed frames and happens once, because Retry raises
        // Deneme above 0 on the new attempt.
        if (pending.Donma < RetryAfterMs || pending.Deneme > 0)
            FailPending(reason);
        else
            Retry(pending, reason);
    }

    private void OnOpen(PendingConnect pending, long now)
    {
        // Must come before SendNetSettings: GameCaps reports nothing for a client that is still
        // pending, so the settings would not be sent.
        _pending = null;
        var client = pending.Client;
        Log?.Invoke(string.Create(CultureInfo.InvariantCulture,
            $"[net] {pending.Name} {pending.Host}:{pending.Port} ({client.ServerName}) baglandi ({now} ms)"));
        LastConnectError = "";
        foreach (var packet in pending.Queue)
        {
            if (!client.Send(packet))
                Dropped(pending.Name, packet[0]);
        }
        if (pending.IsLogin)
            return;
        Log?.Invoke("[net] oyun yetenekleri: " + client.AcceptedCaps);
        SendNetSettings();
    }

    /// <summary>Connects once more: the frames stood still for so long that the server may have given up on us.</summary>
    private void Retry(PendingConnect pending, string reason)
    {
        Log?.Invoke(string.Create(CultureInfo.InvariantCulture,
            $"[net] {pending.Host}:{pending.Port} baglanti dustu ({reason}), {pending.Donma} ms kare gelmedigi icin yeniden baglaniliyor"));
        // Silent, since the game need not hear of a failure that a second attempt may mend.
        FailPending(null);
        if (!Connect(pending.Ip0, pending.Port0))
        {
            // Reports why the first attempt failed, replacing the error that Connect has just set.
            ReportFailure(pending.IsLogin, reason);
            return;
        }
        if (_pending == null)
            return;
        _pending.Deneme = pending.Deneme + 1;
        // The old queue replaces the new one instead of joining it, as it already begins with the
        // log-in records, which would otherwise go out twice.
        if (pending.Queue.Count > 0)
            (_pending.Queue, _pending.FirstRecords) = (pending.Queue, pending.FirstRecords);
    }

    /// <summary>Gives up the connection that is being set up; without a reason nobody is told.</summary>
    private void FailPending(string? reason)
    {
        if (_pending is not { } pending)
            return;
        // Cleared before the client is disposed, so that an end raised by the disposal finds no
        // pending connection to mark.
        _pending = null;
        ref var slot = ref Slot(pending.IsLogin);
        if (slot == pending.Client)
            slot = null;
        pending.Client.Dispose();
        if (reason == null)
            return;
        Log?.Invoke(string.Create(CultureInfo.InvariantCulture, $"[net] {pending.Host}:{pending.Port} baglanamadi: {reason}"));
        ReportFailure(pending.IsLogin, reason);
    }

    private void ReportFailure(bool isLogin, string reason)
    {
        LastConnectError = LastError = reason;
        ReportClosed(isLogin, reason);
    }

    /// <summary>
    /// Only the log-in side is handed the reason; for the game side it is in LastConnectError,
    /// which callers set first.
    /// </summary>
    private static void ReportClosed(bool isLogin, string why)
    {
        if (isLogin)
            CAPISocket.HostLoginConnectionClosed(why);
        else
            CAPISocket.HostConnectionClosed();
    }

    private void OnDisconnected(ZuNetClient client, bool isLogin, string why)
    {
        if (_pending?.Client == client)
        {
            // Only noted here; ResolvePending decides between a retry and a report.
            _pending.Error = why.Length > 0 ? why : "baglanamadi";
            return;
        }
        if (!IsCurrent(client))
            return;
        Log?.Invoke($"[net] {(isLogin ? "giris" : "oyun")} baglantisi bitti: {why}");
        LastConnectError = why;
        ReportClosed(isLogin, why);
    }

    private void PollFarewells()
    {
        // Backwards, so that a removal does not shift entries still to be visited.
        for (var i = _farewells.Count - 1; i >= 0; i--)
        {
            if (_farewells[i].Poll(ConnectTimeoutMs))
                _farewells.RemoveAt(i);
        }
    }
}
