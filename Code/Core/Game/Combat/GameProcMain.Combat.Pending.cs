/*
 * Accepts calls such as the one from OfferRevival without any effect; OlumKaybiMi25 always answers
 * false.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void ExpKaybi80(long amount)
    {
    }

    public bool OlumKaybiMi25() => false;

    public void OlumBasladi25(string? killer)
    {
    }
}
