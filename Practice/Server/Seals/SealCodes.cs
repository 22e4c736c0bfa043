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

    /// <summary>Whether a code is the player's. After five wrong ones, wherever he entered them, none is for five minutes.</summary>
    public bool Admits(Visitor visitor, string code)
    {
        var result = Judge(visitor.Account, code);
        if (result == MobileResult.TooFast && visitor.Stage == Stage.Playing)
            Chat.Tell(visitor, "Too many wrong seal codes. Wait five minutes. / Çok fazla yanlış mühür kodu. Beş dakika bekle.");
        return result == MobileResult.Done;
    }

    /// <summary>Whether a code lets a player's characters be sealed: his seal code, or what was accepted in its place a moment ago.</summary>
    public bool MaySealCharacters(Visitor visitor, string code) =>
        (_progress.GetValueOrDefault(visitor.Account) is { } progress && _world.Date < progress.HoldsUntil && progress.Accepted == code)
        || Admits(visitor, code);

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
        var (progress, now) = (Of(visitor.Account), _world.Date);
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
        var (progress, now) = (Of(visitor.Account), _world.Date);
        if (now < progress.PausesUntil)
            return MobileResult.TooFast;
        if (now >= progress.WaitsUntil)
            return MobileResult.Expired;
        // The short password of the VIP storage does, too, but only here.
        var isVip = visitor.Account.VipStorage.Password is { } vip && PasswordHash.Matches(vip, code);
        var result = isVip ? MobileResult.Done : Judge(visitor.Account, code);
        if (result == MobileResult.Done)
            (progress.HoldsUntil, progress.Accepted) = (now + s_holds, code);
        return result;
    }

    // Counts every code that is entered anywhere.
    private byte Judge(Account account, string code)
    {
        var (progress, now) = (Of(account), _world.Date);
        if (now < progress.PausesUntil)
            return MobileResult.TooFast;
        if (account.SealCode is { } own ? PasswordHash.Matches(own, code) : code == _world.Realm.Info.SealCode)
        {
            progress.WrongTries = 0;
            return MobileResult.Done;
        }
        if (++progress.WrongTries < MostTries)
            return MobileResult.Forbidden;
        (progress.PausesUntil, progress.WrongTries) = (now + s_pause, 0);
        return MobileResult.TooFast;
    }

    private Progress Of(Account account)
    {
        if (!_progress.TryGetValue(account, out var progress))
            _progress.Add(account, progress = new Progress());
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
