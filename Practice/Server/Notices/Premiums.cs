namespace Velquor.Practice.Server;

/// <summary>The premiums of accounts, which run out in time. Any has shops pay more, and the one in use brings more of what it is for.</summary>
internal sealed class Premiums
{
    /// <summary>The kinds for one thing. All others bring a little more of everything.</summary>
    public const byte ForDrops = 10, ForExperience = 11, ForWar = 12;

    private const int MuchMore = 30, LittleMore = 10; // per cent

    private const byte Switch = 4;
    private const byte OwnedList = 1, OfClan = 2;

    private readonly GameWorld _world;
    private readonly TimeProvider _clock;

    // Of all that players have been told of.
    private DateTimeOffset _nextEnd = DateTimeOffset.MaxValue;

    public Premiums(GameWorld world, TimeProvider clock)
    {
        (_world, _clock) = (world, clock);
        world.Ticked += TellOfEnds;
    }

    /// <summary>Gives an account those of the realm's trial premiums that it never had.</summary>
    public void GiveTrial(Visitor visitor)
    {
        var account = visitor.Account;
        foreach (var (kind, hours) in _world.Notices.Plan.TrialPremiums.Where(trial => !account.Premiums.ContainsKey(trial.Key)).ToList())
        {
            if (!Owned(account).ContainsKey(account.PremiumInUse))
                account.PremiumInUse = kind;
            Give(visitor, kind, hours);
        }
    }

    /// <summary>Adds to the time that a premium still lasts, puts it into use and tells the player.</summary>
    public void Extend(Visitor visitor, byte kind, int hours)
    {
        Give(visitor, kind, hours + Owned(visitor.Account).GetValueOrDefault(kind));
        visitor.Account.PremiumInUse = kind;
        SendList(visitor);
    }

    /// <summary>What a player gets of something that a kind of premium brings more of, in per cent of the usual.</summary>
    public int PercentOf(byte kind, Visitor player)
    {
        const int Usual = 100;
        var inUse = InUse(player.Account, Owned(player.Account));
        return Usual + (inUse == kind ? MuchMore : inUse is 0 or ForDrops or ForExperience or ForWar ? 0 : LittleMore);
    }

    /// <summary>Has a premium last for so many hours from now.</summary>
    public void Give(Visitor visitor, byte kind, int hours)
    {
        visitor.Account.Premiums[kind] = _clock.GetUtcNow().AddHours(hours);
        _world.Players.Save(visitor);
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
        visitor.Send(message.U8(InUse(visitor.Account, owned)));
        Expect(visitor.Account);
    }

    /// <summary>Fills in a player's own record, from which the client reminds him of the hours left.</summary>
    public void Describe(Visitor visitor, MyInfo info)
    {
        var owned = Owned(visitor.Account);
        info.Premiums.AddRange(owned.Select(premium => (premium.Key, premium.Value)));
        info.PremiumInUse = InUse(visitor.Account, owned);
        info.AccountStatus = Convert.ToByte(owned.Count > 0);
    }

    /// <summary>Tells a player how long his clan's premium lasts; 0 without a clan.</summary>
    public void SendOfClan(Visitor visitor)
    {
        var minutes = visitor.Clan is { } clan ? Math.Max(0, (clan.PremiumUntil - _clock.GetUtcNow()).TotalMinutes) : 0;
        visitor.Send(PacketWriter.Of(Packets.WIZ_PREMIUM).U8(OfClan).U8(Convert.ToByte(minutes > 0)).U32((uint)minutes));
    }

    public bool HasAny(Account account) => Owned(account).Count > 0;

    /// <summary>A switch that works is answered with the new list; the answer of its own sub-code is the refusal.</summary>
    [Answers(Packets.WIZ_PREMIUM, Switch, Stage.Playing)]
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
        _world.Players.Save(visitor);
        SendList(visitor);
    }

    // A client takes what it was told last for what shops pay.
    private void TellOfEnds()
    {
        var (now, ended) = (_clock.GetUtcNow(), _nextEnd);
        if (now < ended)
            return;
        _nextEnd = DateTimeOffset.MaxValue;
        foreach (var visitor in _world.Players.InWorld)
        {
            if (visitor.Account.Premiums.Values.Any(end => end >= ended && end <= now))
                SendList(visitor);
            else
                Expect(visitor.Account);
        }
    }

    private void Expect(Account account)
    {
        var now = _clock.GetUtcNow();
        _nextEnd = account.Premiums.Values.Where(end => end > now).Append(_nextEnd).Min();
    }

    private static byte InUse(Account account, Dictionary<byte, ushort> owned) =>
        owned.ContainsKey(account.PremiumInUse) ? account.PremiumInUse : owned.Keys.FirstOrDefault();

    private Dictionary<byte, ushort> Owned(Account account)
    {
        var now = _clock.GetUtcNow();
        return account.Premiums.Where(premium => premium.Value > now)
            .ToDictionary(premium => premium.Key, premium => (ushort)Math.Min(ushort.MaxValue, Math.Ceiling((premium.Value - now).TotalHours)));
    }
}
