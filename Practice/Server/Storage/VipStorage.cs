/*
 * Guards an account's VIP storage with a paid period and an optional password, and leaves the
 * moves to VaultMoves. An opening is refused, answered with a demand for the password, or carried
 * out by Open, which TakePassword also calls after the right one. Open notes the connection in
 * _opened, and moves, keys and password changes work only with that entry. A new request to open
 * and a newly set password both remove it. Wrong passwords are counted for the account, so a new
 * connection does not start afresh.
 */
using System.Runtime.CompilerServices;

namespace Velquor.Practice.Server;

/// <summary>An account's VIP storage. It opens anywhere while a key is paid for, and at the inn, where keys are used, also without one.</summary>
internal sealed class VipStorage(GameWorld world)
{
    private const byte UseKey = 6, SetPassword = 8, RemovePassword = 9, ChangePassword = 10, EnterPassword = 11;
    private const byte Done = 1, NoKey = 21;
    private const int Slots = 48, PasswordLength = 4, UnusedBytes = 15;
    private const uint SecondsOfDay = 24 * 60 * 60;

    // Four digits are soon guessed, so after some wrong ones even the right one has to wait.
    private const int TriesInARow = 5, SecondsToWait = 60;

    /// <summary>
    /// From the item number of a key to the days that it adds.
    /// </summary>
    private static readonly Dictionary<uint, uint> s_daysOfKeys = new() { [800442000] = 7, [810442000] = 1, [998019000] = 7 };

    private readonly VaultMoves _moves = new(world, Packets.WIZ_VIPWAREHOUSE, 1, Slots);

    // The connections that have opened it, and the wrong passwords of each account.
    private readonly ConditionalWeakTable<Visitor, VipVault> _opened = [];
    private readonly Dictionary<Account, (int Count, double At)> _wrongTries = [];

    private uint Now => (uint)world.Date.ToUnixTimeSeconds();

    public void Open(Visitor visitor)
    {
        var vault = visitor.Account.VipStorage;
        // The storage may already be open on this connection, as a password can be sent again. Add
        // would throw then.
        _opened.AddOrUpdate(visitor, vault);
        // The two flags say whether there is a password and whether the paid time still runs. The
        // second is 0 for a storage that was opened at the inn without a key.
        var opening = Answer(Packets.WAREHOUSE_OPEN, true).U8(Convert.ToByte(vault.IsLocked)).U8(Convert.ToByte(vault.PaidUntil > Now));
        visitor.SendCompressed(_moves.WithItems(opening.U32(vault.PaidUntil).Skip(UnusedBytes), vault));
    }

