using System.Numerics;

namespace Velquor.UI.Mobil;

// Buttons, tabs and plates that are as large as fingers need them, with captions of their own.
public static partial class MobilPencereDuzen
{
    /// <summary>The name of every caption that a builder adds.</summary>
    internal const string CaptionName = "mobil_yazi";

    internal const string CommonAtlas = "ui_ortak";
    private const float LeastTab = 20;

    internal static readonly Color s_plain = new Color32(255, 246, 192, 255);
    private static readonly Color s_red = new Color32(255, 230, 120, 255);
    private static readonly Color s_patch = new Color32(200, 216, 212, 255);
    private static readonly Color s_pressed = new(0.75f, 0.75f, 0.75f);

    // In English: "plate".
    private static Sprite? s_Plaka;

    /// <summary>Shares a row out among tabs, by the widths of their captions. In English: "tabs".</summary>
    /// <param name="around">The window.</param>
    /// <param name="tabs">The tabs; those that are off take no room.</param>
    /// <param name="a">The left end of the row.</param>
    /// <param name="b">Its right end.</param>
    /// <param name="y">Its top.</param>
    /// <param name="height">Its height.</param>
    /// <param name="gap">Between two tabs.</param>
    /// <param name="margin">Least room beside a caption.</param>
    public static void Sekmeler(Entity around, IReadOnlyList<Entity?> tabs, float a, float b, float y, float height, float gap, float margin)
    {
        var shown = tabs.Where(static tab => tab is { Alive: true, Active: true }).ToArray();
        if (shown.Length == 0)
            return;
        var widths = shown.Select(tab => Math.Max(En(Yazi(tab)) + 2 * margin, EnPayli(Yazi(tab)) + 8)).ToArray();
        var extra = (b - a - (shown.Length - 1) * gap - widths.Sum()) / shown.Length;
        var x = a;
        for (var i = 0; i < shown.Length; i++)
        {
            var width = Math.Max(LeastTab, widths[i] + extra);
            if (x + width > b || shown[i] == tabs[^1])
                width = Math.Max(LeastTab, b - x);
            KutuCocuklu(shown[i], around, MathF.Round(x), y, MathF.Round(width), height);
            x += width + gap;
        }
    }

    /// <summary>Makes a plain button with a caption out of one whose caption was its picture. In English: "button without a text".</summary>
    public static void YazisizDugme(UiWindow w, Entity? node, float x, float y, float width, float height, string caption)
    {
        if (!node)
            return;
        KutuCocuklu(node, w.Entity, x, y, width, height);
        if (node.Get<GuiButton>() is { } button)
            Tinted(button);
        if (node.Get<GuiImage>() is { } image)
            Dress(image, "btn_ok__normal__re_chatroom", Color.White);
        // As large as the layout writes on the window's other buttons.
        var size = Yazi(node) is { } own ? Math.Min(20, UiYaziStandardi.Designed(own)) : 20;
        var text = Caption(node, 0, s_plain, text => (text.Size, text.Bits) = (size, FontBits.Bold));
        text.Text = caption;
        HideOthers(node, text);
    }

    /// <summary>Makes the red button of something that goes on, with a caption. In English: "red button".</summary>
    public static void KirmiziDugme(Entity? node, string caption)
    {
        if (!node)
            return;
        if (node.Get<GuiButton>() is { Look: GuiLook.Swap } button)
            Tinted(button);
        List<GuiImage> images = [];
        node.All(images, inactive: true);
        foreach (var image in images)
        {
            if (image.Name != CaptionName && !IsTouchArea(image))
                Dress(image, "btn_cancel__normal__common_button_0_2", ShadeOf(image));
        }
        var text = Caption(node, 10, s_red, static text => text.Bits = FontBits.Bold);
        FitBetween(text, 16, 34);
        text.Text = caption;
        HideOthers(node, text);
    }

    /// <summary>Lays a patch with a text over a part of an object. Its box counts from that object. In English: "patch".</summary>
    public static void Yama(Entity? parent, string name, float x, float y, float width, float height, Color ground, string caption, Color? ink = null)
    {
        if (!parent)
            return;
        var patch = parent.Child(name);
        if (patch == null)
        {
            patch = new Entity(name, parent, rect: true);
            patch.Rect!.AnchorMin = patch.Rect.AnchorMax = patch.Rect.Pivot = new Vector2(0, 1);
            patch.Add<GuiImage>().Hits = false;
            var text = NewCaption(patch, "yazi", 0, s_patch);
            text.AutoSize = true;
            text.AutoMin = 14;
            text.AutoMax = 30;
            text.Entity.Add<MobilYaziSerbest>();
        }
        ToFront(patch);
        patch.Rect!.Pos = new Vector2(x, -y);
        patch.Rect.Size = new Vector2(width, height);
        if (patch.Get<GuiImage>() is { } image)
            image.Color = ground;
        if (Yazi(patch) is not { } label)
            return;
        UiYaziStandardi.Apply(label); // no higher than the patch
        label.Text = caption;
        label.Color = ink ?? s_patch;
    }

