namespace Velquor.Core;

// What the connection host and the game install, and what the host calls.
public sealed partial class CAPISocket
{
    /// <summary>The link of every connected socket.</summary>
    public static readonly object LOOPBACK_SOCKET = new();

    /// <summary>Sends a whole packet to the game server.</summary>
    public static Action<byte[]>? HostSend;

    /// <summary>Sends a whole packet to the log-in server. Set when there is one to log in to.</summary>
    public static Action<byte[]>? HostSendLogin;

    /// <summary>Sends the first bytes of an array to the game server.</summary>
    public static Action<byte[], int>? HostSendN;

    /// <summary>Sends the first bytes of an array to the log-in server.</summary>
    public static Action<byte[], int>? HostSendLoginN;

    /// <summary>Begins a connection; false refuses.</summary>
    public static Func<string, uint, bool>? HostConnect;

    /// <summary>Closes the connection of a port.</summary>
    public static Action<uint>? HostDisconnect;

    /// <summary>Sees every packet before it is sent.</summary>
    public static Action<byte[], int>? HostOnSend;

    /// <summary>Told when the game connection has ended; the argument asks to quit after the message.</summary>
    public static Action<bool>? ServerConnectionClosed;

    /// <summary>Told when the log-in connection has ended, and why.</summary>
    public static Action<string>? LoginConnectionClosed;

    /// <summary>Why the last connection failed or ended; empty after a success.</summary>
    public static string LastConnectError = "";

    /// <summary>How many sockets are alive.</summary>
    public static int s_nInstanceCount;

    /// <summary>Whether a packet key was given. Packets are sealed by the session, not here.</summary>
    public static bool s_bCryptionFlag;
    public static uint s_wSendVal;
    public static uint s_wRcvVal;

    /// <summary>Begins a new count of packets under a key, 0 for none.</summary>
    public static void InitCrypt(long key)
    {
        s_wSendVal = 0;
        s_wRcvVal = 0;
        s_bCryptionFlag = key != 0;
    }

    /// <summary>Takes a packet of either server for the game's socket; dropped while there is none.</summary>
    public static void HostReceive(byte[]? body)
    {
        if (body != null)
            CGameProcedure.s_pSocket?.ReceiveBody(body, 0, body.Length);
    }

    /// <summary>The game connection has ended.</summary>
    public static void HostConnectionClosed() => ServerConnectionClosed?.Invoke(true);

    /// <summary>The log-in connection has ended.</summary>
    public static void HostLoginConnectionClosed(string why) => LoginConnectionClosed?.Invoke(why);

    [Reset(Lifetime.Client)]
    private static void ResetHostStatics()
    {
        LastConnectError = "";
        s_bCryptionFlag = false;
        s_wSendVal = s_wRcvVal = 0;
    }

    [Reset(Lifetime.Host)]
    private static void ResetHostHooks()
    {
        HostSend = HostSendLogin = null;
        HostSendN = HostSendLoginN = HostOnSend = null;
        HostConnect = null;
        HostDisconnect = null;
        ServerConnectionClosed = null;
        LoginConnectionClosed = null;
    }
}
