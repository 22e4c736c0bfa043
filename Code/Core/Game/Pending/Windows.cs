namespace Velquor.Core;

// Windows of the game: signatures only.

public sealed class CUIInventory : CQ7UIBase
{
    public readonly __IconItemSkill?[] m_pMyInvWnd = new __IconItemSkill?[28];
    public CUIImageTooltipDlg? m_pUITooltipDlg;
}

public sealed class CUIImageTooltipDlg : CQ7UIBase
{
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

public sealed class CUITransactionDlg : CQ7UIBase
{
    public int m_iNpcID;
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

public sealed class COffline2622QuestMiniTip : CQ7UIBase
{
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
    public static Func<IDirect3DTexture9?, float, float, float, float, bool>? HostCellHasPicture;
}
