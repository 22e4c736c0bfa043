using LiteNetLib;

namespace Velquor.Protocol;

/// <summary>The reliable-UDP transport, set up alike for client and server.</summary>
internal static class Transport
{
    public const byte Channel = 0;

    private const int DisconnectTimeoutMs = 10_000;

    // Without a thread one side says nothing for as long as it is busy, and hears nothing either.
    private const int ManualTimeoutMs = 600_000;

    // More than fit into the time that a client allows for a connection: its own time-out gives the better reason.
    private const int ConnectAttempts = 60;

    static Transport() => NetDebug.Logger = new Logger();

    /// <param name="line">Given when the transport gets no thread.</param>
    public static NetManager New(EventBasedNetListener listener, int updateTimeMs, CountedLine? line, bool unsyncedReceive = false) => new(listener, line)
    {
        AutoRecycle = true,
        ChannelsCount = 1,
        DisconnectTimeout = line != null ? ManualTimeoutMs : DisconnectTimeoutMs,
        MaxConnectAttempts = ConnectAttempts,
        UpdateTime = updateTimeMs,
        UnsyncedReceiveEvent = unsyncedReceive,
    };

    // Anybody can send us damaged datagrams, so the transport's complaints must not fill the log.
    private sealed class Logger : INetLogger
    {
        public void WriteNet(NetLogLevel level, string str, params object[] args)
        {
            if (Log.IsOn(LogLevel.trace))
                Log.trace("transport: {}", args.Length == 0 ? str : string.Format(null, str, args));
        }
    }
}
