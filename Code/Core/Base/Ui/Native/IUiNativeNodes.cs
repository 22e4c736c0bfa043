namespace Velquor.Core;

/// <summary>What windows do to the engine's objects of theirs. The objects are the engine's own, and nothing but handles here.</summary>
public interface IUiNativeNodes
{
    /// <summary>The object of a control; null when the engine does not show it.</summary>
    object? Of(CQ7UIBase control);

    /// <summary>The object of that name in a window, or the window's own.</summary>
    object? Find(CQ7UIBase window, string name);

    /// <summary>Whether the window has a design that was made for small screens.</summary>
    bool IsMobileDesign(CQ7UIBase window);

    /// <summary>Shows or hides an object.</summary>
    void Show(object node, bool on);

    /// <summary>Whether an object itself is switched on.</summary>
    bool IsShown(object node) => true;

    /// <summary>Whether an object is another one, or lies in it.</summary>
    bool IsWithin(object node, object around) => false;

    /// <summary>Shows or hides all objects of a name in a window whose parents have another name.</summary>
    void ShowAllNamed(CQ7UIBase window, string parent, string name, bool on);

    /// <summary>Colours all texts of a name in a window whose parents have another name, 0xAARRGGBB.</summary>
    void TintAllNamed(CQ7UIBase window, string parent, string name, uint color);

    /// <summary>Shows a control's object that its design has hidden.</summary>
    void Unhide(CQ7UIBase? ui);

    /// <summary>Puts an object's text at its right edge, a margin away from it, in the middle of its height.</summary>
    void AlignRight(object node, float margin);

    /// <summary>Makes an object so many times as wide as its design has it; its left edge stays.</summary>
    void Widen(object node, float factor)
    {
    }

    /// <summary>Shows or hides what lies behind an object in the newer designs.</summary>
    void ShowGround(object node, bool on);

    /// <summary>Writes on an object.</summary>
    /// <param name="node">The object.</param>
    /// <param name="text">The text, in the game's own form.</param>
    /// <param name="deep">Whether the first text below the object does as well.</param>
    void Write(object node, string text, bool deep);

    /// <summary>Writes on a button as large as its width allows, and keeps whatever else fits or translates texts off it.</summary>
    void Caption(object button, string text)
    {
    }

    /// <summary>Writes on the first text of a window whose name, or that of what is around it, begins so.</summary>
    void WriteFirst(CQ7UIBase window, string prefix, string text);

    /// <summary>Writes on the first text of a window that begins with one of some words.</summary>
    void Retitle(CQ7UIBase window, string text, params string[] beginnings);

    /// <summary>Fills the bar of that name in a window, from 0 to 1.</summary>
    void FillBar(CQ7UIBase window, string name, float ratio);

    /// <summary>Moves an object of a window sideways until its middle is that of another.</summary>
    void CentreOn(CQ7UIBase window, string name, string other);

    /// <summary>Colours the first text of an object as a selected one or a normal one.</summary>
    void ShowSelected(object node, bool on);

    /// <summary>Takes the looks of pointer and selection from the tabs below an object whose actions begin so; false when it has none.</summary>
    bool PlainTabs(object node, string action) => false;

    /// <summary>Shows each such tab as selected or not, which is asked by its action and its id.</summary>
    void ShowTabs(object node, string action, Func<string, string, bool> isSelected)
    {
    }

    /// <summary>Makes a control's text as small as its width needs, but not smaller than a share of its size.</summary>
    void Fit(CQ7UIBase control, float least);

    /// <summary>Makes a control's text a single line that shrinks a little and then ends in dots.</summary>
    void Shorten(CQ7UIBase control);

    /// <summary>Has a control's text break its lines, and leave out those that do not fit.</summary>
    void WrapAndCut(CQ7UIBase control);

    /// <summary>Has a window's controls take the places of their objects at the end of the frame.</summary>
    void SyncBack(CQ7UIBase window);

    /// <summary>The size in pixels of the sprite that a picture shows; null when it shows none.</summary>
    (float Width, float Height)? SpriteSize(CQ7UIBase picture);

    /// <summary>The picture that an object shows, as a handle for <see cref="ShowPicture"/>; null without one.</summary>
    object? PictureOf(object node) => null;

    /// <summary>Shows a picture in a colour, 0xAARRGGBB.</summary>
    void ShowPicture(object node, object picture, uint color)
    {
    }

    /// <summary>Makes an object and all in it as opaque as a share of 1.</summary>
    void Fade(object node, float share)
    {
    }

    /// <summary>Gives a button, for its present state, the sprites and the font of another one that has such, and a caption.</summary>
    void DressLike(CQ7UIBase button, CQ7UIBase model, string caption);

    /// <summary>Puts the frame of what is selected around a control, or takes it away.</summary>
    void Frame(CQ7UIBase control, bool on);
}
