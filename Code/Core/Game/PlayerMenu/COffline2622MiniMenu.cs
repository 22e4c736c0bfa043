/*
 * Opens a menu beside the pointer for one other player and carries out the entry chosen. OpenFor
 * stores the target, settles what the entries mean, builds them, places the window and opens it;
 * OnButton later turns a button's number into a situational action or a fixed Row. The actions
 * leave through the static Host delegates, which CGameProcMain fills, or go straight to the main
 * procedure. TickKeys closes the menu on a click beside it. One instance is reused for all
 * targets, so each opening must refresh the stored state.
 */
namespace Velquor.Core;

/// <summary>The menu on another player. Above its fixed entries stand those that depend on party and block list.</summary>
public sealed partial class COffline2622MiniMenu : COffline2622Window
{
    public const int ROWS = 5, ROW_H = 19;

    private const int RightOfPointer = 45;
    private const double SecondsUntilClicksClose = 0.2;

    // In the order of Row.
    private static readonly string[] s_captions = ["User trade", "Whisper", "Add friend", "User Information", "Duel", "Equipment View"];

    /// <summary>
    /// A hook that is null makes its entry do nothing, except HostDuel, for which Choose has a way
    /// of its own.
    /// </summary>
    public static Action<int>? HostTrade, HostPartyExpel;
    public static Action<string>? HostAddFriend, HostUserInfo, HostEquipView, HostDuel;

    /// <summary>Gets the name, and whether there is a party already.</summary>
    public static Action<string, bool>? HostPartyInvite;

    public static COffline2622MiniMenu? s_pInstance;

    /// <summary>
    /// Target of the last opening. The actions read it after Close, so closing must leave it alone.
    /// </summary>
    public int m_iTargetID = -1;
    public string m_szTarget = "";

    private readonly List<(string Caption, Action Act)> m_Dynamic = [];
    private CQ7UIBase? m_pDefault;
    /// <summary>
    /// How many pixels base_default now stands above its place in the layout.
    /// </summary>
    private int m_iDefaultShift;
    private double m_fOpened;

    // As its entry says: the player may join the party or leave it while the menu is open.
    private bool m_bExpels;

    // Whoever keeps a stall trades with nobody, so the entry shows what he has there.
    private bool _visitsStall;

    /// <summary>The fixed entries, by the numbers in their buttons' ids.</summary>
    public enum Row
    {
        Trade,
        Whisper,
        Friend,
        UserInfo,
        Duel,
        EquipView,
    }

    /// <summary>Null when there is no layout.</summary>
    public static COffline2622MiniMenu? Instance
    {
        get
        {
            var before = s_pInstance;
            // Prepare has to run once for each new window, since m_pDefault belongs to the
            // controls of that window.
            if ((s_pInstance = Made(before, @"ui\re_minimenu.uif", 0)) != before)
                s_pInstance?.Prepare();
            return s_pInstance;
        }
    }

    public static bool IsOpen => s_pInstance is { m_bVisible: true };

    /// <summary>
    /// The header image may start below the window's own top, so placing and hit testing count from
    /// here.
    /// </summary>
    public int TopOfContent => (GetChildByID("img_head") ?? this).m_rcRegion.top;

    /// <summary>
    /// Depends on where BuildDynamic has moved base_default, so read it only after that call.
    /// </summary>
    public int Height => (m_pDefault ?? this).m_rcRegion.bottom - TopOfContent;

    private static bool HasParty => COffline2622Commander.Party()?.MemberCount() > 0;

    /// <summary>
    /// The member lookup runs only for a leader; an id outside his party gives false, and the entry
    /// then invites.
    /// </summary>
    private bool MayExpel => COffline2622PartyBoardMsg.IsPartyLeader()
        && COffline2622Commander.Party()!.MemberInfoGetByID(m_iTargetID, out _) != null;

