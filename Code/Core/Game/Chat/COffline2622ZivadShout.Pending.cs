/*
 * Declares the shout's static entry points; Recv leaves the answer unread.
 */
namespace Velquor.Core;

public static partial class COffline2622ZivadShout
{
    public static void Recv(COffline2622Seal.Rd answer)
    {
    }

    public static void Ask()
    {
    }
}
