/*
 * Takes the time that is left and does nothing with it.
 */
namespace Velquor.Core;

public sealed partial class CUIMonsterStone25
{
    public static void OnTimer25(int seconds)
    {
    }
}
