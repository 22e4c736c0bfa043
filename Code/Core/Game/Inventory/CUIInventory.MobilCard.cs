using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// What the card of an item offers to do with it. In English: "card action", "none", "equip", "take off" and "use".
public sealed partial class CUIInventory
{
    public const int MOBIL_KART_YOK25 = 0, MOBIL_KART_KUSAN25 = 1, MOBIL_KART_CIKAR25 = 2, MOBIL_KART_KULLAN25 = 3;

    private const byte FamiliarPoint = 20;

    /// <summary>What the player can do with the item of an icon. In English: "mobile: card's action".</summary>
    public int MobilKartEylemi25(CQ7UIIcon icon)
    {
        if (GetHighlightIconItem(icon) is not { pItemBasic: { } basic } item)
            return MOBIL_KART_YOK25;
        // While the player repairs, nothing is put on or taken off.
        var (putOn, takeOff) = m_eInvenState == INV_STATE_REPAIR ? (MOBIL_KART_YOK25, MOBIL_KART_YOK25) : (MOBIL_KART_KUSAN25, MOBIL_KART_CIKAR25);
        var district = GetWndDistrict(item);
        if (district == Worn || IsCosDistrict(district))
            return takeOff; // all of these go back into the bag
        if (HasOwnUse25(item.GetItemID()))
            return MOBIL_KART_KULLAN25;
        if (CosPosOf(item) >= 0 || basic.byAttachPoint == FamiliarPoint || item.GetItemID() == MagicBagItem)
            return putOn;
        if (MobilKullanilabilir25(item) != null || basic.dwID == CUIMobilKukla25.PARSOMEN79 || MobilCinRuhu25(item) || MobilPusKutusu25(item))
            return MOBIL_KART_KULLAN25;
        return basic.byClass is not (97 or 98 or 251 or ITEM_CLASS_CONSUMABLE25) && basic.byAttachPoint < GameDef.ITEM_POS_INVENTORY
            ? putOn : MOBIL_KART_YOK25;
    }

    /// <summary>Uses the item of an icon: what is a skill goes onto the ring. False when nothing was done. In English: "mobile: use".</summary>
    public bool MobilKullan25(CQ7UIIcon icon)
    {
        if (GetHighlightIconItem(icon) is not { pItemBasic: { } basic } item)
            return false;
        if (HasOwnUse25(item.GetItemID()))
            return Use(item, GetItemiOrder(item, InBag));
        var skill = MobilKullanilabilir25(item);
        if (basic.dwID == CUIMobilKukla25.PARSOMEN79 && skill == null)
        {
            CMobil25.Send(CUIMobilKukla25.SYS_KUKLA79, CUIMobilKukla25.UseScroll);
            return true;
        }
        if (MobilCinRuhu25(item))
            return Main?.MobilCinRuhuKullan25(basic.dwID) == true;
        if (MobilPusKutusu25(item))
        {
            var position = GetItemiOrder(item, InBag);
            return position >= 0 && (COffline2622RightExchange.TryOpen(position) || COffline2622RightExchange.TryOpenById(position, item.GetItemID()));
        }
        if (skill == null || Main is not { m_pUIHotKeyDlg: { } ring } main)
            return false;
        TellOfRing(main, Q7Lang.FromGame(basic.szName), ring.MobilHalkayaKoy81(skill.dwID, out var slot, out var page), slot + 1, page + 1);
        return true;
    }

    /// <summary>The skill that is an item's use, null when it has none. In English: "mobile: usable".</summary>
    public static __TABLE_UPC_SKILL? MobilKullanilabilir25(__IconItemSkill? item) =>
        Offline2622ItemSkill(item?.pItemBasic, 0) is { dwID: >= UIITEM_TYPE_USABLE_ID_MIN } skill ? skill : null;

    /// <summary>Whether an item is one of the spirits of the auto-hunt. In English: "mobile: genie's spirit".</summary>
    public static bool MobilCinRuhu25(__IconItemSkill? item) => item?.pItemBasic != null && AdetGizli82(item);

    /// <summary>Whether an item is a box that can be opened. In English: "mobile: box of the premium store".</summary>
    public bool MobilPusKutusu25(__IconItemSkill? item)
    {
        if (item?.pItemBasic == null)
            return false;
        var position = GetItemiOrder(item, InBag);
        return (InRange25(position, COffline2622RightExchange.BagType.Length) && COffline2622RightExchange.BagType[position] != 0)
            || COffline2622RightExchange.TypeOf.GetValueOrDefault(item.GetItemID()) != 0;
    }

    private static void TellOfRing(CGameProcMain main, string name, int answer, int slot, int page)
    {
        var text = answer switch
        {
            CUIHotKeyDlg.RingPlaced => Q7Lang.L("{0} was placed on the skill ring (slot {1}). Tap it there to use.",
                "{0} beceri halkasına kondu ({1}. yuva). Kullanmak için halkadan dokun."),
            CUIHotKeyDlg.RingHasIt => Q7Lang.L("{0} is already on the skill ring (page {2}, slot {1}).", "{0} zaten beceri halkasında ({2}. sayfa, {1}. yuva)."),
            CUIHotKeyDlg.RingFull => Q7Lang.L("There is no empty slot on the skill ring.", "Beceri halkasında boş yuva yok."),
            _ => Q7Lang.L("The skill ring is locked.", "Beceri halkası kilitli."),
        };
        main.Reply(Q7Lang.Fill(text, name, slot, page), answer == CUIHotKeyDlg.RingPlaced ? LineColor.Yellow : LineColor.Loss);
    }
}
