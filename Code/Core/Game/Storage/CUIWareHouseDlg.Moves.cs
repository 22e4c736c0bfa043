namespace Velquor.Core;

// A move is shown at once and taken back when the server refuses it. The server answers in order, so what it writes into the bag
// before the answer is meant for the slots as they were: the move is taken back for that too, and its answer makes it again.
public sealed partial class CUIWareHouseDlg
{
    private const uint GoldItem = 900_000_000;
    private const byte NoSlot = 255, Succeeded = 1;
    private const int TextVipRefuses = 1656, TextCannotCarry = 1708;

    // One request is out at a time, for all storages.
    private static StorageMove? s_move;

    /// <summary>Undoes the awaited move until its answer comes.</summary>
    public static void TakeBackMove()
    {
        if (s_move is not { Before: var (source, sourceCount, target, targetCount), Window: var window } move)
            return;
        move.Before = null;
        source.iCount = sourceCount;
        target?.iCount = targetCount;
        window.Put(move.From, source, move.To, target);
    }

    /// <summary>No answer has come in time. If one still does, it comes before the bag's list, for which new requests wait.</summary>
    public static void GiveUpMove()
    {
        if (s_move is not { IsAwaited: true } move)
            return;
        move.IsAwaited = false;
        TakeBackMove();
        move.Window.GoldUpdate();
        Inventory.Settle();
    }

    public void ReceiveResultToWareMsg(int result)
    {
        if (TakeResult(Packets.WAREHOUSE_INPUT, result) is { Item: not GoldItem } && result != Succeeded)
            TellRefusal(m_bVip25 ? Text25(TextVipRefuses) : Q7Lang.L("This item cannot be stored.", "Bu eşya depoya konamaz."));
    }

    public void ReceiveResultFromWareMsg(int result)
    {
        if (TakeResult(Packets.WAREHOUSE_OUTPUT, result) is { } move && result != Succeeded && !AsksForOtherSlot(move))
            TellRefusal(Text25(TextCannotCarry));
    }

    public void ReceiveResultWareToWareMsg(int result)
    {
        if (TakeResult(Packets.WAREHOUSE_MOVE, result) != null && result != Succeeded)
            TellRefusal("");
    }

    public void ReceiveResultInvToInvMsg(int result) => TakeResult(Packets.WAREHOUSE_INVENMOVE, result);

    // What was on its way into the bag while loot fell into its slot goes into another one.
    private bool AsksForOtherSlot(StorageMove move)
    {
        if (move.Item == GoldItem || !move.IsAwaited || (At(move.To)?.GetItemID() ?? move.Item) == move.Item || At(move.From)?.GetItemID() != move.Item
            || First(true, 0, BagSlots, IsEmpty) is not { } free || !Inventory.MayAsk())
            return false;
        Request(move.From, free, move.Count);
        return true;
    }

    // Another member may have changed the clan's bank: its new list tells whether that was the reason.
    private void TellRefusal(string usualReason)
    {
        if (m_bClan25 && m_bVisible)
            StorageMessages.RenewClanBank(usualReason);
        else if (usualReason.Length > 0)
            Warn(usualReason);
    }

    private void Request(Place from, Place to, int count)
    {
        var direction = (from.IsBag, to.IsBag) switch
        {
            (true, false) => Packets.WAREHOUSE_INPUT,
            (false, true) => Packets.WAREHOUSE_OUTPUT,
            (false, false) => Packets.WAREHOUSE_MOVE,
            _ => Packets.WAREHOUSE_INVENMOVE,
        };
        var move = new StorageMove(this, direction, At(from)!.GetItemID(), count, from, to);
        Send(move);
        Show(move);
    }

    private void Send(StorageMove move)
    {
        var request = PacketWriter.Of(m_byWiz25).U8(move.Direction);
        (m_bClan25 ? request.U16((ushort)m_iNpcID) : request.I32(m_iNpcID)).U32(move.Item);
        if (move.Item == GoldItem)
            request.U8(NoSlot).U8(NoSlot).U8(NoSlot);
        else
            request.U8((byte)PageOf(move.To.IsBag ? move.From : move.To)).U8(SlotOf(move.From)).U8(SlotOf(move.To));
        if (m_bVip25)
            request.U16((ushort)(move.ChangesSides ? move.Count : 0));
        else if (move.ChangesSides)
            request.I32(move.Count);

        (s_move, s_bWaitFromServer) = (move, true);
        CGameProcMain.Send(request);
        GoldUpdate();

        int PageOf(Place place) => place.IsBag ? m_iCurPage : place.Index / m_iSlots25;

        byte SlotOf(Place place) => (byte)(place.IsBag ? place.Index : place.Index % m_iSlots25);
    }

