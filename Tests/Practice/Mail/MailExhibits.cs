/*
 * Builds the mail windows with sample content, ready to be looked at. Each method marked as an
 * exhibit names its layout, creates a window from that file, fills it and returns it. The three
 * views of the mailbox share Box and differ in the tab they pass.
 */
namespace Velquor.Tests.Practice;

internal static class MailExhibits
{
    /// <summary>
    /// Made anew at each use, so one exhibit cannot change the letter of another.
    /// </summary>
    private static Letter25 Parcel => new()
    {
        Type = 2, Sender = "IsaudeFen", Subject = "Broth for the road", Date = 260517, Days = 29, ItemId = BagPlay.Broth, ItemCount = 12, Gold = 4500,
        Text = "The eels were fat this year, so there is more than I can drink. Keep it warm, and keep it away from the ferryman.",
    };

    // Only read letters are ticked.
    [Exhibit("re_mailsystem", Optional = ["btn_check"])]
    public static CQ7UIBase NewLetters(WholeClient client) => Box(CUIMailBox25.TAB_NEW);

    [Exhibit("re_mailsystem")]
    public static CQ7UIBase ReadLetters(WholeClient client) => Box(CUIMailBox25.TAB_READ);

    [Exhibit("re_mailsystem")]
    public static CQ7UIBase Writing(WholeClient client) => Box(CUIMailBox25.TAB_WRITE);

    [Exhibit("re_mail_read")]
    public static CQ7UIBase Letter(WholeClient client)
    {
        var window = new CUIMailRead25().From(@"UI\re_mail_read.uif");
        window.OpenRead25(Parcel);
        return window;
    }

    [Exhibit("re_mailsystem_alarm", Optional = ["str_text"])]
    public static CQ7UIBase Notice(WholeClient client)
    {
        var notice = new CUIMailAlarm25().From(@"UI\re_mailsystem_alarm.uif");
        notice.Show25();
        return notice;
    }

    [Exhibit("re_mail_list")]
    public static CQ7UIBase Addresses(WholeClient client)
    {
        var window = new CUIMailList25().From(@"UI\re_mail_list.uif");
        window.GetChildByID<CQ7UIList>("list_address")!.AddString("OdoWeir");
        return window;
    }

    private static CUIMailBox25 Box(int tab)
    {
        var box = new CUIMailBox25().From(@"UI\re_mailsystem.uif");
        // The letters go in after Open25, which is given the tab, and before Show25, so that there
        // are rows to show.
        box.Open25(tab);
        box.m_Letters.AddRange(Parcel, new Letter25 { Sender = "OdoWeir", Subject = "About your boots", Date = 51231, Days = 2 });
        box.Show25();
        return box;
    }
}
