using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

/// <summary>A screen of 1024 × 768 for controls, with a font of even measures, a clock and a mouse that tests move.</summary>
internal sealed class UiStage : IDisposable
{
    /// <summary>The width of every character in pixels.</summary>
    public const int Advance = 10;

    /// <summary>The height of a line in the stage's font of 9 points.</summary>
    public const int Line = 12;

    private _POINT _pointer = new(-1, -1);
    private bool _down, _rightDown;

    public readonly CUIManager Manager = new();

    private readonly Dictionary<string, byte[]> _layouts = new(StringComparer.OrdinalIgnoreCase);

    public readonly UiDrawList Drawn = new(16, 4);

    /// <summary>How wide characters are for texts that are measured from now on.</summary>
    public int CharacterWidth = Advance;

    /// <summary>The time of request locks, carets and repeated presses.</summary>
    public double Time = 100;

    public UiStage()
    {
        CDFont.HostGetFontAtlas = (face, height, flags, text) =>
        {
            var atlas = new __FontAtlas { LineHeight = height };
            foreach (var c in text)
                atlas.Glyphs[c > 255 ? c + 65536 : c] = new __FontGlyph { w = 1, h = height, advance = CharacterWidth };
            return atlas;
        };
        CQ7Base.s_CameraData.vp = new __D3DViewport9(0, 0, 1024, 768);
        CQ7Base.s_fSecPerFrm = 0.02f;
        Utilities.HostRealTime = () => Time;
        UiDraw.Sink = Drawn;
        CQ7UIEdit.CreateEditWindow(null, default);
        FileIO.FileSource = _layouts.GetValueOrDefault;
        CGameProcedure.s_pUIMgr = Manager;
    }

    /// <summary>Puts a layout among the game's files.</summary>
    public void Layout(string path, UifNode root) => _layouts[path] = UifWriter.Write(root);

    /// <summary>Puts a window in front of the others.</summary>
    public T Add<T>(T window) where T : CQ7UIBase
    {
        Manager.AddChild(window);
        return window;
    }

    /// <summary>An image that needs no texture, with its number as the part of a control.</summary>
    public static CQ7UIImage Picture(int reserved) => new() { m_dwReserved = reserved, m_bFlat25 = true };

    public void Press(int x, int y)
    {
        _down = true;
        Mouse(x, y, UI_MOUSE_LBCLICK);
    }

    public void Move(int x, int y) => Mouse(x, y, 0);

    public void Release(int x, int y, bool isDouble = false)
    {
        _down = false;
        Mouse(x, y, UI_MOUSE_LBCLICKED | (isDouble ? UI_MOUSE_LBDBLCLK : 0));
    }

    public void Click(int x, int y, bool isDouble = false)
    {
        Press(x, y);
        Release(x, y, isDouble);
    }

    public void RightPress(int x, int y)
    {
        _rightDown = true;
        Mouse(x, y, UI_MOUSE_RBCLICK);
    }

    public void RightRelease(int x, int y, bool isDouble = false)
    {
        _rightDown = false;
        Mouse(x, y, UI_MOUSE_RBCLICKED | (isDouble ? UI_MOUSE_RBDBLCLK : 0));
    }

    public void RightClick(int x, int y, bool isDouble = false)
    {
        RightPress(x, y);
        RightRelease(x, y, isDouble);
    }

    public void Type(string text)
    {
        foreach (var c in text)
            CQ7UIEdit.HostChar(c);
    }

    /// <summary>Runs frames without a change of the mouse.</summary>
    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            Mouse(_pointer.x, _pointer.y, 0);
    }

    /// <summary>Draws the windows and gives what they recorded.</summary>
    public UiOp[] Draw()
    {
        Manager.Render();
        UiDraw.EndFrame();
        return Drawn.Front[..Drawn.FrontCount];
    }

    public void Dispose()
    {
        Manager.Dispose();
        COfflineUI.ReleaseTemplates();
        CGameProcedure.s_pUIMgr = null;
        CQ7UIBase.s_pTooltipCtrl?.Dispose();
        CQ7UIEdit.SendHeldReturn25();
        CQ7UIBase.EndCapture25();
        UiNative25.Install(null);
    }

    // One frame as the game runs it.
    private void Mouse(int x, int y, int flags)
    {
        flags |= (_down ? UI_MOUSE_LBDOWN : 0) | (_rightDown ? UI_MOUSE_RBDOWN : 0);
        var pointer = new _POINT(x, y);
        Manager.MouseProc(flags, pointer, _pointer);
        _pointer = pointer;
        Manager.Tick();
        Time += CQ7Base.s_fSecPerFrm;
    }
}
