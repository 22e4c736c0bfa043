using System.Globalization;

namespace Velquor.Core;

// A design for small screens scrolls by letters, and has buttons that take attachments.
public sealed partial class CUIMailBox25
{
    private const int MobileRows = 4;
    private const string TakeButton = "btn_al_", TakePicture = "mobil_al_gorsel";

    // Baş: the first letter that shows.
    private int m_iBas25;

    /// <summary>How many letters there are to scroll (toplam: total).</summary>
    public int MobilToplam25 => m_iTab25 == TAB_WRITE ? 0 : m_Letters.Count;

    /// <summary>How many rows show at once (görünen: visible).</summary>
    public int MobilGorunen25 => IsMobileDesign ? MobileRows : Mail25.ROWS;

    public int MobilBas25 => m_iBas25;

    private bool IsMobileDesign => CMobilVeri25.MobilPrefab(this);

    /// <summary>Scrolls to a letter. In English: "set the start".</summary>
    public void MobilBasAyarla25(int first)
    {
        m_iBas25 = first;
        Show25();
    }

    /// <summary>Refresh (yenile), take all (hepsini al), and take (al) with the number of a row.</summary>
    public override bool MobilButton25(string? id, string? act)
    {
        if (id == "btn_yenile")
            Refresh25();
        else if (id == "btn_hepsini_al")
            TakeAll();
        else if (id?.StartsWith(TakeButton, StringComparison.Ordinal) == true && int.TryParse(id[TakeButton.Length..], CultureInfo.InvariantCulture, out var row))
            TakeOrRead(LetterOf(row));
        else
            return false;
        return true;
    }

    private static void TakeOrRead(Letter25? letter)
    {
        if (letter is { HasAttachment: true })
            Mail25.GetItem(letter.ID);
        else if (letter != null)
            Main.m_pUIMailRead25?.OpenRead25(letter);
    }

    // It opens a letter that has nothing to take. The row that slides in from below has only a picture of it.
    private void NameTakeButton(int row, Letter25 letter)
    {
        if (CMobilVeri25.YerliBul(this, row < MobileRows ? string.Create(CultureInfo.InvariantCulture, $"{TakeButton}{row}") : TakePicture) is { } button)
            UiNative25.Nodes!.Write(button, letter.HasAttachment ? Q7Lang.L("Take", "Al") : Q7Lang.L("Read", "Oku"), deep: true);
    }

    private void TakeAll()
    {
        var gifts = m_Letters.FindAll(letter => letter.HasAttachment);
        gifts.ForEach(TakeOrRead);
        if (gifts.Count == 0)
            Main.Reply(Q7Lang.L("No gifts to collect.", "Alınacak hediye yok."), LineColor.Yellow);
    }

    private void ArrangeForSmallScreen()
    {
        const int left = 124, subjectTop = 12, senderTop = 56, width = 487, height = 42;
        UiNative25.Nodes?.Retitle(this, Q7Lang.L("Your gifts gather here.", "Hediyelerin burada birikir."), "Oyunun");
        foreach (var row in Enumerable.Range(0, Mail25.ROWS).Select(Row).OfType<CQ7UIBase>())
        {
            Place(row, OfTab("str_subject", "str_remove_subject"), subjectTop);
            Place(row, OfTab("str_sendretext", "str_remove_sender"), senderTop);
        }

        static void Place(CQ7UIBase row, string id, int top)
        {
            var (x, y) = (row.m_rcRegion.left + left, row.m_rcRegion.top + top);
            COfflineUI.Find(row, id)?.SetRegion(new _RECT(x, y, x + width, y + height));
        }
    }
}
