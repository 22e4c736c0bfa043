using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The achievements: a summary, and a list for each section. It also keeps how far the character is with each.</summary>
public sealed partial class CUIAchieve25 : CUIClanSub25
{
    public const int ROWS = 4;

    /// <summary>The tabs on small screens: achievements without an item (karakter: character), and those with one (ödül: reward).</summary>
    public const int SEC_KARAKTER25 = 10, SEC_ODUL25 = 11;

    private const int SummaryPage = -1, SectionButtons = 6, SummaryButton = 5, Categories = 10;
    private const string SectionButton = "btn_Section_";

    /// <summary>State and count by achievement, as the server last told them.</summary>
    public readonly Dictionary<int, (int State, int Count)> m_Status = [];

    public readonly CQ7UIBase?[] m_Rows = new CQ7UIBase?[ROWS];

    /// <summary>The achievements of the shown section, in their order.</summary>
    public List<int> m_List = [];

    public int m_iSection = SummaryPage;
    public int m_iPage;
    public int m_iPages = 1;

    /// <summary>The last answer about a reward: the achievement, and the server's result.</summary>
    public int m_iLastGift = -1, m_iLastGiftOk = -1;

    /// <summary>The minutes played, the monsters and players defeated, the deaths and the points.</summary>
    public uint[] m_Summary = new uint[AchieveCode.Statistics];

    /// <summary>How many achievements of each section are completed.</summary>
    public int[] m_SectionDone = new int[AchieveCode.Sections];

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    private bool IsList => m_iSection >= 0;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        MakeRows();
        for (var i = 0; i < Categories; i++)
            F($"str_Category_{i}")?.SetVisible(false);
        return true;
    }

    public override void Open25()
    {
        LoadTables();
        base.Open25();
        if (!Mobil25)
        {
            ShowSection(SummaryPage);
            return;
        }
        MobilSekmeler25();
        ShowSection(SEC_KARAKTER25);
        Main?.MsgSend_Achieve25(AchieveCode.Summary);
    }

    /// <summary>Shows a section's list from its beginning, or the summary for a negative number.</summary>
    public void ShowSection(int section)
    {
        m_iSection = section;
        F("Base_Summary")?.SetVisible(!IsList);
        F("Base_Achieve")?.SetVisible(IsList);
        for (var button = 0; button < SectionButtons; button++)
            (F(SectionButton + button) as CQ7UIButton)?.SetState(SectionOf(button) == section ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        if (!IsList)
        {
            Main?.MsgSend_Achieve25(AchieveCode.Summary);
            return;
        }
        var rows = s_Main.Values.Where(row => IsIn(row, section));
        m_List = [.. (section >= SEC_KARAKTER25 ? rows.OrderBy(row => row.bySection) : rows).Select(row => (int)row.dwID)];
        m_iPages = Math.Max(1, (m_List.Count + ROWS - 1) / ROWS);
        ShowPage(0);
        if (section != SEC_ODUL25)
            return;
        foreach (var ids in m_List.Skip(ROWS).Chunk(AchieveCode.MostDetails)) // The tab counts the rewards of all pages
            Main?.MsgSend_AchieveDetail25(ids);
    }

    public void ShowPage(int page)
    {
        m_iPage = Math.Clamp(page, 0, m_iPages - 1);
        _askedReward = 0;
        Set("str_page", $"{m_iPage + 1}/{m_iPages}");
        var shown = new List<int>();
        for (var i = 0; i < ROWS; i++)
        {
            if (m_Rows[i] is not { } row)
                continue;
            var id = IdOf(i);
            row.SetVisible(id != null);
            if (id is not { } achievement)
                continue;
            FillRow(row, achievement);
            shown.Add(achievement);
        }
        if (shown.Count > 0)
            Main?.MsgSend_AchieveDetail25(shown);
        MobilOzet25();
    }

    /// <summary>Takes states from the server.</summary>
    public void OnDetail(IEnumerable<(int Id, int State, int Count)> list)
    {
        foreach (var (id, state, count) in list)
            m_Status[id] = (state, count);
        if (IsList)
            FillRows();
        MobilOzet25();
    }

    /// <summary>Takes a count from the server. An achievement that was not begun has begun with it.</summary>
    public void OnCount25(int id, int count, int second)
    {
        var state = m_Status.GetValueOrDefault(id).State;
        m_Status[id] = (state == AchieveState.Open ? AchieveState.Running : state, count);
        if (IsList)
            FillRows(id);
    }

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_left", "btn_right");

    public override bool ReceiveMessage(CQ7UIBase sender, uint message) =>
        message == UIMSG_BUTTON_CLICK && Press(sender) || base.ReceiveMessage(sender, message);

    private static bool IsIn(__TABLE_ACHIEVE_MAIN25 row, int section) => section switch
    {
        SEC_KARAKTER25 => row.dwItemNum == 0 && row.bySection < AchieveCode.Sections,
        SEC_ODUL25 => row.dwItemNum != 0,
        _ => row.bySection == section,
    };

    // On small screens two of the buttons are the tabs.
    private int SectionOf(int button) => (m_iSection >= SEC_KARAKTER25, button) switch
    {
        (true, SummaryButton) => SEC_KARAKTER25,
        (true, 0) => SEC_ODUL25,
        (true, _) => int.MaxValue,
        (false, SummaryButton) => SummaryPage,
        _ => button,
    };

    private bool Press(CQ7UIBase sender)
    {
        switch (sender.m_szID)
        {
            case "btn_left":
                ShowPage(m_iPage - 1);
                return true;
            case "btn_right":
                ShowPage(m_iPage + 1);
                return true;
            case "btn_page":
                if (F("edit_page") is CQ7UIEdit edit && int.TryParse(edit.GetString(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var page))
                    ShowPage(page is > 0 ? page - 1 : 0);
                return true;
            case "btn_Complete":
                TakeReward(sender);
                return true;
            case "btn_open":
                StartOrStop(sender, AchieveCode.Start);
                return true;
            case "btn_close" when RowOf(sender) >= 0: // The window's own has the same id
                StartOrStop(sender, AchieveCode.Stop);
                return true;
            case var id when id.StartsWith(SectionButton, StringComparison.Ordinal) && int.TryParse(id.AsSpan(SectionButton.Length), out var button):
                if (Mobil25)
                    ShowSection(button == 0 ? SEC_ODUL25 : SEC_KARAKTER25);
                else
                    ShowSection(button == SummaryButton ? SummaryPage : button);
                return true;
            default:
                return false;
        }
    }
}
