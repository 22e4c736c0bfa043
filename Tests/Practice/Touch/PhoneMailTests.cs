/*
 * Puts nine letters with gifts into the mailbox and scrolls, stops, reads and empties them by
 * touch. OpenMail stores the letters on the server and opens the window through the menu; the
 * tests call it first. Scrolling is judged by the list's offset Kayma, by the index of its first
 * row and by the subjects shown, while Emptied counts on the server the letters whose gift is
 * gone. Several tests time their touch to a list that is still moving, so the order of pressing,
 * waiting and releasing matters.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>Letters by finger: scrolled, read and emptied.</summary>
public sealed class PhoneMailTests : IDisposable
{
    /// <summary>
    /// Row is the height of one letter in the units of Kayma. Four rows fit whole, so the furthest
    /// first row is 9 - 4 = 5.
    /// </summary>
    private const int Letters = 9, Row = 120;
    private const string NoFriends = "You have no friends on your list yet. Write the name yourself.";

    private readonly BagPlay _play = new(ClientSetup.Phone);

    private WholeClient Client => _play.Client;

    private CUIMailBox25 Box => _play.Main.m_pUIMailBox25!;

    private CUIMailRead25 Open => _play.Main.m_pUIMailRead25!;

    private MobilPostaKaydir List => Client.Shown("group_receive_item").Up<UiWindow>()!.Entity.Get<MobilPostaKaydir>()!;

    private int Emptied => _play.OnServer.Character.Letters.Count(letter => letter.Item == null);

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Letters_scroll_to_both_ends_and_none_opens_by_it()
    {
        OpenMail();
        // Another letter: the list will show it, and no notice covers that.
        Client.Hear(PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(6).U8(1).U8(1));
        Assert.False(_play.Main.m_pUIMailAlarm25!.m_bVisible);
        Client.Until(() => Box.m_Letters.Count == Letters);
        Client.Picture("touch/mail");
        var (x, y) = WholeClient.Middle(Client.Shown("group_mail02"));

        // Held in between, the list shows parts of five letters.
        Client.Point(x, y);
        Client.Press();
        Client.Point(x, y - 60);
        Client.Point(x, y - 190);
        Client.Picture("touch/mail-between");
        // The finger has gone up 190, so the offset lies between one row and two, 120 to 240, and
        // the first row in view is letter 1, counted from 0.
        Assert.InRange(List.Kayma, Row, 2 * Row);
        Assert.Equal(1, Box.MobilBas25);
        // Resting before the release takes the speed out of the finger. The list then settles on a
        // whole row, where the remainder is 0.
        Client.Wait(0.5f);
        Client.Release();
        Client.Wait(1);
        Assert.Equal(0, List.Kayma % Row);

        for (var swipe = 0; swipe < 3; swipe++)
            Client.Drag(x, y, x, y - 300);
        Client.Wait(2);
        // With 5 as the first row, the fourth row holds index 8, which is the letter of Day 9.
        Assert.Equal((Letters - 4, "Day 9"), (Box.MobilBas25, Subject("group_mail03")));
        Client.Picture("touch/mail-end");
        for (var swipe = 0; swipe < 3; swipe++)
            Client.Drag(x, y, x, y + 300);
        Client.Wait(2);
        Assert.Equal((0f, 0, "Day 1"), (List.Kayma, Box.MobilBas25, Subject("group_mail00")));
        Assert.False(Open.m_bVisible);

        // The bar leads to any place at once.
        var bar = Client.Shown("mobil_posta_kaydir");
        var (left, middle) = WholeClient.Middle(bar);
        Client.Drag(left, middle - 100, left, middle + 400);
        Client.Wait(1);
        // The drag goes well past the bar's end, yet the first row stops at the last possible one.
        Assert.Equal(Letters - 4, Box.MobilBas25);
    }

    [Fact]
    public void The_touch_that_stops_the_letters_takes_nothing_out_of_them()
    {
        OpenMail();
        var (x, y) = WholeClient.Middle(Client.Shown("group_mail02"));
        Client.Drag(x, y, x, y - 200);
        var (takeX, takeY) = WholeClient.Middle(Client.Shown("btn_al_1"));
        Client.Point(takeX, takeY);
        // Waits for the moment when the moving list is within 5 units of a whole row and a button
        // lies under the finger: the touch then could easily be taken for a press of it.
        Client.Until(() => List.Kayma % Row is < 5 or > Row - 5 && GuiEvents.Current!.Top(VirtualScreen.ClientToScreen(takeX, takeY))?.Up<GuiButton>() != null);
        Client.Press();
        var before = List.Kayma;
        Client.Release();
        Client.Wait(2);
        Assert.Equal(0, Emptied);
        // After the release the list may settle on a row near the place where it was stopped, but
        // must not travel on.
        Assert.Equal(before, List.Kayma, Row / 2f);
        // The same button works once the list is at rest, so the earlier touch did not fail for
        // want of a gift.
        Client.Tap("btn_al_1");
        Client.Until(() => Emptied == 1);
    }

    [Fact]
    public void A_touch_while_the_letters_come_to_rest_is_for_the_one_that_was_seen()
    {
        OpenMail();
        var (x, y) = WholeClient.Middle(Client.Shown("group_mail02"));
        Client.Point(x, y);
        Client.Press();
        // Eleven small moves bring the list to about 110, just short of the next row at 120, and
        // the pause that follows takes away the speed.
        for (var way = 10; way <= 110; way += 10)
            Client.Point(x, y - way);
        Client.Wait(0.5f);
        var held = List.Kayma;
        Client.Release();
        Assert.InRange(List.Kayma, held, Row); // nothing throws it
        // Picks the slow end of the movement: not yet at the row, but no longer counted as
        // gliding, so a touch here is meant for a letter.
        Client.Until(() => List.Kayma < Row && !List.Glides(Client.Shown("group_mail02")));
        var (takeX, takeY) = WholeClient.Middle(Client.Shown("btn_al_2"));
        var seen = Subject("group_mail02");
        // Pointing and pressing share one frame, so the list cannot move on between them.
        Client.InOneFrame(() =>
        {
            Client.Point(takeX, takeY);
            Client.Press();
        });
        Client.Wait(0.3f);
        Client.Release();
        Client.Until(() => Emptied == 1);
        // The server's only emptied letter must be the one whose subject was on that row before
        // the touch.
        Assert.Equal(seen, _play.OnServer.Character.Letters.Single(letter => letter.Item == null).Subject);
    }

    [Fact]
    public void A_letter_with_five_items_is_read_and_taken_and_the_rest_at_once()
    {
        OpenMail();
        Client.Tap(Client.Shown("group_mail00").Child("area_mail")!);
        Client.Until(() => Open is { m_bVisible: true, m_Letter25.Text: not null });
        Client.Wait(0.5f);
        Client.Picture("touch/letter");
        Client.Click(COfflineUI.Find(Open, "btn_receive_item")!);
        Client.Until(() => _play.OnServer.Character.Letters[0].Item == null);
        _play.Settle();
        // The slot begins with 10 of the broth and the letter adds 5.
        Assert.Equal(15, _play.At(ItemSlot.Bag)!.iCount);
        Client.Click(COfflineUI.Find(Open, "btn_close")!);

        Client.Tap("btn_al_1");
        Client.Until(() => Emptied == 2);
        _play.Settle();
        Client.Tap("btn_hepsini_al");
        Client.Until(() => Emptied == Letters);
        _play.Settle();
        // All nine letters together give 10 + 5 * 9 = 55, so no gift was lost or given twice.
        Assert.Equal(10 + 5 * Letters, _play.At(ItemSlot.Bag)!.iCount);
        Client.Picture("touch/mail-emptied");
        Assert.Equal("Read", Client.Shown("btn_al_0").Down<GuiText>()!.Text);
        Client.Tap("btn_hepsini_al");
        Assert.Equal(["No gifts to collect."], Client.Notices); // the letters hide the line

        Client.Tap("btn_mailsend");
        Client.Tap("btn_address_list");
        Client.Picture("touch/mail-no-friends");
        Assert.Equal((NoFriends, false), (Client.Notices.Last(), _play.Main.m_pUIMailList25!.m_bVisible));
    }

    private string Subject(string row) => Client.Shown(row).Child("str_subject")!.Get<GuiText>()!.Text;

    private void OpenMail()
    {
        Client.Until(() => _play.Main.m_iMailUnread25 == 0); // the count of the entry would tell of the new ones, in a window before the list
        // The letters go straight into the server's character, numbered 1 to 9, with the number in
        // the subject so that a row can be recognised.
        _play.OnServer.Character.Letters.AddRange(Enumerable.Range(1, Letters).Select(day =>
            new Letter("Osric", $"Day {day}", "Rain again, and the eels like it.", _play.World.Date) { Id = (uint)day, Item = new Item(BagPlay.Broth, 5, 1) }));
        Client.Tap("btn_menu");
        Client.Step(2);
        Client.Tap("btn_m_hediyeler");
        Client.Until(() => Box.m_Letters.Count == Letters);
        Client.Wait(0.5f);
    }
}
