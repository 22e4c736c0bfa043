namespace Velquor.Core;

// Items that were dropped while the server's answer was awaited.
public partial class CUIManager
{
    /// <summary>Drops an icon at a point once the awaited answer has come, if it still lies where it does now.</summary>
    /// <param name="icon">The icon.</param>
    /// <param name="point">The point, which moves with the window that it is in.</param>
    /// <param name="goal">That window, where the point does not tell it.</param>
    public static void DropOnceAnswered(CQ7UIIcon icon, _POINT point, CQ7UIWndBase? goal = null)
    {
        goal ??= CGameProcedure.s_pUIMgr?.IconWindowAt(point);
        if (icon.m_pParent is not CQ7UIWndBase || goal == null)
            return;
        var (left, top) = CQ7UIIcon.PlaceIn(goal, point.x, point.y);
        icon.OnceAnswered(dropped =>
        {
            if (CQ7UIIcon.TakesLateClicks(goal))
                Drop(dropped, new _POINT(goal.m_rcRegion.right - left, goal.m_rcRegion.top + top), goal);
        });
    }

    // As if the pointer had carried it there.
    private static void Drop(CQ7UIIcon icon, _POINT point, CQ7UIWndBase goal)
    {
        s_clickedAt = MiddleOf(icon);
        try
        {
            icon.PickUp();
            (s_clickedAt, s_pDropHedef25) = (point, goal);
            icon.LetGo();
        }
        finally
        {
            (s_clickedAt, s_pDropHedef25) = (null, null);
        }
    }
}
