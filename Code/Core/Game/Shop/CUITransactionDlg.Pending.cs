/*
 * Holds the switches for the shop's touch use and maps a trade area to 0 for the NPC's side, 1 for
 * the player's and -1 for another or null.
 */
namespace Velquor.Core;

public sealed partial class CUITransactionDlg
{
    public static bool MobilCokluSec25;
    public bool m_bMobil25, m_bMobilAkis25;

    public int MobilAlanTuru25(CQ7UIArea? area) => area?.m_eAreaType switch
    {
        Q7UIDef.UI_AREA_TYPE_TRADE_NPC => 0,
        Q7UIDef.UI_AREA_TYPE_TRADE_MY => 1,
        _ => -1,
    };

    public bool MobilSimgeDokunus25(CQ7UIBase sender) => false;

    public void MobilSatinAlDugmesi25()
    {
    }

    public void MobilOnay25()
    {
    }

    public bool MobilSepetHucresi25(out _RECT region)
    {
        region = default;
        return false;
    }
}
