using System.Numerics;

namespace Velquor.UI.Mobil;

// The story's text, as large as its box allows. In English: "text".
public sealed partial class MobilHikaye
{
    // Shares of the pictures' area that stay free at each side.
    private const float InsetX = 0.04f, InsetY = 0.06f;

    private const float EnKucuk = 24, EnBuyuk = 46; // In English: "smallest" and "largest".
    private const int Rounds = 8;

    private static readonly List<Entity> s_nodes = [];

    // The text that was fitted last, and the size of its box. In English: "measured" and "measured size".
    private string? _olculen;
    private Vector2 _olculenBoy;

    // A dark shadow and a thin outline. In English: "material".
    private static void Malzeme(GuiText? text)
    {
        if (!text)
            return;
        var style = text.OwnStyle();
        style.ShadowColor = Color.Black with { A = 0.9f };
        style.ShadowOffset = new Vector2(0.5f, -0.5f);
        (style.ShadowGrow, style.ShadowSoft) = (0.4f, 0.5f);
        UiKontur.Ayarla(text, 0.12f, (Color32)Color.Black);
    }

    private void FitText(RectNode around, RectF box)
    {
        Put(_yazi!.Entity.Rect!, around, box);
        if (_yazi.Text == _olculen && Vector2.DistanceSquared(box.Size, _olculenBoy) <= 1)
            return;
        (_olculen, _olculenBoy) = (_yazi.Text, box.Size);
        _yazi.AutoSize = false;
        _yazi.Wrap = true;
        _yazi.Align = TextAlign.Left | TextAlign.Top;
        _yazi.Overflow = TextOverflow.Overflow;
        _yazi.Margins = default;
        if (Fits(EnBuyuk))
            return;
        var (low, high) = (EnKucuk, EnBuyuk);
        for (var round = 0; round < Rounds; round++)
        {
            var middle = (low + high) / 2;
            if (Fits(middle))
                low = middle;
            else
                high = middle;
        }
        _yazi.Size = MathF.Floor(low * 10) / 10;

        bool Fits(float size)
        {
            _yazi.Size = size;
            return _yazi.Preferred(_yazi.Text, box.Width, float.PositiveInfinity).Y <= box.Height;
        }
    }
}
