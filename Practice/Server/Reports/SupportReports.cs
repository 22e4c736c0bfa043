/*
 * Writes a player's report into the log as one entry and thanks the player in chat. A packet that
 * ends too early is dropped without an answer.
 */
namespace Velquor.Practice.Server;

/// <summary>What players write to the staff goes into the server's log.</summary>
internal static class SupportReports
{
    private const int LongestText = 40;

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Support, Stage.Playing)]
    public static void Take(Visitor visitor, Packet packet)
    {
        var isBug = packet.read_byte() == 0;
        var subject = packet.ReadText();
        var message = packet.ReadText();
        if (packet.IsCut())
            return;
        Log.info("{} reports {}: {} / {}", visitor.Character.Name, isBug ? "a bug" : "cheating", OneLine(subject), OneLine(message));
        Chat.Tell(visitor, "Thank you. Your report is in the server's log. / Teşekkürler. Bildirimin sunucunun günlüğünde.");
    }

    /// <summary>
    /// Control characters, line breaks among them, go before the cut, so they do not count towards
    /// the 40.
    /// </summary>
    private static string OneLine(string text) => string.Concat(text.Where(letter => !char.IsControl(letter)).Take(LongestText));
}
