using static Velquor.Core.CMobil25;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The clan's bank, and the system inventory (sistem), which only the server fills.
public sealed partial class CUIWareHouseDlg
{
    public const byte WIZ_CLANBANK25 = Packets.WIZ_PVORL_CLAN;
    public const byte SYS_SISTEM79 = 16;
    public const int SISTEM_SAYFA79 = 5;

    private const float SecondsBetweenLooks = 3;
    private const byte SystemList = 1, SystemTake = 2, SystemCount = 3;
    private const byte SystemDone = 0, SystemBusy = 2, SystemTooHeavy = 3, SystemBagFull = 4;

    // The list that was asked for last only shows what is left: the player may close the window before it comes.
    private static bool s_isSystemRefresh;

    /// <summary>How many items wait in the system inventory (dolu: filled).</summary>
    public static int s_iSistemDolu79;

    /// <summary>Runs when the server has told that number. In English: "the badge has changed".</summary>
    public static Action? RozetDegisti79;

    public bool m_bClan25, m_bSistem79;

    private float _untilNextLook;

    /// <summary>A take-out waits (bekliyor) for its answer. What is clicked meanwhile waits as in the other storages.</summary>
    public bool m_bSistemBekliyor79;

    // The slot that it is for
    private int _takenFromSystem;

    public void MakeClan25() => (m_bClan25, m_byWiz25) = (true, WIZ_CLANBANK25);

    public void MakeSistem79() => (m_bSistem79, m_pMyWare) = (true, new __IconItemSkill?[SISTEM_SAYFA79, SlotsOfPage]);

    public static void AskForSystemList() => AskForSystemList(isRefresh: false);

    private static void AskForSystemList(bool isRefresh)
    {
        s_isSystemRefresh = isRefresh;
        CMobil25.Send(SYS_SISTEM79, SystemList);
    }

    [MobileFeature(SYS_SISTEM79)]
    public static void SistemRecv79(byte operation, Packet packet)
    {
        var window = CGameProcedure.s_pProcMain?.m_pUISistemWare79;
        if (operation == SystemCount)
            TakeWaitingCount(packet);
        else if (operation == SystemList)
            window?.TakeSystemList(packet);
        else if (operation == SystemTake)
            window?.TakeSystemResult(R8(packet));
    }

    private static void TakeWaitingCount(Packet packet)
    {
        s_iSistemDolu79 = R16(packet);
        RozetDegisti79?.Invoke();
    }

    // Three storages share a layout, which may have a title for each.
    private void NameVariant()
    {
        COffline2622Window.Show(this, "title_warehouse", !m_bClan25 && !m_bSistem79);
        COffline2622Window.Show(this, "title_clan", m_bClan25);
        COffline2622Window.Show(this, "title_system", m_bSistem79);
        COffline2622Window.Show(this, "base_ware_gold", !m_bSistem79);
    }

    private void FollowClan()
    {
        if ((_untilNextLook -= s_fSecPerFrm) > 0 || s_bWaitFromServer)
            return;
        _untilNextLook = SecondsBetweenLooks;
        StorageMessages.FollowClanBank();
    }

    private void TakeSystemList(Packet packet)
    {
        var result = R8(packet);
        TakeWaitingCount(packet);
        if (result != SystemDone)
        {
            Warn(Q7Lang.L("The system inventory could not be opened.", "Sistem envanteri açılamadı."));
            return;
        }
        if (s_isSystemRefresh && !m_bVisible)
            return;
        var items = new (int Index, uint Item, int Count, short Durability)[R16(packet)];
        foreach (ref var item in items.AsSpan())
        {
            item = (R8(packet), R32(packet), R16(packet), (short)R16(packet));
            R32(packet);
        }
        if (s_isSystemRefresh && IsShown(items))
            return; // new icons would lose the click that is being made
        var page = m_bVisible ? m_iCurPage : 0;
        EnterWareHouseStateStart(0);
        foreach (var (index, item, count, durability) in items)
            AddItemInWare(item, durability, count, index);
        if (!m_bVisible)
            SetVisible(true);
        foreach (var ofMoney in (CQ7UIBase?[])[m_pBtnGold, m_pBtnGoldWareHouse, m_pStrWareGold])
            ofMoney?.SetVisible(false);
        if (Inventory.m_bVisible)
            Inventory.Close();
        EnterWareHouseStateEnd();
        ShowPage25(page);
    }

    private bool IsShown((int Index, uint Item, int Count, short Durability)[] items) =>
        items.Length == m_pMyWare.Cast<__IconItemSkill?>().Count(static item => item != null)
        && Array.TrueForAll(items, item => item.Index < m_pMyWare.Length && Stored(item.Index) is { } shown && (shown.GetItemID(), shown.iCount) == (item.Item, item.Count));

    private void TakeSystemResult(byte result)
    {
        if (m_bSistemBekliyor79)
            s_bWaitFromServer = m_bSistemBekliyor79 = false;
        if (result != SystemDone)
        {
            Warn(result switch
            {
                SystemBusy => Q7Lang.L("You cannot do this right now.", "Şu an yapılamaz (meşgulsün)."),
                SystemTooHeavy => Q7Lang.L("Too heavy.", "Ağırlık sınırı aşılıyor."),
                SystemBagFull => Q7Lang.L("Your bag is full.", "Çantanda yer yok."),
                _ => Q7Lang.L("The item could not be withdrawn.", "Eşya çekilemedi."),
            });
        }
        else
        {
            Inventory.EsitlemeIste82(); // what came does not tell whether it is bound; the next item need not wait for that
            if (!m_bVisible)
                return;
            RemoveTaken();
            AskForSystemList(isRefresh: true);
        }
    }

    // Before the list tells so: a second click on it would ask for what is no longer there.
    private void RemoveTaken()
    {
        Stored(_takenFromSystem)?.ReleaseIcon();
        m_pMyWare[_takenFromSystem / m_iSlots25, _takenFromSystem % m_iSlots25] = null;
    }

    // Nothing is dragged here: a right click takes an item out.
    private bool SistemMessage79(CQ7UIBase sender, uint message)
    {
        if (message is not (UIMSG_ICON_RUP or UIMSG_ICON_RDOWN_FIRST or UIMSG_ICON_DOWN_FIRST or UIMSG_ICON_DOWN or UIMSG_ICON_UP
            or UIMSG_ICON_DBLCLK))
            return false;
        var place = PlaceOf(sender);
        if (place is { IsBag: true } && message is UIMSG_ICON_RUP or UIMSG_ICON_UP)
        {
            Warn(Q7Lang.L("Items cannot be put into the system inventory.", "Sistem envanterine eşya konamaz."));
        }
        else if (place is { Index: var index } && message == UIMSG_ICON_RUP && !s_bWaitFromServer)
        {
            s_bWaitFromServer = m_bSistemBekliyor79 = true;
            _takenFromSystem = index;
            CMobil25.Send(SYS_SISTEM79, SystemTake, new Body().U8(index));
        }
        return true;
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks() => RozetDegisti79 = null;
}
