/*
 * Takes NPC arrivals and ticks without acting on either.
 */
namespace Velquor.Core;

public static partial class COffline2622Rolling
{
    public static void OnNpcIn(int id, int type)
    {
    }

    public static void Tick()
    {
    }
}
