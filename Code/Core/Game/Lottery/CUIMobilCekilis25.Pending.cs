/*
 * Takes the lottery's ticket, participant, prize and status reports in static methods whose bodies
 * are empty, so a call changes nothing.
 */
namespace Velquor.Core;

public static partial class CUIMobilCekilis25
{
    public static void Bilet25(uint tickets)
    {
    }

    public static void Katilimcilar25(string[] participants)
    {
    }

    public static void Oduller25(string[] prizes)
    {
    }

    public static void Durum25(uint participants, uint limit, uint seconds, uint tickets, string costs, string prizes)
    {
    }
}
