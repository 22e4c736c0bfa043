/*
 * Checks in which language the server words its news and its own letters. Option.ini in a
 * temporary game folder is rewritten while the server runs, and after each change Expect asks for
 * the news as a stranger and for the letters as Ada. The language is chosen when a player asks,
 * since the letters were delivered once, before the first change.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class RealmLanguageTests
{
    [Fact]
    public void News_and_the_realms_letters_follow_the_language_of_the_game_and_what_players_wrote_stays()
    {
        using var game = new TempFolder();
        using var server = new ServerHost(game: game.Path);
        using Player stranger = new(server), ada = new(server);
        stranger.Connect(server.Port);
        ada.Prepare("ada", "Ada");
        var (account, character) = server.World.Players.Accounts.FindCharacter("Ada")!.Value;
        // Bob's subject has " / " in it too, but a player wrote it, so it must never be split into
        // languages.
        server.World.Post.Deliver(account, character, new Letter("Bob", "wood / peat", "one / two", server.World.Date));
        server.World.Post.Deliver(account, character, Letter.OfRealm("Post / Posta", "A parcel / Bir paket", "", server.World.Date));
        ada.Enter("ada", "Ada");

        Expect("Welcome / Hoş geldin", "A parcel / Bir paket, Post / Posta");
        var written = DateTime.UnixEpoch;
        // Only Language under the Velquor section counts, whatever the case of either name.
        // Without it both wordings are shown, as with no file at all.
        foreach (var (options, title, letter) in new[]
        {
            ("[Login]\nLanguage=EN\n[velquor]\nFirst=1\nlanguage=tr\n", "Hoş geldin", "Bir paket, Posta"),
            ("[Velquor]\r\nLanguage=EN\r\n", "Welcome", "A parcel, Post"),
            ("[Velquor]\r\n[Login]\r\nLanguage=TR", "Welcome / Hoş geldin", "A parcel / Bir paket, Post / Posta"),
        })
        {
            File.WriteAllText(game["Option.ini"], options);
            File.SetLastWriteTimeUtc(game["Option.ini"], written = written.AddDays(1)); // a player never changes it twice within a tick of the files' clock
            Expect(title, letter);
        }
        // The file names no language for the game now, so the account's own choice decides.
        account.Language = Wording.Turkish;
        Assert.Equal(["Bir paket, Posta", "wood / peat, Bob"], Letters(ada));

        void Expect(string title, string letter)
        {
            var news = stranger.Ask(PacketWriter.Of(Packets.LS_NEWS));
            news.ReadText();
            Assert.StartsWith(title + CUILogIn_1298.NEWS_MESSAGE_START, news.ReadText());
            Assert.Equal([letter, "wood / peat, Bob"], Letters(ada));
        }
    }

    /// <summary>
    /// Works lazily: the request goes out when the result is enumerated. The newest letter comes
    /// first, its subject before its sender. The fixed tail of 7 bytes fits letters that carry text
    /// alone.
    /// </summary>
    private static IEnumerable<string> Letters(Player player)
    {
        const byte newLetters = 2, textOnlyTail = 1 + sizeof(uint) + sizeof(ushort);
        player.Send(PacketWriter.Of(Packets.WIZ_SHOPPING_MALL).U8(Post.Family).U8(newLetters));
        var list = player.NextOf(Packets.WIZ_SHOPPING_MALL);
        list.rpos += 3;
        for (var left = list.read_byte(); left > 0; left--)
        {
            list.rpos += sizeof(uint) + 1;
            yield return $"{list.ReadShortText()}, {list.ReadShortText()}";
            list.rpos += textOnlyTail;
        }
    }
}
