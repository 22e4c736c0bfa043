namespace Velquor.Core;

// The looks of a character whose record is being read, until its model is there to wear them.
public partial class CGameProcMain
{
    public uint[]? m_PendingCospre25;
    public bool m_bPendingHideHelmet25, m_bPendingHideCospre25;
    public uint m_dwPendingHelmet25;
    public int m_iPendingHelmetDur25;
}
