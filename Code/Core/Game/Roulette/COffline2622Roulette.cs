/*
 * Runs the window in which TC are spent on a spin. Status opens it, the roulette button asks for a
 * yes in a message box, and the yes calls HostSpin; the outcome comes back through Spin, which
 * shows it in a panel of its own. The window sends nothing itself: the Host hooks do that, and a
 * hook that is null is skipped. s_pInstance holds the window between calls, made by Instance when
 * it is wanted and dropped when the character is reset.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The item roulette. Each spin costs TC, and the server says what it won.</summary>
public sealed partial class COffline2622Roulette : CQ7UIBase
{
    private const string Layout = @"ui\re_board_roulette.uif", Placeholder = "88";
    private const int MoveBar = 60;

    public static COffline2622Roulette? s_pInstance;

    /// <summary>Asks for a spin, is told that a result shows, and fetches the history.</summary>
    public static Action? HostSpin, HostStatus, HostLog;

    private CQ7UIBase? m_pMsgBox, m_pReceive, m_pList, m_pInfo;
    private CQ7UIString? m_pCoins, m_pReceiveText, m_pMsgText, m_pListPage;

    private static string Price => Q7Lang.L("A spin costs 350 TC", "Bir çevirme 350 TC");

    /// <summary>The window; one that is missing is only made when told so, and null without its layout.</summary>
    public static COffline2622Roulette? Instance(bool create)
    {
        // A window without a parent no longer counts as living, and is made anew or reported as
        // null.
        if (s_pInstance is { m_pParent: not null } living)
            return living;
        if (!create || CGameProcedure.s_pUIMgr == null)
            return null;
        var window = new COffline2622Roulette();
        if (window.TryFrom(Layout))
            return s_pInstance = window;
        // The failed window never reaches s_pInstance, so the next call with create tries the
        // layout again.
        window.Release();
        return null;
    }

    /// <summary>Shows the window, with the coins that the player has.</summary>
    public static void Status(int count)
    {
        if (Instance(true) is not { } window)
            return;
        window.ShowCoins(count);
        // An open window only gets the new number. Going on would close a question or a result
        // that the player is still reading.
        if (window.m_bVisible)
            return;
        foreach (var ofLastTime in (ReadOnlySpan<CQ7UIBase?>)[window.m_pMsgBox, window.m_pReceive, window.m_pList])
            ofLastTime?.SetVisible(false);
        window.SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(window);
    }

    /// <summary>Takes a new balance, which is what a spin is paid from.</summary>
    public static void Balance(uint coins) => Instance(false)?.ShowCoins(coins);

    /// <summary>Shows what a spin has won.</summary>
    public static void Spin(bool ok, uint item, int count)
    {
        // A result for a closed or missing window is dropped, and HostStatus is not called for it
        // either.
        if (Instance(false) is not { m_bVisible: true } window)
            return;
        // Three outcomes: a win, no spin at all (not ok, item 0), and an item that was drawn but
        // found no room (not ok, item set). A win with item 0 reads "Nothing".
        window.m_pReceiveText?.SetString(
            ok ? ItemText(item, count)
            : item == 0 ? Q7Lang.L("You cannot spin the wheel now.", "Çarkı şimdi çeviremezsin.")
            : ItemText(item, count) + Q7Lang.L(" (your bag is full)", " (çantan dolu)"));
        window.m_pReceive?.SetVisible(true);
        // Comes after the result is shown, so that the host can answer with a fresh balance.
        HostStatus?.Invoke();
    }

    public static string ItemText(uint item, int count)
    {
        if (item == 0)
            return Q7Lang.L("Nothing", "Hiçbir şey");
        // An id without a row still gets a readable name: item 5 with count 3 becomes "Item 5 x3".
        // A count of 1 or less adds nothing.
        var name = CGameBase.BasicRowOf(item)?.szName ?? string.Create(CultureInfo.InvariantCulture, $"Item {item}");
        return count > 1 ? string.Create(CultureInfo.InvariantCulture, $"{name} x{count}") : name;
    }

    public override bool Load(FileReader? reader)
    {
        // The groups and texts below are looked up among the children, so the layout has to be
        // loaded first.
        if (!base.Load(reader))
            return false;
        m_pMsgBox = HiddenGroup("group_message_box");
        m_pMsgText = COffline2622Window.Str(m_pMsgBox, "text_message");
        COffline2622Window.Show(m_pMsgBox, "button_ok", false);
        m_pReceive = HiddenGroup("group_receive_item");
        m_pReceiveText = COffline2622Window.Str(m_pReceive, "text_receive_item");
        m_pList = HiddenGroup("group_received_list");
        m_pListPage = COffline2622Window.Str(m_pList, "text_page");
        COffline2622Window.Text(m_pList, "text_title", Q7Lang.L("Item Distribution History", "Eşya Dağıtım Geçmişi"));
        m_pInfo = COfflineUI.Find(this, "group_information");
        FindCoins(m_pInfo);
        COffline2622Window.Show(this, "group_arrow_animation", false);
        COffline2622Window.Show(this, "group_background_type_01", false);
        // The layout's own sentence that begins with "The reset" gives its place to the price.
        m_Children.OfType<CQ7UIString>().FirstOrDefault(text => Begins(text, "The reset"))?.SetString(Price);

        // Centred runs before the arguments of At are read, so m_rcRegion already has the new
        // place here. The top is kept from going above the screen.
        this.Centred().At(m_rcRegion.left, Math.Max(0, m_rcRegion.top)).Hidden();
        // Taken after the placing, because the strip for dragging is the top 60 of the final
        // region.
        m_rcMovable = m_rcRegion with { bottom = m_rcRegion.top + MoveBar };
        return true;
    }

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "button_page_left", "button_page_right");

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        // Handled ids return true, even the two type buttons, which do nothing. Unknown ids return
        // false.
        switch (sender.m_szID)
        {
            case "button_roulette": AskToSpin(); break;
            case "button_yes" or "button_no":
                // The box is closed for both answers, and before the hook runs, so whatever the
                // hook shows is not covered by the question.
                m_pMsgBox?.SetVisible(false);
                if (sender.HasId("button_yes"))
                    HostSpin?.Invoke();
                break;
            case "button_receive_item": m_pReceive?.SetVisible(false); break;
            case "button_received_list":
                // Shows the rows already held first; the hook may then replace them through Log.
                ShowLog(true);
                HostLog?.Invoke();
                break;
            case "button_page_left" or "button_page_right":
                // Only the lower end is held here. On the last of 2 pages a step right gives index
                // 2, and ShowLog takes it back to 1.
                m_iLogPage = Math.Max(0, m_iLogPage + (sender.HasId("button_page_right") ? 1 : -1));
                ShowLog(true);
                break;
            // The list and the window both have a button with this id. The guarded case must stay
            // first, or closing the list would close the whole window.
            case "button_close" when m_pList != null && sender.IsBelow25(m_pList): ShowLog(false); break;
            case "button_close": SetVisible(false); break;
            case "button_type_00" or "button_type_01": break;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// Prefers m_szStringUif and falls back to the shown text when that is null. The comparison is
    /// exact, upper and lower case included.
    /// </summary>
    private static bool Begins(CQ7UIString text, string beginning) => (text.m_szStringUif ?? text.m_szString).StartsWith(beginning, StringComparison.Ordinal);

    private CQ7UIBase? HiddenGroup(string id)
    {
        var group = COfflineUI.Find(this, id);
        group?.SetVisible(false);
        return group;
    }

    // The layout marks the place of the coins by a number, and has samples of figures and times beside it.
    private void FindCoins(CQ7UIBase? parent)
    {
        foreach (var child in parent?.m_Children ?? [])
        {
            if (child is CQ7UIString text && (text.m_szString == Placeholder || text.m_szString.Contains(':')))
            {
                // The first "88" becomes the coin text and keeps that number until ShowCoins runs.
                // Further ones, and texts with a colon, are emptied as samples.
                if (m_pCoins == null && text.m_szString == Placeholder)
                    m_pCoins = text;
                else
                    text.SetString("");
            }
            FindCoins(child);
        }
    }

    /// <summary>
    /// Takes a long so that both the int of Status and the uint of Balance fit without a cast.
    /// </summary>
    private void ShowCoins(long coins) => m_pCoins?.SetString(coins.ToString(CultureInfo.InvariantCulture));

    private void AskToSpin()
    {
        // A layout without the message box cannot ask, so the spin goes out at once.
        if (m_pMsgBox == null)
        {
            HostSpin?.Invoke();
            return;
        }
        var coins = m_pCoins == null ? "" : Q7Lang.L(" (you have ", " (sende ") + m_pCoins.m_szString + ")";
        m_pMsgText?.SetString(Price + coins + Q7Lang.L(". Do you want to spin the wheel?", ". Çarkı çevirmek istiyor musun?"));
        m_pMsgBox.SetVisible(true);
    }

    /// <summary>
    /// The hooks outlive this reset; they are cleared by ResetHooks with the client.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostSpin = null;
        HostStatus = null;
        HostLog = null;
    }
}
