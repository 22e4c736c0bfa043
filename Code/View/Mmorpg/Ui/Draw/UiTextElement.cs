using System.Numerics;

namespace Velquor.View;

/// <summary>Shows a text of a string control, or one that a font holds.</summary>
public sealed class UiTextElement : UiElement
{
    private const uint ShadowColor = 0xFF000000;
    private const int Outlined = 5;

    // Where the copies stand that make an outline; the text itself comes last.
    private static readonly int[] s_PassDx = [-1, 1, 0, 0, 0], s_PassDy = [0, 0, 1, -1, 0];

    private readonly UiTextState _state = new();
    private GuiText _tmp = null!;

    /// <summary>How many texts an operation needs.</summary>
    public static int ScreenPasses(in UiOp op) => op.RecordCalls >= Outlined ? Outlined : 1;

    /// <summary>Place and colour of one of them.</summary>
    public static (float X, float Y, uint Color) ScreenPass(in UiOp op, int pass) => ScreenPasses(op) == 1 || pass == Outlined - 1
        ? (op.L, op.T, op.Color)
        : (op.L + s_PassDx[pass], op.T + s_PassDy[pass], ShadowColor);

    /// <summary>Shows a string in its region; false when there is nothing to show.</summary>
    public bool Sync(CQ7UIString? s)
    {
        Kind = UiOpKind.Text;
        if (s != null)
        {
            var region = s.m_rcRegion;
            Place(region.left, region.top, region.right - region.left, region.bottom - region.top);
        }
        return UiText.Sync(_tmp, s, _state);
    }

    /// <summary>Shows what a font holds at a point of the game's screen; false when that is nothing.</summary>
    public bool SyncScreen(CDFont? font, float x, float y, uint color)
    {
        Kind = UiOpKind.ScreenText;
        if (font != null)
            Place(x, y, font.m_Size.cx, font.m_Size.cy);
        return UiText.SyncFont(_tmp, font, color, _state);
    }

    protected override void Init()
    {
        Rect.Pivot = new Vector2(0, 1);
        _tmp = Entity.Add<GuiText>();
        UiText.Prepare(_tmp);
    }
}
