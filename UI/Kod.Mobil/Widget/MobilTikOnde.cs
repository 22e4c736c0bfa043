using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Keeps the ticks of what a character shows in front of all that the window has, so that they can be tapped. In English: "mobile: tap in front".</summary>
public sealed class MobilTikOnde : Component
{
    private const string Prefix = "mobil_tik_";

    // In English: "names".
    private static readonly string[] Adlar = ["btn_CosPreView", "btn_WingPreView", "btn_emblePreView", "btn_FairyView", "btn_talisman"];

    /// <summary>The bag. In English: "window".</summary>
    public UiWindow? Pencere;

    // The ticks and those in front of them, by the names' order. In English: "original" and "proxy".
    private readonly RectNode?[] _asil = new RectNode?[Adlar.Length], _vekil = new RectNode?[Adlar.Length];
    private readonly GuiImage?[] _vekilResim = new GuiImage?[Adlar.Length]; // In English: "proxy's picture".
    private bool _hazir; // In English: "ready".

    /// <summary>In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (w && w.Entity.Get<MobilTikOnde>() == null)
            w.Entity.Add<MobilTikOnde>().Pencere = w;
    }

    protected override void OnLateUpdate()
    {
        if (!Pencere || !Pencere.IsOpen)
            return;
        if (!_hazir)
            Hazirla();
        var last = Pencere.Entity.ChildCount - 1;
        for (var k = 0; k < Adlar.Length; k++)
        {
            if (_asil[k] is not { Alive: true } tick || _vekil[k] is not { Alive: true } front)
                continue;
            var isShown = tick.Entity.ActiveInTree;
            if (front.Entity.Active != isShown)
                front.Entity.Active = isShown;
            if (!isShown)
                continue;
            Follow(tick, front, _vekilResim[k]!);
            // Only the counts on the slots may lie in front of them.
            if (front.Entity.SiblingIndex < last - Adlar.Length)
                front.Entity.SiblingIndex = last;
        }
    }

    /// <summary>Finds the ticks, and makes what lies in front of them. In English: "prepare".</summary>
    private void Hazirla()
    {
        for (var k = 0; k < Adlar.Length; k++)
        {
            if (_vekil[k] != null || MobilPencereDuzen.Bul(Pencere!.Entity, Adlar[k])?.Rect is not { } tick)
                continue;
            var front = new Entity(Prefix + Adlar[k], Pencere.Entity, rect: true, Pencere.Entity.Layer) { Active = false, NoClone = true };
            front.Rect!.AnchorMin = front.Rect.AnchorMax = front.Rect.Pivot = new Vector2(0, 1);
            var (picture, button) = (front.Add<GuiImage>(), front.Add<GuiButton>());
            button.Look = GuiLook.None;
            button.Clicked.Add(() =>
            {
                if (tick && tick.Entity.ActiveInTree)
                    tick.Entity.Get<GuiButton>()?.Clicked.Raise();
            });
            _asil[k] = tick;
            _vekil[k] = front.Rect;
            _vekilResim[k] = picture;
            _hazir = true;
        }
    }

    private void Follow(RectNode tick, RectNode front, GuiImage picture)
    {
        var box = MobilPencereDuzen.Yer(tick.Entity, Pencere!.Entity);
        var (at, size) = (new Vector2(box.X, -box.Y), new Vector2(box.Width, box.Height));
        if (front.Pos != at)
            front.Pos = at;
        if (front.Size != size)
            front.Size = size;
        // A finger reaches it as far as the tick itself.
        if (tick.Entity.Get<GuiGraphic>() is { } touched && picture.HitInset != touched.HitInset)
            picture.HitInset = touched.HitInset;

        var shown = Shown(tick.Entity);
        var color = shown != null ? shown.Color : Color.Clear;
        if (shown != null && picture.Sprite != shown.Sprite)
            picture.Sprite = shown.Sprite;
        if (picture.Color != color)
            picture.Color = color;
    }

    // A tick has a picture for each of its states, of which one shows.
    private static GuiImage? Shown(Entity tick)
    {
        foreach (var child in tick)
        {
            if (child.Active && child.Get<GuiImage>() is { Enabled: true, Sprite: not null } image)
                return image;
        }
        return null;
    }
}
