namespace Velquor.Core;

/// <summary>Keeps a part of the HUD in an upper right corner that moves with the other parts, until the player drags it away.</summary>
internal struct FollowedCorner
{
    private _POINT _corner, _place;
    private (int Width, int Height) _screen;
    private bool _wasDragged, _isDragged;

    // Another number than the last time tells that all parts go back.
    private static int s_returns;
    private int _return;

    /// <summary>Has all parts go back into their corners, wherever the player has dragged them.</summary>
    public static void PutAllBack() => s_returns++;

    public void Put(CQ7UIBase part, _POINT corner)
    {
        part.SetPos(corner.x - part.GetWidth(), corner.y);
        CGameProcedure.ClampToScreen(part);
        _corner = corner;
        _place = part.GetPos();
        _screen = WindowSetUp.Screen;
        _wasDragged = false;
        _return = s_returns;
    }

    /// <summary>The part has another size: it goes back into the corner, or stays on the screen where it was dragged to.</summary>
    public void Refit(CQ7UIBase part, _POINT corner)
    {
        if (!_wasDragged)
        {
            Put(part, corner);
            return;
        }
        CGameProcedure.ClampToScreen(part);
        _place = part.GetPos();
    }

    /// <summary>Once a frame.</summary>
    public void Follow(CQ7UIBase part, _POINT corner)
    {
        if (_screen == WindowSetUp.Screen) // else all windows have moved with its edges
            _wasDragged |= part.GetPos() != _place;
        var wasLetGo = _isDragged;
        _isDragged = part.m_eState == Q7UIDef.UI_STATE_COMMON_MOVE;
        if (wasLetGo && !_isDragged)
            CGameProcedure.ClampToScreen(part);
        (_place, _screen) = (part.GetPos(), WindowSetUp.Screen);
        if (part.m_bVisible && (_return != s_returns || (corner != _corner && !_wasDragged)))
            Put(part, corner);
    }
}
