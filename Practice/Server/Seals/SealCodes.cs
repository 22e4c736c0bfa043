namespace Velquor.Practice.Server;

/// <summary>The codes that stand between a player and what cannot be undone. Everybody has the realm's until he sets one of his own.</summary>
internal sealed class SealCodes
{
    public const int Length = 8;

    private const byte Feature = 12, Status = 1, Verify = 2;
    private const int MaskBit = 11, MostTries = 5;

    private static readonly TimeSpan s_waits = TimeSpan.FromMinutes(30), s_holds = TimeSpan.FromMinutes(10), s_pause = TimeSpan.FromMinutes(5);

    private readonly GameWorld _world;
    private readonly Dictionary<Account, Progress> _progress = [];

    public SealCodes(GameWorld world)
    {
        _world = world;
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, Status, (visitor, _) => SendStatus(visitor));
        world.Mobile.Add(Feature, Verify, TakeCode);
    }

    /// <summary>Whether a code is an account's.</summary>
    public static bool IsRight(RealmInfo realm, Account account, string code) =>
        account.SealCode is { } own ? PasswordHash.Matches(own, code) : code == realm.SealCode;

    /// <summary>Whether a code lets a player's characters be sealed: his seal code, or what was accepted in its place a moment ago.</summary>
    public bool MaySealCharacters(Visitor visitor, string code) =>
        (_progress.GetValueOrDefault(visitor.Account) is { } progress && _world.Date < progress.HoldsUntil && progress.Accepted == code)
        || IsRight(_world.Realm.Info, visitor.Account, code);

    /// <summary>Gives an account a code of its own; what was checked before no longer holds.</summary>
    public void Set(Visitor visitor, string code)
    {
        visitor.Account.SealCode = PasswordHash.Of(code);
        _progress[visitor.Account] = new Progress { WaitsUntil = _world.Date + s_waits };
        _world.Players.Save(visitor);
    }

    // Who asks has half an hour to enter his code, as after he has set it.
    private void SendStatus(Visitor visitor)
    {
        var (progress, now) = (Of(visitor), _world.Date);
        progress.WaitsUntil = now + s_waits;
        var holds = (uint)Math.Max(0, (progress.HoldsUntil - now).TotalSeconds);
        visitor.Send(Extension.OfMobile(Feature, Status).U8(MobileResult.Done).U8(1).U32((uint)s_waits.TotalSeconds).U8(Convert.ToByte(holds > 0)).U32(holds));
    }

    private void TakeCode(Visitor visitor, Packet packet)
    {
        var code = packet.ReadText();
        if (!packet.IsCut())
            visitor.Send(Extension.OfMobile(Feature, Verify).U8(Check(visitor, code)));
    }

    private byte Check(Visitor visitor, string code)
    {
        var (progress, now) = (Of(visitor), _world.Date);
        if (now < progress.PausesUntil)
            return MobileResult.TooFast;
        if (now >= progress.WaitsUntil)
            return MobileResult.Expired;
        // The short password of the VIP storage does, too, but only here, where tries are counted.
        if (IsRight(_world.Realm.Info, visitor.Account, code) || (visitor.Account.VipStorage.Password is { } vip && PasswordHash.Matches(vip, code)))
        {
            (progress.HoldsUntil, progress.WrongTries) = (now + s_holds, 0);
            progress.Accepted = code;
            return MobileResult.Done;
        }
        if (++progress.WrongTries < MostTries)
            return MobileResult.Forbidden;
        (progress.PausesUntil, progress.WrongTries) = (now + s_pause, 0);
        return MobileResult.TooFast;
    }

    private Progress Of(Visitor visitor)
    {
        if (!_progress.TryGetValue(visitor.Account, out var progress))
            _progress.Add(visitor.Account, progress = new Progress());
        return progress;
    }

    private sealed class Progress
    {
        public DateTimeOffset WaitsUntil { get; set; }

        public DateTimeOffset HoldsUntil { get; set; }

        public DateTimeOffset PausesUntil { get; set; }

        public int WrongTries { get; set; }

        public string? Accepted { get; set; }
    }
}
