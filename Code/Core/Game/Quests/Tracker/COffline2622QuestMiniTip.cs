using System.Runtime.InteropServices;
using static Velquor.Core.ControlNumbers;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The tracker: a part of the HUD with a row for each active quest and each hint.</summary>
public sealed partial class COffline2622QuestMiniTip : COffline2622Window
{
    public const int ROWS = 5, ROW_H = 22, RIGHT_TOP = 330;

    private const string Layout = @"ui\re_quest_mini_tip.uif";
    private const int MoveBar = 24, TitleHeight = 26, LeastGround = 4;

    public static COffline2622QuestMiniTip? s_pInstance;

    // The player has closed it, so news does not open it again.
    private static bool s_bClosed25;

    private readonly List<CQ7UIBase> m_Rows = [];
    private readonly List<int> m_Quests = [];
    private CQ7UIBase? m_pTitle, m_pPage, m_pListTpl, m_pBack;
    private int m_iPage, m_iPageBarOffset;
    private bool m_bCollapsed;
    private FollowedCorner _corner;

    // What the bag held when the rows were last written for it, and when to look again
    private int _held;
    private double _nextLook;

    public static bool HasEntries => s_pInstance is { m_Quests.Count: > 0 };

    private int FirstShown => IsMobile ? m_iKay81 : m_iPage * ROWS;

    public static COffline2622QuestMiniTip? Get()
    {
        if (s_pInstance == null && Made<COffline2622QuestMiniTip>(null, Layout, MoveBar) is { } made)
        {
            made.SetStyle(made.m_dwStyle | UISTYLE_HIDE_UNABLE);
            made.StayWhileWalking();
            s_pInstance = made;
        }
        return s_pInstance;
    }

    public static void Refresh25()
    {
        if (!s_bClosed25 && CGameProcedure.s_pProcMain != null && CGameBase.s_pPlayer != null)
            Get()?.Fill();
    }

    public static new void Toggle()
    {
        if (Get() is not { } tracker)
            return;
        s_bClosed25 = tracker.m_bVisible;
        if (s_bClosed25)
            tracker.SetVisibleWithNoSound(false);
        else
            tracker.Fill();
    }

    [Reset(Lifetime.Character)]
    public static void Reset25()
    {
        WindowSetUp.Drop(ref s_pInstance);
        s_bClosed25 = false;
        s_iIpucuImza79 = int.MinValue;
        s_fIpucuAn79 = 0;
        s_iGunlukOyuncu81 = -1;
    }

    /// <summary>Opens a quest's journal, or does what a hint is for.</summary>
    public static void ShowInfo(int id)
    {
        if (id < 0)
        {
            IpucuDokun79(id);
            return;
        }
        COffline2622QuestView.Show(JournalOf(id));
    }

    /// <summary>What the viewer shows of a quest under way.</summary>
    public static COffline2622QuestView.Data JournalOf(int id)
    {
        var guide = CGameBase.QuestGuide25(id);
        var journal = new COffline2622QuestView.Data
        {
            QuestId = id,
            Stand = StandOf(id),
            Title = CGameBase.QuestName25(id),
            State = IsDone(id) ? Q7Lang.L("Ready to turn in", "Teslime hazır") : Q7Lang.L("In progress", "Sürüyor"),
            Text = QuestTexts.Paragraphs(QuestTexts.WhereToGo(id), QuestTexts.Paragraphs(QuestTexts.Lines(guide?.szDesc), QuestTexts.Lines(guide?.szJournal))),
        };
        journal.Needs.AddRange(QuestTexts.Wants(id));
        return journal;
    }

    /// <summary>Another number tells that something was done for a quest, or undone. The bag counts too.</summary>
    public static int StandOf(int id)
    {
        if (CGameProcedure.s_pProcMain is not { } main)
            return 0;
        var stand = new HashCode();
        stand.Add(HeldIn(main.m_pUIInventory));
        stand.Add(QuestState.Of(id));
        if (main.m_QuestKills25.TryGetValue(id, out var kills))
            stand.AddBytes(MemoryMarshal.AsBytes(kills.AsSpan()));
        return stand.ToHashCode();
    }

