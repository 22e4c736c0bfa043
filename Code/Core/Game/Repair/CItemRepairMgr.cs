using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Repairs at an NPC: while the inventory is in its repair state, the item under the pointer shows its fee and a click repairs it.</summary>
public sealed class CItemRepairMgr : CGameBase
{
    private const byte Worn = 1, InBag = 2;
    private const int Repaired = 1;
    private const uint Red = 0xFFFF3B3B, Yellow = 0xFFFFFF00, Magenta = 0xFFFF00FF;

    /// <summary>The smith whom the player has asked. Another NPC may be spoken to before all is whole.</summary>
    public int m_iNpcID;

    // Kept when the lock runs out: its answer may still come.
    private Request? _asked;

    // The item on which the press began.
    private __IconItemSkill? m_pspItemBack;

    // Whether the lock of the item windows is this request's.
    private bool _isWaiting;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    private static bool IsRepairing => Main?.m_pUIInventory is { m_bVisible: true, m_eInvenState: CUIInventory.INV_STATE_REPAIR };

    /// <summary>Weapons, shields and armour can be repaired. In English: "repairable".</summary>
    public static bool Onarilir83(__IconItemSkill? item) => item?.pItemBasic?.byAttachPoint < GameDef.ITEM_POS_EAR;

    public static int CalcRepairGold(__IconItemSkill? item)
    {
        if (item is not { pItemBasic: { } basic, pItemExt: { } ext, MaxDurability: >= 1 and var greatest })
            return 0;
        var price = (float)basic.iPrice * ext.siPriceMultiply;
        var whole = (price - 10) / (Main?.m_fRepairLinearDivisor25 ?? 10000) + MathF.Pow(price, Main?.m_fRepairExponent25 ?? 0.75f);
        var fee = (long)(whole * ((float)(greatest - item.iDurability) / greatest));
        if (Main is { } main)
        {
            fee = fee * main.m_iRepairCostPct25 / 100;
            if (main.m_iRepairPremiumPct25 > 0)
                fee = fee * main.m_iRepairPremiumPct25 / 100;
            if (main.m_iRepairClanPremiumPct25 > 0)
                fee = fee * main.m_iRepairClanPremiumPct25 / 100;
        }
        return (int)Math.Min(fee, int.MaxValue);
    }

    public static void UpdateUserTotalGold(int gold)
    {
        s_pPlayer?.m_InfoExt.iGold = gold;
        Main?.m_pUIInventory.GoldUpdate();
    }

    public void Tick()
    {
        if (!IsRepairing || CGameProcedure.s_pLocalInput is not { } input)
            return;
        var isLocked = CQ7UIBase.s_bWaitFromServer;
        if (_isWaiting && !isLocked)
            GiveUp(); // somebody else has opened the lock
        var main = Main!;
        var (item, arm, order) = CGameProcedure.PointerIn(main.m_pUIInventory) is { } place ? ItemAt(main.m_pUIInventory, place) : (null, 0, -1);
        var fee = FeeFor(item);
        if (!isLocked)
            main.m_pUIRepairTooltip.Feed(input.MouseGetPos(), COfflineUI.Mobil25 ? null : item, fee, s_pPlayer!.m_InfoExt.iGold >= fee);

        var isTapped = UiNative25.Tapped != null; // a tap is known only when the finger has lifted
        if ((input.MouseGetFlag() & UI_MOUSE_LBCLICK) != 0)
            m_pspItemBack = item;
        else if ((input.MouseGetFlag() & UI_MOUSE_LBCLICKED) != 0 && item != null && (isTapped || item == m_pspItemBack) && !(_isWaiting && item == _asked?.Item))
            RepairOnceAnswered(item, arm, order, fee);
    }

    /// <summary>The server has answered; <paramref name="userGold"/> is what the player has now.</summary>
    public void ReceiveResultFromServer(int result, int userGold)
    {
        if (Main is not { } main || _asked is not { } asked)
            return;
        _asked = null;
        var item = FindAgain(main.m_pUIInventory, asked);
        if (result == Repaired)
        {
            Mend(main, item);
            var paid = CMobilRef25.Sayi(userGold < asked.Gold ? asked.Gold - userGold : asked.Fee);
            var line = Q7Lang.L("{0} repaired: {1} Crell paid.", "{0} tamir edildi: {1} Crell ödendi.");
            main.Reply(Q7Lang.Fill(line, asked.Item.pItemBasic!.szName, paid), Red);
        }
        else
        {
            main.MsgOutput(Q7Lang.L("The item could not be repaired.", "Eşya tamir edilemedi."), Red);
        }
        UpdateUserTotalGold(userGold);
        if (_isWaiting)
            CQ7UIBase.s_bWaitFromServer = false;
        EndWait();
        main.m_pUIInventory.TasimaYanitiSonrasi82();
    }

