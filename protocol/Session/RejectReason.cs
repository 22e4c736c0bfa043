namespace Velquor.Protocol;

/// <summary>Why a server ended or refused a session; the number travels.</summary>
public enum RejectReason : byte
{
    BadHandshake = 1,
    WireVersionMismatch = 2,
    ProtocolMismatch = 3,
    ClientVersionMissing = 4,
    ClientVersionTooOld = 5,
    ServerFull = 6,
    Flood = 7,
    BadPacket = 8,
    Shutdown = 9,
    Kicked = 10,
    ContentOutdated = 11,
    MapMismatch = 12,
}
