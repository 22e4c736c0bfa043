using System.Text;

namespace Velquor.Practice.Server;

/// <summary>The notices that the player reads after the log-in. One whose account is empty may have mistyped its name, and would believe that his characters are gone.</summary>
internal sealed class News(RealmInfo realm)
{
    // Where a notice's text begins and ends; its title stands before it.
    private const string Start = "#\0\n";
    private const string End = "\0\n#\0\n\0\n";

    public void Send(Visitor visitor, Packet packet)
    {
        var notices = new StringBuilder();
        var isEmpty = visitor.Account is { } account && Array.TrueForAll(account.Characters, character => character == null);
        foreach (var (title, text) in isEmpty ? [Welcome(visitor.Account.Name)] : realm.News)
            notices.Append(Wording.For(visitor, title)).Append(Start).Append(Wording.For(visitor, text)).Append(End);
        if (notices.Length == 0)
            notices.Append(' '); // the client takes no empty news
        visitor.Send(PacketWriter.Of(Packets.LS_NEWS).Text16("Login Notice").Text16(notices.ToString()));
    }

    private static RealmInfo.Notice Welcome(string account) => new("Welcome / Hoş geldin",
        $"The account \"{account}\" has no characters. If you have played before, go back and check how you wrote its name."
        + $" / \"{account}\" hesabında karakter yok. Daha önce oynadıysan geri dönüp hesap adını nasıl yazdığına bak.");
}
