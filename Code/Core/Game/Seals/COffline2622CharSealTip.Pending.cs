/*
 * Shows no tip: TryShow answers false, and hiding or receiving an answer changes nothing.
 */
namespace Velquor.Core;

public static partial class COffline2622CharSealTip
{
    public static bool TryShow(CQ7UIBase pTooltip, int x, int y, __IconItemSkill item) => false;

    public static void Hide()
    {
    }

    public static void Recv(COffline2622Seal.Rd answer)
    {
    }
}
