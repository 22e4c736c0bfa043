using System.Globalization;

namespace Velquor.Core;

// What the rest of the game knows of rentals. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public CUIRentalGrid? m_pUIRentalNpc, m_pUIRentalEntry, m_pUIRentalBoard, m_pUIRentalMine;
    public CUIOfflineDlgB? m_pUIRentalCount, m_pUIRentalMsg;

    /// <summary>The key of the chosen one of the player's rentals; -1 for none.</summary>
    public int m_iRentalCancelIndex = -1;

    /// <summary>The slot of the item to lend; -1 for none.</summary>
    public int m_iRentalBagPos = -1;

    public int m_iRentalHours, m_iRentalFee;

    /// <summary>Ids of a prefix and rising numbers.</summary>
    public static string[] Ids(string prefix, int first, int count, string? format = null) =>
        [.. Enumerable.Range(first, count).Select(number => prefix + number.ToString(format, CultureInfo.InvariantCulture))];

    public void OfflineInitRentalUI(__TABLE_UI_RESRC row, int width, int height) => RentalWindows.Load(row, width, height);
}
