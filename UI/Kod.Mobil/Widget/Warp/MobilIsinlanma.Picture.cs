/*
 * Shows the picture of the chosen place, and hides it while there is none. ShowPicture, called by
 * ShowChosen, asks the bridge for the sprite; the answer passes through Kirp79, which finds the
 * visible part on a coarse grid and cuts the sprite to it. Results are kept per sprite, so that a
 * known one is not sampled again.
 */
using System.Runtime.CompilerServices;

namespace Velquor.UI.Mobil;

// The picture of the chosen place, without the empty edges that it may have.
public sealed partial class MobilIsinlanma
{
    private const int Samples = 64, LeastAlpha = 25;

    // What was cut out of each picture.
    private static readonly ConditionalWeakTable<Sprite, Sprite> s_Kirpik79 = [];

    private string _resimAd = ""; // In English: "name of the picture".

    private void ShowPicture(string name)
    {
        if (name == _resimAd)
            return;
        _resimAd = name;
        _resim.Enabled = false;
        if (name.Length == 0)
            return;
        PortBridge.TexSprite($@"npcimg\{name}.dxt", sprite =>
        {
            // The answer may come after another name was chosen: with A and then B, a late A no
            // longer equals _resimAd and is dropped.
            if (!_resim || !sprite || _resimAd != name)
                return;
            _resim.Sprite = Kirp79(sprite);
            _resim.Enabled = true;
        });
    }

    // In English: "cut".
    private static Sprite Kirp79(Sprite sprite)
    {
        if (s_Kirpik79.TryGetValue(sprite, out var known))
            return known;
        int left = Samples, right = -1, bottom = Samples, top = -1;
        var pixels = sprite.Texture.Sample(sprite.Pixels, Samples, Samples);
        for (var i = 0; i < Samples * Samples; i++)
        {
            if (pixels[i * 4 + 3] < LeastAlpha)
                continue;
            var (row, column) = Math.DivRem(i, Samples);
            (left, right) = (Math.Min(left, column), Math.Max(right, column));
            (bottom, top) = (Math.Min(bottom, row), Math.Max(top, row));
        }
        var isWhole = right < 0 || right - left + 1 == Samples && top - bottom + 1 == Samples;
        var (width, height) = (sprite.Pixels.Width / Samples, sprite.Pixels.Height / Samples);
        // Grid cells become pixels: in a picture 128 wide a cell is 2, so columns 8 to 55 give x
        // 16 and width 96.
        var cut = isWhole ? sprite : sprite.Cut(new RectF(left * width, bottom * height, (right - left + 1) * width, (top - bottom + 1) * height));
        s_Kirpik79.AddOrUpdate(sprite, cut);
        return cut;
    }
}
