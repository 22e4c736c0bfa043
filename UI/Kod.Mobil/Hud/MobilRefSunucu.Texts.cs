/*
 * Writes the badges' lines into _yazi, one entry for each badge, which ShowBadges then puts on the
 * screen. An empty line is how a badge is told to hide. Uygula asks for fresh lines while the box
 * is unfolded, about once a second, or at once after a change.
 */
using System.Globalization;

namespace Velquor.UI.Mobil;

// What the badges say.
public sealed partial class MobilRefSunucu
{
    private const int SecondsInHour = 3600, SecondsInMinute = 60;

    private readonly string[] _yazi = [.. RozetId.Select(static _ => "")]; // In English: "text".

    // In English: "texts".
    private void Yazilar()
    {
        // Cleared first, so that a line from the last run can't stay when there is no main
        // procedure or the countdown has ended.
        Array.Fill(_yazi, "");
        if (CGameProcedure.s_pProcMain is not { } main)
            return;
        _yazi[Premium] = PremiumText(main);
        // With 3725 seconds left: 3725 / 3600 = 1, 62 % 60 = 2, 3725 % 60 = 5, so "CR · 01:02:05".
        if (CMobil25.Has(CMobil25.BIT_SAATLIK) && CMobil25.SaatlikEtkin && CMobil25.SaatlikKalanSn is >= 0 and var left)
            _yazi[Cr] = string.Create(CultureInfo.InvariantCulture, $"CR · {left / SecondsInHour:00}:{left / SecondsInMinute % SecondsInMinute:00}:{left % SecondsInMinute:00}");
        _yazi[Etkinlik] = EventText(main);
        _yazi[Kanal] = COffline2622InfoColumn.FlashYazi25();
    }

    private static string PremiumText(CGameProcMain main)
    {
        var type = main.m_byPremiumInUse25;
        var own = type == 0 ? "Premium" : CGameProcMain.PremiumName25(type) + " Premium";
        if (main.ClanPremiumKalanDk25() <= 0)
            return own;
        return type == 0 ? MobilPencereDuzen.Dil("Clan Premium", "Klan Premiumu") : $"{own} · {MobilPencereDuzen.Dil("Clan", "Klan")}";
    }

    private static string EventText(CGameProcMain main)
    {
        var running = main.m_iTempleEvent25 == 0 ? "" : CGameProcMain.TempleName25(main.m_iTempleEvent25);
        return running.Length > 0 ? running : MobilPencereDuzen.Dil("Events", "Etkinlikler");
    }
}
