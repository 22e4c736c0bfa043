/*
 * Checks that window places, numbers and skill cells are kept for each character and read back
 * under their key. A shared window is moved and written with UIPostData_Write, then Restored
 * displaces it and reads it again, so a match can only come from the store. One test goes through
 * the stages and a restart to show that leaving the main stage does the saving.
 */
namespace Velquor.Tests.Core;

public sealed class PlayerSettingsTests : IDisposable
{
    private readonly TestClient _client = new TestClient().Start();
    private readonly CQ7UIBase _window = TestClient.Open(new CQ7UIBase());

    /// <summary>
    /// The account holds path and ini characters and the server a non-ASCII letter, so keys built
    /// from these names are tried with awkward input.
    /// </summary>
    public PlayerSettingsTests()
    {
        (CGameProcedure.s_szAccount, CGameProcedure.s_szServer) = (@"..\ada]=", "Şehir");
        _window.SetRegion(new _RECT(0, 0, 200, 100));
    }

    public void Dispose() => _client.Dispose();

    private (int X, int Y, bool Visible) Restored(string key)
    {
        _window.SetPos(1, 1);
        CGameProcedure.UIPostData_Read(key, _window, 30, 40);
        return (_window.m_rcRegion.left, _window.m_rcRegion.top, _window.m_bVisible);
    }

    /// <summary>
    /// The screen is 1024 wide and the window 200, so 2000 is pulled back to 824, and -50 up to 0.
    /// A stored place of 0, 0 counts as none and gives the default of 30, 40.
    /// </summary>
    [Theory]
    [InlineData(300, 400, 300, 400)]
    [InlineData(0, 0, 30, 40)]
    [InlineData(2000, -50, 824, 0)]
    public void A_window_comes_back_where_it_was_but_always_on_the_screen(int x, int y, int expectedX, int expectedY)
    {
        _window.SetPos(x, y);
        _window.SetVisible(false);
        CGameProcedure.UIPostData_Write("Wnd_Chat", _window);
        Assert.Equal((expectedX, expectedY, false), Restored("wnd_chat"));
        // Another character has no record yet: the default place comes back, and the hidden window
        // is made visible.
        CGameProcedure.s_iChrSelectIndex = 1;
        Assert.Equal((30, 40, true), Restored("Wnd_Chat"));
    }

    [Fact]
    public void The_places_of_the_games_windows_outlive_a_restart()
    {
        var chat = _client.Show(CGameProcedure.s_pProcMain!).m_pUIChatDlg;
        // The stage switch has to be finished before the window is moved, or the start of the
        // stage could still place it.
        while (CGameProcedure.s_pProcPrev != CGameProcedure.s_pProcMain)
            CHaldrethMain.Tick();
        chat.SetRegion(new _RECT(50, 60, 250, 160));
        CGameBase.s_pPlayer!.m_bRunning = CGameProcedure.s_pProcMain!.HasPlayerSettings = true;
        _client.Show(CGameProcedure.s_pProcCharacterSelect!);
        // Both are changed only after the stage was left, so the values found later must have been
        // written at that moment.
        chat.Release();
        CGameBase.s_pPlayer.m_bRunning = false;
        var key = CGameProcedure.GetStrRegKeySetting();
        _client.Restart();

        var kept = CGameProcedure.HostRegQueryValue!;
        // The running flag is stored as a 32-bit 1, lowest byte first.
        Assert.Equal([1, 0, 0, 0], kept(key, "UserRun"));
        var place = new __WndInfo();
        CGameProcedure.WndInfoFromBytes(kept(key, "Wnd_Chat"), place);
        Assert.Equal(("Wnd_Chat", true, new _POINT(50, 60)), (place.szName, place.bVisible, place.ptPosition));
    }

    [Fact]
    public void Numbers_and_skill_cells_are_remembered()
    {
        var number = 7;
        // A missing entry answers false and leaves the variable as it was, so callers can put
        // their default in first.
        Assert.False(CGameProcedure.RegGetSetting("Number", ref number));
        Assert.Equal(7, number);
        CGameProcedure.RegPutSetting("Cell", new CHotkeyData(1, 2, -3));
        var cell = new CHotkeyData();
        Assert.True(CGameProcedure.RegGetSetting("cell", cell));
        Assert.Equal((1, 2, -3), (cell.row, cell.column, cell.iID));
        Assert.False(CGameProcedure.RegGetSetting("Cell", ref number)); // too long for a number
    }
}
