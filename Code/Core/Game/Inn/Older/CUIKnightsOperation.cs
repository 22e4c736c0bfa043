/*
 * Keeps two sets of clans and sends the clan requests. m_KnightsMapBase finds a clan by its id,
 * while m_KnightsListExt holds the rows of the visible list, filled by MsgRecv_KnightsList and
 * written out by KnightsListUpdate. Button clicks become packets, with leaving and disbanding
 * going through the sum of COffline2622ClanBreak first. The send methods use no state of the list,
 * so other windows can call them, and SendCreation is static for the same reason.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The older list of all clans, which nothing opens; players use <see cref="CUIInn"/>, which still sends its requests.</summary>
public sealed class CUIKnightsOperation : CQ7UIBase
{
    /// <summary>The duty of a clan's chief.</summary>
    public const byte Chief = 1;

    private const byte AskForPage = 12;

    /// <summary>
    /// Independent of the list below: clearing the rows on Open or Close leaves the known names in
    /// place.
    /// </summary>
    public readonly SortedDictionary<int, __KnightsInfoBase> m_KnightsMapBase = [];
    public readonly List<__KnightsInfoExt> m_KnightsListExt = [];
    /// <summary>
    /// Counts from 0; set by each page received, and lowered by the up button before the answer is
    /// there.
    /// </summary>
    public int m_iPageCur;

    private CQ7UIButton? m_pBtn_Up, m_pBtn_Down, m_pBtn_Close, m_pBtn_Join, m_pBtn_Create, m_pBtn_Destroy, m_pBtn_Withdraw;
    private CQ7UIList? m_pList_Knights;
    private CQ7UIEdit? m_pEdit_KnightsName;

    /// <summary>
    /// Starts from an empty list on page 0; the duty decides which buttons work.
    /// </summary>
    public void Open(int duty)
    {
        m_iPageCur = 0;
        KnightsListClear();
        this.Centred().SetVisible(true);
        ChangeUIByDuty(duty);
    }

    public void Close()
    {
        KnightsListClear();
        SetVisible(false);
        // Otherwise the hidden field would go on taking the keys.
        m_pEdit_KnightsName?.KillFocus();
    }

    /// <summary>A clan that is known already keeps its name.</summary>
    public void KnightsInfoInsert(int id, string name) => m_KnightsMapBase.TryAdd(id, new __KnightsInfoBase { iID = id, szName = name });

    public void KnightsInfoDelete(int id) => m_KnightsMapBase.Remove(id);

    public __KnightsInfoBase? KnightsInfoFind(int id) => m_KnightsMapBase.GetValueOrDefault(id);

    /// <summary>
    /// Adds to the data alone: the control shows the row after KnightsListUpdate, so a whole page
    /// costs one redraw.
    /// </summary>
    public void KnightsListAdd(int id, string name, string chief, int members, int points) =>
        m_KnightsListExt.Add(new __KnightsInfoExt { iID = id, szName = name, szChiefName = chief, iMemberCount = members, iPoint = points });

    public void KnightsListUpdate()
    {
        // Rebuilds all rows from m_KnightsListExt, so calling it twice does not double them.
        m_pList_Knights?.ResetContent();
        foreach (var clan in m_KnightsListExt)
        {
            // Name and chief are padded on the right, the numbers on the left: 16, 12, 4 and 8
            // places with a blank between, 43 in all. A longer value is not cut and pushes the
            // rest of its row along.
            m_pList_Knights?.AddString(
                string.Create(CultureInfo.InvariantCulture, $"{clan.szName,-16} {clan.szChiefName,-12} {clan.iMemberCount,4} {clan.iPoint,8}"));
        }
    }

    /// <summary>
    /// Data and control are emptied together, so that they keep showing the same clans.
    /// </summary>
    public void KnightsListClear()
    {
        m_KnightsListExt.Clear();
        m_pList_Knights?.ResetContent();
    }

    /// <summary>
    /// For a chief, duty 1, disbanding is enabled and leaving and joining are disabled; any other
    /// duty gets the reverse.
    /// </summary>
    public void ChangeUIByDuty(int duty)
    {
        Enable(duty == Chief, m_pBtn_Destroy);
        Enable(duty != Chief, m_pBtn_Withdraw, m_pBtn_Join);
    }

    public void EnableKnightsUIs(bool enable) =>
        Enable(enable, m_pBtn_Up, m_pBtn_Down, m_pBtn_Close, m_pList_Knights, m_pBtn_Join, m_pBtn_Create, m_pBtn_Withdraw, m_pEdit_KnightsName);

    public void MsgSend_KnightsCreate()
    {
        // A missing field and an empty one get the same complaint, and nothing is sent.
        if (m_pEdit_KnightsName?.GetString() is { Length: > 0 } name)
            SendCreation(name);
        else
            Tell(fmt.format_text_resource(TextResources.IDS_ERR_KNIGHTS_CREATE_FAILED_NAME_EMPTY), LineColor.Diagnosis);
    }

    public void MsgSend_KnightsWithdraw() => CGameProcMain.Send(ClanCode.Of(Packets.KNIGHTS_WITHDRAW));

    public void MsgSend_KnightsDestroy() => CGameProcMain.Send(ClanCode.Of(Packets.KNIGHTS_DESTROY));

    /// <summary>
    /// The page travels as 16 bits, matching the short that the answer is read with.
    /// </summary>
    public void MsgSend_KnightsList(int page) => CGameProcMain.Send(ClanCode.Of(AskForPage).I16((short)page));

    /// <summary>Adds a page of clans, from behind the sub-code.</summary>
    public void MsgRecv_KnightsList(Packet pkt)
    {
        // The page number comes first, then the count of clans; a count of 0 or less adds none but
        // still refreshes the list.
        m_iPageCur = pkt.read_short();
        for (int left = pkt.read_short(); left > 0; left--)
        {
            // The reads must keep the order of the packet: id, name, members, chief, points, each
            // text behind its own 16-bit length.
            var id = pkt.read_short();
            var name = pkt.readString(pkt.read_ushort());
            var members = pkt.read_short();
            // A tuple is evaluated from left to right, so the chief is read before the points.
            var (chief, points) = (pkt.readString(pkt.read_ushort()), pkt.read_int());
            // Checked after a whole clan is read: one that ran past the end is dropped, and those
            // before it stay.
            if (pkt.rpos > pkt.size)
                break;
            KnightsListAdd(id, name, chief, members, points);
        }
        KnightsListUpdate();
        // Ends the lock that the up button set while its request was under way.
        EnableKnightsUIs(true);
    }

    public override bool Load(FileReader? reader)
    {
        // When the base class cannot load, no control is looked up and the fields stay as they
        // were.
        if (!base.Load(reader))
            return false;
        m_pBtn_Up = Button("btn_up");
        m_pBtn_Down = Button("btn_down");
        m_pBtn_Close = Button("btn_close");
        (m_pBtn_Join, m_pBtn_Create) = (Button("Btn_Join"), Button("Btn_Create"));
        (m_pBtn_Destroy, m_pBtn_Withdraw) = (Button("Btn_Destroy"), Button("Btn_Withdraw"));
        (m_pList_Knights, m_pEdit_KnightsName) = (GetChildByID<CQ7UIList>("List_Knights"), GetChildByID<CQ7UIEdit>("Edit_KnightsName"));
        return true;

        CQ7UIButton? Button(string id) => GetChildByID<CQ7UIButton>(id);
    }

    public override void Release()
    {
        base.Release();
        m_KnightsMapBase.Clear();
        m_KnightsListExt.Clear();
        // Together with the lists this returns the object to its state before Load, without
        // references to released controls.
        m_iPageCur = 0;
        m_pList_Knights = null;
        m_pEdit_KnightsName = null;
        m_pBtn_Up = m_pBtn_Down = m_pBtn_Close = m_pBtn_Join = m_pBtn_Create = m_pBtn_Destroy = m_pBtn_Withdraw = null;
    }

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        // From page 3 this asks for page 2; on page 0 the condition fails and the click matches
        // none of the branches.
        if (sender == m_pBtn_Up && m_iPageCur > 0)
        {
            MsgSend_KnightsList(--m_iPageCur);
            // Locked until the answer arrives, so that quick clicks do not send several requests.
            EnableKnightsUIs(false);
        }
        else if (sender == m_pBtn_Close)
            Close();
        else if (sender == m_pBtn_Create)
            MsgSend_KnightsCreate();
        else if (sender == m_pBtn_Join)
            Tell(Q7Lang.L("Clans are joined by invitation from a clan officer.", "Klana giriş klan yetkilisinin davetiyle olur."), LineColor.Loss);
        else if (sender == m_pBtn_Destroy)
            COffline2622ClanBreak.Ask(true, MsgSend_KnightsDestroy);
        else if (sender == m_pBtn_Withdraw)
            COffline2622ClanBreak.Ask(false, MsgSend_KnightsWithdraw);
        // False even after a click that was handled, unlike the other clan windows.
        return false;
    }

    /// <summary>
    /// Does not check the name: both MsgSend_KnightsCreate and the Confirm of CUICreateClanName
    /// refuse an empty one beforehand.
    /// </summary>
    internal static void SendCreation(string name) => CGameProcMain.Send(ClanCode.Of(Packets.KNIGHTS_CREATE).Text16(name));

    private static void Tell(string line, uint color) => CGameProcedure.s_pProcMain?.MsgOutput(line, color);

    private static void Enable(bool enable, params ReadOnlySpan<CQ7UIBase?> controls)
    {
        // Controls that the layout lacks are null and are passed over.
        foreach (var control in controls)
            control?.SetState(enable ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DISABLE);
    }
}