    public static void OpenFor(CPlayerBase? player, _POINT pointer)
    {
        if (player == null || Instance is not { } menu)
            return;
        (menu.m_iTargetID, menu.m_szTarget) = (player.IDNumber(), player.IDString());
        // Must precede BuildDynamic and Open, which choose captions and button states by these two
        // flags.
        menu.m_bExpels = menu.MayExpel;
        menu._visitsStall = CGameProcedure.s_pProcMain?.m_OfflineStalls.ContainsKey(menu.m_iTargetID) == true;
        menu.BuildDynamic();
        var (screen, height) = (WindowSetUp.Screen, menu.Height);
        // Centres the content on the pointer and keeps it on the screen. With y 300, height 200
        // and a screen of 768 the top is 200; with y 50 it would be -50 and becomes 0.
        var top = Math.Max(0, Math.Min(pointer.y - height / 2, screen.Height - height));
        // SetPos takes the window's top, so the gap between it and the content is subtracted from
        // the wanted top.
        menu.SetPos(Math.Max(0, Math.Min(pointer.x + RightOfPointer, screen.Width - menu.GetWidth())),
            top - (menu.TopOfContent - menu.m_rcRegion.top));
        // Starts the 0.2 seconds in which TickKeys ignores clicks, so that the click which opened
        // the menu cannot close it at once.
        menu.m_fOpened = Utilities.TimeGet();
        menu.Open();
    }

    public static void CloseMenu() => s_pInstance?.Close();

    /// <summary>Once a frame: a click beside the menu closes it.</summary>
    [EachFrame(190)]
    public static void TickKeys()
    {
        // A click on the menu itself is left to its buttons.
        if (s_pInstance is { m_bVisible: true } menu && CGameProcedure.s_pLocalInput is { } input
            && Utilities.TimeGet() - menu.m_fOpened >= SecondsUntilClicksClose
            && (input.MouseGetFlag() & (Q7UIDef.UI_MOUSE_LBCLICK | Q7UIDef.UI_MOUSE_RBCLICK)) != 0 && !menu.Covers(input.MouseGetPos()))
            menu.Close();
    }

    /// <summary>Writes on all texts below a button, in a smaller font where it does not fit.</summary>
    public static void SetButtonText(CQ7UIBase? control, string text)
    {
        const int largest = 9, smallest = 7;
        if (control is CQ7UIString label)
        {
            label.SetString(text);
            // Tries 9, 8 and 7 points and stops at the first that fits. A text that fits at once
            // keeps its font, and one too wide even at 7 stays at 7.
            for (var points = largest; points >= smallest && label.m_pDFont?.m_Size.cx > label.GetWidth(); points--)
                label.SetFont(label.GetFontName(), points, false, false);
        }
        // A null control gives no count, the comparison is false, and nothing is written.
        for (var i = 0; i < control?.GetChildrenCount(); i++)
            SetButtonText(control.GetChildByIndex(i), text);
    }

    /// <summary>
    /// Button states and header are renewed at each opening, since the window is shared by all
    /// targets. The friend button is btn_default01 with a header and btn_default02 without, in step
    /// with Choose.
    /// </summary>
    public override void Open()
    {
        base.Open();
        // The leader's entry puts a member out of the party.
        PlayerMenuParts.OfferWhatHeIsNot(this, m_szTarget, m_iTargetID, PlayerMenuParts.HasHeader(this) ? "btn_default01" : "btn_default02", m_bExpels ? "" : "btn_parti");
        FillHeader();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        this.UnlessBlankAt(current, base.MouseProc(flags, current, previous));

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        var (situational, fixedEntry) = (NumberAfter("btn_dynamic", id), NumberAfter("btn_default", id));
        // Both are -1 for a button that is not a numbered entry, which the base class then
        // handles.
        if (situational < 0 && fixedEntry < 0)
            return base.OnButton(id, sender);
        Close();
        if (fixedEntry >= 0)
            Choose((Row)fixedEntry);
        else if (situational < m_Dynamic.Count)
            m_Dynamic[situational].Act();
        return true;
    }

    /// <summary>
    /// Gives 3 for "btn_default03" after the prefix "btn_default", and -1 where the prefix differs
    /// or no number follows.
    /// </summary>
    private static int NumberAfter(string prefix, string id) =>
        id.StartsWith(prefix, StringComparison.OrdinalIgnoreCase) && int.TryParse(id.AsSpan(prefix.Length), out var number) ? number : -1;