    [Answers(Packets.WIZ_VIPWAREHOUSE, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var sub = packet.read_byte();
        var opened = _opened.TryGetValue(visitor, out var vault) ? vault : null;
        if (VaultMoves.IsMove(sub))
        {
            // What is in it can still be taken out when the key has run out.
            var usable = sub != Packets.WAREHOUSE_INPUT || opened?.PaidUntil > Now ? opened : null;
            // The NPC's id is ignored, so an opened storage can be used away from the inn. A dead
            // player gets null, and so does a connection without an entry in _opened, and the move
            // is refused.
            _moves.Take(visitor, sub, packet, _ => visitor.IsAlive ? usable : null, () => world.Players.Save(visitor));
        }
        else if (sub == Packets.WAREHOUSE_OPEN)
            TakeOpening(visitor, packet);
        else if (sub == UseKey)
            TakeKey(visitor, packet, opened);
        else if (sub == EnterPassword)
            TakePassword(visitor, packet);
        else if (sub is SetPassword or RemovePassword or ChangePassword)
            TakeNewPassword(visitor, sub, packet, opened);
    }

    private static PacketWriter Answer(byte sub, bool isDone) => PacketWriter.Of(Packets.WIZ_VIPWAREHOUSE).U8(sub).U8(Convert.ToByte(isDone));

    private void TakeOpening(Visitor visitor, Packet packet)
    {
        var npc = packet.read_ushort();
        // Read only to step over it, so that IsCut judges the whole request.
        packet.ReadShortText();
        var vault = visitor.Account.VipStorage;
        if (packet.IsCut())
            return;
        // Whatever comes of this request, the earlier opening ends. A locked storage therefore
        // asks for its password again.
        _opened.Remove(visitor);
        // Either paid time or an innkeeper nearby is enough.
        if (vault.PaidUntil <= Now && !world.Inn.IsAt(visitor, npc))
            visitor.Send(PacketWriter.Of(Packets.WIZ_VIPWAREHOUSE).U8(Packets.WAREHOUSE_OPEN).U8(NoKey));
        else if (vault.IsLocked)
            visitor.Send(Answer(EnterPassword, true));
        else
            Open(visitor);
    }

    private void TakeKey(Visitor visitor, Packet packet, VipVault? vault)
    {
        // The results of the unused reads are dropped, but the reads must stay: they bring the
        // reader to the key and the slot.
        packet.read_uint();
        var key = packet.read_uint();
        packet.read_byte();
        var slot = packet.read_byte();
        packet.read_byte();
        if (packet.IsCut())
            return;
        // RemoveAt uses up the key, so it comes after the other two checks. A storage that is not
        // open, or an item that is not a key, costs nothing.
        if (vault == null || !s_daysOfKeys.TryGetValue(key, out var days) || world.Bags.RemoveAt(visitor, slot, key, 1) == null)
        {
            visitor.Send(Answer(UseKey, false));
            return;
        }
        // Time still left is kept: with 3 days to go, a key for 7 makes 10. Once it has run out,
        // the days count from now and not from the old end.
        vault.PaidUntil = Math.Max(Now, vault.PaidUntil) + days * SecondsOfDay;
        world.Players.Save(visitor);
        visitor.Send(Answer(UseKey, true).U8(Done).U32(vault.PaidUntil));
        Bags.SendWeight(visitor);
    }

    private void TakePassword(Visitor visitor, Packet packet)
    {
        var (password, account) = (packet.ReadShortText(), visitor.Account);
        if (packet.IsCut())
            return;
        // Wrong tries at 0, 10, 20, 30 and 40 seconds make 5, the last at 40. Until 100 everything
        // is refused, even the right password; from 100 on the count is 0 again. Tries during the
        // wait are not recorded, so they do not prolong it. Before the fifth, each wrong one
        // restarts the 60 seconds after which the count lapses.
        var wrong = _wrongTries.TryGetValue(account, out var tries) && world.Now - tries.At < SecondsToWait ? tries.Count : 0;
        if (wrong < TriesInARow && account.VipStorage.Password is { } hash && PasswordHash.Matches(hash, password))
        {
            _wrongTries.Remove(account);
            visitor.Send(Answer(EnterPassword, true).U8(Done));
            Open(visitor);
            return;
        }
        if (wrong < TriesInARow)
            _wrongTries[account] = (wrong + 1, world.Now);
        else
            Chat.Tell(visitor, "Too many wrong passwords. Wait a minute. If you have forgotten it, end the game and delete the line \"password\" below \"vipStorage\" in your account's file, which README.txt names."
                + " / Çok fazla yanlış şifre. Bir dakika bekle. Unuttuysan oyunu kapat ve README.txt'nin söylediği hesap dosyanda \"vipStorage\" altındaki \"password\" satırını sil.");
        visitor.Send(Answer(EnterPassword, false));
    }

    private void TakeNewPassword(Visitor visitor, byte sub, Packet packet, VipVault? vault)
    {
        var password = sub == RemovePassword ? null : packet.ReadShortText();
        if (packet.IsCut())
            return;
        // Setting needs a storage without a password, changing and removing one that has it. The
        // vault is null unless this connection has opened it. "0427" is accepted, "42a7" and "427"
        // are not; a removal brings no password and skips that test.
        var isDone = vault != null && vault.IsLocked == (sub != SetPassword)
            && (password == null || password.Length == PasswordLength && password.All(char.IsAsciiDigit));
        if (isDone)
        {
            vault!.Password = password == null ? null : PasswordHash.Of(password);
            // After setting or changing, the storage has to be opened again with the new password.
            // A removal leaves it open.
            if (password != null)
                _opened.Remove(visitor);
            world.Players.Save(visitor);
        }
        visitor.Send(Answer(sub, isDone));
    }
}
