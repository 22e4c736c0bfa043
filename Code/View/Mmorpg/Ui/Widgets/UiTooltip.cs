using System.Numerics;

namespace Velquor.View;

/// <summary>The one box of a set of windows that says what the pointer is on.</summary>
public sealed class UiTooltip : Component
{
    private const float Padding = 6, MaxWidth = 320;

    private UiSetRoot _set = null!;
    private RectNode _layer = null!, _rt = null!;
    private GuiText _text = null!;
    private string? _last;

    public bool Visible => Entity.Active;

    /// <summary>The box of a set, made when it is first asked for.</summary>
    public static UiTooltip For(UiSetRoot set)
    {
        var layer = set.Layers[(int)UiLayer.Overlay];
        if (layer.Entity.Down<UiTooltip>(inactive: true) is { } known)
            return known;
        var rect = new Entity("İpucu", layer.Entity, rect: true, UiSetRoot.UiLayerIndex).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        var ground = rect.Entity.Add<GuiImage>();
        (ground.Color, ground.Hits) = (new Color(0.05f, 0.05f, 0.08f, 0.92f), false);
        var box = rect.Entity.Add<UiTooltip>();
        var inside = new Entity("metin", rect.Entity, rect: true).Rect!;
        inside.Fill(new Vector2(Padding));
        box._set = set;
        box._layer = layer;
        box._rt = rect;
        box._text = inside.Entity.Add<GuiText>();
        box._text.Size = 10;
        box._text.Hits = false;
        box._text.Wrap = true;
        box._text.Align = TextAlign.Left | TextAlign.Top;
        rect.Entity.Active = false;
        return box;
    }

    /// <summary>Shows a text below and to the right of a window pixel, but inside the screen; without a text the box goes.</summary>
    public void Show(string? text, Vector2 position)
    {
        const float right = 12, below = 16;
        if (string.IsNullOrEmpty(text))
        {
            Hide();
            return;
        }
        if (text != _last)
            Write(text);
        Entity.Active = true;
        Entity.SiblingIndex = _layer.Entity.ChildCount - 1;
        if (!GuiMath.ScreenToLocal(_layer, position, out var local))
            return;
        float width = _set.DesignW, height = _set.DesignH;
        _rt.Pos = new Vector2(
            Math.Clamp(local.X + width / 2 + right, 0, Math.Max(0, width - _rt.Size.X)),
            Math.Clamp(local.Y - height / 2 - below, -Math.Max(0, height - _rt.Size.Y), 0));
    }

    public void Hide() => Entity.Active = false;

    private void Write(string text)
    {
        _last = _text.Text = text;
        var needed = _text.Preferred(text, MaxWidth - 2 * Padding, float.PositiveInfinity);
        _rt.Size = new Vector2(Math.Min(needed.X + 2 * Padding + 2, MaxWidth), needed.Y + 2 * Padding);
    }
}
