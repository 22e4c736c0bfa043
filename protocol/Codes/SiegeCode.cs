namespace Velquor.Protocol;

/// <summary>What follows <see cref="Packets.WIZ_SIEGE"/>: an operation, then its type.</summary>
public static class SiegeCode
{
    public const byte Application = 1, Flag = 2, Information = 3, Taxes = 4, Ranking = 5;

    /// <summary>Types of <see cref="Application"/>.</summary>
    public const byte Apply = 1, Cancel = 2, Applicants = 3;

    /// <summary>Types of <see cref="Information"/>.</summary>
    public const byte Schedule = 2, Terms = 4, Owner = 5, Menu = 7;

    /// <summary>Types of <see cref="Taxes"/>. The last three set what they name.</summary>
    public const byte Administration = 1, Levy = 2, Collected = 3, PellisarTax = 4, MirvaneTax = 5, DungeonFee = 6;

    /// <summary>The type of <see cref="Ranking"/>.</summary>
    public const byte Clans = 2;

    /// <summary>The result of a request that was granted.</summary>
    public const byte Done = 1;

    public const int HighestTax = 10, HighestFee = 1_000_000;

    /// <summary>The time left comes as an event timer of this kind and sub-kind.</summary>
    public const byte TimerKind = 9, TimerSubKind = 11;

    public static PacketWriter Of(byte operation, byte type) => PacketWriter.Of(Packets.WIZ_SIEGE).U8(operation).U8(type);
}
