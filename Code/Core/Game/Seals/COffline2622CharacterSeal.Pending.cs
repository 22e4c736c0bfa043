/*
 * Takes the list, scroll and ring answers without reading them or changing any state.
 */
namespace Velquor.Core;

public static partial class COffline2622CharacterSeal
{
    public static void RecvList(COffline2622Seal.Rd answer)
    {
    }

    public static void RecvScroll(COffline2622Seal.Rd answer)
    {
    }

    public static void RecvRing(COffline2622Seal.Rd answer)
    {
    }
}
