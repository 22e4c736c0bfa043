using System.Numerics;

namespace Velquor.UI.Mobil;

// The story's text, as large as its box allows.
public sealed partial class MobilHikaye
{
    // Shares of the pictures' area that stay free at each side.
    private const float InsetX = 0.04f, InsetY = 0.06f;

    private const float EnKucuk = 24, EnBuyuk = 46; // In English: "smallest" and "largest".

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
        _yazi.Margins = default;
        UiText.FitLines(_yazi, box.Size, EnKucuk, EnBuyuk);
    }
}
