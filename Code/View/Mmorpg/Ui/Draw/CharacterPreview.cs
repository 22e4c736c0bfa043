/*
 * Shows the texture of an operation through a picture that Init adds once and Set fills again,
 * with one clip material shared by the previews until a host reset drops it.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Shows what a camera drew for a window: a character.</summary>
public sealed class CharacterPreview : UiElement
{
    private static Material? s_Clip;

    private GuiPicture _raw = null!;

    // Nothing of what the camera left clear.
    private static Material ClipMaterial
    {
        get
        {
            if (s_Clip)
                return s_Clip;
            s_Clip = Material.Gui.Copy();
            s_Clip.Name = "UiCharacterPreview (alfa kırpma)";
            s_Clip.Keyword("_ALPHACLIP", true);
            return s_Clip;
        }
    }

    public void Set(in UiOp op)
    {
        Kind = UiOpKind.RenderTexture;
        _raw.Texture = op.Src as Texture;
        Place(op.L, op.T, op.R - op.L, op.B - op.T);
        // A source that is no Texture gives null above, which hides the picture.
        _raw.Enabled = _raw.Texture;
    }

    protected override void Init()
    {
        // Place gives the top left corner in a space that counts upwards, so the pivot is at
        // height 1.
        Rect.Pivot = new Vector2(0, 1);
        _raw = Entity.Add<GuiPicture>();
        (_raw.Hits, _raw.Material) = (false, ClipMaterial);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_Clip = null;
}
