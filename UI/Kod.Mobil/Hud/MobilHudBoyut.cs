using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Has the player enlarge a box of the HUD by its upper right corner. In English: "mobile HUD: size".</summary>
public sealed class MobilHudBoyut : Component, IDragInit, IDragBegin, IDrag, IDragEnd
{
    /// <summary>The least seconds between two sizes: the game breaks all its lines anew for each. In English: "interval".</summary>
    private const float Aralik = 0.06f;

    private const float SignShare = 0.62f, SmallestScale = 0.01f;
    private const string Sign = "simge_boyut85"; // In English: "size's sign".

    private UiWindow? _w;
    private RectNode? _rt;
    private GuiImage? _simge; // In English: "sign".

    // Finger and extra size when the drag began, and the size that it asks for. In English: "beginning", "first extra" and "wanted".
    private Vector2 _bas, _ek0, _istenen;
    private double _son; // In English: "the last time".
    private bool _surukluyor; // In English: "drags".

    /// <summary>Has a button enlarge its window. In English: "set up".</summary>
    public static void Kur(UiWindow? w, RectNode? handle)
    {
        if (!w || !handle)
            return;
        var size = handle.Entity.GetOrAdd<MobilHudBoyut>();
        (size._w, size._rt) = (w, w.Rect);
        size.Simge(handle);
    }

    // The finger is on the handle already, which moves with it from the first pixel on.
    public void OnDragInit(PointerEvent e) => e.Threshold = 0;

    public void OnDragBegin(PointerEvent e)
    {
        if (MobilRefHud.Instance is not { } hud || !_w || !MobilHudSurukle.TryPoint(_rt, e.PressPosition, out _bas))
            return;
        _istenen = _ek0 = hud.BoyutEk85(_w.Id.Value);
        _son = 0;
        _surukluyor = true;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_surukluyor || MobilRefHud.Instance is not { } hud || !_w || !MobilHudSurukle.TryPoint(_rt, e.Position, out var finger))
            return;
        var scale = _w.Entity.LocalScale;
        _istenen = _ek0 + (finger - _bas) / Vector2.Max(new Vector2(scale.X, scale.Y), new Vector2(SmallestScale));
        if (Clock.Unscaled - _son < Aralik)
            return;
        _son = Clock.Unscaled;
        hud.BoyutAyarla85(_w.Id.Value, _istenen);
    }

    public void OnDragEnd(PointerEvent e)
    {
        if (!_surukluyor || MobilRefHud.Instance is not { } hud || !_w)
            return;
        _surukluyor = false;
        hud.BoyutAyarla85(_w.Id.Value, _istenen);
        hud.BoyutKaydet85(_w.Id.Value);
    }

    protected override void OnDisable() => _surukluyor = false;

    // In English: "sign".
    private void Simge(RectNode handle)
    {
        foreach (var child in handle.Entity)
        {
            if (child.Get<GuiText>() is not null && child.Active)
                child.Active = false;
        }
        if (!_simge)
        {
            var image = _simge = new Entity(Sign, handle.Entity, rect: true, handle.Entity.Layer).Add<GuiImage>();
            image.Hits = image.Enabled = false;
            image.KeepAspect = true;
            UiAtlasBinder.AtlasSprite("ui_hud", "img_sizechange", sprite =>
            {
                if (!sprite || !image)
                    return;
                image.Sprite = sprite;
                image.Enabled = true;
            });
        }
        var rect = _simge.Entity.Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0.5f);
        rect.Pos = default;
        rect.Size = new Vector2(MathF.Round(handle.Rect.Width * SignShare));
        rect.Entity.SiblingIndex = int.MaxValue;
    }
}
