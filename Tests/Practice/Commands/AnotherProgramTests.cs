/*
 * Checks what becomes of a mouse button that is down when the focus passes to another program. The
 * field starts the client and the constructor enters the world, so each test begins in play. Leave
 * presses a button if it is given one, turns away and only then releases. The tests come back
 * either by TurnTo alone, as with a key, or with a press in the same frame, as with a click into
 * the window.
 */
namespace Velquor.Tests.Practice;

/// <summary>The player turns to another program while he holds a button of the mouse, lets it go there, and comes back.</summary>
public sealed class AnotherProgramTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient(new ClientSetup()).Start();
    private readonly CGameProcMain _main;

    public AnotherProgramTests() => _main = _client.EnterWorld();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_click_that_brings_him_back_counts()
    {
        _client.Point(600, 300);
        Leave(WholeClient.LeftButton);
        Assert.False(_main.m_bWorldDrag25);
        _client.Point(_client.Find("btn_06"));
        // The focus and the press have to arrive in one frame, as they do when a click brings the
        // window to the front. The release comes later and completes the click on the button.
        _client.InOneFrame(() =>
        {
            _client.TurnTo(game: true);
            _client.Press();
        });
        _client.Release();
        Assert.True(_main.m_pUIInventory.m_bVisible);
    }

    [Fact]
    public void What_he_held_is_neither_clicked_nor_carried_on()
    {
        _client.Point(_client.Find("btn_06"));
        Leave(WholeClient.LeftButton);
        _client.TurnTo(game: true);
        _client.Step(5);
        Assert.False(_main.m_pUIInventory.m_bVisible);

        var bar = _main.m_pUIHotKeyDlg;
        var icon = bar.m_Children.OfType<CQ7UIIcon>().First(static icon => icon.m_bVisible);
        var place = icon.m_rcRegion;
        _client.Point(icon);
        _client.Press();
        _client.Point(600, 300);
        // The icon must really have left its place, or finding it there at the end would prove
        // nothing.
        Assert.NotEqual(place, icon.m_rcRegion);
        // The icon is already held, so Leave gets no button: it presses nothing and releases the
        // left one.
        Leave();
        _client.TurnTo(game: true);
        _client.Step(5);
        Assert.Equal((place, true), (icon.m_rcRegion, bar.m_Children.Contains(icon)));
    }

    [Fact]
    public void The_view_stays_as_it_was()
    {
        var yaw = CGameProcedure.s_pEng!.m_fRotYawVPGod;
        _client.Point(600, 300);
        Leave(WholeClient.RightButton);
        _client.Point(-50, 300); // over the other program, while a key brings him back
        _client.TurnTo(game: true);
        _client.Step(5);
        Assert.Equal(yaw, CGameProcedure.s_pEng.m_fRotYawVPGod);

        _client.Point(600, 300);
        Leave(WholeClient.RightButton);
        // The pointer moves by 300 points while the game is in the background. The press that
        // brings the player back must not turn the view by that distance, which is checked while
        // the button is still down.
        _client.Point(300, 300);
        _client.InOneFrame(() =>
        {
            _client.TurnTo(game: true);
            _client.Press(WholeClient.RightButton);
        });
        Assert.Equal(yaw, CGameProcedure.s_pEng.m_fRotYawVPGod);
        _client.Release(WholeClient.RightButton);
    }

    private void Leave(int? button = null)
    {
        if (button is { } pressed)
            _client.Press(pressed);
        _client.TurnTo(game: false);
        // The release follows the loss of focus, so the game has to let go of the button by
        // itself.
        _client.Release(button ?? WholeClient.LeftButton);
    }
}
