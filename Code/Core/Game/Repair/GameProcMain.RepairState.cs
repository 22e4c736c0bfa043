namespace Velquor.Core;

// What the server says that a repair costs.
public partial class CGameProcMain
{
    public int m_iRepairCostPct25 = 100;
    public int m_iRepairPremiumPct25, m_iRepairClanPremiumPct25;
    public float m_fRepairLinearDivisor25 = 10000;
    public float m_fRepairExponent25 = 0.75f;
}
