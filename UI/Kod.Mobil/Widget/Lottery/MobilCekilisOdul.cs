using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Lists the lottery's prizes in a box, one below the other. In English: "mobile draw: prizes".</summary>
public sealed class MobilCekilisOdul : Component
{
    private const string ListName = "odul_liste"; // In English: "prize list".
    private const float Side = 23, Bottom = 8, Top = 52, Size = 28;

    private static readonly Color s_ink = new(0.93f, 0.9f, 0.82f);

    private GuiText? _t;
    private string[]? _son; // What shows. In English: "last".

    /// <summary>Has a box list the prizes. In English: "set up".</summary>
    /// <param name="panel">The box.</param>
    /// <param name="sablon">The text whose font the list takes.</param>
    public static void Kur(RectNode? panel, GuiText? sablon)
    {
        if (!panel)
            return;
        var prizes = panel.Entity.GetOrAdd<MobilCekilisOdul>();
        prizes._t ??= NewList(panel.Entity, sablon);
        var rect = prizes._t.Entity.Rect!;
        rect.Pivot = new Vector2(0, 1);
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
        rect.OffsetMin = new Vector2(Side, Bottom);
        rect.OffsetMax = new Vector2(-Side, -Top);
        prizes._son = null;
    }

    protected override void OnLateUpdate()
    {
        if (!_t || ReferenceEquals(_son, CUIMobilCekilis25.Oduller))
            return;
        _son = CUIMobilCekilis25.Oduller;
        _t.Text = _son.Length == 0 ? "-" : string.Join('\n', _son.Select(static (prize, i) => string.Create(CultureInfo.InvariantCulture, $"{i + 1}. {Q7Lang.FromGame(prize)}")));
    }

    private static GuiText NewList(Entity panel, GuiText? model)
    {
        var node = new Entity(ListName, panel, rect: true, panel.Layer);
        MobilYaziSerbest.Kur(node);
        var text = node.Add<GuiText>();
        if (model)
        {
            text.Font = model.Font;
            text.SharedStyle = model.SharedStyle;
        }
        text.Size = Size;
        text.LineGap = 4;
        text.Color = s_ink;
        text.Align = TextAlign.Left | TextAlign.Top;
        text.Overflow = TextOverflow.Ellipsis;
        text.Hits = text.AutoSize = text.Wrap = false;
        return text;
    }
}
