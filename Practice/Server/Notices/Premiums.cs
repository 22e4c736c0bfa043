namespace Velquor.Practice.Server;

/// <summary>The premiums of accounts, and which of them is in use. Here they run out in time, and only make shops pay more.</summary>
internal sealed class Premiums(GameWorld world, TimeProvider clock)
{
    public const byte Switch = 4;

    private const byte OwnedList = 1;

    /// <summary>Gives an account that never had any the realm's trial premiums.</summary>
    public void GiveTrial(Visitor visitor)
    {
        if (visitor.Account.Premiums.Count > 0)
            return;
        foreach (var (kind, hours) in world.Notices.Plan.TrialPremiums)
            Give(visitor, kind, hours);
    }

    /// <summary>Has a premium last for so many hours from now.</summary>
    public void Give(Visitor visitor, byte kind, int hours)
    {
        visitor.Account.Premiums[kind] = clock.GetUtcNow().AddHours(hours);
        world.Players.Save(visitor);
    }

    /// <summary>Tells a player what it owns; nothing to one who never had any.</summary>
    public void SendList(Visitor visitor)
    {
        if (visitor.Account.Premiums.Count == 0)
            return;
        var owned = Owned(visitor.Account);
        var message = PacketWriter.Of(Packets.WIZ_PREMIUM).U8(OwnedList).U8((byte)owned.Count);
        foreach (var (kind, hours) in owned)
            message.U8(kind).U16(hours);
        visitor.Send(message.U8(owned.ContainsKey(visitor.Account.PremiumInUse) ? visitor.Account.PremiumInUse : owned.Keys.FirstOrDefault()));
    }

    public bool HasAny(Account account) => Owned(account).Count > 0;

    /// <summary>A switch that works is answered with the new list; the answer of its own sub-code is the refusal.</summary>
    public void TakeSwitch(Visitor visitor, Packet packet)
    {
        var kind = packet.read_byte();
        if (packet.IsCut())
            return;
        if (!Owned(visitor.Account).ContainsKey(kind))
        {
            visitor.Send(PacketWriter.Of(Packets.WIZ_PREMIUM).U8(Switch).U8(kind).I16(-1));
            return;
        }
        visitor.Account.PremiumInUse = kind;
        world.Players.Save(visitor);
        SendList(visitor);
    }

    private Dictionary<byte, ushort> Owned(Account account)
    {
        var now = clock.GetUtcNow();
        return account.Premiums.Where(premium => premium.Value > now)
            .ToDictionary(premium => premium.Key, premium => (ushort)Math.Min(ushort.MaxValue, Math.Ceiling((premium.Value - now).TotalHours)));
    }
}