    /// <summary>For diagnostics. In English: "state".</summary>
    public static string Durum81() => s_pInstance is { m_Quests: var entries } tracker
        ? $"satir {entries.Count} kay {tracker.m_iKay81} tamam {tracker.DoneCount()} :{string.Concat(entries.Select(id => $" {id}"))}"
        : "yok";

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pTitle = Find("MiniBar_Title");
        m_pPage = Find("MiniBar_Page");
        m_pListTpl = Find("MiniBar_List");
        m_pBack = Find("img_bakground");
        Text("str_title", "");
        ShowAll(false, "btn_change", "btn_max");
        m_pListTpl?.SetVisible(false);
        for (var k = 0; m_pListTpl is { m_rcRegion: var first } && k < ROWS; k++)
        {
            var row = COfflineUI.CloneAt(m_pListTpl, this, first.left, first.top + k * ROW_H, Numbered("row_", k))!;
            Show(row, "btn_list_title_open", false);
            Show(row, "btn_list_title_close", false);
            row.SetVisible(false);
            m_Rows.Add(row);
        }
        return true;
    }

    public override void Open() => Fill();

    public override bool OnKeyPress(int key) => false;

    public override void Tick()
    {
        base.Tick();
        _corner.Follow(this, RightEdge.BelowPet(RIGHT_TOP, this));
        MobilGuncelle25();
        if (m_bVisible && !IsMobile)
            FollowBag();
    }

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_prevpage", "btn_nextpage");

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_close":
                s_bClosed25 = true;
                SetVisibleWithNoSound(false);
                return true;
            case "btn_seedopen":
                if (m_Rows.IndexOf(sender.m_pParent!) is >= 0 and var row && FirstShown + row < m_Quests.Count)
                    ShowInfo(m_Quests[FirstShown + row]);
                return true;
            case "btn_mini" or "btn_max":
                m_bCollapsed = id == "btn_mini" && !m_bCollapsed;
                break;
            case "btn_prevpage" or "btn_nextpage":
                m_iPage += id == "btn_nextpage" ? 1 : -1;
                break;
            default:
                return false;
        }
        Fill();
        return true;
    }

    private static bool IsDone(int id) => id < 0 || QuestState.Of(id) == QuestState.Complete;

    private static string RowText(int id) =>
        id < 0 ? IpucuAd79(id) : CGameBase.QuestName25(id) + (QuestTexts.Counts(QuestTexts.Wants(id)) is { Length: > 0 } count ? $" ({count})" : "");

    private int DoneCount()
    {
        var done = 0;
        foreach (var id in m_Quests)
            done += IsDone(id) ? 1 : 0;
        return done;
    }

    private void Fill()
    {
        var quests = QuestState.Active().ToList();
        m_Quests.Clear();
        m_Quests.AddRange(quests.Concat(Hints(quests)).OrderBy(id => (id > GUNLUK81, !IsDone(id))));
        var pages = Math.Max(1, (m_Quests.Count + ROWS - 1) / ROWS);
        m_iPage = Math.Clamp(m_iPage, 0, pages - 1);
        m_iKay81 = Math.Clamp(m_iKay81, 0, Math.Max(0, m_Quests.Count - VisibleRows));
        FillPageBar(FillRows(), pages);
        FitHeight();
        if (m_Quests.Count > 0 && !m_bVisible)
            _corner.Put(this, RightEdge.BelowPet(RIGHT_TOP, this));
        SetVisibleWithNoSound(m_Quests.Count > 0); // also when it is hidden: what hides it for a while shall not show it empty
        COffline2622InfoColumn.OnQuestEntriesChanged();
    }

    // Gives the number of rows that show.
    private int FillRows()
    {
        _mobileRowsFor = null;
        var shown = m_bCollapsed ? 0 : Math.Min(VisibleRows, m_Quests.Count - FirstShown);
        for (var k = 0; k < m_Rows.Count; k++)
        {
            m_Rows[k].SetVisible(k < shown);
            if (k >= shown)
                continue;
            Text(m_Rows[k], "szText", RowText(m_Quests[FirstShown + k]));
            Show(m_Rows[k], "img_ready", IsDone(m_Quests[FirstShown + k]));
        }
        return shown;
    }

    // What has to be brought comes and goes in many ways, so the bag is looked at now and then.
    private void FollowBag()
    {
        if (Utilities.RealTime() < _nextLook || CGameProcedure.s_pProcMain is not { } main)
            return;
        _nextLook = Utilities.RealTime() + LookEvery;
        if (HeldIn(main.m_pUIInventory) is var held && held == _held)
            return;
        _held = held;
        FillRows();
    }

    // Another number tells that the bag holds something else.
    private static int HeldIn(CUIInventory inventory)
    {
        var held = 0;
        foreach (var item in inventory.Bag)
            held = item?.pItemBasic == null ? HashCode.Combine(held, 0) : HashCode.Combine(held, item.GetItemID(), item.iCount);
        return held;
    }

    private void FillPageBar(int rows, int pages)
    {
        var offset = Math.Max(0, rows - 1) * ROW_H;
        m_pPage?.MoveOffset(0, offset - m_iPageBarOffset);
        m_iPageBarOffset = offset;
        m_pPage?.SetVisible(rows > 0 && !IsMobile);
        Text("str_pagenum", m_Quests.Count > 0 ? $"{m_iPage + 1}/{pages}" : "");
        Enable(this, "btn_prevpage", m_iPage > 0);
        Enable(this, "btn_nextpage", m_iPage + 1 < pages);
    }

    private void FitHeight()
    {
        var bottom = m_bCollapsed ? m_pTitle?.m_rcRegion.bottom ?? m_rcRegion.top + TitleHeight : (m_pPage ?? this).m_rcRegion.bottom;
        m_pBack?.SetVisible(!m_bCollapsed);
        m_pBack?.SetRegion(m_pBack.m_rcRegion with { bottom = Math.Max(m_pBack.m_rcRegion.top + LeastGround, bottom) });
        SetRegion(m_rcRegion with { bottom = bottom + 1 });
        Movable();
    }
}
