using System.Numerics;

namespace Velquor.View;

/// <summary>Keeps the letters of a box on the line on which its caret stands, which follows the box and not the ink.</summary>
/// <remarks>In English: "keep the caret in step".</remarks>
public sealed class UiImlecEsitle : Component
{
    private GuiInput? _f;

    // The box took input when it was looked at last, and its text had this size.
    private bool _odakti; // In English: "had the focus".
    private Vector2 _sonBoy; // In English: "last size".

    /// <summary>Gives a box one, unless it has it. In English: "set up".</summary>
    public static void Kur(GuiInput? f)
    {
        if (f && !f.Entity.Get<UiImlecEsitle>())
            f.Entity.Add<UiImlecEsitle>()._f = f;
    }

    protected override void OnLateUpdate()
    {
        if (!_f)
            _f = Entity.Get<GuiInput>();
        if (!_f)
            Enabled = false;
        if (_f?.TextPart is not { Alive: true } text)
            return;
        var isMoved = (text.Align & TextAlign.Midline) != 0;
        if (isMoved)
            text.Align = text.Align & ~TextAlign.Midline | TextAlign.Middle;

        var isKnown = _odakti;
        _odakti = _f.Accepting;
        var size = text.Entity.Rect!.Rect.Size;
        if (!_odakti || !isMoved && isKnown && size == _sonBoy)
            return;
        _sonBoy = size;
        _f.RefreshLabel();
    }
}
