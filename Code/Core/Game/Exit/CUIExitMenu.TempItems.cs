using static Velquor.Core.COffline2622Window;

namespace Velquor.Core;

// The panel that reminds a leaving player of the items whose time runs out.
public sealed partial class CUIExitMenu
{
    public const int ROWS = 3;
    private const long Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    /// <summary>Asks the server for the list, which comes through <see cref="TempItems"/>.</summary>
    public static Action? HostTempItems;

    /// <summary>The last list, with the item that expires first at its head.</summary>
    public static readonly List<TempItem> s_Temp = [];

    /// <summary>The panel with the list, and the plain one.</summary>
    public CQ7UIBase? m_pUI0_25, m_pUI1_25;

    public CQ7UIScrollBar? m_pScroll25;
    public readonly __IconItemSkill?[] m_Icons25 = new __IconItemSkill?[ROWS];

    /// <summary>The index of the item in the first row.</summary>
    public int m_iTop25;

    /// <summary>Whether the panel with the list is in use.</summary>
    public bool m_bUI0_25;

    /// <summary>An item with a time limit: its place and slot there, and its end in seconds since 1970 (UTC).</summary>
    public readonly record struct TempItem(byte Place, uint Item, ushort Pos, uint Expire)
    {
        /// <summary>The bag's slots come behind those of the equipment, which has no place of its own.</summary>
        public bool IsWorn => Place == 0 && Pos < GameDef.ITEM_SLOT_COUNT;
    }

    public static void TempItems(IEnumerable<TempItem> list)
    {
        var sorted = list.OrderBy(item => item.Expire).ToArray();
        s_Temp.Clear();
        s_Temp.AddRange(sorted);
        if (CGameProcedure.s_pProcMain?.m_pUIExitMenu is not { m_bVisible: true } menu)
            return;
        var hadList = menu.m_bUI0_25;
        menu.ApplyTemp25();
        if (menu.m_bUI0_25 != hadList)
            menu.TakeNewMeaning(); // its buttons have moved: where "Cancel" was, one leaves now
    }

    public static string PlaceName(int place) => (byte)place switch
    {
        0 => Q7Lang.L("Bag", "Çanta"),
        1 => Q7Lang.L("Costume", "Kostüm"),
        2 => Q7Lang.L("Magic bag", "Sihirli çanta"),
        3 => Q7Lang.L("Storage", "Depo"),
        4 => Q7Lang.L("VIP storage", "VIP depo"),
        _ => "",
    };

    public static string TimeLeft(uint expire) => DurationText(ItemTime.SecondsUntil(expire));

    /// <summary>Days and hours or, below a day, hours and minutes.</summary>
    public static string DurationText(long seconds) => seconds switch
    {
        < 1 => Q7Lang.L("expired", "süresi doldu"),
        < Day => $"{seconds / Hour}{Q7Lang.L(" h ", " s ")}{seconds % Hour / Minute}{Q7Lang.L(" m", " d")}",
        _ => $"{seconds / Day}{Q7Lang.L(" d ", " g ")}{seconds % Day / Hour}{Q7Lang.L(" h", " s")}",
    };

    public void InitTemp25()
    {
        m_pUI0_25 = GetChildByID("UI_0");
        m_pUI1_25 = GetChildByID("UI_1");
        m_pScroll25 = GetChildByPath<CQ7UIScrollBar>("UI_0", "scrollbar", "scroll");
        if (m_pUI0_25 == null)
            return;
        NameButtons(m_pUI0_25);
        Text(m_pUI0_25, "title_notice", Q7Lang.L("Items with a time limit", "Süreli eşyalar"));
    }

    public void OnShowTemp25()
    {
        HostTempItems?.Invoke();
        ApplyTemp25();
        MobilMetin25();
    }

    /// <summary>Shows the panel that fits the list.</summary>
    public void ApplyTemp25()
    {
        var withList = s_Temp.Count > 0 && m_pUI0_25 != null && !CMobilVeri25.MobilPrefab(this);
        if (withList != m_bUI0_25 || m_pUI1_25?.m_bVisible == withList)
        {
            m_bUI0_25 = withList;
            m_pUI0_25?.SetVisible(withList);
            m_pUI1_25?.SetVisible(!withList);
            BindButtons((withList ? m_pUI0_25 : m_pUI1_25) ?? this);
        }
        if (!withList)
        {
            DropIcons();
            return;
        }
        var lastTop = Math.Max(0, s_Temp.Count - ROWS);
        m_iTop25 = Math.Min(m_iTop25, lastTop);
        m_pScroll25?.SetRange(0, lastTop);
        m_pScroll25?.SetCurrentPos(m_iTop25);
        FillTemp25();
    }

    public void FillTemp25()
    {
        DropIcons();
        for (var i = 0; i < ROWS; i++)
        {
            if (m_pUI0_25?.GetChildByID($"ItemInfo_{i}") is not { } row)
                continue;
            var index = m_iTop25 + i;
            row.SetVisible(index < s_Temp.Count);
            if (index < s_Temp.Count)
                FillRow(row, i, s_Temp[index]);
        }
    }

    public bool ReceiveMessageTemp25(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_SCROLLBAR_POS || sender != m_pScroll25)
            return false;
        m_iTop25 = m_pScroll25.GetCurrentPos();
        FillTemp25();
        return true;
    }

    public override void OnRender()
    {
        base.OnRender();
        if (!m_bVisible || !m_bUI0_25 || CGameProcedure.PointerIn(this) is not { } pointer)
            return;
        foreach (var icon in m_Icons25)
        {
            if (icon?.pUIIcon?.IsIn(pointer.x, pointer.y) != true)
                continue;
            CGameBase.OfflineItemTooltip(pointer.x, pointer.y, icon);
            return;
        }
    }

    private void FillRow(CQ7UIBase row, int i, TempItem item)
    {
        var seconds = ItemTime.SecondsUntil(item.Expire);
        if (row.GetChildByID($"area_icon_{i}") is { } area)
            m_Icons25[i] = ItemIcon(item.Item, 1, this, area.m_rcRegion);
        Text(row, $"str_name_{i}", ItemName(item.Item));
        Text(row, $"str_time_{i}", DurationText(seconds));
        Text(row, $"str_pos_{i}", item.IsWorn ? Q7Lang.L("Equipped", "Kuşanılmış") : PlaceName(item.Place));
        Show(row, $"redbar_{i}", seconds < Day);
        Show(row, $"normalbar_{i}", seconds >= Day);
    }

    private void DropIcons()
    {
        for (var i = 0; i < ROWS; i++)
            DropIcon(ref m_Icons25[i]);
    }

    [Reset(Lifetime.Character)]
    private static void ForgetTempItems() => s_Temp.Clear();

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => HostTempItems = null;
}
