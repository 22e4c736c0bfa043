namespace Velquor.Core;

/// <summary>The box that explains what lies under the pointer.</summary>
public class CQ7UITooltip : CQ7UIBase
{
    private const float DelaySeconds = 0.3f;
    private const int PointerSize = 20;
    private const int Padding = 5;
    private const int Gap = 3;
    private const int WidestText = 320;

    private const uint FillColor = 0xD0101014;
    private const uint OuterColor = 0xFF000000;
    private const uint InnerColor = 0xFF8C7A4E;

    private CQ7UIString? _output;
    private string _text = "";
    private uint _color;
    // What the controls asked for in this frame; the last one, the innermost, wins.
    private string _asked = "";
    private uint _askedColor;
    private int _top;
    private float _wait;

    public CQ7UITooltip()
    {
        m_eType = UiNodeType.Tooltip;
        m_bVisible = false;
    }

    /// <summary>Whether the player sees a text.</summary>
    public bool IsShowing25 => m_bVisible && _text.Length > 0;

    /// <summary>Asks for a text in this frame; it shows after a short while, as long as it is asked for in every frame.</summary>
    /// <param name="text">The text.</param>
    /// <param name="color">Its colour, 0xAARRGGBB.</param>
    /// <param name="top">Where the control that it explains begins on the screen.</param>
    public void SetText(string text, uint color, int top = int.MaxValue)
    {
        (_asked, _askedColor) = (text, color);
        _top = top;
    }

    public override void LinkChildren25()
    {
        foreach (var child in m_Children)
            _output ??= child as CQ7UIString;
        SetVisibleWithNoSound(false);
    }

    public override void Release()
    {
        base.Release();
        _output = null;
        _text = "";
        _asked = "";
        m_bVisible = false;
    }

    public override void Dispose()
    {
        base.Dispose();
        if (s_pTooltipCtrl == this)
            s_pTooltipCtrl = null;
    }

    public override void Tick()
    {
        if (_asked != _text)
        {
            _text = _asked;
            _wait = DelaySeconds;
            SetVisibleWithNoSound(false);
        }
        else if (_text.Length > 0 && (_wait -= s_fSecPerFrm) <= 0)
        {
            _color = _askedColor;
            Place();
            SetVisibleWithNoSound(true);
        }
        _asked = "";
        base.Tick();
    }

    public override void OnRender()
    {
        if (!IsShowing25)
            return;
        if (!IsNative25)
            UiDraw.TooltipFrame(m_rcRegion, FillColor, OuterColor, InnerColor);
        _output?.Render();
    }

    // Below right of the pointer. Where the screen ends it goes above the control, whose neighbours it would cover.
    private void Place()
    {
        if (_output == null)
            return;
        if (_output.m_Color != _color)
            _output.SetColor(_color);
        if (_output.m_szString != _text)
        {
            _output.SetRegion(new _RECT(0, 0, WidestText, WidestText));
            _output.SetString(_text);
            var size = _output.m_pDFont?.m_Size ?? default;
            // Both are rounded, and what is a pixel too low for its lines loses the last one.
            size.cy = Math.Max(size.cy, _output.m_iLineCount * (_output.m_pDFont?.LineHeight ?? 0));
            _output.SetRegion(new _RECT(0, 0, size.cx, size.cy));
            SetRegion(new _RECT(0, 0, size.cx + 2 * Padding, size.cy + 2 * Padding));
        }
        var screen = s_CameraData.vp;
        var x = Math.Max(0, Math.Min(s_ptMouse25.x + PointerSize, (int)screen.Width - GetWidth()));
        var y = s_ptMouse25.y + PointerSize;
        if (y + GetHeight() > screen.Height)
            y = Math.Max(0, Math.Clamp(_top, s_ptMouse25.y - 2 * PointerSize, s_ptMouse25.y) - Gap - GetHeight());
        if (x != m_rcRegion.left || y != m_rcRegion.top)
            SetRegion(new _RECT(x, y, x + GetWidth(), y + GetHeight()));
        _output.SetPos(x + Padding, y + Padding);
    }
}
