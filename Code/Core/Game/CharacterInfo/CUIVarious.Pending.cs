namespace Velquor.Core;

public sealed partial class CUIVarious : CQ7UIBase
{
    public CQ7UIBase? m_pPageState;
}
