/*
 * Loads small layouts made in memory into windows that the running client already has, then drives
 * them with packets, clicks and keys. Node describes a control, Classic writes the nodes as a
 * layout and loads it, and Menu composes the packet for a guard's talk. The client must have
 * entered the world before Classic is called, since the windows belong to its main process.
 */
namespace Velquor.Tests.Practice;

/// <summary>The windows of the townsfolk in the forms that the practice realm does not use: classic layouts, and small screens.</summary>
public sealed class NpcLayoutTests
{
    private const int GuardsTalk = 3005;

    /// <summary>
    /// Looked up at each use, so it follows the client that the running test has started.
    /// </summary>
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Fact]
    public void With_classic_layouts_the_text_of_a_row_picks_it_and_offers_and_destinations_have_their_own_windows()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        var menu = Classic(Main.m_pUIQuestMenu,
            Node(UiNodeType.String, "Text_Title", 20), Node(UiNodeType.String, "Text_Npcname", 0), Node(UiNodeType.Button, "btn_close", 40),
            Node(UiNodeType.ScrollBar, "scroll", 60), Node(UiNodeType.Image, "img_Bottom", 120), Node(UiNodeType.Image, "img_menu", 100),
            Node(UiNodeType.Image, "img_button_menu", 100), Node(UiNodeType.Button, "btn_menu", 100), Node(UiNodeType.String, "Text_Menu", 100));
        client.Hear(Menu(2001, 2002, 2003));
        // The gaps at places 0 and 2 must not leave empty rows. The two entries move up to 100 and
        // 120, and the window grows by one row of 20, from 140 to 160.
        client.Hear(Menu(-1, 2001, -1, 2002));
        var second = menu.m_Children.OfType<CQ7UIString>().Single(text => text.m_szString == "Not today.");
        Assert.Equal((160, 120), (menu.GetHeight(), second.m_rcRegion.top - menu.m_rcRegion.top));
        // The button is only the pattern for a row in this layout, so a click on it sends nothing.
        Assert.Equal("", client.SentBy(() => menu.ReceiveMessage(menu.GetChildByID("btn_menu")!, Q7UIDef.UIMSG_BUTTON_CLICK)));
        // The 03 after the 55 is the entry's place in the packet, not its row on the screen, which
        // is 1. Then come the length and letters of abc, returned as they were received.
        Assert.Equal("550303616263FF", client.SentBy(() => menu.ReceiveMessage(second, Q7UIDef.UIMSG_STRING_LCLICK)));

        client.TalkTo(NpcSteps.Grocer, Main.m_pUINpcEvent);
        Assert.False(Main.m_pUINpcEvent.GetChildByID("Btn_Repair")!.m_bVisible);
        client.Click("Btn_Sale");
        Assert.True(Main.m_pUITransactionDlg.m_bVisible);
        client.Strike(Key.Escape);

        var warp = Classic(Main.m_pUIWarp, Node(UiNodeType.Button, "Btn_Ok", 0), Node(UiNodeType.Button, "Btn_Cancel", 20),
            Node(UiNodeType.String, "Text_Agreement", 40), Node(UiNodeType.List, "List_Infos", 60));
        client.TalkTo(NpcSteps.Ferrywoman, warp);
        warp.GetChildByID<CQ7UIList>("List_Infos")!.SetCurSel(1);
        // The Return key alone sends the row selected in the list, without a click on the button.
        Assert.Equal("4B00000200", client.SentBy(() => warp.OnKeyPress(DInput.DIK_RETURN)));
    }

    [Fact]
    public void On_a_small_screen_a_long_talk_and_a_long_choice_get_room()
    {
        using var client = new WholeClient(ClientSetup.Phone with { Size = (1600, 720), Language = "TR" }).Start();
        client.EnterWorld();
        // Eight sentences are too long for one line, so the middle choice has to wrap and its row
        // must grow.
        var (menu, words) = (Main.m_pUIQuestMenu, string.Concat(Enumerable.Repeat("Kıyıda yengeç var. ", 8)));
        menu.OpenList25(0, words + words + words, ["Peki.", words, "Hoşça kal."], null);
        client.Step(3);
        client.Picture("npc/small-screen");
        var (talk, rows) = (COfflineUI.Find(menu, "Text_Title")!, client.Choices);
        Assert.True(rows[1].GetHeight() > rows[0].GetHeight());
        // Lists the edges from top to bottom: the talk's end, each row's top and bottom, the
        // window's end. If sorting changes nothing, no row overlaps another or leaves the window;
        // edges that touch are allowed.
        int[] edges = [talk.m_rcRegion.bottom, .. rows.SelectMany(row => (int[])[row.m_rcRegion.top, row.m_rcRegion.bottom]), menu.m_rcRegion.bottom];
        Assert.Equal(edges.Order(), edges);
    }

    /// <summary>
    /// The packet has a fixed number of places, so those without an entry are filled with -1.
    /// </summary>
    private static PacketWriter Menu(params int[] entries)
    {
        var menu = PacketWriter.Of(Packets.WIZ_SELECT_MSG).U32(1).U8(2).I32(0).I32(GuardsTalk);
        for (var place = 0; place < CUIQuestMenu.MAX_STRING_MENU; place++)
            menu.I32(place < entries.Length ? entries[place] : -1);
        return menu.Text8("abc");
    }

    /// <summary>
    /// Each control is 200 wide and 20 high, with its top measured from the window's. Only a string
    /// needs a payload, which gives it a font.
    /// </summary>
    private static UifNode Node(UiNodeType type, string id, int top) => new()
    {
        Type = type, Id = id, Region = new _RECT(0, top, 200, top + 20),
        Payload = type == UiNodeType.String ? new UifText("", new UifFont("Arial", 9, 0, 0xFFFFFFFF)) : null,
    };

    private static T Classic<T>(T window, params UifNode[] controls) where T : CQ7UIBase
    {
        // The nodes pass through the writer and the ordinary loader, so the window gets its
        // controls as it would from a layout on disk.
        using var reader = new FileReader();
        reader.OpenMemory(UifWriter.Write(new UifNode { Region = new _RECT(300, 200, 500, 340), Children = controls }), "classic.uif");
        window.Init(CGameProcedure.s_pUIMgr);
        Assert.True(window.Load(reader));
        // Hidden again after loading, so that it is the packet or the talk that has to open it.
        window.SetVisible(false);
        return window;
    }
}
