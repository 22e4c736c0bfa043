using System.Numerics;

namespace Velquor.View;

/// <summary>The frame around what is selected, one for all children of an object. In English: "selection frame".</summary>
public static class UiSecimCercevesi
{
    private const string Ad = "mobil_secim", EffectName = "efekt", WithoutFrames = "re_hotkey";

    // How far it stands out of what it surrounds, in the units of the parent; and its band, in pixels of the picture.
    private const float Tasma = 3; // In English: "overflow".
    private const int Kalin = 5; // In English: "bold, thick".

    // In English: "yellow".
    private static readonly Color32 s_Sari = (Color32)new Color(1, 0.84f, 0.16f), s_Kenar = (Color32)new Color(0.12f, 0.08f, 0, 0.85f);

    private static readonly (string Atlas, string Name)[] s_EfektAd =
    [
        ("ui_envanter", "grp_selected_resim0__kare03"), ("ui_ortak", "img_result_effect__kare13__re_itemupgrade01"),
        ("ui_ortak", "img_result_effect__kare12__re_itemupgrade01"), ("ui_ortak", "img_result_effect__kare11__re_itemupgrade01"),
    ];

    private static Sprite? s_Cerceve; // In English: "frame".

    // Complete, or null.
    private static Sprite[]? s_Efekt; // In English: "effect".

    /// <summary>The picture of the frame.</summary>
    public static Sprite Sprite() => s_Cerceve is { Alive: true } made ? made : s_Cerceve = Draw();

    /// <summary>Puts the frame around an object, or takes it away from there. Elsewhere it stays. In English: "set".</summary>
    public static void Ayarla(Entity? node, bool on)
    {
        if (!node || node.Rect is not { } rect || node.Parent is not { Rect: { } around } parent)
            return;
        var frame = parent.Child(Ad);
        if (on && node.Up<UiWindow>()?.Id.Value != WithoutFrames)
        {
            frame ??= Build(parent);
            frame.Get<Hedefli>()!.Hedef = node;
            Surround(frame.Rect!, rect, around);
            frame.SiblingIndex = parent.ChildCount - 1;
            frame.Active = true;
            Efekt(frame);
        }
        else if (frame?.Get<Hedefli>()?.Hedef == node)
        {
            frame!.Active = false;
        }
    }

    private static Entity Build(Entity parent)
    {
        var frame = new Entity(Ad, parent, rect: true) { NoClone = true };
        frame.Rect!.AnchorMin = frame.Rect.AnchorMax = frame.Rect.Pivot = new Vector2(0.5f);
        frame.Add<Hedefli>();
        frame.Add<GuiSize>().Ignore = true;
        var image = frame.Add<GuiImage>();
        image.Sprite = Sprite();
        image.Mode = GuiDraw.Sliced;
        image.Hits = false;
        return frame;
    }

    private static void Surround(RectNode frame, RectNode node, RectNode around)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        node.Corners(corners);
        var toParent = around.Entity.ToLocal;
        Vector3 low = Vector3.Transform(corners[0], toParent), high = Vector3.Transform(corners[2], toParent);
        var middle = (low + high) / 2;
        frame.Pos = new Vector2(middle.X, middle.Y) - around.Rect.Center;
        frame.Size = new Vector2(high.X - low.X + 2 * Tasma, high.Y - low.Y + 2 * Tasma);
    }

    // The frame moves once its pictures are loaded. Those that show before get them with their next showing.
    // In English: "effect".
    private static void Efekt(Entity frame)
    {
        if (s_Efekt is not [{ Alive: true }, ..])
            AskForEffect();
        if (s_Efekt is not { } frames || frame.Child(EffectName))
            return;
        var rect = new Entity(EffectName, frame, rect: true).Rect!;
        rect.Fill();
        var image = rect.Entity.Add<GuiImage>();
        (image.Sprite, image.Hits) = (frames[0], false);
        var animation = rect.Entity.Add<UiSpriteAnimation>();
        animation.target = image;
        animation.frames = frames;
        animation.fps = 5;
        animation.Play();
        frame.Get<GuiImage>()!.Enabled = false;
    }

    private static void AskForEffect()
    {
        s_Efekt = null;
        var frames = new Sprite?[s_EfektAd.Length];
        var left = frames.Length;
        for (var i = 0; i < frames.Length; i++)
        {
            var place = i;
            UiAtlasBinder.AtlasSprite(s_EfektAd[i].Atlas, s_EfektAd[i].Name, sprite =>
            {
                frames[place] = sprite;
                if (--left == 0 && frames.All(static frame => frame))
                    s_Efekt = frames!;
            });
        }
    }

    // A yellow band between two dark lines, round a hole.
    private static Sprite Draw()
    {
        const int side = 32, border = 8;
        var pixels = new Color32[side * side];
        for (var i = 0; i < pixels.Length; i++)
        {
            int row = i / side, column = i % side;
            var inside = Math.Min(Math.Min(row, column), Math.Min(side - 1 - row, side - 1 - column));
            pixels[i] = inside is 0 or Kalin + 1 ? s_Kenar : inside <= Kalin ? s_Sari : default;
        }
        var texture = new Texture(side, side) { Wrap = TextureWrap.Clamp, Filter = TextureFilter.Linear };
        texture.Set(System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels.AsSpan()));
        texture.Finish(keepPixels: false);
        return new Sprite(texture, new RectF(0, 0, side, side), new Vector2(0.5f), border: new Vector4(border));
    }

    /// <summary>What the frame surrounds. In English: "has a target".</summary>
    public sealed class Hedefli : Component
    {
        public Entity? Hedef; // In English: "target".
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_Cerceve = null;
        s_Efekt = null;
    }
}
