namespace Velquor.Core;

public static partial class CUIMonthlyRank25
{
    public static void TickKeys()
    {
    }
}
