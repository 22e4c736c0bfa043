using System.Globalization;
using static System.FormattableString;

namespace Velquor.Core;

// The capes and paints that there are, and who may have them.
public sealed partial class CUIKnightsMantleShop
{
    /// <summary>What a paint costs, in clan points.</summary>
    public const int PAINT_CONT = 36_000;

    private const string CloakTable = @"Data\Cloak.tbl";
    private const int NationalPointsAClanPoint = 36;
    private const int FlagOfCapes = 2, FirstRoyalFlag = 8, TicketOnlyType = 3;
    private const int LastColor = 96;
    private const int PaintSide = 8;

    /// <summary>All capes by their numbers: pattern * 100 + colour.</summary>
    public static readonly SortedDictionary<int, Cape> s_Capes = [];

    /// <summary>The paints, 0xRRGGBB. The first stands for none, the last is the player's own mixture.</summary>
    public static readonly uint[] s_Paints = FirstPaints();

    /// <summary>Whether the content has the newer table, with paints, tickets and more patterns.</summary>
    public static bool s_b25;

    private static int s_tableChanges;

    public static int CustomPaint => s_Paints.Length - 1;

    // The paint that the clan has goes onto its next cape, and costs nothing.
    private bool Paints => m_iPaint > 0 && s_Paints[m_iPaint] != ClanPaint;

    private static uint ClanPaint => CPlayerBase.s_OfflineClanPaint.GetValueOrDefault(COffline2622Window.PlayerClanID()) & 0xFFFFFF;

    /// <summary>Reads the capes, if that has not been done in the language of the tables.</summary>
    public static void LoadCloakTable()
    {
        if (s_Capes.Count > 0 && s_tableChanges == TablePackage.Changes)
            return;
        s_Capes.Clear();
        s_tableChanges = TablePackage.Changes;
        var (newer, older) = (new CQ7TableBase<__TABLE_CLOAK25>(), new CQ7TableBase<__TABLE_OFFLINE_CLOAK>());
        if (CQ7TableBaseImpl.LoadFromFile(newer, CloakTable))
        {
            s_b25 = true;
            foreach (var (id, row) in newer)
                s_Capes[(int)id] = new((int)id, row.szName.Trim(), (int)row.dwPrice, 0, row.byGrade,
                    row.iLoyalty / NationalPointsAClanPoint, row.byRanking, row.byType, row.byTicket);
        }
        else if (CQ7TableBaseImpl.LoadFromFile(older, CloakTable))
        {
            foreach (var (id, row) in older)
                s_Capes[(int)id] = new((int)id, row.szName, (int)row.dwPrice, row.dwItem, row.byGrade);
        }
    }

    /// <summary>The colours of a pattern, in their order.</summary>
    public static List<int> Colors25(int pattern) =>
        [.. s_Capes.Keys.Where(id => id / 100 == pattern && id % 100 is >= 1 and <= LastColor).Select(id => id % 100)];

    /// <summary>The colour that a slot of a page shows, -1 for none.</summary>
    public int ColorAt(int page, int slot)
    {
        var place = page * COLORS_PER_PAGE + slot;
        if (s_b25)
            return Colors25(m_iPattern) is var colors && place < colors.Count ? colors[place] : -1;
        return place < COLORS ? place + 1 : -1;
    }

    /// <summary>Why the player's clan cannot buy a cape; null when it can.</summary>
    public static string? WhyNot(Cape c, bool bPaint)
    {
        const uint noClan = 10306, notChief = 10305, lowFlag = 10308, notForSale = 10307, lowRank = 15711, lowGrade = 10302, noPaint = 15729, poor = 10309;
        if (CGameBase.s_pPlayer is not { m_InfoBase.iKnightsID: > 0 } me)
            return OfflineUI.Text(noClan);
        var (own, flag) = (me.m_InfoExt, me.m_iOfflineKnightsFlag);
        return own.eKnightsDuty != ClanDuty.Chief ? OfflineUI.Text(notChief)
            : flag < FlagOfCapes ? OfflineUI.Text(lowFlag)
            : c is { Type: TicketOnlyType, Ticket: 0 } ? OfflineUI.Text(notForSale)
            : flag < c.Ranking ? OfflineUI.Text(lowRank, ClanTypeText(c.Ranking))
            : flag == FlagOfCapes && c.Grade > 0 && c.Grade < own.iKnightsGrade ? OfflineUI.Text(lowGrade, c.Grade)
            : flag == FlagOfCapes && bPaint ? OfflineUI.Text(noPaint)
            : c.Price > 0 && own.iGold < c.Price ? OfflineUI.Text(poor)
            : null;
    }

