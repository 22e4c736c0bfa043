using System.Numerics;

namespace Velquor.UI.Mobil;

// The bar beside a text that scrolls. Its handle keeps the size of its picture, whatever the length of the text.
public sealed partial class MobilMetinKaydir
{
    private const float LeastHandle = 8;

    // In English: "bar", "handle" and "track".
    private GuiScrollBar? _sb;
    private RectNode? _tutamac, _iz;

    // In English: "the handle's height", "width" and "x".
    private float _tutamacBoy, _tutamacW, _tutamacX;

    /// <summary>The bar has been moved: 0 is the top of the text, 1 its end. In English: "the bar has changed".</summary>
    public void CubukDegisti(float value)
    {
        if (_max > 0)
            Uygula(_max * value);
    }

    // The bar stays when the text is an ordinary one again.
    protected override void OnDestroy()
    {
        if (_sb)
            _sb.Changed.Remove(CubukDegisti);
    }

    private void Take(GuiScrollBar bar, RectNode? line)
    {
        _sb = bar;
        _tutamac = bar.Knob;
        _iz = _tutamac?.Entity.Parent?.Rect;
        if (_tutamac && _iz)
        {
            var size = _tutamac.Rect.Size;
            var picture = _tutamac.Entity.Get<GuiImage>()?.Sprite?.Size ?? size;
            _tutamacBoy = Math.Max(LeastHandle, Math.Max(picture.Y, size.Y));
            _tutamacW = Math.Max(picture.X, size.X);
            if (line)
            {
                var middle = Vector3.Transform(new Vector3(line.Rect.Center, 0), line.Entity.ToWorld * _iz.Entity.ToLocal);
                _tutamacX = middle.X - _iz.Rect.Center.X;
            }
        }
        bar.Steps = 0;
        bar.Changed.Add(CubukDegisti);
    }

    private void PlaceHandle()
    {
        if (!_sb || !_iz || _iz.Rect.Height <= 0)
            return;
        var share = Math.Clamp(_tutamacBoy / _iz.Rect.Height, 0, 1);
        if (!Num.Near(_sb.Size, share))
            _sb.Size = share;
        if (!_tutamac)
            return;
        _tutamac.Pivot = new Vector2(0.5f);
        _tutamac.Pos = new Vector2(_tutamacX, 0);
        _tutamac.Size = new Vector2(_tutamacW - _iz.Rect.Width, 0);
    }
}