    /// <summary>Makes a plate with a text out of an object. In English: "plate with a text".</summary>
    public static void YaziliPlaka(UiWindow w, Entity? node, float x, float y, float width, float height, string caption, float size)
    {
        if (!node)
            return;
        Kutu(node, w.Entity, x, y, width, height);
        if (!s_Plaka)
            s_Plaka = SpriteBul("pl_std");
        if (s_Plaka && node.Get<GuiImage>() is { } image)
        {
            image.Sprite = s_Plaka;
            image.Mode = GuiDraw.Sliced;
            image.Color = Color.White;
            image.Enabled = true;
        }
        Caption(node, 0, s_plain, text => (text.Size, text.Bits) = (size, FontBits.Bold), toFront: false).Text = caption;
    }

    /// <summary>Lays an area over a window that does something when it is tapped. It keeps the action with which it was made. In English: "touch area".</summary>
    public static void DokunAlan(Entity? parent, Entity around, string name, float x, float y, float width, float height, Action? tapped)
    {
        if (!parent)
            return;
        var area = parent.Child(name);
        if (area == null)
        {
            area = new Entity(name, parent, rect: true);
            area.Add<GuiImage>().Color = Color.Clear;
            var button = area.Add<GuiButton>();
            button.Look = GuiLook.None;
            if (tapped != null)
                button.Clicked.Add(tapped);
        }
        ToFront(area);
        Kutu(area, around, x, y, width, height);
    }

    /// <summary>Has an object take touches so far beyond its edges.</summary>
    internal static void TakeTouches(Entity? node, float left, float above, float right, float below)
    {
        if (node?.Get<GuiGraphic>() is { } graphic)
            graphic.HitInset = -new Vector4(left, below, right, above);
    }

    /// <summary>Fits the picture of a banner into its box, in the middle and in the shape of 4:3. In English: "poster".</summary>
    public static void Afis(Entity? box)
    {
        if (box?.Child("arkaplan") is not { Rect: { } picture })
            return;
        box.GetOrAdd<GuiRectMask>();
        var around = box.Rect!.Rect.Size;
        if (around.X <= 0 || around.Y <= 0)
            return;
        var room = around - new Vector2(12);
        var size = new Vector2(MathF.Round(room.Y * 4 / 3), room.Y);
        if (size.X > room.X)
            size = new Vector2(room.X, MathF.Round(room.X * 0.75f));
        picture.AnchorMin = picture.AnchorMax = picture.Pivot = Vector2.Zero;
        picture.Size = size;
        picture.Pos = new Vector2(MathF.Round((around.X - size.X) / 2), MathF.Round((around.Y - size.Y) / 2));
        if (picture.Entity.Get<GuiImage>() is { } image)
            image.KeepAspect = image.Hits = false;
        var ground = box.Get<GuiImage>();
        if (ground == null)
        {
            ground = box.Add<GuiImage>();
            ground.Hits = false;
        }
        if (!ground.Sprite)
            ground.Color = new Color(0.06f, 0.055f, 0.045f);
    }

    // The builder's caption of a button, made at the first call.
    private static GuiText Caption(Entity node, float side, Color color, Action<GuiText> setUp, bool toFront = true)
    {
        var text = node.Child(CaptionName)?.Get<GuiText>();
        if (text == null)
        {
            text = NewCaption(node, CaptionName, side, color);
            setUp(text);
        }
        if (toFront)
            ToFront(text.Entity);
        return text;
    }

    // What the layout has written on a button would show through the new caption.
    private static void HideOthers(Entity node, GuiText caption)
    {
        List<GuiText> texts = [];
        node.All(texts, inactive: true);
        foreach (var text in texts)
            text.Enabled &= text == caption;
    }

    // A press darkens the button, and its pictures stay.
    private static void Tinted(GuiButton button)
    {
        (button.Look, button.PressedTint) = (GuiLook.Tint, s_pressed);
        button.OnHighlighted = button.OnPressed = button.OnSelected = button.OnDisabled = null;
    }

    private static void Dress(GuiImage image, string name, Color color) => UiAtlasBinder.AtlasSprite(CommonAtlas, name, sprite =>
    {
        if (image && sprite && image.Sprite != sprite)
        {
            image.Sprite = sprite;
            image.Mode = sprite.Border == default ? GuiDraw.Simple : GuiDraw.Sliced;
            image.Color = color;
            image.Enabled = true;
        }
    });

    // A button with a picture for each of its states takes the finger with a clear one of its own.
    private static bool IsTouchArea(GuiImage image) => image.Color == Color.Clear && !image.Sprite;

    // The pictures of pressed and disabled buttons are darker: "basili" and "pasif".
    private static Color ShadeOf(GuiImage image)
    {
        var look = image.Entity.Get<UiNodeMeta>() is { type: UiNodeType.Image } meta ? meta.reserved : 0;
        var isDown = look == 1 || image.Name.EndsWith("_basili", StringComparison.Ordinal);
        var isOff = look == 3 || image.Name.EndsWith("_pasif", StringComparison.Ordinal);
        var light = isDown ? 0.78f : isOff ? 0.5f : 1;
        return new Color(light, light, light);
    }

    // A button that has its caption keeps it, and its place.
    internal static void NameOnce(UiWindow w, string name, RectF box, string caption)
    {
        if (Bul(w.Entity, name) is { } button && (button.Child(CaptionName) is null || button.Child(CaptionName)!.Get<GuiText>()?.Text != caption))
            YazisizDugme(w, button, box.X, box.Y, box.Width, box.Height, caption);
    }
}
