namespace Velquor.Core;

public sealed partial class CUINotice : CQ7UIBase
{
    public bool m_bKapatildi81;
}