    /// <summary>The rank of a clan that a cape is made for.</summary>
    public static string ClanTypeText(int iRanking)
    {
        const uint accredited = 15701, royal = 15702;
        return iRanking switch
        {
            >= FirstRoyalFlag => OfflineUI.Text(royal, FirstRoyalFlag + 5 - iRanking),
            >= CUIClanPoint25.FirstAccreditedFlag => OfflineUI.Text(accredited, FirstRoyalFlag - iRanking),
            _ => "",
        };
    }

    /// <summary>Takes a colour from the palette as the player's own mixture.</summary>
    public void OfflineSetCustomPaint(uint rgb)
    {
        s_Paints[CustomPaint] = rgb & 0xFFFFFF;
        RegisterPaint(CustomPaint);
        m_iPaint = CustomPaint;
        m_bPaintMode = true;
        m_iColorPage = CustomPaint / COLORS_PER_PAGE;
        Refresh();
    }

    // A mixture of its own is not among the paints after a new start, and would be lost with the next cape.
    private void ChooseClanPaint()
    {
        m_iPaint = Array.IndexOf(s_Paints, ClanPaint);
        if (m_iPaint >= 0)
            return;
        s_Paints[CustomPaint] = ClanPaint;
        RegisterPaint(CustomPaint);
        m_iPaint = CustomPaint;
    }

    private static string ColorTex(int color) => Invariant($@"Item\cloak_c_{color:00}.dxt");

    private static string PatternTex(int pattern) => Invariant($@"Item\cloak_m_{pattern:00}.dxt");

    private static string PaintTex(int paint) => "offline_cape_paint_" + paint.ToString(CultureInfo.InvariantCulture);

    private static void RegisterPaints()
    {
        for (var paint = 0; paint < s_Paints.Length; paint++)
            RegisterPaint(paint);
    }

    // A cross for no paint.
    private static void RegisterPaint(int paint)
    {
        const uint dark = 0xFF404040, red = 0xFFC00000, opaque = 0xFF000000;
        OfflineUI.RegisterTexture(PaintTex(paint), PaintSide, PaintSide, [.. Enumerable.Range(0, PaintSide * PaintSide).Select(place =>
            paint > 0 ? opaque | s_Paints[paint]
            : place / PaintSide is var row && place % PaintSide is var column && (row == column || row + column == PaintSide - 1) ? red
            : dark)]);
    }

    private static uint[] FirstPaints() =>
    [
        0x000000, 0xF0F0F0, 0xA0A0A0, 0x303030, 0xC00000, 0xFF4040, 0x800000, 0xFF8000, 0xFFC040,
        0xFFFF00, 0xC0C060, 0x80FF00, 0x00C000, 0x006000, 0x00C0A0, 0x00FFFF, 0x0080FF, 0x0000C0,
        0x000060, 0x8000FF, 0xC060FF, 0xFF00FF, 0xFF80C0, 0x804000, 0x808080,
    ];

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        s_Capes.Clear();
        s_b25 = false;
        FirstPaints().CopyTo(s_Paints, 0);
    }

    /// <summary>A cape that is for sale.</summary>
    /// <param name="Item">The item that it is sold as in older content, 0 for none.</param>
    /// <param name="Grade">The worst grade of a clan in training that may wear it, 0 for any.</param>
    /// <param name="Ranking">The least flag of a clan that may wear it.</param>
    /// <param name="Ticket">Not 0 when a ticket pays for it.</param>
    public sealed record Cape(int ID, string Name, int Price, uint Item, int Grade, int ClanPoints = 0, int Ranking = 0, int Type = 0, int Ticket = 0);
}