    // Gives the move that was answered; null for an answer that nobody asked for.
    private StorageMove? TakeResult(byte direction, int result)
    {
        if (s_move is not { } move || move.Window != this || move.Direction != direction)
            return null;
        if (result != Succeeded)
            TakeBackMove();
        s_move = null;
        if (move.IsAwaited)
            s_bWaitFromServer = false;
        if (result == Succeeded)
            Confirm(move);
        GoldUpdate();
        Inventory.TasimaYanitiSonrasi82();
        return move;
    }

    private void Confirm(StorageMove move)
    {
        if (move.Item == GoldItem)
        {
            StoredGold += move.GoldStored;
            Main.SetMoney(Own.iGold - move.GoldStored);
        }
        else if (move.Before == null && !Show(move))
        {
            Inventory.Settle();
        }
        if (move.Item != GoldItem && !move.To.IsBag && move.To.Index / m_iSlots25 is var page && page != m_iCurPage)
            TellPage(move.Item, page + 1);
        Main.GreyUnusableSkills();
    }

    // What went to its like on another page is out of sight.
    private static void TellPage(uint item, int page) =>
        Main.MsgOutput(CGameProcMain.ItemName25(item) + Q7Lang.L($": stored on page {page}.", $": {page}. sayfaya kondu."), LineColor.Yellow);

    // False when the slots no longer hold what the move is about.
    private bool Show(StorageMove move)
    {
        if (At(move.From) is not { } source || source.GetItemID() != move.Item)
            return false;
        var target = At(move.To);
        var before = (source, source.iCount, target, target?.iCount ?? 0);
        if (!move.ChangesSides || target == null && move.Count >= source.iCount)
        {
            Put(move.From, target, move.To, source);
        }
        else
        {
            var stack = target ?? CGameProcMain.MakeInvIcon25(move.Item, 0, source.iDurability)!;
            if (target == null)
                stack.byFlag25 = source.byFlag25;
            (source.iCount, stack.iCount) = (source.iCount - move.Count, stack.iCount + move.Count);
            Put(move.From, source.iCount > 0 ? source : null, move.To, stack);
        }
        move.Before = before;
        return true;
    }

    // Both slots are emptied first, since a record may go from one to the other.
    private void Put(Place first, __IconItemSkill? one, Place second, __IconItemSkill? other)
    {
        Put(first, null);
        Put(second, null);
        Put(first, one);
        Put(second, other);
    }

    private void Put(Place place, __IconItemSkill? item)
    {
        if (place.IsBag)
        {
            Inventory.SetBagSlot(place.Index, item);
            return;
        }
        Stored(place.Index)?.ReleaseIcon();
        m_pMyWare[place.Index / m_iSlots25, place.Index % m_iSlots25] = item;
        ShowStored(place.Index);
    }

    [Reset(Lifetime.Character)]
    private static void ForgetCharacter()
    {
        s_move = null;
        s_bOpenCompact25 = false;
        s_isSystemRefresh = false;
        s_iSistemDolu79 = 0;
    }

    private sealed record StorageMove(CUIWareHouseDlg Window, byte Direction, uint Item, int Count, Place From, Place To)
    {
        /// <summary>False once it was given up.</summary>
        public bool IsAwaited { get; set; } = true;

        /// <summary>What its two slots held, while they show it as made.</summary>
        public (__IconItemSkill Source, int SourceCount, __IconItemSkill? Target, int TargetCount)? Before { get; set; }

        public bool ChangesSides => Direction is Packets.WAREHOUSE_INPUT or Packets.WAREHOUSE_OUTPUT;

        public int GoldStored => Item != GoldItem ? 0 : Direction == Packets.WAREHOUSE_INPUT ? Count : -Count;
    }
}
