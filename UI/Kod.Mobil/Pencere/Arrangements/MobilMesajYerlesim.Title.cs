namespace Velquor.UI.Mobil;

// The title of the box, which is as wide as its text.
public sealed partial class MobilMesajYerlesim
{
    // In English: "title" and "plate".
    private RectNode? _baslik, _plaka;
    private GuiText? _bt;

    // The design: "title's width" and "title's x".
    private float _baslikEn0, _baslikX0;

    // The title for which it is laid out. In English: "last title".
    private string? _bSon;

    private void InitTitle()
    {
        if (!_baslik)
            return;
        _bt = _baslik.Entity.Down<GuiText>(inactive: true);
        (_baslikEn0, _baslikX0) = (_baslik.Rect.Width, _baslik.Pos.X);
    }

    private void Baslik()
    {
        if (!_baslik || !_bt || !_baslik.Entity.ActiveInTree || _bSon == _bt.Text)
            return;
        _bSon = _bt.Text;
        var needed = MathF.Ceiling(_bt.Preferred(_bSon, float.PositiveInfinity, float.PositiveInfinity).X) + 80;
        var width = needed < _baslikEn0 ? _baslikEn0 : Math.Min(needed, Math.Max(_baslikEn0, _root!.Rect.Width - 60));
        var x = MathF.Round(_baslikX0 + (_baslikEn0 - width) / 2);
        Widen(_baslik, x, width);
        if (_plaka)
        {
            Widen(_plaka, x, width);
            if (_plaka.Entity.Get<GuiImage>() is { Sprite: { } plate } image && plate.Border != default)
                image.Mode = GuiDraw.Sliced;
        }
        PortBridge.Current?.RequestSyncFromNative(Entity.Get<UiWindow>());
    }

    private static void Widen(RectNode rect, float x, float width)
    {
        rect.Size = rect.Size with { X = width };
        rect.Pos = rect.Pos with { X = x };
    }
}
