/*
 * Centres a message or upgrade window each time it opens, then lets it be dragged and holds it
 * within its set. Kur attaches the component once, and OnLateUpdate does the rest every frame: it
 * notices the opening, keeps dragging enabled, records a drag and clamps the position. Both the
 * centring and the clamp go through MoveTo, which also syncs the port.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Lets a finger carry a window until it closes; it always opens in the middle. In English: "mobile: carry the box".</summary>
public sealed class MobilKutuTasi : Component
{
    private const float LeastStep = 1e-10f; // squared

    private UiWindow _w = null!;
    private bool _acikti; // In English: "it was open".

    [OnOpening("re_messagebox", "re_itemupgrade")]
    internal static void Kur(UiWindow w)
    {
        if (w.Entity.Get<MobilKutuTasi>() == null)
            w.Entity.Add<MobilKutuTasi>()._w = w;
    }

    /// <summary>
    /// Without this, a window disabled while open would count as still open and not be centred
    /// again.
    /// </summary>
    protected override void OnDisable() => _acikti = false;

    protected override void OnLateUpdate()
    {
        if (!_w || !_w.IsOpen)
        {
            _acikti = false;
            return;
        }
        var anchor = _w.Entity.Get<MobilRefAnchor>();
        // True only in the first frame after an opening; later frames must leave the place the
        // finger chose.
        if (!_acikti)
        {
            _acikti = true;
            MobilPlatformUi.TasimayiUnut(_w);
            if (anchor)
                anchor.kullanici = false;
            MoveTo(MobilPlatformUi.MerkezKonum(_w));
        }

        var drag = _w.Entity.Get<UiWindowDrag>() ?? UiWindowDrag.Attach(_w, null);
        (drag.YalnizYatay, drag.Enabled) = (false, true);
        if (drag.Tasiniyor)
        {
            MobilPlatformUi.KullaniciTasidi(_w);
            if (anchor)
                (anchor.kullanici, anchor.kullaniciKonum) = (true, _w.Rect.Pos * new Vector2(1, -1));
        }
        if (_w.Set is not { } set)
            return;
        // A scale of 0 counts as 1, so the size does not collapse to nothing.
        var size = _w.Rect.Rect.Size * (Math.Abs(_w.Entity.LocalScale.X) is > 0 and var scale ? scale : 1);
        // Y runs downward as negative numbers. A 400 by 200 window in a 1000 by 600 set may have X
        // from 0 to 600 and Y from -400 to 0; one larger than the set is held at 0.
        MoveTo(new Vector2(Math.Clamp(_w.Rect.Pos.X, 0, Math.Max(0, set.DesignW - size.X)), Math.Clamp(_w.Rect.Pos.Y, -Math.Max(0, set.DesignH - size.Y), 0)));
    }

    private void MoveTo(Vector2 at)
    {
        // A window already in place is neither written nor synced again, though this is called
        // every frame.
        if (Vector2.DistanceSquared(_w.Rect.Pos, at) < LeastStep)
            return;
        _w.Rect.Pos = at;
        MobilRefYerlesim.SyncPort(_w);
    }
}
