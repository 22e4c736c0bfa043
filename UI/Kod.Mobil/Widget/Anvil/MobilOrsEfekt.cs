using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>
/// The light that runs around the anvil while it works. It follows the frame that the game's window tells. In English: "mobile anvil effect".
/// </summary>
public sealed class MobilOrsEfekt : Component
{
    private const string Background = "Gorunum_alt", Atlas = "ui_ortak";
    private const int Nothing = -1, Unknown = -2;

    private static readonly RectF s_cover = new(49, 80, 324, 201);

    private readonly Entity?[] _kare = new Entity?[MobilOrsEfektVeri.KareSayisi]; // In English: "frame".

    private UiWindow? _w;
    private Entity? _kok, _ortu; // In English: "root" and "cover".
    private int _son = Unknown; // In English: "last".

    /// <summary>Gives an anvil its light, once. In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (w && w.Entity.Get<MobilOrsEfekt>() is null)
            w.Entity.Add<MobilOrsEfekt>()._w = w;
    }

    protected override void OnDisable()
    {
        Goster(Nothing);
        _son = Unknown;
    }

    protected override void OnLateUpdate()
    {
        if (!_w || !_w.IsOpen)
        {
            if (_son is not (Unknown or Nothing))
                Goster(Nothing);
            return;
        }
        var frame = _w is PortBridgeWindow { Port: CUIItemUpgrade anvil } ? anvil.MobilFxKare25 : Nothing;
        if (frame == _son)
            return;
        Hazirla(_w);
        Goster(frame);
    }

    // In English: "prepare".
    private void Hazirla(UiWindow w)
    {
        if (_kok)
            return;
        var size = w.Rect.Rect.Size;
        var unit = size.X / MobilOrsEfektVeri.ZeminEn;
        _kok = Dugum("mobil_ors_fx", w.Entity, default, size);
        _kok.SiblingIndex = w.Entity.Child(Background) is { } ground ? ground.SiblingIndex + 1 : 0;
        _ortu = Dugum("ortu", _kok, s_cover.Min * unit, s_cover.Size * unit);
        _ortu.Add<GuiImage>().Color = Color.Black with { A = 0.5f };
        _ortu.Active = false;
        for (var frame = 0; frame < _kare.Length; frame++)
        {
            _kare[frame] = Dugum(FormattableString.Invariant($"kare_{frame}"), _kok, default, default);
            _kare[frame]!.Active = false;
        }
        foreach (var piece in MobilOrsEfektVeri.Parcalar)
        {
            var image = Dugum(piece.Deri, _kare[piece.Kare]!, new Vector2(piece.X, piece.Y) * unit, new Vector2(piece.W, piece.H) * unit).Add<GuiImage>();
            image.Hits = image.Enabled = false;
            UiAtlasBinder.AtlasSprite(Atlas, piece.Deri, sprite =>
            {
                if (!image || !sprite)
                    return;
                image.Sprite = sprite;
                image.Enabled = true;
            });
        }
    }

    // In English: "show".
    private void Goster(int frame)
    {
        if (_kok)
        {
            if (_kare.ElementAtOrDefault(_son) is { } before)
                before.Active = false;
            if (_kare.ElementAtOrDefault(frame) is { } now)
                now.Active = true;
            if (_ortu is { } cover && cover.Active != frame >= 0)
                cover.Active = frame >= 0;
        }
        _son = frame;
    }

    // Its place counts from the parent's upper left corner, y down. In English: "node".
    private static Entity Dugum(string name, Entity parent, Vector2 at, Vector2 size)
    {
        var rect = new Entity(name, parent, rect: true, parent.Layer).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        rect.Pos = at with { Y = -at.Y };
        rect.Size = size;
        return rect.Entity;
    }
}
