namespace Velquor.Core;

/// <summary>The game's way to a server: requests go out through it, received packets wait in it.</summary>
/// <remarks>
/// It owns no connection. The host installs one into the static hooks; without it the socket connects and queues, and
/// nothing leaves. Main thread only.
/// </remarks>
public sealed partial class CAPISocket : IDisposable
{
    /// <summary>The port that stands for the log-in connection; every other one is a game server's.</summary>
    public const uint LoginPort = 15100;

    // What is added to a packet's size in the byte count.
    private const int PacketOverhead = 6;

    /// <summary>The link, null while not connected.</summary>
    public object? m_hSocket;
    public object? m_hWndTarget;
    public string m_szIP = "";
    public uint m_dwPort;
    public bool m_bConnected;

    /// <summary>A running count of what was handed to the host.</summary>
    public int m_iSendByteCount;

    /// <summary>Received packets, waiting for the active procedure.</summary>
    public readonly Queue<Packet> m_qRecvPkt = new();

    /// <summary>Off while a reply must come before any further request: requests are dropped meanwhile.</summary>
    public bool m_bEnableSend = true;

    public CAPISocket() => s_nInstanceCount++;

    public bool IsConnected() => m_bConnected;

    public string GetCurrentIP() => m_szIP;

    public uint GetCurrentPort() => m_dwPort;

    /// <summary>Asks the host for a connection. 0: it has begun, and requests wait until it is there; -1: refused.</summary>
    public int Connect(object? owner, string? address, uint port)
    {
        if (port == 0 || string.IsNullOrEmpty(address))
            return -1;
        if (m_hSocket != null)
            Disconnect();
        if (HostConnect?.Invoke(address, port) == false)
            return -1;
        m_hSocket = LOOPBACK_SOCKET;
        m_hWndTarget = owner;
        m_szIP = address;
        m_dwPort = port;
        m_bConnected = true;
        return 0;
    }

    /// <summary>Connects again to where it is connected.</summary>
    public int ReConnect() => Connect(m_hWndTarget, m_szIP, m_dwPort);

    /// <summary>Closes the connection. The packets that have arrived stay in the queue.</summary>
    public void Disconnect()
    {
        if (m_hSocket != null)
            HostDisconnect?.Invoke(m_dwPort);
        m_hSocket = null;
        m_hWndTarget = null;
        m_szIP = "";
        m_dwPort = 0;
        m_bConnected = false;
        m_bEnableSend = true;
        InitCrypt(0);
    }

    /// <summary>Closes the connection and empties the queue.</summary>
    public void Release()
    {
        Disconnect();
        m_qRecvPkt.Clear();
        m_iSendByteCount = 0;
    }

    public void Dispose()
    {
        Release();
        s_nInstanceCount--;
    }

    /// <summary>Sends the first <paramref name="size"/> bytes, opcode first. Nothing happens while not connected or not allowed.</summary>
    public void Send(byte[] data, int size)
    {
        if (!m_bEnableSend || m_hSocket == null || !m_bConnected)
            return;
        HostOnSend?.Invoke(data, size);
        var isLogin = m_dwPort == LoginPort;
        if ((isLogin ? HostSendLoginN : HostSendN) is { } sendPart)
            sendPart(data, size);
        else if ((isLogin ? HostSendLogin ?? HostSend : HostSend) is { } sendWhole)
            sendWhole(data[..size]);
        else
            CLogWriter.Write("socket send error! : {}", "no host link");
        m_iSendByteCount += size + PacketOverhead;
    }

    /// <summary>Nothing: the host delivers.</summary>
    public void Receive()
    {
    }

    /// <summary>Nothing: the host delivers.</summary>
    public int ReceiveProcess() => 0;

    /// <summary>Queues a received packet without copying it.</summary>
    public void ReceiveBody(byte[] data, int offset, int size) => m_qRecvPkt.Enqueue(Packet.Wrap(data, offset, size));
}
