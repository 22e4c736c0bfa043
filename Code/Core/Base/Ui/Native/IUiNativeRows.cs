namespace Velquor.Core;

/// <summary>What panels and the rows of their lists need of the engine's objects. Distances are the engine's units.</summary>
public interface IUiNativeRows
{
    /// <summary>Whether there is a window at an address of the engine's windows.</summary>
    bool HasWindow(string address);

    /// <summary>Where fingers play, has a tap on a control do something, in place of an earlier action.</summary>
    void BindTap(CQ7UIBase control, Action tapped);

    /// <summary>The height of a control's object; null without one.</summary>
    float? HeightOf(CQ7UIBase control);

    /// <summary>Puts the object of a copy so far below that of its template.</summary>
    void PlaceLike(CQ7UIBase copy, CQ7UIBase template, float lower);

    /// <summary>Moves a control's object down, with the ground behind it.</summary>
    void Lower(CQ7UIBase control, float distance);

    /// <summary>How far a control's object lies above that of another; 0 unless they lie in the same one.</summary>
    float Above(CQ7UIBase control, CQ7UIBase other);

    /// <summary>Hides what a control's object shows; it can still be tapped.</summary>
    void HideButKeepTaps(CQ7UIBase control);

    /// <summary>Makes a container scroll rows like one that it has; null when their objects do not allow it.</summary>
    CMobilKaydir25? Scroll(CQ7UIBase container, CQ7UIBase template);

    /// <summary>Shows a tab of a window as selected, and those beside it not. It may be a control or an object of the design.</summary>
    void SelectTab(CQ7UIBase window, string id);

    /// <summary>Shows a tab of a window alone as selected or not.</summary>
    void ShowTab(CQ7UIBase window, string id, bool on);
}