    private static (__IconItemSkill? Item, int Arm, int Order) ItemAt(CUIInventory inventory, _POINT point)
    {
        for (var arm = Worn; arm <= InBag; arm++)
        {
            var slots = SlotsOf(inventory, arm);
            for (var i = 0; i < slots.Length; i++)
            {
                if (slots[i]?.pUIIcon?.IsIn(point.x, point.y) == true)
                    return (slots[i], arm, i);
            }
        }
        return (null, 0, -1);
    }

    private static __IconItemSkill?[] SlotsOf(CUIInventory inventory, int arm) => arm == Worn ? inventory.m_pMySlot : inventory.Bag;

    private static void Mend(CGameProcMain main, __IconItemSkill? item)
    {
        main.m_pUIRepairTooltip.m_iBRequiredGold = 0;
        main.m_pUIInventory.PlayRepairSound();
        if (item == null)
            return;
        item.iDurability = item.MaxDurability;
        item.pUIIcon?.SetStyle(item.pUIIcon.m_dwStyle & ~UISTYLE_DURABILITY_EXHAUST);
        if (Array.IndexOf(main.m_pUIInventory.m_pMySlot, item) is >= 0 and var slot)
            s_pPlayer?.DurabilitySet(slot, item.iDurability);
    }

    // Meanwhile a list from the server may have replaced the record, or the player moved it when the answer was overdue.
    private static __IconItemSkill? FindAgain(CUIInventory inventory, Request asked)
    {
        if (inventory.GetWndDistrict(asked.Item) != Q7UIWndBaseDef.UIWND_DISTRICT_UNKNOWN)
            return asked.Item;
        return SlotsOf(inventory, asked.Arm)[asked.Order] is { } there && there.GetItemID() == asked.Item.GetItemID() ? there : null;
    }

    private static int FeeFor(__IconItemSkill? item) => Onarilir83(item) ? CalcRepairGold(item) : 0;

    // With another fee it was repaired meanwhile, by the first click of a double one. The player may have left the smith: he has clicked it.
    private void RepairOnceAnswered(__IconItemSkill item, int arm, int order, int fee)
    {
        m_pspItemBack = null; // not when the answer is there: the next press may have begun by then
        CQ7UIBase.OnceAnswered(() =>
        {
            if (SlotsOf(Main!.m_pUIInventory, arm)[order] == item && FeeFor(item) == fee)
                Repair(item, arm, order, fee);
        });
    }

    private void Repair(__IconItemSkill item, int arm, int order, int fee)
    {
        var (main, gold) = (Main!, s_pPlayer!.m_InfoExt.iGold);
        if (!Onarilir83(item))
        {
            main.Reply(Q7Lang.L("This item cannot be repaired.", "Bu eşya tamir edilemez."), Red);
        }
        else if (fee < 1)
        {
            main.Reply(Q7Lang.L("This item does not need repair.", "Bu eşyanın tamire ihtiyacı yok."), Yellow);
        }
        else if (gold < fee)
        {
            main.MsgOutput(fmt.format_text_resource(TextResources.IDS_REPAIR_LACK_GOLD), Magenta);
        }
        else if (main.m_pUIInventory.MayAsk())
        {
            _asked = new Request(item, arm, order, fee, gold);
            main.MsgSend_ItemRepair(arm, order, item.GetItemID());
            CQ7UIBase.s_bWaitFromServer = _isWaiting = true;
            CQ7UIBase.s_WaitExpired25 += GiveUp;
            if (IsRepairing)
                CGameProcedure.SetGameCursor(CGameProcedure.s_hCursorNowRepair, true);
        }
    }

    // An answer names no item, so the next repair waits for the bag's list: an answer that has not come before that never will.
    private void GiveUp()
    {
        EndWait();
        Main?.m_pUIInventory.Settle();
    }

    private void EndWait()
    {
        CQ7UIBase.s_WaitExpired25 -= GiveUp;
        _isWaiting = false;
        // The player may have closed the window before the answer.
        if (IsRepairing)
            CGameProcedure.SetGameCursor(CGameProcedure.s_hCursorPreRepair, true);
    }

    /// <summary>An item, its place and slot, its fee, and the gold that the player had when asking.</summary>
    private sealed record Request(__IconItemSkill Item, int Arm, int Order, int Fee, int Gold);
}
