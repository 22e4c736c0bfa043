/*
 * Declares the button counters, the notice text and an UpdateExceptList with an empty body.
 */
namespace Velquor.Core;

public sealed partial class CUIKnights : CQ7UIBase
{
    public float m_fTimeLimit_Refresh, m_fTimeLimit_Appoint, m_fTimeLimit_Remove, m_fTimeLimit_Admit;

    public void UpdateExceptList()
    {
    }

    public string m_szNotice25 = "";
}
