/*
 * Lets a button take the picture and caption look of a model button, and gives access to an
 * object's picture, tint and opacity. DressLike finds both objects through their nodes, compares
 * state and caption with what s_dressed holds for the target, and goes through the target's images
 * and texts only on a change. The look comes from sprites below the model, chosen by the ending of
 * their names. The caption is an object of its own, made by AddCaption when missing and reused
 * afterwards.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velquor.View;

// Buttons that take their look from another one, on small screens.
public sealed partial class PortBridge
{
    private const string CaptionName = "gn_sinif_yazi", SelectionFrameName = "mobil_secim";

    private static readonly Color s_disabledTint = new(0.55f, 0.55f, 0.55f), s_disabledCaption = new(0.6f, 0.6f, 0.6f);
    private static readonly Color s_goldCaption = new Color32(0xEA, 0xD2, 0x62);

    // What each button was last dressed for, so that a steady frame walks no tree.
    private static readonly ConditionalWeakTable<Entity, StrongBox<(byte State, string? Caption)>> s_dressed = [];

    (float Width, float Height)? IUiNativeNodes.SpriteSize(CQ7UIBase picture) =>
        NodeOf(picture)?.Go.Get<GuiImage>() is { Sprite: { } sprite, Crop: var part } ? (sprite.Size.X * part.Width, sprite.Size.Y * part.Height) : null;

    object? IUiNativeNodes.PictureOf(object node) => ((Entity)node).Get<GuiImage>()?.Sprite;

    /// <summary>
    /// The node must be an Entity and the picture a Sprite, such as PictureOf gives; an object
    /// without an image is left as it is.
    /// </summary>
    void IUiNativeNodes.ShowPicture(object node, object picture, uint color)
    {
        if (((Entity)node).Get<GuiImage>() is not { } image)
            return;
        image.Sprite = (Sprite)picture;
        image.Color = UiNodeMeta.ToColor(color);
    }

    void IUiNativeNodes.Fade(object node, float share)
    {
        var group = ((Entity)node).GetOrAdd<GuiGroup>();
        group.Alpha = share;
    }

    void IUiNativeNodes.DressLike(CQ7UIBase button, CQ7UIBase model, string caption)
    {
        if (NodeOf(button)?.Go is not { } target || NodeOf(model)?.Go is not { } source)
            return;
        var dressed = s_dressed.GetOrCreateValue(target);
        // A new box holds a null caption, so the first call for a target gets past this
        // comparison.
        if (dressed.Value == (button.m_eState, caption))
            return;
        dressed.Value = (button.m_eState, caption);
        if (SpriteEnding(source, "__normal") is not { } normal)
            return;

        bool isDown = button.m_eState == Q7UIDef.UI_STATE_BUTTON_DOWN, isDisabled = button.m_eState == Q7UIDef.UI_STATE_BUTTON_DISABLE;
        // A pressed button whose model has no pressed sprite takes the normal one; a disabled
        // button takes the normal one too, darkened by s_disabledTint.
        var look = (isDown ? SpriteEnding(source, "__basili") : null) ?? normal;
        foreach (var image in Below<GuiImage>(target))
        {
            // The selection frame and its direct children keep their own pictures.
            if (image.Entity.Name != SelectionFrameName && image.Entity.Parent?.Name != SelectionFrameName)
            {
                image.Sprite = look;
                image.Mode = GuiDraw.Simple;
                image.Color = isDisabled ? s_disabledTint : Color.White;
            }
        }
        // Texts that the button had before are switched off, so that only the caption shows.
        foreach (var text in Below<GuiText>(target))
            text.Entity.Active = text.Entity.Name == CaptionName;
        var shown = target.Child(CaptionName)?.Get<GuiText>() ?? AddCaption(target, source.Down<GuiText>(inactive: true));
        shown.Entity.SiblingIndex = target.ChildCount - 1;
        (shown.Text, shown.Color) = (Q7Lang.FromGame(caption), isDown ? Color.White : isDisabled ? s_disabledCaption : s_goldCaption);
    }

    private static List<T> Below<T>(Entity root) where T : Component
    {
        List<T> found = [];
        root.All(found, inactive: true);
        return found;
    }

    private static Sprite? SpriteEnding(Entity root, string ending) =>
        Below<GuiImage>(root).Find(image => image.Sprite?.Name.EndsWith(ending, StringComparison.Ordinal) == true)?.Sprite;

    /// <summary>
    /// Without a model the text keeps the font and size that a new component has.
    /// </summary>
    private static GuiText AddCaption(Entity button, GuiText? model)
    {
        var inset = new Vector2(6, 4);
        var entity = new Entity(CaptionName, button, rect: true) { Layer = button.Layer };
        var rect = entity.Rect!;
        rect.Fill(inset);
        var text = entity.Add<GuiText>();
        if (model)
        {
            text.Font = model.Font;
            text.Material = model.Material;
            text.Size = model.Size;
            text.Bits = model.Bits;
        }
        // The caption covers most of the button and must not take its taps.
        text.Hits = false;
        text.Align = TextAlign.Center | TextAlign.Middle;
        text.Wrap = false;
        text.Overflow = TextOverflow.Overflow;
        return text;
    }
}
