/*
 * Offers a dead character two texts to click: rise in the town, or rise on the spot for life
 * stones. The town text sends its request at once, while the other goes through OfferLifeStones,
 * which checks level and stones and asks in a message box; a yes there comes back through
 * CallBackProc and is sent by MsgSend_Revival. m_bProcessing holds back further requests until
 * MsgRecv_Revival has taken the reply. The message box is loaded apart from the dialog's own
 * layout, so Load, Release and Dispose each deal with it too.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The older choice of a dead character, which nothing opens; players use <see cref="COffline2622Resurrection"/>, which has its stones from here.</summary>
public sealed class CUIDead : CQ7UIBase
{
    /// <summary>
    /// These ids go out with the message box and return in CallBackProc, where only this first one
    /// leads to a request; the other two boxes merely inform.
    /// </summary>
    public const int CHILD_UI_REVIVE_MSG = 1;
    public const int CHILD_UI_LACK_LIVE_STONE_MSG = 2;
    public const int CHILD_UI_LOW_LEVEL = 3;

    /// <summary>The stones that each level of the character costs.</summary>
    public const int TIMES_LIFE_STONE = 3;

    public const uint LIFE_STONE_INDEX = 379006000;
    public const byte REVIVAL_TYPE_RETURN_TOWN = 1;
    public const byte REVIVAL_TYPE_LIFE_STONE = 2;

    private const int LeastLevelForStones = 6;
    private const uint TownText = 6600, SpotText = 6601, TooFewStonesText = 6602, UseStonesText = 6603, LevelTooLowText = 6604;
    private const uint MessageBoxLayouts = 2;

    public CQ7UIString? m_pTextAlive, m_pTextTown;
    public readonly CUIMessageBox m_MsgBox = new();

    /// <summary>A request of this dialog waits for its reply.</summary>
    public bool m_bProcessing;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // A dialog that is loaded again must not go on waiting for an earlier reply, or it would
        // refuse to send.
        m_bProcessing = false;
        Q7_VERIFY_UI_COMPONENT(out m_pTextAlive, GetChildByID<CQ7UIString>("Text_Alive"));
        Q7_VERIFY_UI_COMPONENT(out m_pTextTown, GetChildByID<CQ7UIString>("Text_Town"));
        m_pTextAlive?.SetString(fmt.format_text_resource(SpotText));
        m_pTextTown?.SetString(fmt.format_text_resource(TownText));

        m_MsgBox.LoadFromFile(s_pTbl_UI.Find(MessageBoxLayouts)?.szMessageBox);
        m_MsgBox.SetVisibleWithNoSound(false);
        m_MsgBox.SetPosCenter();
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_STRING_LCLICK && sender == m_pTextAlive)
            OfferLifeStones();
        else if (message == UIMSG_STRING_LCLICK && sender == m_pTextTown)
            MsgSend_Revival(REVIVAL_TYPE_RETURN_TOWN);
        // Messages that match neither text are reported as handled too.
        return true;
    }

    public override void CallBackProc(int id, int flag)
    {
        // A flag other than 1 sends nothing, so declining leaves the character dead with both
        // choices still open.
        if (id == CHILD_UI_REVIVE_MSG && flag == 1)
            MsgSend_Revival(REVIVAL_TYPE_LIFE_STONE);
    }

    /// <summary>Texts leave a click to what lies behind them; here they are the choices, and use it up.</summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // Worked out before the base call, since handling the click there may open the message box
        // and change the very visibility that is tested here.
        var isChoosing = m_bVisible && !m_MsgBox.m_bVisible && (flags & (UI_MOUSE_LBCLICKED | UI_MOUSE_LBDBLCLK)) != 0;
        var result = base.MouseProc(flags, current, previous);
        foreach (var child in m_Children)
            if (isChoosing && child is CQ7UIString { m_bVisible: true } && child.IsIn(current.x, current.y))
                return result | UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_CHILDDONESOMETHING;
        return result;
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        if (visible)
            s_pUIMgr?.SetVisibleFocusedUI(this);
        else
            s_pUIMgr?.ReFocusUI();
    }

    /// <summary>The dialog stays when other windows make room.</summary>
    public override void SetVisibleWithNoSound(bool visible, bool work = false, bool refocus = false)
    {
        // With work set the call is dropped whichever way visible points, so such a call can
        // neither hide nor show the dialog.
        if (!work)
            base.SetVisibleWithNoSound(visible, false, refocus);
    }

    public override void Release()
    {
        m_MsgBox.Release();
        base.Release();
    }

    public override void Dispose()
    {
        m_MsgBox.Dispose();
        base.Dispose();
    }

    public void MsgSend_Revival(byte type)
    {
        // The flag takes the result of the request, so when RequestRevival returns false nothing
        // is awaited and the next click may try again.
        if (!m_bProcessing)
            m_bProcessing = s_pProcMain!.RequestRevival(type);
    }

    /// <summary>False when the message does not say where the character rises: it is still dead, and may ask again.</summary>
    public bool MsgRecv_Revival(Packet packet)
    {
        // Cleared ahead of the early return, which leaves the dialog open and would otherwise
        // leave it locked as well.
        m_bProcessing = false;
        if (!s_pProcMain!.MsgRecv_Regen(packet))
            return false;
        SetVisible(false);
        return true;
    }

    private void OfferLifeStones()
    {
        var level = s_pPlayer!.m_InfoBase.iLevel;
        var needed = level * TIMES_LIFE_STONE;
        // The level is tested before the stones. At level 5 the low-level text comes up however
        // many stones are carried; at level 6 the cost is 6 * 3 = 18, so 17 stones give the text
        // for too few and 18 give the question.
        if (level < LeastLevelForStones)
            Ask(CHILD_UI_LOW_LEVEL, fmt.format_text_resource(LevelTooLowText, needed), MB_OK);
        else if (s_pProcMain!.m_pUIInventory.GetIndexItemCount(LIFE_STONE_INDEX) < needed)
            Ask(CHILD_UI_LACK_LIVE_STONE_MSG, fmt.format_text_resource(TooFewStonesText), MB_OK);
        else
            Ask(CHILD_UI_REVIVE_MSG, fmt.format_text_resource(UseStonesText, needed), MB_YESNO);
    }

    private void Ask(int id, string text, int style)
    {
        // One box serves all three cases, so style, title and text are set anew each time; what
        // the previous case left would show otherwise.
        m_MsgBox.SetBoxStyle(style);
        m_MsgBox.m_eBehavior = GameDef.BEHAVIOR_NOTHING;
        m_MsgBox.SetTitle("");
        m_MsgBox.SetText(text);
        m_MsgBox.ShowWindow(id, this);
    }
}
