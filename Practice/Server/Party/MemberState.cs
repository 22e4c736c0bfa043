using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

/// <summary>What a party's list shows of a member.</summary>
internal readonly record struct MemberState((int MaxHealth, int Health, int MaxMana, int Mana) Bars, byte Level, ushort Class,
    bool IsDrained, bool IsHampered)
{
    public static MemberState Of(Visitor member) => new(
        (member.MaxHealth, member.Health, member.MaxMana, member.Mana), member.Character.Level, member.Character.Class,
        IsDrained: member.Skills.Doses.Exists(lasting => lasting.Dose is { IsMana: false, Later: < 0 }),
        IsHampered: member.Skills.IsStunned || member.Skills.Speed < 1);

    /// <summary>The messages that bring a list from an earlier state to this one.</summary>
    public List<PacketWriter> Changes(ushort id, MemberState before)
    {
        List<PacketWriter> messages = [];
        if (IsDrained != before.IsDrained)
            messages.Add(Drain(id));
        if (IsHampered != before.IsHampered)
            messages.Add(Hindrance(id));
        if (Bars != before.Bars)
            messages.Add(Health(id));
        if (Level != before.Level)
            messages.Add(About(PARTY_LEVELCHANGE, id).U8(Level));
        if (Class != before.Class)
            messages.Add(About(PARTY_CLASSCHANGE, id).U16(Class));
        return messages;
    }

    /// <summary>What a member's record does not tell, also that nothing ails him: whoever enters his zone anew keeps his list.</summary>
    public PacketWriter[] Ailments(ushort id) => [Drain(id), Hindrance(id)];

    private PacketWriter Drain(ushort id) => About(PARTY_STATUSCHANGE, id).U8(PARTY_STATUS_DOWN_HP).U8(Convert.ToByte(IsDrained));

    private PacketWriter Hindrance(ushort id) => About(PARTY_STATUSCHANGE, id).U8(PARTY_STATUS_DOWN_ETC).U8(Convert.ToByte(IsHampered));

    private PacketWriter Health(ushort id) =>
        About(PARTY_HPCHANGE, id).I16((short)Bars.MaxHealth).I16((short)Bars.Health).I16((short)Bars.MaxMana).I16((short)Bars.Mana);

    private static PacketWriter About(byte sub, ushort id) => Party.Message(sub).U32(id);
}
