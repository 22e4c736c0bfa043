namespace Velquor.Protocol;

/// <summary>Byte 0 of every message of a session.</summary>
public static class FrameKind
{
    public const byte Hello = 1;
    public const byte Welcome = 2;
    public const byte Reject = 3;
    public const byte Single = 4;
    public const byte Batch = 5;
    public const byte Compressed = 6;
    public const byte Sequenced = 7;
}
