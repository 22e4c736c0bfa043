/*
 * Keeps a table of mark versions and names the texture file of a clan's mark; the other methods
 * have empty bodies.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public readonly Dictionary<int, int> m_OfflineMarkVersions = [];

    public static void AddMobilMenuTexts25()
    {
    }

    public void MobilDunyaDokunus25(int x, int y, bool quick)
    {
    }

    public void OfflineRequestMark(int clan, int version)
    {
    }

    /// <summary>
    /// Clan 7 gives offline\clanmark_7.dxt.
    /// </summary>
    public static string OfflineMarkTexName(int clan) => $@"offline\clanmark_{clan}.dxt";
}
