using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The design for small screens: six rows a page, of which one is selected and described.
public sealed partial class CUISkillTreeDlg
{
    private const string SelectedName = "txt_secili_ad", Description = "txt_secili_aciklama";
    private const int PlusButtons = 4, PagesOfAKind = 100;
    private const float MobilEvery = 0.15f;

    // What the trees (ağaç) of each line of classes are called.
    private static readonly string[][] s_MobilAgacEn25 =
    [
        ["Attack", "Defence", "Passion"], ["Archery", "Assassinate", "Search"], ["Fire", "Ice", "Lightning"], ["Heal", "Aura", "Spirit"], ["Attack", "Defence", "Devil"],
    ];

    private static readonly string[][] s_MobilAgacTr25 =
    [
        ["Saldırı", "Savunma", "Tutku"], ["Okçuluk", "Suikast", "Özel"], ["Ateş", "Buz", "Şimşek"], ["Şifa", "Aura", "Ruh"], ["Saldırı", "Savunma", "Şeytan"],
    ];

    // In English: "language".
    private int m_iMobilDil85 = -1;

    // The page at the last look, as its kind × 100 + its number. In English: "last page".
    private int m_iMobilSonSayfa25 = -1;

    private object? m_pMobilYerli25;
    private bool m_bMobil25;

    // Whose tree names the tabs show. In English: "group".
    private int m_iMobilGrup25 = -1;

    // In English: "the next time".
    private float m_fMobilSonraki25;

    // The skill that is described, with its page and row; null has it described anew. In English: "signature".
    private (int Page, int Row, uint Skill)? m_szMobilImza25;

    // What the rows were last written for.
    private int _rowsWritten;

    // In English: "rows".
    private object[] m_pMobilSatir25 = [];

    // The selected row, -1 for none, and its page. In English: "selected".
    private int m_iMobilSecili25 = NoSlot, m_iMobilSeciliSayfa25 = -1;

    // In English: "the description is cut".
    private bool m_bMobilAciklamaKes25;

    // The "+" beside the counters of trees 5 to 8. In English: "point buttons" and "set up".
    private readonly object?[] m_pMobilPuanBtn25 = new object?[PlusButtons];
    private bool m_bMobilPuanKur25;

    /// <summary>Arranges the engine's objects of the window.</summary>
    public static ISkillTreeArrangement? HostArrangement25;

    /// <summary>How far a class has come. In English: "tier".</summary>
    public static int MobilKademe25(int code) => ClassTier25(code);

    /// <summary>The ids of the tabs that the player's class has, the common one first and the master's last. In English: "ids of the tabs".</summary>
    public static string[] MobilSekmeKimlikleri25() =>
        [CommonTab, .. Enumerable.Range(0, ClassTrees).Select(tree => TabButtonID25(ClassGroup25(OwnClass), tree)), MasterTab];

    /// <summary>The ids of the names beside the counters of the class's trees. In English: "ids of the labels".</summary>
    public static string[] MobilEtiketKimlikleri25() =>
        [.. Enumerable.Range(0, ClassTrees).Select(tree => LabelID25(ClassGroup25(OwnClass), tree))];

    /// <summary>What a tree of a class is called; the one after the class's own is the master's. In English: "name of the tree".</summary>
    public static string MobilAgacAdi25(int code, int i) => i >= ClassTrees
        ? Q7Lang.L("Master", "Ustalık")
        : Q7Lang.L(s_MobilAgacEn25[ClassGroup25(code)][i], s_MobilAgacTr25[ClassGroup25(code)][i]);

    // Sifirla: reset
    public override bool MobilButton25(string? id, string? act)
    {
        if (id != "btn_sifirla" && act != "skreset")
            return false;
        CGameProcedure.s_pProcMain?.ParseChattingCommand("/resetskill");
        return true;
    }

