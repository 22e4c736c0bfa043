/*
 * Lets Borg and Tilda trade an axe and a staff there and back, form a party, leave it and whisper.
 * Before Borg has to answer a question, the same window is opened on Tilda's side, See takes the
 * place and look of its button, and the window is closed again; then Agree asks him and clicks
 * there. Results are read from her client and from the server, while his program adds pictures and
 * its log.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

// Borg as Tilda's countryman. Both screens have one size, so her windows show where his controls are.
public sealed partial class TwoClientsTests
{
    [Fact]
    public void They_trade_form_a_party_and_whisper()
    {
        var borg = EnterWithProgram(GameDef.NATION_VANTIEL, race: 12, job: 201);
        _client.EnterWorld();
        var tilda = _client.OnServer;
        Assert.True(World.Bags.Give(tilda, Axe) && World.Bags.Give(borg, Staff));
        World.Travel.Send(borg, tilda.Zone, tilda.Place with { X = tilda.Place.X + 2 });
        // While her client does not know him yet, the distance is null and the comparison false,
        // so this waits for his coming too.
        Until(() => CGameBase.s_pOPMgr!.UPCGetByID(borg.Id, true)?.Distance(Me.Position()) < 3);

        // Only a client that has got the axe can offer it again.
        Swap(borg, hers: Axe, his: Staff);
        Swap(borg, hers: Staff, his: Axe);
        JoinAndLeaveParty(borg);
        Whisper();
        Assert.DoesNotContain("Error:", _program!.Output);
    }

    /// <summary>
    /// Gives the cell by the server's bag. Single throws unless exactly one cell holds the item, so
    /// nobody may have it twice.
    /// </summary>
    private static int CellOf(Visitor player, uint item) =>
        Enumerable.Range(0, Bags.Slots).Single(cell => Bags.At(player.Character, cell)?.Number == item);

    /// <summary>
    /// Each has to hold the named piece and not the other's; afterwards they are exchanged, which
    /// lets a second call with the arguments turned round undo the first.
    /// </summary>
    private void Swap(Visitor borg, uint hers, uint his)
    {
        var (tilda, trade) = (_client.OnServer, Main.m_pSubProcPerTrade);
        var window = trade.m_pUIPerTradeDlg!;
        var question = fmt.format_text_resource(TextResources.IDS_PERSONAL_TRADE_PERMIT, "Borg", "Tilda");
        CGameProcedure.MessageBoxPost(question, "", Q7UIDef.MB_YESNO);
        var yes = See(_client.Find("Btn_Yes"));
        CGameProcedure.MessageBoxClose(question);
        Agree(yes, () => Main.MiniMenuCommand25("Borg", UICmdListDef.CMD_TRADE), () => window.m_bVisible);

        var offers = window.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_PER_TRADE_MY, 0)!;
        _client.Drag(Main.m_pUIInventory.BagCell(CellOf(tilda, hers))!, offers);
        // The cell number is from his bag, the place from her window: if his piece lies in cell 4,
        // his pointer goes to where her cell 4 is. It is done when her client shows an offer from
        // him.
        Drag(PlaceOf(Main.m_pUIInventory.BagCell(CellOf(borg, his))!), PlaceOf(offers), () => window.m_pPerTradeOther[0] != null);
        Assert.Equal(his, window.m_pPerTradeOther[0]!.GetItemID());
        // His confirmation is read from the server before she gives hers, so the trade ends on her
        // click.
        Click(See(_client.Find("btn_trade_my")), () => World.Trades.SideOf(borg)!.HasConfirmed);
        _program!.Picture("borg-trade");
        _client.Click("btn_trade_my");
        Until(() => !trade.IsUnderWay);
        Assert.Equal((his, 0, 1), (Main.m_pUIInventory.Bag[CellOf(tilda, his)]!.GetItemID(), Bags.CountOf(borg.Character, his),
            Bags.CountOf(borg.Character, hers)));
        Pause();
    }

    private void JoinAndLeaveParty(Visitor borg)
    {
        var party = Main.m_pUIPartyOrForce;
        COffline2622PartyAccess.Show("");
        var yes = See(COffline2622PartyAccess.s_pInstance!.Find("btn_ok")!);
        COffline2622PartyAccess.s_pInstance.Close();
        // Her own client has to list him as a member; a yes that only the server knew would not
        // do.
        Agree(yes, () => Main.MiniMenuCommand25("Borg", UICmdListDef.CMD_PARTY), () => party.MemberInfoGetByID(borg.Id, out _) != null);
        Pause();
        _program!.Picture("borg-party");

        // Only a client that lists a party asks to leave it.
        Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_LEAVEPARTY]);
        Until(() => party.MemberCount() == 0);
    }

    // He answers in the window that her whisper has opened.
    private void Whisper()
    {
        _client.Say("@Borg Günaydın :e1:");
        var window = Assert.Single(COffline2622Whisper.s_Windows);
        var edit = See(window.m_pEdit!);
        // See took the look with the pointer on the box, so his pointer has to rest there before
        // the two can match.
        PointAt(edit.Place);
        Until(() => Shows(edit), "His window opens.");
        Pause(2); // a click at once would be for nobody: his window has come by itself
        screen.Do("click", "1");
        CatchUp();
        Write("Good morning");
        Until(() => window.m_Lines.Contains("Borg : Good morning"));
        Pause();
        _program!.Picture("borg-whisper");
    }
}
