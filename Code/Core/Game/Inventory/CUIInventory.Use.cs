using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// The items of the bag that do something when they are clicked.
public sealed partial class CUIInventory
{
    private const uint MerchantList = 810166000, SealScroll = 800111000, SealRing = 800112000, HairChange = 810340000;
    private const uint Shout = 800075000, EventShout = 910143000;

    // Whom a skill is for
    private const int ForSelf = 1, ForFriend = 2, ForParty = 4, ForWholeParty = 6;

    /// <summary>Whether a right click uses a consumable of the premium store at once.</summary>
    public static readonly bool RightClickUsesPusConsumables25;

    /// <summary>The skill that is an item's use; null when it has none.</summary>
    public static __TABLE_UPC_SKILL? Offline2622ItemSkill(__TABLE_ITEM_BASIC? basic, uint item) =>
        basic is { dwEffectID1: not 0 } ? CGameBase.s_pTbl_Skill.Find(basic.dwEffectID1) : null;

    /// <summary>As <see cref="Offline2622ItemSkill"/>, but a skill that the table lacks is made after that of another consumable.</summary>
    public static __TABLE_UPC_SKILL? ItemSkill25(__TABLE_ITEM_BASIC? basic, uint item)
    {
        if (basic is not { dwEffectID1: not 0 })
            return null;
        var skills = CGameBase.s_pTbl_Skill;
        if (skills.Find(basic.dwEffectID1) is { } known)
            return known;
        var model = skills.Select(row => row.Value)
            .FirstOrDefault(row => row is { dwExhaustItem: not 0, dwID: >= UIITEM_TYPE_USABLE_ID_MIN, iTarget: ForSelf });
        if (model?.Clone() is not { } skill)
            return null;
        skill.dwID = basic.dwEffectID1;
        skill.dwExhaustItem = CGameBase.BaseNumber(item);
        skill.szName = basic.szName;
        skill.szEngName = basic.szName;
        skills.m_Datas[skill.dwID] = skill;
        skills.InvalidateIndex();
        return skill;
    }

    /// <summary>Asks for the list of stalls, if the icon is that of the item for it.</summary>
    public bool DravosaList25(CQ7UIBase? sender)
    {
        if (BagSlot(ClickedBagSlot(sender))?.GetItemID() != MerchantList)
            return false;
        Main?.MsgSend_MerchantDravosaList25();
        return true;
    }

    /// <summary>Opens the box whose icon that is; false for other items.</summary>
    public bool RightExchange25(CQ7UIBase? sender) =>
        ClickedBagSlot(sender) is >= 0 and var slot
        && (COffline2622RightExchange.TryOpen(slot) || COffline2622RightExchange.TryOpenById(slot, Bag[slot]!.GetItemID()));

    /// <summary>Whether an item is used by a window or a request of its own, and not as a skill.</summary>
    public static bool HasOwnUse25(uint item) =>
        MonsterStoneLink.IsStone(item) || COffline2622PetWindow.IsFood(item) || item is CUISealExp25.JAR or SealScroll or SealRing or Shout or EventShout or HairChange or MerchantList;

    /// <summary>Opens the window of an item that has one; false for other items.</summary>
    public bool OpenOrUse25(__IconItemSkill? item)
    {
        if (item?.pItemBasic == null || Me == null)
            return false;
        var (number, slot) = (item.GetItemID(), GetItemiOrder(item, InBag));
        switch (number)
        {
            case SealScroll when slot >= 0:
                COffline2622CharSeal.OpenScroll(slot);
                return true;
            case SealRing when slot >= 0:
                var unique = item.pUnique25 is { Id: not 0 } own ? own.Id : Main?.m_CypherRings25.GetValueOrDefault(SealRing)?.nUniqueID;
                COffline2622CharSeal.OpenRing(slot, unique ?? 0);
                return true;
            case Shout or EventShout:
                COffline2622ZivadShout.Ask();
                return true;
            case MerchantList when Main is { } main:
                main.MsgSend_MerchantDravosaList25();
                return true;
            case HairChange when Main?.m_pUIHair25 is { } hair:
                hair.Open25();
                return true;
            case CUIMobilKukla25.PARSOMEN79 when !COfflineUI.Mobil25:
                Main?.Reply(CUIMobilKukla25.ForPhones, LineColor.Loss);
                return true;
            default:
                return COffline2622RightExchange.IsPusItem25(number)
                    && ((slot >= 0 && COffline2622RightExchange.TryOpenById(slot, number)) || (RightClickUsesPusConsumables25 && Consume(item)));
        }
    }

    private int ClickedBagSlot(CQ7UIBase? sender) => m_eInvenState == INV_STATE_NORMAL ? GetItemiOrder(ItemOf(sender), InBag) : -1;

    private bool Use(__IconItemSkill item, int slot)
    {
        if (Main is not { } main)
            return false;
        var number = item.GetItemID();
        return RightClickGoal?.PutFromBag25(slot, -1) == true
            || main.UseMonsterStone25(number) || main.UseSealJar25(number, slot) || main.UseGenieSpirit25(number) || main.UsePetFood25(number, slot)
            || OpenOrUse25(item) || PutOnSkillBar(main, item);
    }

    // Nothing is drunk from the bag itself, so the player is told where it is.
    private static bool PutOnSkillBar(CGameProcMain main, __IconItemSkill item)
    {
        if (MobilKullanilabilir25(item) is not { } skill)
            return false;
        var (bar, name) = (main.m_pUIHotKeyDlg, Q7Lang.FromGame(item.pItemBasic!.szName));
        s_sSkillSelectInfo.UIWnd = UIWND_INVENTORY;
        if (bar.SlotOnPage(skill.dwID) is >= 0 and var there)
            Tell($"{name} is on the skill bar (slot {there + 1}). Use it there.", $"{name} beceri çubuğunda ({there + 1}. yuva). Oradan kullan.", LineColor.Yellow);
        else if (bar.GetEmptySlotIndex(out var free) && bar.SetReceiveSelectedItem(free))
            Tell($"{name} was put on the skill bar (slot {free + 1}). Use it there.", $"{name} beceri çubuğuna kondu ({free + 1}. yuva). Oradan kullan.", LineColor.Yellow);
        else if (bar.m_bLock25)
            CUIHotKeyDlg.OfflineLockedNotice();
        else
            CUIHotKeyDlg.FullNotice();
        return true;

        void Tell(string english, string turkish, uint color) => main.Reply(Q7Lang.L(english, turkish), color);
    }

    private bool Consume(__IconItemSkill item)
    {
        if (ItemSkill25(item.pItemBasic, item.GetItemID()) is not { dwID: >= UIITEM_TYPE_USABLE_ID_MIN } skill)
            return false;
        var target = Me!.m_iIDTarget;
        if (skill.iTarget is ForSelf or ForFriend or ForParty or ForWholeParty && CGameBase.s_pOPMgr?.UPCGetByID(target, false) == null)
            target = skill.iTarget is ForParty or ForWholeParty ? -1 : Me.IDNumber();
        Main?.m_pMagicSkillMng?.MsgSend_MagicProcess(target, skill);
        PlayItemSound(item.pItemBasic);
        return true;
    }
}
