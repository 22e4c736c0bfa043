namespace Velquor.Core;

// The events that show, and what is told of each.
public sealed partial class CUIMobilEtkinlik25
{
    private const double LongestRun = 59;

    // From Monday. In English: "short".
    private static readonly string[] s_KisaTr = ["Pzt", "Sal", "Çar", "Per", "Cum", "Cmt", "Paz"];
    private static readonly string[] s_KisaEn = ["Mon", "Tue", "Wed", "Thu", "Fri", "Sat", "Sun"];

    // The same when they are today: the buttons ask in every frame.
    private static readonly string[] s_todayTr = Array.ConvertAll(s_KisaTr, Dotted), s_todayEn = Array.ConvertAll(s_KisaEn, Dotted);

    // From Sunday. In English: "day".
    private static readonly string[] s_GunTr = ["Pazar", "Pazartesi", "Salı", "Çarşamba", "Perşembe", "Cuma", "Cumartesi"];
    private static readonly string[] s_GunEn = ["Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"];

    private static int Today => (int)Utilities.LocalTime().DayOfWeek;

    /// <summary>The name of an event in the player's language; the server sends it in English.</summary>
    public static string NameOf(string sent) => Q7Lang.IsTurkish && s_Bilgi.TryGetValue(sent.Trim(), out var known) ? Q7Lang.ToGame(known.Tr.Ad) : sent;

    // In English: "seen".
    private List<Etk> Gorunen()
    {
        if (!m_bHepsi)
            return CUIScheduler25.NextEvents.ConvertAll(static next => new Etk(next.Yarin, next.Saat, next.Dakika, next.Ad, 0, 0));
        var day = (m_iGun + 1) % DaysOfWeek;
        var offset = (day - Today + DaysOfWeek) % DaysOfWeek;
        return
        [
            .. from happening in CUIScheduler25.Hafta
               where (happening.Gunler >> day & 1) != 0
               from start in happening.Saat.Zip(happening.Dakika)
               orderby start
               select new Etk(offset == 1, start.First, start.Second, happening.Ad, offset, happening.MinSv),
        ];
    }

    private static string Dotted(string day) => day + " •";

    // The day that is told before a time. In English: "prefix of the day".
    private static string GunOnek(Etk happening) => happening.Ofset < 2
        ? happening.Yarin ? Q7Lang.L("Tomorrow ", "Yarın ") : ""
        : Q7Lang.L(s_GunEn[(Today + happening.Ofset) % DaysOfWeek], s_GunTr[(Today + happening.Ofset) % DaysOfWeek]) + " ";

    private static int DaysUntil(Etk happening) => Math.Max(happening.Ofset, happening.Yarin ? 1 : 0);

    private static double MinutesUntil(Etk happening)
    {
        var now = Utilities.LocalTime();
        return Math.Round((now.Date.AddDays(DaysUntil(happening)) + new TimeSpan(happening.Saat, happening.Dakika, 0) - now).TotalMinutes);
    }

    private static bool HasEnded(Etk happening) => MinutesUntil(happening) < -LongestRun;

    // How long it is until then. In English: "state".
    private static string Durum(Etk happening)
    {
        var days = DaysUntil(happening);
        return MinutesUntil(happening) switch
        {
            < -LongestRun => Q7Lang.L("Ended", "Bitti"),
            < 1 => Q7Lang.L("Now", "Şimdi"),
            var minutes when days < 2 => Sure((int)minutes),
            _ => Q7Lang.Fill(Q7Lang.L("{0} days", "{0} gün sonra"), days),
        };
    }

    // In English: "information".
    private static EtkBilgi Bilgi(Etk happening)
    {
        var name = happening.Ad.Trim();
        var known = !s_Bilgi.TryGetValue(name, out var both) ? new EtkBilgi("", "", "", "") : Q7Lang.IsTurkish ? both.Tr : both.En;
        var level = happening.MinSv > 0
            ? happening.MinSv
            : CUIScheduler25.Hafta.Find(weekly => weekly.Ad.Trim().Equals(name, StringComparison.OrdinalIgnoreCase))?.MinSv ?? 0;
        return new EtkBilgi(NameOf(happening.Ad), OrDash(known.Bolge), level > 0 ? Q7Lang.L("Lv. ", "Sv. ") + level + "+" : OrDash(known.Sart), Q7Lang.ToGame(known.Aciklama));

        static string OrDash(string text) => text.Length == 0 ? "-" : Q7Lang.ToGame(text);
    }

    /// <summary>An event of the list. In English: "event".</summary>
    /// <param name="Yarin">Whether it starts tomorrow.</param>
    /// <param name="Saat">The hour at which it starts.</param>
    /// <param name="Dakika">The minute of that hour.</param>
    /// <param name="Ad">Its name, as the server sends it.</param>
    /// <param name="Ofset">On the page of the week, in how many days.</param>
    /// <param name="MinSv">The lowest level that may take part, 0 when nothing was said.</param>
    private sealed record Etk(bool Yarin, int Saat, int Dakika, string Ad, int Ofset, int MinSv);
}
