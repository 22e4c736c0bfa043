namespace Velquor.Core;

// What the own record tells of items beyond the bag.
public partial class CGameProcMain
{
    /// <summary>The slots behind the bag: costumes, bag holders and their contents.</summary>
    public readonly __Item25[] m_aItem25Extra = new __Item25[48];

    private void ForgetItems()
    {
        Array.Clear(m_aItem25Extra);
    }
}
