/*
 * Opens long lists one after another in one client and moves them with the wheel and with the
 * arrows of their bars. The two tables hold, for each window, how to open and fill it and how to
 * find it afterwards; s_pages adds the control that tells the page. Bar finds a window's scroll
 * bar, and Texts puts what shows into one string, so that a test can tell whether the rows have
 * moved. Each window is hidden before the next is opened, so that it does not take the mouse from
 * it.
 */
namespace Velquor.Tests.Practice;

/// <summary>Lists that have more than they show: the wheel and the arrows of their bars move them by a row, and the wheel turns the pages of those that have some.</summary>
public sealed class ListScrollTests : IDisposable
{
    /// <summary>
    /// Rows of items that end take their item from here by slot, so there must be at least as many
    /// as Ends gives.
    /// </summary>
    private static readonly uint[] s_items = [BagPlay.Claw, BagPlay.Broth, BagPlay.Earring, BagPlay.ReedRing, BagPlay.Wings, BagPlay.Hat, BagPlay.Helmet];

    // Each with at least two rows more than fit.
    private static readonly Dictionary<string, (Action<WholeClient> Open, Func<CQ7UIBase> Window)> s_lists = new()
    {
        ["stalls"] = (static _ => COffline2622MerchantList.Show([.. Names(9).Select(static name => new COffline2622MerchantList.Entry(1, name, 0, []))], false), static () => COffline2622MerchantList.s_pInstance!),
        ["what was sold"] = (static _ => Sold(14), static () => COffline2622Rebuy.s_pInstance!),
        ["items that end"] = (static _ => COffline2622ItemList.Recv(new COffline2622Seal.Rd(CGameProcMain.ItemListBytes25([.. Ends().Select(static (end, slot) => new COffline2622ItemList.Row(1, (byte)slot, s_items[slot], end))]))), static () => COffline2622ItemList.s_pInstance!),
        ["items that end, when one leaves"] = (static _ =>
        {
            // The exit menu is asked for first, and then gets the items it has to warn of.
            Main.RequestExit();
            CUIExitMenu.TempItems(Ends().Select(static (end, slot) => new CUIExitMenu.TempItem(1, s_items[slot], (ushort)slot, (uint)end)));
        }, static () => Main.m_pUIExitMenu!),
        ["items to wish for"] = (static _ =>
        {
            // The search needs the open window; "r" is short enough to find many items.
            Main.m_pUIBuyStoreFind25!.Open25(0);
            Main.m_pUIBuyStoreFind25.Search("r");
        }, static () => Main.m_pUIBuyStoreFind25!),
        ["chat rooms"] = (static _ =>
        {
            COffline2622ChatRoom.Open(bToggle: false);
            // The rooms go straight into the window's own list, so Refresh has to show them.
            COffline2622ChatRoom.s_pInstance!.m_Rooms.AddRange(Names(25).Select(static (name, number) => new COffline2622ChatRoom.Room((ushort)number, name, false, 1, 1, 10)));
            COffline2622ChatRoom.s_pInstance.Refresh();
        }, static () => COffline2622ChatRoom.s_pInstance!),
        ["what titles add"] = (static client =>
        {
            Main.m_pUITitle25!.Show();
            // The small window with the lines comes along with the titles; it gets frames to
            // appear before s_pInstance is used.
            client.Step(2);
            // Two lines more than fit, so that the list can go down by one and then by another.
            COffline2622AchieveMini.s_Lines.AddRange(Names(COffline2622AchieveMini.LINES + 2));
            COffline2622AchieveMini.s_pInstance!.Fill();
        }, static () => COffline2622AchieveMini.s_pInstance!),
    };

    // The text that tells the page.
    private static readonly Dictionary<string, (Action<WholeClient> Open, Func<CQ7UIBase> Window, string Text)> s_pages = new()
    {
        ["achievements"] = (static _ =>
        {
            Main.m_pUIAchieve25!.Open25();
            Main.m_pUIAchieve25.ShowSection(0);
        }, static () => Main.m_pUIAchieve25!, "str_page"),
        ["ranks"] = (static _ =>
        {
            // Takes the place of the request to the server: whichever page is asked for is filled
            // at once, as one of three.
            CUIMonthlyRank25.HostRequest = static (mode, page) => CUIMonthlyRank25.Fill(mode, [], page, 3, 0, 0);
            CUIMonthlyRank25.Open25(CUIMonthlyRank25.MODE_MONTHLY);
        }, static () => CUIMonthlyRank25.Instance!, "text_page"),
        ["players of the zone"] = (static client =>
        {
            // The click opens the list of players. Its entries are then replaced by 40 names, and
            // OnMapUsers25 makes the window show them.
            client.Click("btn_check_userinfo");
            Main.m_MapUsers25.Clear();
            Main.m_MapUsers25.AddRange(Names(40).Select(static name => new MapUserList.Entry { Name = name }));
            Main.m_pUIChatDlg.OnMapUsers25();
        }, static () => Main.m_pUIChatDlg.UserList25()!, "str_pagenum"),
        ["letters"] = (static _ =>
        {
            Main.m_pUIMailBox25!.Open25(CUIMailBox25.TAB_READ);
            // The letters are added after the window was opened, so Show25 has to draw the page
            // again.
            Main.m_pUIMailBox25.m_Letters.AddRange(Names(20).Select(static name => new Letter25 { Sender = name }));
            Main.m_pUIMailBox25.Show25();
        }, static () => Main.m_pUIMailBox25!, "str_remove_page"),
    };

