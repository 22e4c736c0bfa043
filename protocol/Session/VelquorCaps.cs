namespace Velquor.Protocol;

/// <summary>What a connection may use beyond single sealed packets: offered by the client, accepted by the server.</summary>
[Flags]
public enum VelquorCaps : uint
{
    None = 0,

    /// <summary>The server may send sequenced frames.</summary>
    SeqMove = 1,

    /// <summary>The server may send several packets in one frame.</summary>
    ZuMulti = 2,

    /// <summary>The server may send compressed frames.</summary>
    Compress = 4,

    /// <summary>The server may send compact-move records.</summary>
    CompactMove = 8,

    /// <summary>The client may send its net settings.</summary>
    NetSettings = 16,

    /// <summary>The client may report its performance.</summary>
    Telemetry = 32,

    Transport = SeqMove | ZuMulti | Compress,
    All = Transport | CompactMove | NetSettings | Telemetry,
}