    public override void MobilGuncelle25()
    {
        if (CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
            TakeMirror();
        else if (m_bMobil25 && m_iMobilDil85 != Q7Lang.Current)
            FollowMobilLanguage();
        if (!m_bMobil25 || !m_bVisible || CGameBase.s_pPlayer == null)
            return;
        var now = (float)Utilities.UnscaledTime();
        if (now < m_fMobilSonraki25)
            return;
        m_fMobilSonraki25 = now + MobilEvery;
        MobilPuanDugmeleri25();
        NameTrees();

        var page = m_iCurKindOf * PagesOfAKind + m_iCurSkillPage;
        if (page != m_iMobilSonSayfa25 && m_iMobilSonSayfa25 >= 0)
            MobilSecimSifirla25();
        m_iMobilSonSayfa25 = page;
        WriteRows();
        (m_iMobilSecili25, m_iMobilSeciliSayfa25) = (RowToSelect(page), page);
        DescribeSelected();
    }

    /// <summary>Fits the head of the window and the texts of its rows to what they say. In English: "mobile arrangement".</summary>
    public void MobilDuzen25()
    {
        if (m_pMobilYerli25 != null)
            HostArrangement25?.Arrange(this);
    }

    // The engine's window is new.
    private void TakeMirror()
    {
        m_bMobil25 = COfflineUI.Find(this, SelectedName) != null || CMobilVeri25.YerliBul(this, SelectedName) != null;
        m_bMobilAciklamaKes25 = false;
        m_bMobilPuanKur25 = false;
        m_pMobilSatir25 = [];
        if (m_bMobil25)
            FollowMobilLanguage();
    }

    private void FollowMobilLanguage()
    {
        m_iMobilDil85 = Q7Lang.Current;
        m_iMobilGrup25 = -1;
        m_szMobilImza25 = null;
        _rowsWritten = 0;
        MobilDuzen25();
    }

    // Shows a "+" beside each tree that can get a point. In English: "point buttons".
    private void MobilPuanDugmeleri25()
    {
        if (!m_bMobilPuanKur25)
        {
            m_bMobilPuanKur25 = true;
            for (var i = 0; i < PlusButtons; i++)
                m_pMobilPuanBtn25[i] = HostArrangement25?.AddPlus(this, $"btn_{FirstClassTree + i - 1}", $"string_{FirstClassTree + i - 1}");
        }
        for (var i = 0; i < PlusButtons; i++)
        {
            var shows = m_iSkillInfo[FreePoints] > 0 && _pointButtons[FirstClassTree + i - 1] is { m_bVisible: true };
            if (m_pMobilPuanBtn25[i] is { } button && UiNative25.Nodes!.IsShown(button) != shows)
                UiNative25.Nodes.Show(button, shows);
        }
    }

    private void NameTrees()
    {
        var group = ClassGroup25(OwnClass);
        if (group == m_iMobilGrup25)
            return;
        m_iMobilGrup25 = group;
        for (var tree = 0; tree < ClassTrees; tree++)
        {
            var name = MobilAgacAdi25(OwnClass, tree);
            Label(LabelID25(group, tree))?.SetString(name);
            CMobilVeri25.YerliYazi(COfflineUI.Find(this, TabButtonID25(group, tree)), name);
        }
    }

    private void WriteRows()
    {
        var shown = new HashCode();
        shown.Add(m_iMobilSonSayfa25);
        shown.Add(FilledPages());
        for (var row = 0; row < MOBIL_SATIR25; row++)
            shown.Add(RecordAt(row)?.pSkill?.dwID ?? 0);
        var now = shown.ToHashCode();
        if (now == _rowsWritten)
            return;
        _rowsWritten = now;
        for (var row = 0; row < MOBIL_SATIR25; row++)
        {
            var text = RecordAt(row)?.pSkill is { } skill
                ? string.Create(CultureInfo.InvariantCulture, $"{Need(skill)}{Q7Lang.ToGame(" · ")}Mana {skill.iExhaustMSP}")
                : "";
            CMobilVeri25.DizgiYaz(this, $"txt_alt_{row}", text);
        }
        CMobilVeri25.DizgiYaz(this, "string_page", string.Create(CultureInfo.InvariantCulture, $"{m_iCurSkillPage + 1} / {Math.Max(1, FilledPages())}"));
    }

    private static string Need(__TABLE_UPC_SKILL skill) => NeedsLevel(skill)
        ? Q7Lang.Fill(Q7Lang.L("Lv. {0}", "Sv. {0}"), skill.iNeedLevel)
        : Q7Lang.Fill(Q7Lang.L("{0} points", "{0} puan"), skill.iNeedLevel);

    private int FilledPages()
    {
        for (var page = Pages; page > 0; page--)
        {
            for (var slot = 0; slot < Slots; slot++)
            {
                if (m_pMySkillTree[m_iCurKindOf, page - 1, slot] != null)
                    return page;
            }
        }
        return 0;
    }

    // The row whose lines show; else it stays, as long as its page does; else the first with a skill.
    private int RowToSelect(int page)
    {
        if (m_pStr_info is { m_bVisible: true, m_szString.Length: > 0 } info)
        {
            for (var row = 0; row < MOBIL_SATIR25; row++)
            {
                if (RecordAt(row)?.pSkill?.szDesc == info.m_szString)
                    return row;
            }
        }
        if (m_iMobilSecili25 >= 0 && m_iMobilSeciliSayfa25 == page && RecordAt(m_iMobilSecili25) != null)
            return m_iMobilSecili25;
        for (var row = 0; row < MOBIL_SATIR25; row++)
        {
            if (RecordAt(row) != null)
                return row;
        }
        return NoSlot;
    }

    private void DescribeSelected()
    {
        var skill = m_iMobilSecili25 < 0 ? null : RecordAt(m_iMobilSecili25)?.pSkill;
        var signature = (m_iMobilSeciliSayfa25, m_iMobilSecili25, skill?.dwID ?? 0);
        if (signature == m_szMobilImza25)
            return;
        m_szMobilImza25 = signature;
        CMobilVeri25.DizgiYaz(this, SelectedName, "");
        CMobilVeri25.DizgiYaz(this, Description, skill?.szDesc.Replace('|', ' ') ?? "");
        if (!m_bMobilAciklamaKes25)
        {
            m_bMobilAciklamaKes25 = true;
            HostArrangement25?.FreeDescription(this);
        }
        MobilSatirVurgu25(m_iMobilSecili25);
    }

    // In English: "row's highlight".
    private void MobilSatirVurgu25(int row)
    {
        if (m_pMobilSatir25.Length == 0)
            m_pMobilSatir25 = HostArrangement25?.Rows(this) ?? [];
        for (var i = 0; i < m_pMobilSatir25.Length; i++)
            HostArrangement25?.Light(m_pMobilSatir25[i], i == row);
    }

    // In English: "reset the selection".
    private void MobilSecimSifirla25()
    {
        HostArrangement25?.DropSelection(this);
        foreach (var record in m_pMySkillTree)
            record?.pUIIcon?.SetStyle(record.pUIIcon.m_dwStyle & ~UISTYLE_ICON_HIGHLIGHT);
        m_pStr_info?.SetString("");
        _explained = null;
        m_iMobilSecili25 = NoSlot;
    }

    private void ForgetMobileRows()
    {
        m_iMobilSecili25 = NoSlot;
        m_iMobilSonSayfa25 = m_iMobilSeciliSayfa25 = m_iMobilGrup25 = -1;
        m_szMobilImza25 = null;
        _rowsWritten = 0;
    }

    // A finger collects points in a panel of their own.
    private bool TakesPointsInPanel(string id)
    {
        if (id is not ['b', 't', 'n', '_', >= '4' and <= '7' and var digit] || !CMobilVeri25.MobilPrefab(this))
            return false;
        CUIMobilStat25.BeceriAc25(digit - '4');
        return true;
    }

    [Reset(Lifetime.Host)]
    private static void ResetArrangement() => HostArrangement25 = null;
}
