/*
 * Tests the crafting window and its recipe book, first without the byte channel, then with a
 * workshop behind it, and last with a channel that merely records the request. Materials go in by
 * clicks on the client's bag, and a stack is followed by a prompt for its count. Combine then
 * sends them all in one request. The channel is a static hook, so it has to be set before the
 * request that needs it.
 */
using System.Text;
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;
using static Velquor.Tests.Practice.CraftingPlay;

namespace Velquor.Tests.Practice;

public sealed class CraftingTests : IDisposable
{
    private readonly BagPlay _play = new();

    private WholeClient Client => _play.Client;

    private static COffline2622Combinate Window => COffline2622Combinate.s_pInstance!;

    private static COffline2622CombineBook Book => COffline2622CombineBook.s_pInstance!;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Without_the_byte_channel_both_windows_say_so()
    {
        _play.Give(Claw);
        Open(7);
        // With nothing placed the materials are asked for, although there is no connection either:
        // the window checks its contents before it tries to send.
        Client.Click(Combine);
        Assert.Equal("Put the materials of a combination first.", _play.LastLine);
        Put(Claw);
        Client.Click(Combine);
        Client.Click("btn_method");
        // One line from Combine and one from the button of the book. The book opens even so, with
        // a single empty page.
        Assert.Equal(["Not connected.", "Not connected."], Client.InfoLines[^2..]);
        Assert.Equal("1/1", Book.TextOf("text_page"));
        Window.Close();
        Assert.False(Book.m_bVisible);
    }

    [Fact]
    public void With_it_the_book_lists_the_recipes_and_the_tinker_makes_them()
    {
        _play.Give(Claw, Broth, Broth, Iron);
        var broths = _play.CountOf(Broth);
        _play.PlugByteChannel();
        // A real tinker is needed here, because the recipes belong to a craftsman.
        Open((uint)Client.StandBefore(Tinker).IDNumber());
        Client.Click("btn_method");
        Assert.Equal(("1/2", "Eel Broth (100%)\nNettle Broth x2, Crab Claw"), (Book.TextOf("text_page"), Book.TextOf("text_name0")));
        Client.Picture("crafting/book");
        Client.Click(Book.Control("btn_next"));
        // The second click must not go past the last page, which has one recipe and so no second
        // name.
        Client.Click(Book.Control("btn_next"));
        Assert.Equal(("2/2", ""), (Book.TextOf("text_page"), Book.TextOf("text_name1")));
        Client.Click(Book.Control("btn_close"));

        Put(Claw);
        Put(Iron);
        Client.Click(Combine);
        Assert.Equal("These materials do not make a combination of this craftsman.", _play.LastLine);
        // Iron was placed second, after the claw, and lies in material cell 1. It is fetched now
        // because the prompt for the broths will cover it.
        var iron = Window.Control("area_m_1");
        Put(Broth);
        Client.Click(iron); // the question lies over it
        // The click has to be caught by the prompt: the iron's icon is still in its cell, and not
        // highlighted. After the count is given, the same click takes the iron out, leaving claw
        // and two broths, which is the recipe.
        Assert.Contains(Window.m_Children, child => child is CQ7UIIcon && child.m_rcRegion == iron.m_rcRegion && (child.m_dwStyle & Q7UIDef.UISTYLE_ICON_HIGHLIGHT) == 0);
        Client.Picture("crafting/count");
        Count("2");
        Client.Click(iron);
        Client.Picture("crafting/materials");
        Client.Click(Combine);
        _play.UntilLine("The combination succeeded: Eel Broth"); // the bag's own line may follow it at any time
        _play.Settle();
        Assert.Equal((0, broths - 2, 1), (_play.CountOf(Claw), _play.CountOf(Broth), _play.CountOf(EelBroth)));
        Client.Wait(0.6f);
        Assert.True(Window.IsBagCurrent());
        Client.Picture("crafting/product");
    }

    [Fact]
    public void The_request_has_each_slot_once_with_a_valid_count()
    {
        _play.World.Bags.Give(_play.OnServer, Iron, 20);
        _play.Give(Sword, COffline2622Combinate.ITEM_SHADOW_PIECE);
        var sent = "";
        COffline2622Seal.HostRaw = body => sent = Convert.ToHexString(body);
        Open(7);
        Put(Iron);
        // One more than the 20 held, none at all, and no number.
        foreach (var wrong in (string[])["21", "0", "abc"])
        {
            // Puts another line last, so that the message found afterwards cannot be the one from
            // the round before.
            _play.Main.MsgOutput("-", 0);
            Count(wrong);
            Assert.Equal("Enter a valid count.", _play.LastLine);
        }
        Count("20");
        // Sword and iron are clicked again though they are placed already, and the request must
        // still name each slot once.
        Array.ForEach([Sword, Sword, Iron, COffline2622Combinate.ITEM_SHADOW_PIECE], Put);
        Client.Click(Combine);
        var slots = $"{_play.PositionOf(COffline2622Combinate.ITEM_SHADOW_PIECE):X2}02{_play.PositionOf(Iron):X2}{_play.PositionOf(Sword):X2}";
        // After the first byte comes the number 7 given to Open, low byte first. The text at the
        // end has nine digits of item number and three of count for each material: 379200000 and
        // 020 for the twenty irons, then the sword with 001.
        Assert.Equal($"0B07000000284AB929{slots}00{Convert.ToHexString(Encoding.ASCII.GetBytes("379200000020210001000001"))}", sent);

        var recipes = new Workshop(_play.World).Answer(_play.OnServer, [Workshop.ListRecipes]);
        // The list lacks its last byte, and reading it must not fail; five recipes have to be
        // there afterwards.
        COffline2622CombineBook.Recv(recipes[..^1]);
        Assert.Equal(5, COffline2622CombineBook.MobilTarifler25.Count);
    }

    // The count prompt has a button of the same id.
    private static CQ7UIBase Combine => Window.GetChildByID("btn_ok")!;

    private void Open(uint npc)
    {
        COffline2622Combinate.Open2622(npc);
        Client.Step(2);
    }

    private void Put(uint item) => Client.Click(Window.Control($"a_slot_{_play.PositionOf(item)}"));

    private void Count(string text)
    {
        Window.Find<CQ7UIEdit>("edit_input")!.SetString(text);
        Client.Click(Window.Control("Input_count").Control("btn_ok"));
    }
}
