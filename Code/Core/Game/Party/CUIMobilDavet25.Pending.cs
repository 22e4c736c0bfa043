/*
 * Shows nothing and returns false, so COffline2622PartyAccess opens its own window.
 */
namespace Velquor.Core;

public sealed partial class CUIMobilDavet25
{
    public static bool Goster25(string text) => false;
}
