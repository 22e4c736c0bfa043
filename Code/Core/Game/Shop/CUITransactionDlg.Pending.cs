namespace Velquor.Core;

public sealed partial class CUITransactionDlg : CQ7UIWndBase
{
    public static bool MobilCokluSec25;
    public int m_iNpcID;

    public int MobilAlanTuru25(CQ7UIArea? area) => area?.m_eAreaType switch
    {
        Q7UIDef.UI_AREA_TYPE_TRADE_NPC => 0,
        Q7UIDef.UI_AREA_TYPE_TRADE_MY => 1,
        _ => -1,
    };

    public override void InitIconUpdate()
    {
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;

    public void UpdateCartPublic25()
    {
    }

    public int m_iTradeID;

    public void EnterTransactionState()
    {
    }

    public void GoldUpdate()
    {
    }

    public void UpdateWeight(string text)
    {
    }
}
