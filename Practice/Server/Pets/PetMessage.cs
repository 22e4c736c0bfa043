namespace Velquor.Practice.Server;

/// <summary>The sub-codes of what players ask for their pets and are told of them.</summary>
internal static class PetMessage
{
    /// <summary>The families of requests.</summary>
    public const byte Own = 1, Skills = 2;

    public const byte State = 5, Health = 7, Growth = 10, LevelUp = 11, Mana = 13, Satisfaction = 15, Feed = 16;

    /// <summary>The kinds of a state, beside the modes.</summary>
    public const byte Record = 1, Gone = 2, Speech = 9;

    public const byte UseSkill = 3;

    public static PacketWriter Of(byte subCode) => PacketWriter.Of(Packets.WIZ_PET).U8(Own).U8(subCode);

    public static PacketWriter OfState(byte kind) => Of(State).U8(kind).U16(0);
}