    private void Prepare() => m_pDefault = Find("base_default");

    private bool Covers(_POINT point) =>
        point.x >= m_rcRegion.left && point.x <= m_rcRegion.right && point.y >= TopOfContent && point.y <= TopOfContent + Height;

    private void BuildDynamic()
    {
        m_Dynamic.Clear();
        // Without a party the entry invites; a leader expels a member or invites an outsider; a
        // member who does not lead gets no party entry.
        if (!HasParty || COffline2622PartyBoardMsg.IsPartyLeader())
            m_Dynamic.Add((m_bExpels ? "Expel from party" : "Party invite", m_bExpels ? Expel : Invite));
        // The caption is fixed now, but the lambda looks at the block list again when chosen.
        m_Dynamic.Add((COffline2622Whisper.IsBlocked(m_szTarget) ? "Unblock" : "Block", () => PlayerMenuParts.ToggleBlock(m_szTarget)));

        for (var row = 0; row < ROWS; row++)
        {
            // Rows beyond the entries in use are hidden, as an earlier target may have filled
            // them.
            ShowAll(row < m_Dynamic.Count, $"btn_dynamic{row:00}", $"img_dynamic{row:00}");
            if (row < m_Dynamic.Count)
                SetButtonText(Find($"btn_dynamic{row:00}"), Q7Lang.Ui(m_Dynamic[row].Caption));
        }
        foreach (var (row, caption) in s_captions.Index())
            SetButtonText(Find($"btn_default{row:00}"), row == (int)Row.Trade && _visitsStall ? Q7Lang.L("Visit stall", "Tezgâha bak") : Q7Lang.Ui(caption));
        // Closes the gap left by unused rows. Two entries leave three rows free, so the shift is 3
        // * 19 = 57 and the fixed part moves up 57; if the next target has one entry, the shift is
        // 76 and it moves only 57 - 76 = -19 further.
        var shift = (ROWS - m_Dynamic.Count) * ROW_H;
        m_pDefault?.MoveOffset(0, m_iDefaultShift - shift);
        m_iDefaultShift = shift;
    }

    private void Expel() => HostPartyExpel?.Invoke(m_iTargetID);

    private void Invite() => HostPartyInvite?.Invoke(m_szTarget, HasParty);

    private void Choose(Row row)
    {
        var main = CGameProcedure.s_pProcMain;
        switch (row)
        {
            // The stall was noted at opening, so the keeper may be gone by now or the visit may
            // fail; either way the player is told.
            case Row.Trade when _visitsStall:
                if (Player is not { } keeper || !StallMessages.Visit(keeper))
                    SystemMsg(Q7Lang.L("The stall has closed.", "Tezgâh kapanmış."));
                break;
            case Row.Trade:
                HostTrade?.Invoke(m_iTargetID);
                break;
            case Row.Whisper when !PlayerMenuParts.HasHeader(this):
                main?.m_pUIChatDlg.OfflineBeginWhisper(m_szTarget);
                break;
            // On small screens the entry before it adds a friend already: the target's frame whispers.
            case Row.Friend when PlayerMenuParts.HasHeader(this):
            case Row.EquipView:
                HostEquipView?.Invoke(m_szTarget);
                break;
            // Whisper arrives here only with a header and Friend only without one, because the
            // cases above take the others. So btn_default01 adds a friend on small screens,
            // btn_default02 elsewhere.
            case Row.Whisper or Row.Friend:
                HostAddFriend?.Invoke(m_szTarget);
                break;
            case Row.UserInfo:
                HostUserInfo?.Invoke(m_szTarget);
                break;
            case Row.Duel when HostDuel != null:
                HostDuel(m_szTarget);
                break;
            // Reached when no hook is set: the challenge is sent directly.
            case Row.Duel:
                main?.MsgSend_Challenge(Challenge.Ask, m_szTarget);
                break;
        }
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostTrade = HostPartyExpel = null;
        HostAddFriend = HostUserInfo = HostEquipView = HostDuel = null;
        HostPartyInvite = null;
    }
}
