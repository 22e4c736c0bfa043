using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

// Borg as Tilda's countryman. Both screens have one size, so her windows show where his controls are.
public sealed partial class TwoClientsTests
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Fact]
    public void They_trade_form_a_party_and_whisper()
    {
        var borg = EnterWithProgram(GameDef.NATION_VANTIEL, race: 12, job: 201);
        _client.EnterWorld();
        var tilda = _client.OnServer;
        Assert.True(World.Bags.Give(tilda, Axe) && World.Bags.Give(borg, Staff));
        World.Travel.Send(borg, tilda.Zone, tilda.Place with { X = tilda.Place.X + 2 });
        Until(() => CGameBase.s_pOPMgr!.UPCGetByID(borg.Id, true)?.Distance(Me.Position()) < 3);

        // Only a client that has got the axe can offer it again.
        Swap(borg, hers: Axe, his: Staff);
        Swap(borg, hers: Staff, his: Axe);
        JoinAndLeaveParty(borg);
        Whisper();
        Assert.DoesNotContain("Error:", _program!.Output);
    }

    private static int CellOf(Visitor player, uint item) =>
        Enumerable.Range(0, Bags.Slots).Single(cell => Bags.At(player.Character, cell)?.Number == item);

    private void Swap(Visitor borg, uint hers, uint his)
    {
        var (tilda, trade) = (_client.OnServer, Main.m_pSubProcPerTrade);
        var window = trade.m_pUIPerTradeDlg!;
        var question = fmt.format_text_resource(TextResources.IDS_PERSONAL_TRADE_PERMIT, "Borg", "Tilda");
        CGameProcedure.MessageBoxPost(question, "", Q7UIDef.MB_YESNO);
        PointBothAt(_client.Find("Btn_Yes"));
        CGameProcedure.MessageBoxClose(question);
        Main.MiniMenuCommand25("Borg", UICmdListDef.CMD_TRADE);
        Repeat("click 1", () => window.m_bVisible);

        var offers = window.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_PER_TRADE_MY, 0)!;
        _client.Drag(Main.m_pUIInventory.BagCell(CellOf(tilda, hers))!, offers);
        Until(() => window.m_pPerTradeOther[0] != null || DragInProgram(Main.m_pUIInventory.BagCell(CellOf(borg, his))!, offers));
        Assert.Equal(his, window.m_pPerTradeOther[0]!.GetItemID());
        PointBothAt(_client.Find("btn_trade_my"));
        Repeat("click 1", () => World.Trades.SideOf(borg)!.HasConfirmed);
        _program!.Picture("borg-trade");
        _client.Click("btn_trade_my");
        Until(() => !trade.IsUnderWay);
        Assert.Equal((his, 0, 1), (Main.m_pUIInventory.Bag[CellOf(tilda, his)]!.GetItemID(), Bags.CountOf(borg.Character, his),
            Bags.CountOf(borg.Character, hers)));
        Pause();
    }

    // Always false: it is tried until it has had its effect.
    private bool DragInProgram(CQ7UIBase from, CQ7UIBase to)
    {
        foreach (var (control, action) in new[] { (from, "mousedown"), (to, "mouseup") })
        {
            PointBothAt(control);
            Pause();
            screen.Do(action, "1");
            Pause();
        }
        return false;
    }

    private void JoinAndLeaveParty(Visitor borg)
    {
        var party = Main.m_pUIPartyOrForce;
        COffline2622PartyAccess.Show("");
        PointBothAt(COffline2622PartyAccess.s_pInstance!.Find("btn_ok")!);
        COffline2622PartyAccess.s_pInstance.Close();
        Main.MiniMenuCommand25("Borg", UICmdListDef.CMD_PARTY);
        Repeat("click 1", () => party.MemberInfoGetByID(borg.Id, out _) != null);
        Pause();
        _program!.Picture("borg-party");

        // Only a client that lists a party asks to leave it.
        screen.Do("key", "Return");
        TypeInProgram("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_LEAVEPARTY]);
        Until(() => party.MemberCount() == 0);
    }

    // He answers in the window that her whisper has opened.
    private void Whisper()
    {
        _client.Say("@Borg Günaydın :e1:");
        var window = Assert.Single(COffline2622Whisper.s_Windows);
        PointBothAt(window.m_pEdit!);
        Pause();
        Pause();
        screen.Do("click", "1");
        TypeInProgram("Good morning");
        Until(() => window.m_Lines.Contains("Borg : Good morning"));
        Pause();
        _program!.Picture("borg-whisper");
    }

    private void TypeInProgram(string line)
    {
        Pause();
        screen.Do("type", line);
        Pause();
        screen.Do("key", "Return");
    }
}
