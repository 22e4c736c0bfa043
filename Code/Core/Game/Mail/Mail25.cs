namespace Velquor.Core;

/// <summary>The requests about letters, and the texts that the mail's windows share.</summary>
public static class Mail25
{
    public const byte WIZ_SHOPPING_MALL25 = Packets.WIZ_SHOPPING_MALL, STORE_LETTER25 = 6;
    public const byte LETTER_UNREAD = 1, LETTER_LIST = 2, LETTER_HISTORY = 3, LETTER_GET_ITEM = 4, LETTER_READ = 5, LETTER_SEND = 6;
    public const byte LETTER_DELETE = 7;
    public const int MAX_LETTERS = 20, ROWS = 5;

    /// <summary>What the server takes for a letter.</summary>
    public const int Postage = 1000;

    internal const int TextTooLittleMoney = 12411, TextToOneself = 12414;

    private const byte TextOnly = 1;
    private const int TextDate = 12404, TextPostage = 12407;

    // Whose attachments were asked for. The answers come in this order, and name none.
    private static readonly Queue<uint> s_asked = [];
    private static float s_askedAt;

    public static string PostageText => T(TextPostage, Postage);

    /// <summary>Sends a request, whose body the writer adds.</summary>
    public static void Send(byte sub, Action<PacketWriter>? writer = null)
    {
        var request = PacketWriter.Of(WIZ_SHOPPING_MALL25).U8(STORE_LETTER25).U8(sub);
        writer?.Invoke(request);
        CGameProcMain.Send(request);
    }

    public static void SendLetter(string to, string subject, string text) =>
        Send(LETTER_SEND, body => body.Text8(to).Text8(subject).U8(TextOnly).Text8(text));

    public static void Delete(params uint[] ids) => Send(LETTER_DELETE, body =>
    {
        body.U8((byte)ids.Length);
        Array.ForEach(ids, id => body.U32(id));
    });

    public static void Read(uint id) => Send(LETTER_READ, body => body.U32(id));

    /// <summary>Asks for a letter's attachment, once until the server answers.</summary>
    public static void GetItem(uint id)
    {
        var now = CQ7Base.TimeGet();
        if (now - s_askedAt >= AnswerWait.Seconds)
            s_asked.Clear(); // what has not been answered by now never will be
        if (s_asked.Contains(id))
            return;
        s_asked.Enqueue(id);
        s_askedAt = now;
        Send(LETTER_GET_ITEM, body => body.U32(id));
    }

    /// <summary>The letter that an answer about an attachment belongs to; null when none was asked for.</summary>
    public static uint? TakeAsked() => s_asked.TryDequeue(out var id) ? id : null;

    /// <summary>A date that is packed as yymmdd. Its text has the usual pattern, or the fields {0}, {1} and {2} in an order of its own.</summary>
    public static string DateText(uint d)
    {
        var year = d / 10000 % 100;
        var month = d / 100 % 100;
        var day = d % 100;
        var pattern = T(TextDate).Replace("20%.2d-%.2d-%.2d", "20{0:00}-{1:00}-{2:00}", StringComparison.Ordinal);
        return Q7Lang.Fill(pattern, year, month, day);
    }

    public static string T(int id) => CUIWareHouseDlg.Text25(id);

    /// <summary>A numbered text with a number in place of "%d".</summary>
    public static string T(int id, int number) => T(id).Replace("%d", Q7Lang.Number(number), StringComparison.Ordinal);

    /// <summary>A numbered text with another text in place of "%s".</summary>
    public static string T(int id, string text) => T(id).Replace("%s", text, StringComparison.Ordinal);

    [Reset(Lifetime.Character)]
    private static void Forget() => s_asked.Clear();
}
