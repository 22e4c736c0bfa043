/*
 * Fills lists beyond what their windows can show and moves them with drags on a phone client. The
 * tests enter the world on the shared _client, put content in from the server side or straight
 * into the window, and then read the visible rows, the text position or the bar. Most drag a list
 * to an end or hold it at a place; one only checks when a scroll bar appears. The client is
 * disposed after each test.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Lists that are longer than their windows, by finger.</summary>
public sealed class PhoneListTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient(ClientSetup.Phone).Start();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Timed_items_are_scrolled_to_the_last()
    {
        _client.EnterWorld();
        var items = _client.OnServer.Character.Items;
        // Bag slots 6 to 11 get rings for 60 to 110 hours. The window counts positions from one,
        // so they appear as Inventory 7 to Inventory 12.
        for (var slot = 6; slot < 12; slot++)
            items[ItemSlot.Bag + slot] = TimedItems.ForHours(new Item(BagPlay.ReedRing, 1, 1), 10 * slot);
        // The items were put straight into the server's character, so the player leaves and enters
        // again for the client to receive them.
        CGameProcedure.BeginReconnectToCharacterSelect25(0.1f);
        _client.UntilCharactersStand();
        _client.StartSelected();
        _client.UntilInWorld();
        _client.Until(() => COffline2622ItemList.s_pInstance != null);
        _client.Wait(1);
        _client.Picture("touch/timed");
        var (x, y) = WholeClient.Middle(_client.Shown("ItemInfo_1"));
        for (var swipe = 0; swipe < 3; swipe++)
            _client.Drag(x, y, x, y - 400);
        // The third row shows the sixth ring once the list is at its end; at the start, the first
        // row shows the first ring.
        Assert.Equal("Inventory 12", COffline2622ItemList.s_pInstance!.Str("str_pos_2")!.m_szString);
        _client.Picture("touch/timed-end");
        for (var swipe = 0; swipe < 3; swipe++)
            _client.Drag(x, y, x, y + 400);
        Assert.Equal("Inventory 7", COffline2622ItemList.s_pInstance.Str("str_pos_0")!.m_szString);
    }

    [Fact]
    public void The_participants_of_the_lottery_are_scrolled()
    {
        _client.EnterWorld();
        CUIMobilCekilis25.Open25();
        _client.Until(() => CUIMobilCekilis25.Oduller.Length > 0);
        CUIMobilCekilis25.Katilimcilar25([.. Enumerable.Range(1, 60).Select(number => $"Participant {number}")]);
        _client.Wait(0.2f);
        var text = _client.Shown("txt_katilimci").Rect!;
        var (before, (x, y)) = (text.Pos.Y, WholeClient.Middle(_client.Shown("lst_katilimci")));
        _client.Drag(x, y + 100, x, y - 200);
        _client.Picture("touch/participants");
        // A finger going up raises the text. Of the 300 pixels dragged, more than 100 units must
        // arrive.
        Assert.True(text.Pos.Y > before + 100, $"from {before} to {text.Pos.Y}");
    }

    [Fact]
    public void The_notices_stay_where_their_bar_was_dragged_to()
    {
        var notice = _client.EnterWorld().m_pUINotice;
        Notices.SendLines(_client.OnServer, string.Join('\n', Enumerable.Range(1, 40).Select(number => $"Notice {number}")));
        _client.Until(() => notice.m_bVisible);
        _client.Wait(0.7f);
        var (text, bar) = (_client.Shown("text_notice").Down<GuiText>()!, _client.Shown("scroll").Down<GuiScrollBar>()!);
        var (x, y) = WholeClient.Middle(bar.Knob!.Entity);
        _client.Drag(x, y, x, y + 100);
        var scrolled = text.Margins.Y;
        _client.Wait(0.5f);
        _client.Picture("touch/notices");
        // The top margin goes negative as the text moves up. Reading it again after half a second
        // shows that the text does not spring back.
        Assert.Equal((true, scrolled), (scrolled < -50, text.Margins.Y));
        // The bar's value is the share of the overflow that has been scrolled. With a box of 300,
        // a text of 700 and a margin of -200, it is -200 / (300 - 700) = 0.5.
        Assert.Equal(bar.Value, scrolled / (text.Entity.Rect!.Rect.Height - text.Preferred(text.Text, text.Entity.Rect.Rect.Width, float.PositiveInfinity).Y), 0.03f);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(1.3f, true)]
    public void The_notices_have_a_bar_when_large_letters_make_them_too_long(float textSize, bool isTooLong)
    {
        var notice = _client.EnterWorld().m_pUINotice;
        // The factor is set before the lines are sent, so they are laid out with it. Five lines
        // fit at 1 and overflow at 1.3.
        UiYaziStandardi.CarpanAyarla(textSize);
        Notices.SendLines(_client.OnServer, string.Join('\n', Enumerable.Range(1, 5).Select(static number => $"Notice {number}")));
        _client.Until(() => notice.m_bVisible);
        _client.Wait(0.7f);
        _client.Picture($"touch/notices-{textSize}");
        Assert.Equal(isTooLong, _client.Shows("scroll"));
    }

    [Fact]
    public void The_chat_commands_are_scrolled_to_the_last()
    {
        _client.EnterWorld();
        CUIGmHelp.Toggle();
        _client.Wait(1);
        _client.Picture("touch/commands");
        var (x, y) = WholeClient.Middle(_client.Shown("kod_cuigmhelp"));
        // Twenty swipes of 350 pixels make up to 7000 of travel; swipes past the end do no harm to
        // the check.
        for (var swipe = 0; swipe < 20; swipe++)
            _client.Drag(x, y + 150, x, y - 200);
        _client.Wait(0.5f);
        _client.Picture("touch/commands-end");
        // Blank lines at the end are trimmed, since the last piece of the split would otherwise be
        // empty and match no command.
        var last = Q7Lang.Plain(CUIGmHelp.ContentText()).TrimEnd().Split('\n')[^1];
        Assert.Contains(CUIQuenbyHelper25.StringsOf(CUIGmHelp.s_pInstance!), line => line.m_bVisible && Q7Lang.Plain(line.m_szString) == last);
    }
}
