using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

// The three wheels (çark), each a ring of icons of which one shows.
public sealed partial class COffline2622Chaotic
{
    public const int CARK_N = 10;

    private const int Wheels = 3, HeadStart = 3;

    // In icons a second. Hız: speed.
    private static readonly float[] s_CarkHiz25 = [11, 9, 13];

    // The icons of all wheels, and which of them each shows (gör: see).
    private readonly __IconItemSkill?[] m_pCark25 = new __IconItemSkill?[Wheels * CARK_N];
    private readonly int[] m_iCarkGor25 = [-1, -1, -1];

    /// <summary>Whether the wheels turn (dönüyor).</summary>
    public bool MobilCarkDonuyor25 { get; private set; }

    /// <summary>The item that a wheel shows (görünen); 0 for none.</summary>
    public uint MobilCarkGorunen25(int wheel) => (uint)wheel < Wheels ? ShownOn(wheel)?.dwTamNo25 ?? 0 : 0;

    private __IconItemSkill? ShownOn(int wheel) => m_iCarkGor25[wheel] < 0 ? null : m_pCark25[wheel * CARK_N + m_iCarkGor25[wheel]];

    // Başla: begin.
    private void CarkBasla25()
    {
        ReleaseWheels();
        if (Kaotik25Veri.Cikanlar.GetValueOrDefault(CGameBase.BaseNumber(m_dwPiece)) is not { Length: > 0 } items)
            return;
        for (var wheel = 0; wheel < Wheels; wheel++)
        {
            var cell = Find(Numbered("a_m_", wheel));
            var (first, step) = (Random.Shared.Next(items.Length), 1 + Random.Shared.Next(Math.Max(1, items.Length - 1)));
            for (var i = 0; i < CARK_N; i++)
                (m_pCark25[wheel * CARK_N + i] = cell.ShowItem(items[(first + i * step) % items.Length]))?.pUIIcon?.SetVisible(false);
        }
        MobilCarkDonuyor25 = true;
    }

    private void CarkTick25()
    {
        for (var wheel = 0; MobilCarkDonuyor25 && wheel < Wheels; wheel++)
        {
            var index = (int)(m_fSpin * s_CarkHiz25[wheel] + HeadStart * wheel) % CARK_N;
            if (index == m_iCarkGor25[wheel])
                continue;
            ShownOn(wheel)?.pUIIcon?.SetVisible(false);
            m_iCarkGor25[wheel] = index;
            ShownOn(wheel)?.pUIIcon?.SetVisible(true);
        }
    }

    private void ReleaseWheels()
    {
        m_pCark25.DropIcons();
        Array.Fill(m_iCarkGor25, -1);
        MobilCarkDonuyor25 = false;
    }
}
