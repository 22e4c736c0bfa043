namespace Velquor.Core;

// What the rest of the game knows of sieges. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public CUIOfflineMenu? m_pUIOfflineSiegeNpc, m_pUIOfflineSiegePetition, m_pUIOfflineSiegeUnion, m_pUIOfflineSiegeSchedule;
    public CUIOfflineMenu? m_pUIOfflineSiegeAdmin, m_pUIOfflineSiegeTariff, m_pUIOfflineSiegeCollect, m_pUIOfflineSiegeRate;

    /// <summary>What the editor changes: one of the last types of <see cref="SiegeCode.Taxes"/>.</summary>
    public int m_iOfflineRateType;

    public int m_iOfflineRateValue;

    /// <summary>What the castle's owner levies, as the server told last.</summary>
    public int m_iOfflinePellisarTariff, m_iOfflineMirvaneTariff, m_iOfflineDungeonFee;

    public CUIClanSub25? m_pUISiegeInfo25;
    public CUISiegeOpen25? m_pUISiegeOpen25;
    public CUISiegeRank25? m_pUISiegeRank25;

    /// <summary>The clan that holds the castle; below 1 for none.</summary>
    public int m_iCastleOwner25;

    /// <summary>The names of clans, as rankings, players in view and the server told them.</summary>
    public readonly Dictionary<int, string> m_ClanNames25 = [];

    /// <summary>The real time from which on the owner's name may be asked for again. In English: "owner's name, request".</summary>
    public float m_fSahipAdIstek25;

    public static string SiegeClosedText25() => Q7Lang.L("Castle siege applications and the dungeon fee are not available on this server.",
        "Kuşatma başvurusu ve zindan ücreti bu sunucuda kullanılamıyor.");

    public void OfflineInitSiegeUI(__TABLE_UI_RESRC row, int width, int height) => SiegeMenus.Load(row, width, height);

    public void OfflineSiegeMsgBox(int behaviour, bool yes) => SiegeMenus.TakeAnswer(behaviour, yes);

    public void Rank25_SiegeRankOpen() => CastleOwner.OpenRanking();

    public void SiegeSituation25() => CastleOwner.ShowSituation();

    public string ClanName25(int clan) => CastleOwner.NameOf(clan);

    public static void FillLists(CUIOfflineMenu? menu, IReadOnlyList<string[]> rows, params ReadOnlySpan<string> columns) =>
        SiegeAnswers.FillLists(menu, rows, columns);

    public static string DayName(int day) => SiegeAnswers.DayName(day);

    public static string NationName(int nation) => SiegeAnswers.NationName(nation);

    private void InitSiege25(__TABLE_UI_RESRC row) => SiegeWindows.Load(row);
}
