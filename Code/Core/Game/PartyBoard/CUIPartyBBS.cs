/*
 * Carries the party board's window and sends each action to one of two boards. Load settles which
 * by the controls it finds and keeps the answer in m_b25; registering, received packets, clicks
 * and the wheel then branch on that flag, so it must be set before any of them. Release clears it
 * along with the state of both boards. Visibility is shared too: an answer may open the window,
 * unless the player has closed it since his last request.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>
/// The board of those who look for a party or for members. Its layout decides which of two boards it is, each with messages of its own.
/// </summary>
public sealed partial class CUIPartyBBS : CUIFocusWindow
{
    private const byte Register = 1, Withdraw = 2, Succeeded = 1;
    private const int MoveBar = 36;

    /// <summary>Whether it is the newer board, with notes and filters.</summary>
    public bool m_b25;

    // The player has closed the board since he last asked for anything.
    private bool _isUnwanted;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // With its top at 100 the window can be dragged by the strip from 100 to 136.
        if (m_rcMovable == default) // the engine's template brings no strip
            m_rcMovable = m_rcRegion with { bottom = m_rcRegion.top + MoveBar };
        // Both the first row button and the first cell must exist, or the layout is taken for the
        // classic board.
        m_b25 = COfflineUI.Find<CQ7UIButton>(this, "btn_00") != null && COfflineUI.Find<CQ7UIString>(this, "text_00") != null;
        if (m_b25)
            Load25();
        else
            LoadClassic();
        return true;
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        // The captions and cells are filled by code, so they are made again after the base has
        // run, from the list already held and without a request.
        base.ReapplyLanguage(oldLanguage);
        if (!m_b25)
            return;
        SetFilterText25();
        Refresh25();
    }

    public override void Release()
    {
        base.Release();
        m_b25 = false;
        Forget25();
        ForgetClassic();
    }

    /// <summary>
    /// The newer board sends a ready-made note and the present filters along; the classic one sends
    /// only the code.
    /// </summary>
    public void MsgSend_Register()
    {
        if (m_b25)
            MsgSend_Register25();
        else
            SendClassic(PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(Register));
    }

    public void MsgSend_RegisterCancel()
    {
        if (m_b25)
            MsgSend_RegisterCancel25();
        else
            SendClassic(PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(Withdraw));
    }

    /// <summary>
    /// Without a board window the packet is dropped.
    /// </summary>
    [GameMessage(Packets.WIZ_PARTY_BBS)]
    private static void Take(Packet pkt) => CGameProcedure.s_pProcMain!.m_pUIPartyBBS?.MsgRecv_RefreshData(pkt);

    public void MsgRecv_RefreshData(Packet pkt)
    {
        if (m_b25)
            MsgRecv25(pkt);
        else
            MsgRecvClassic(pkt);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // Both boards' messages count as handled, even when nothing came of them.
        if (m_b25)
            ReceiveMessage25(sender, message);
        else if (message == UIMSG_BUTTON_CLICK)
            TakeClassicButton(sender);
        else if (message == UIMSG_STRING_LCLICK && SelectedString(sender, out var row))
            m_iCurIndex = row;
        return true;
    }

    /// <summary>
    /// The ids are swapped for the newer board, where btn_page_up leads to the next page.
    /// </summary>
    public override bool OnMouseWheelEvent(int delta) =>
        base.OnMouseWheelEvent(delta) || (m_b25 ? TurnPages(delta, "btn_page_down", "btn_page_up") : TurnPages(delta, "btn_page_up", "btn_page_down"));

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        base.OnRender();
        RenderSelectContent();
    }

    public override void SetVisible(bool visible)
    {
        // Where the panel for small screens is in use, this window stays hidden and the panel is
        // told instead; hiding takes the usual way.
        if (visible && CUIMobilIlan25.MobilPano25)
        {
            base.SetVisible(false);
            CUIMobilIlan25.PanoGeldi25();
            return;
        }
        base.SetVisible(visible);
    }

    protected override void OnHidden25() => _isUnwanted = true;

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => TaskbarButtons.Register(OpenFromTaskbar, "btn_partywanted", "btn_02");

    private static void OpenFromTaskbar()
    {
        // Only a loaded newer board opens directly; the classic one, or none, goes through the
        // command.
        if (CGameProcedure.s_pProcMain is { m_pUIPartyBBS: { m_b25: true } newer })
            newer.Open25();
        else
            TaskbarButtons.RunCommandWord(UICmdListDef.CMD_RECRUITPARTY);
    }

    private static string ClassText(int job) => CGameBase.GetTextByClass((byte)job, out var text) ? text : "";

    // Tells why not.
    private static bool IsOther(string? name)
    {
        // A missing name is never compared with the player's own; it gets the request to choose,
        // and the result is false.
        var isOwn = name != null && COffline2622Window.IsOwnName(name);
        if (string.IsNullOrEmpty(name))
            COffline2622Window.SystemMsg(Q7Lang.L("Choose somebody in the list first.", "Önce listeden birini seç."));
        else if (isOwn)
            COffline2622Window.SystemMsg(Q7Lang.L("You cannot select yourself.", "Kendini seçemezsin."));
        return !isOwn && !string.IsNullOrEmpty(name);
    }

    private static void Whisper(string? name)
    {
        if (IsOther(name))
            CGameProcedure.s_pProcMain?.MsgSend_ChatSelectTarget(name);
    }

    private static void Invite(string? name)
    {
        // Past IsOther the name is neither null nor empty.
        if (IsOther(name))
            PartyMessages.Invite(name!);
    }

    private void ShowForAnswer()
    {
        // Keeps a late answer from reopening a board that was closed while it was under way;
        // Send25 lifts the ban.
        if (!m_bVisible && !_isUnwanted)
            SetVisible(true);
    }
}
