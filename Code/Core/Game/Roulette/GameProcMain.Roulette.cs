namespace Velquor.Core;

// What the roulette has won.
public partial class CGameProcMain
{
    /// <summary>The items won, newest first, and when: in seconds since 1970.</summary>
    public readonly List<int> m_WheelLog25 = [], m_WheelLogTime25 = [];
}
