/*
 * Runs CGameProcMain against a started TestClient and checks where its windows are placed, how
 * they are let go of, how files are asked for ahead and which music a zone gets. OwnLayouts picks
 * the row of the UI table that belongs to the player's nation, and Layout registers a layout of a
 * given size under a file name; both have to run before InitUI, which reads them. The procedure is
 * reached through a static field, so the tests rely on the client that the field initializer
 * starts and Dispose ends.
 */
namespace Velquor.Tests.Core;

/// <summary>The main procedure without a world: its windows and the steps of its start.</summary>
public sealed class MainProcedureTests : IDisposable
{
    private readonly TestClient _client = new TestClient().Start();

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// Throws when released, to show that one failing window does not keep the others from being
    /// let go of.
    /// </summary>
    private sealed class Stubborn : CQ7UIBase
    {
        public override void Release() => throw new InvalidOperationException("stuck");
    }

    [Fact]
    public void Windows_are_placed_by_the_screen_and_by_those_before_them()
    {
        var row = OwnLayouts();
        row.szCmd = Layout("cmd", 400, 40);
        row.szChat = Layout("chat", 300, 150);
        row.szMsgOutput = Layout("info", 200, 150);
        // No layout is registered under this name, so InitUI has to get past a file that cannot be
        // loaded and still place the other windows.
        row.szUiReTargetFramebar = "gone.uif";
        row.szTargetBar = Layout("target", 100, 20);
        row.szWareHouse = Layout("store", 250, 400);
        Main.InitUI();

        var (width, height) = ((int)CQ7Base.s_CameraData.vp.Width, (int)CQ7Base.s_CameraData.vp.Height);
        // The chat ends where the taskbar begins, so its top is that line less its own height of
        // 150. The message window stands to its right, at x = 300, the chat's width.
        var chatTop = height - CGameProcMain.TASKBAR_TOP25 - 150;
        Assert.Equal(new _POINT((width - 400) / 2, height - 40), Main.m_pUICmd.GetPos());
        Assert.Equal((new _POINT(0, chatTop), new _POINT(300, chatTop)), (Main.m_pUIChatDlg.GetPos(), Main.m_pUIMsgDlg.GetPos()));
        Assert.Equal((new _POINT((width - 100) / 2, 0), false), (Main.m_pUITargetBar.GetPos(), Main.m_pUITargetBar.m_bVisible));
        Assert.Equal((new _POINT(width - 250, 10), 0xA0u), (Main.m_pUIClanWare25.GetPos(), Main.m_pUIClanWare25.m_dwStyle));
        Assert.Equal((null, false), (Main.m_pUIVipWare25.m_pParent, Main.m_pUIVipWare25.m_bVisible));
        Assert.Equal((null, null), (Main.m_pUIStoreSelect25, Main.m_pUISiegeRank25));
        Assert.NotNull(Main.m_pUIBuyStoreFind25);
    }

    [Fact]
    public void The_windows_of_one_entry_are_let_go_of_even_if_one_of_them_fails()
    {
        using var log = new LogLines();
        OwnLayouts();
        Main.InitUI();
        // A layout that cannot be loaded gives null and leaves nothing in the list of windows to
        // release.
        Assert.Null(Main.OfflineLoadWindowB<CUIRingUpgrade>("gone.uif", 800, 600, 0));
        Assert.Empty(Main.m_OfflineWindows25);
        Main.Track25(new Stubborn());
        var ring = Main.m_pUIRingUpgrade = Main.OfflineLoadWindowB<CUIRingUpgrade>(Layout("ring", 200, 100), 800, 600, 0)!;
        // Centred in the 800 by 600 passed in: (800 - 200) / 2 = 300 and (600 - 100) / 2 = 250.
        Assert.Equal((new _POINT(300, 250), false), (ring.GetPos(), ring.m_bVisible));
        var taskbar = Main.m_pUITaskbar25!;

        Main.ReleaseUIs25();
        Assert.Equal((null, null, null, null), (Main.m_pUIRingUpgrade, ring.m_pParent, Main.m_pUITaskbar25, taskbar.m_pParent));
        Assert.NotNull(Main.m_pUIVipWare25);
        Assert.Single(log, line => line.Contains("birakilamadi: stuck"));
    }

    [Fact]
    public void A_full_preload_asks_the_host_for_files_ahead()
    {
        var asked = new List<int>();
        GameProcMainDef.s_pfnFindFiles = (_, _) => [.. Enumerable.Range(0, 100).Select(number => $"{number}.dxt")];
        CGameProcMain.HostPrefetchFiles25 = (_, _, first, _) => asked.Add(first);
        CGameProcMain.s_bPreloadAll25 = true;

        const int textures = 3;
        // A step may take several calls; the loop repeats it until InitStepped25 itself moves the
        // step number on.
        for (Main.m_iInitStep25 = textures; Main.m_iInitStep25 == textures;)
            Assert.False(Main.InitStepped25());
        // The 100 names go out 48 at a time: from 0, from 48, and the last 4 from 96.
        Assert.Equal([0, 48, 96], asked);
    }

    /// <summary>
    /// A zero, or uint.MaxValue for the town, means the zone names no music. The battle then falls
    /// back to 20002 for Dorvask and 20003 for the other nation, the town to 20000 for both.
    /// </summary>
    [Theory]
    [InlineData(true, 0u, 0u, 20002, 20000)]
    [InlineData(false, 0u, uint.MaxValue, 20003, 20000)]
    [InlineData(true, 7u, 8u, 9, 10)]
    [InlineData(false, 7u, 8u, 7, 8)]
    public void Each_nation_has_its_music_in_a_zone(bool isDorvask, uint battle, uint town, int expectedBattle, int expectedTown)
    {
        // Fields 2 and 3 hold one nation's battle and town music, 4 and 5 those of Dorvask: with 7
        // and 8 given, Dorvask gets 9 and 10.
        var zone = new __TABLE_ZONE { iIdk2 = battle, iIdk3 = town, iIdk4 = battle > 0 ? battle + 2 : 0, iIdk5 = battle > 0 ? town + 2 : 0 };
        Assert.Equal((expectedBattle, expectedTown), CGameProcMain.ZoneBgmIDs25(zone, isDorvask));
    }

    /// <summary>
    /// Sets the nation as well as finding its row, since InitUI goes by the player's nation. What a
    /// test writes into the returned row is what InitUI sees.
    /// </summary>
    private static __TABLE_UI_RESRC OwnLayouts()
    {
        CGameBase.s_pPlayer!.m_InfoBase.eNation = GameDef.NATION_DORVASK;
        return CGameBase.s_pTbl_UI.Find((uint)GameDef.NATION_DORVASK)!;
    }

    private string Layout(string name, int width, int height)
    {
        _client.Layout(name + ".uif", new UifNode { Region = new _RECT(0, 0, width, height) });
        return name + ".uif";
    }
}