    /// <summary>
    /// xUnit makes a new instance for each test, so the tests do not share a client.
    /// </summary>
    private readonly WholeClient _client = new WholeClient().Start();

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_wheel_and_both_arrows_move_a_list_by_a_row()
    {
        _client.EnterWorld();
        _client.IsServerSilent = true;
        foreach (var (name, (open, find)) in s_lists)
        {
            open(_client);
            _client.Wait(1);
            var window = find();
            // A window without an upright bar fails by its name, since one test goes through them
            // all.
            if (Bar(window) is not { } bar)
            {
                Assert.Fail($"There is no bar for {name}.");
                return;
            }
            var first = Texts(window);
            // 40 left of the bar and at half its height the mouse is over the rows, so this tries
            // the wheel on the list and not on the bar.
            _client.Point(bar.m_rcRegion.left - 40, (bar.m_rcRegion.top + bar.m_rcRegion.bottom) / 2);
            _client.Roll(-1);
            _client.Step(2);
            var second = Texts(window);
            _client.Picture("lists/" + name);
            // Arrow 1 goes down and arrow 0 up. The wheel has moved the list to 1, so these go to
            // 2 and back to 1.
            _client.Click(Arrow(1));
            _client.Step(2);
            var third = Texts(window);
            _client.Click(Arrow(0));
            _client.Step(2);
            // The name stands on both sides only so that a failure tells which list it was.
            Assert.Equal((name, 1, second), (name, bar.GetCurrentPos(), Texts(window)));
            // All three texts must differ: had the wheel or the lower arrow done nothing, two of
            // them would be the same.
            Assert.Equal(3, new[] { first, second, third }.Distinct().Count());
            window.SetVisible(false);

            // The two arrows are both buttons of the bar, and m_dwReserved tells them apart.
            CQ7UIBase Arrow(int reserved) => bar.m_Children.Single(child => child is CQ7UIButton && child.m_dwReserved == reserved);
        }
    }

    [Fact]
    public void The_wheel_turns_pages()
    {
        _client.EnterWorld();
        _client.IsServerSilent = true;
        foreach (var (name, (open, find, text)) in s_pages)
        {
            open(_client);
            _client.Wait(1);
            var window = find();
            _client.Point(window);
            // A notch down must lead from page 1 to 2, and a notch up back to 1.
            foreach (var (notches, page) in new[] { (-1, '2'), (1, '1') })
            {
                _client.Roll(notches);
                _client.Step(2);
                // Only the first character is compared, so it does not matter what follows the
                // page's number.
                Assert.Equal((name, page), (name, window.TextOf(text)[0]));
            }
            window.SetVisible(false);
        }
    }

    /// <summary>
    /// Two letters make each name another one, up to 676 of them: 0 gives "Keeperaa", 25 "Keeperza"
    /// and 27 "Keeperbb".
    /// </summary>
    private static IEnumerable<string> Names(int count) => Enumerable.Range(0, count).Select(static number => $"Keeper{(char)('a' + number % 26)}{(char)('a' + number / 26)}");

    /// <summary>
    /// Ends in 1.1 to 7.1 days, in seconds of Unix time. The tenth keeps each one above its whole
    /// number of days while the test runs.
    /// </summary>
    private static IEnumerable<long> Ends() => Enumerable.Range(1, 7).Select(static days => DateTimeOffset.UtcNow.AddDays(days + 0.1).ToUnixTimeSeconds());

    private static void Sold(int rows)
    {
        var list = new PacketWriter().U8(1).U8(1).U16((ushort)rows);
        // Prices run from 800 on, so that each row reads differently though the item is the same.
        for (var row = 0; row < rows; row++)
            list.U32(s_items[0]).U32((uint)(800 + row)).U32(1_800_000_000).U8((byte)row);
        COffline2622Rebuy.Recv(list.ToArray());
    }

    /// <summary>
    /// Looks through the visible children in depth and takes the first bar that is higher than
    /// wide. It does not go into a CQ7UIList, so a bar that such a list has inside is not found.
    /// </summary>
    private static CQ7UIScrollBar? Bar(CQ7UIBase window) => window.m_Children.Where(static child => child.m_bVisible)
        .Select(static child => child is CQ7UIScrollBar bar && bar.GetHeight() > bar.GetWidth() ? bar : child is CQ7UIList ? null : Bar(child)).FirstOrDefault(static bar => bar != null);

    // What one reads, and the pictures of the items; times go on.
    private static string Texts(CQ7UIBase window) => string.Join('|', window.m_Children.Where(static child => child.m_bVisible && !child.m_szID.StartsWith("str_time", StringComparison.Ordinal))
        .Select(static child => $"{(child as CQ7UIString)?.m_szString}{(child as CQ7UIIcon)?.m_szTexFN}{Texts(child)}"));
}
