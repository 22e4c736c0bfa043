namespace Velquor.Protocol;

/// <summary>A lucky multiple of experience or money.</summary>
public sealed class Jackpot
{
    /// <summary>The character who had it.</summary>
    public uint Id;
    public int Multiplier;
    public ulong Exp;

    /// <summary>The form that tells of experience.</summary>
    public static Jackpot ReadExp(ByteBuffer buffer) => new()
    {
        Id = buffer.read<uint>(),
        Multiplier = buffer.read<int>(),
        Exp = buffer.read<ulong>(),
    };

    /// <summary>The form that tells of money.</summary>
    public static Jackpot ReadCoin(ByteBuffer buffer)
    {
        buffer.rpos += 8;
        return new Jackpot { Multiplier = buffer.read<ushort>(), Id = buffer.read<uint>() };
    }
}
