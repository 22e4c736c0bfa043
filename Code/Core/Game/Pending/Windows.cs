/*
 * Declares the windows of the game and the static helpers beside them. Other code reaches some
 * windows through a static instance, which is null until assigned, and reads item icons, page
 * numbers and title tables from public fields. Only MobilAlanTuru25 works out a result from its
 * input; the other methods return at once and change nothing.
 */
namespace Velquor.Core;

// Windows of the game: signatures only.

public sealed class CUIInventory : CQ7UIBase
{
    /// <summary>
    /// Has 28 slots, each null while no item lies in it, so test a slot before using it.
    /// </summary>
    public readonly __IconItemSkill?[] m_pMyInvWnd = new __IconItemSkill?[28];
    public bool m_bDestoyDlgAlive;
    public CUIImageTooltipDlg? m_pUITooltipDlg;
}

public sealed class CUIImageTooltipDlg : CQ7UIBase
{
    /// <summary>
    /// Reports failure for every row, null included, so a caller must be ready to go on without a
    /// layout.
    /// </summary>
    public bool LoadFile25(__TABLE_UI_RESRC? row) => false;

    public void InitPos()
    {
    }

    public void DisplayTooltipsEnable(int x, int y, __IconItemSkill item, bool showPrice, bool buyVariant)
    {
    }

    public void DisplayTooltipsDisable()
    {
    }
}

public sealed class CUIDroppedItemDlg : CQ7UIBase
{
    public static bool FenwyrdSessiz25;
}

public sealed class CUITransactionDlg : CQ7UIBase
{
    public static bool MobilCokluSec25;

    public int m_iNpcID;

    /// <summary>
    /// Maps the kind of area to a side of the trade: 0 for the merchant's, 1 for the player's. A
    /// null area makes the switch see null, which falls to -1 like any other kind.
    /// </summary>
    public int MobilAlanTuru25(CQ7UIArea? area) => area?.m_eAreaType switch
    {
        Q7UIDef.UI_AREA_TYPE_TRADE_NPC => 0,
        Q7UIDef.UI_AREA_TYPE_TRADE_MY => 1,
        _ => -1,
    };
}

public sealed class COffline2622Genie : CQ7UIBase
{
    public static COffline2622Genie? s_pInstance;
}

public sealed class CUISkillTreeDlg : CQ7UIBase
{
    public int m_iCurKindOf;
    public int m_iCurSkillPage;

    public void SetPageInIconRegion(int kind, int page)
    {
    }
}

public static class BuyStore25
{
    public static void Set(CQ7UIBase? control, string text)
    {
    }
}

public sealed class COffline2622QuestMarks : CQ7UIBase;

public sealed class CUIMerchantItemDisplay : CQ7UIBase;

public sealed class COffline2622HotkeyBar : CQ7UIBase;

public sealed class COffline2622GenieBar : CQ7UIBase;

public sealed class COffline2622Anger : CQ7UIBase;

public static class COffline2622InfoColumn;

public sealed class CUIVarious : CQ7UIBase
{
    public CQ7UIBase? m_pPageState;
}

public sealed class COffline2622Attendance : CQ7UIBase
{
    public static COffline2622Attendance? s_pInstance;
}

public sealed class COffline2622QuestMiniTip : CQ7UIBase
{
    public static COffline2622QuestMiniTip? s_pInstance;

    public static void IpucuDenetle79()
    {
    }

    public static void DilYenile85()
    {
    }
}

public static class CUIMobilKukla25
{
    public static void EsyaAdi79()
    {
    }
}

public static class CUIAchieve25
{
    /// <summary>
    /// The maps are created with the class and can't be replaced, so they are empty but not null
    /// before anything is loaded.
    /// </summary>
    public static readonly CIdHarita87<object> s_Main = new();
    public static readonly CIdHarita87<string> s_Titles = new();
    public static readonly CIdHarita87<object> s_TitleRows = new();

    public static void LoadTables()
    {
    }
}

public sealed class CUIChat : CQ7UIBase
{
    public void AddChatMsg(byte kind, string text, uint color)
    {
    }
}

public static class COffline2622Narration
{
    public static void OnSystemText(string text)
    {
    }
}

public static class COffline2622Emoticon
{
    /// <summary>
    /// Null until a host assigns it, so check it before the call.
    /// </summary>
    public static Func<IDirect3DTexture9?, float, float, float, float, bool>? HostCellHasPicture;
}
