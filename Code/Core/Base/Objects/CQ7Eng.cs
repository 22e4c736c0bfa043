namespace Velquor.Core;

/// <summary>Sets the device up, clears the screen and measures the frames.</summary>
public class CQ7Eng : CQ7Base
{
    private const float UsualFrame = 0.033333f;

    /// <summary>The client area of the game's window.</summary>
    public static Func<_RECT>? HostGetClientRect;

    private static double s_frameEnd;

    private bool _windowed;
    private int _width;
    private int _height;
    private int _colorDepth;

    /// <summary>Makes the device; false when the size is none. Nothing is drawn here, so it makes no use of the hardware.</summary>
    public bool Init(bool windowed, object? window, int width, int height, int colorDepth, bool hardware)
    {
        s_hWndBase = window;
        s_lpD3DDev = new IDirect3DDevice9();
        _width = _height = 0;
        if (Reset(windowed, width, height, colorDepth))
            return true;
        s_lpD3DDev = null;
        return false;
    }

    /// <summary>Gives the device another mode or size, and its first states. False for no size, and when nothing changes.</summary>
    public bool Reset(bool windowed, int width, int height, int colorDepth)
    {
        if (windowed || colorDepth is not (16 or 24))
            colorDepth = 32;
        if (s_lpD3DDev is not { } device || width <= 0 || height <= 0)
            return false;
        if ((windowed, width, height, colorDepth) == (_windowed, _width, _height, _colorDepth))
            return false;

        _windowed = windowed;
        _width = width;
        _height = height;
        _colorDepth = colorDepth;
        var viewport = new __D3DViewport9(0, 0, width, height);
        device.SetDefaultStates();
        device.SetViewport(viewport);
        s_CameraData.vp = viewport; // the windows are laid out anew before a camera is applied again
        return true;
    }

    /// <summary>Clears colour and depth of a rectangle, or of the whole client area.</summary>
    public static void Clear(uint color, _RECT? rectangle = null) =>
        s_lpD3DDev?.Clear(1, rectangle ?? ClientRect(), D3D9.D3DCLEAR_TARGET | D3D9.D3DCLEAR_ZBUFFER, color, 1, 0);

    /// <summary>Clears the depth of the whole client area.</summary>
    public static void ClearZBuffer() => s_lpD3DDev?.Clear(1, ClientRect(), D3D9.D3DCLEAR_ZBUFFER, 0, 1, 0);

    /// <summary>Ends the frame and takes its length as the step of the next one; a stall or a jump counts as a usual frame.</summary>
    public static void Present(object? window, _RECT rectangle)
    {
        var now = Utilities.RealTime();
        var seconds = (float)(now - s_frameEnd);
        s_frameEnd = now;
        s_fSecPerFrm = seconds is > 0.001f and < 1 ? seconds : UsualFrame;
        s_fFrmPerSec = 1 / s_fSecPerFrm;
        Utilities.NextFrame();
    }

    /// <summary>The client area of the game's window; its size in the options without a host.</summary>
    public static _RECT ClientRect() =>
        HostGetClientRect?.Invoke() ?? new _RECT(0, 0, s_Options?.iViewWidth ?? 0, s_Options?.iViewHeight ?? 0);

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => HostGetClientRect = null;
}
