/*
 * Checks which cursor picture shows, and where, as the game sets, locks and restores cursors.
 * Start gives the client a layout of eight pictures and sends drawing to a list; Shown renders the
 * cursor and reports the last digit of the picture's id with its left edge. The cursor and its
 * lock are static state of the game, so a test calls Start before it touches them.
 */
using static Velquor.Core.CGameProcedure;

namespace Velquor.Tests.Core;

public sealed class GameCursorTests : IDisposable
{
    private readonly TestClient _client = new();
    private readonly UiDrawList _drawn = new(16, 4);

    public void Dispose() => _client.Dispose();

    private void Start()
    {
        // Has to be in place before the client starts, because the cursor has its pictures right
        // after that.
        _client.Layout(@"ui\cursor.uif", new UifNode
        {
            Children = [.. Enumerable.Range(0, 8).Select(kind => new UifNode { Type = UiNodeType.Image, Id = $"Image_Cursor0{kind}" })],
        });
        _client.Start();
        foreach (var child in s_pGameCursor!.m_Children)
            ((CQ7UIImage)child).m_bFlat25 = true; // drawn without a texture
        UiDraw.Sink = _drawn;
    }

    // The id of the picture that is drawn, and where
    private string Shown()
    {
        UiDraw.EndFrame(); // what was drawn before
        s_pGameCursor!.Tick();
        s_pGameCursor.Render();
        // Brings the cursor's operations to the front list, which is read next.
        UiDraw.EndFrame();
        return string.Join(", ", _drawn.Front[.._drawn.FrontCount].Select(op => op.Owner).OfType<CQ7UIImage>()
            .Select(image => $"{image.m_szID[^1]} at {image.m_rcRegion.left}"));
    }

    [Fact]
    public void A_locked_cursor_stays_until_it_is_restored()
    {
        Start();
        _client.Pointer = new _POINT(70, 50);
        // The pointer was moved after the start, and the input learns of it in its tick.
        s_pLocalInput!.Tick();
        Assert.Equal("3 at 70", Shown());
        SetGameCursor(s_hCursorPreRepair, true);
        // Has no effect, as it asks for no lock while another holds; the later call that does ask
        // for one takes over.
        SetGameCursor(s_hCursorClick, false);
        Assert.Equal("5 at 70", Shown());
        SetGameCursor(s_hCursorNowRepair, true);
        Assert.Equal("6 at 70", Shown());
        RestoreGameCursor();
        Assert.Equal("3 at 70", Shown());
        SetGameCursor(null, false);
        Assert.Equal("", Shown());
    }

    [Fact]
    public void A_lock_ends_with_the_procedure_that_has_it()
    {
        Start();
        var procedure = new CGameProcedure();
        _client.Show(procedure);
        CHaldrethMain.Tick();
        var usual = Shown();
        SetGameCursor(s_hCursorPreRepair, true);
        Assert.Equal("5 at 10", Shown());
        procedure.Release();
        Assert.Equal(usual, Shown());

        SetGameCursor(s_hCursorAttack, false);
        // With no lock to end, Release leaves the attack picture, 0, as it is.
        procedure.Release(); // which had none
        Assert.Equal("0 at 10", Shown());
    }

    [Fact]
    public void Buttons_show_in_the_cursor_of_the_players_nation()
    {
        Start();
        _client.Show(new CGameProcedure());
        // The nation decides the pictures: 1 at rest and 2 with the button down, where the first
        // test sees 3 at rest.
        CGameBase.s_pPlayer!.m_InfoBase.eNation = GameDef.NATION_VANTIEL;
        _client.Buttons.Add(CLocalInput.VK_LBUTTON);
        CHaldrethMain.Tick();
        Assert.Equal("2 at 10", Shown());
        _client.Buttons.Clear();
        CHaldrethMain.Tick();
        Assert.Equal("1 at 10", Shown());
        CGameCursor.Hidden25 = true;
        Assert.Equal("", Shown());
    }

    [Fact]
    public void While_another_program_is_in_front_only_the_systems_cursor_shows()
    {
        Start();
        CHaldrethMain.OnActivate(CHaldrethMain.WA_INACTIVE);
        Assert.Equal("", Shown());
        CHaldrethMain.OnActivate(CHaldrethMain.WA_ACTIVE);
        Assert.NotEqual("", Shown());
    }

    [Fact]
    public void Where_the_game_has_none_the_systems_cursor_follows_the_same_rules()
    {
        Start();
        s_pGameCursor!.Dispose();
        // With no cursor object left, the same calls act on the Win32 cursor.
        s_pGameCursor = null;
        SetGameCursor(s_hCursorNormal, false);
        SetGameCursor(s_hCursorNowRepair, true);
        SetGameCursor(s_hCursorClick, false);
        // The click cursor was refused because of the lock, so the handle is still 6, the number
        // of the repair picture above.
        Assert.Equal("HCURSOR(6)", Win32Cursor.GetCursor()!.ToString());
        RestoreGameCursor();
        Assert.Equal(s_hCursorNormal, Win32Cursor.GetCursor());
    }
}
