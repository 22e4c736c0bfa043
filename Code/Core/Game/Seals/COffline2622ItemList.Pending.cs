/*
 * Takes the answer about the item list and leaves it unread.
 */
namespace Velquor.Core;

public static partial class COffline2622ItemList
{
    public static void Recv(COffline2622Seal.Rd answer)
    {
    }
}
