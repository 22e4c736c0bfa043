namespace Velquor.Protocol;

/// <summary>The hash of one zone's collision data; 32 bytes.</summary>
public sealed record ZoneBakeHash(ushort ZoneId, byte[] Hash)
{
    public const int Size = 32;
}
