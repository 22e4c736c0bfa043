namespace Velquor.Core;

/// <summary>The engine's side of the windows: it is told every change of a control at once, after the change.</summary>
public interface IUiNativeSink
{
    /// <summary>Gets the engine's own copy of a window ready; false lets the window read its layout file.</summary>
    bool PrepareWindow(CQ7UIBase window, string path);

    /// <summary>Builds the controls of a prepared window.</summary>
    bool BuildTree(CQ7UIBase window);

    void StringChanged(CQ7UIString control);

    void ImageChanged(CQ7UIImage image);

    void VisibleChanged(CQ7UIBase control);

    void RegionChanged(CQ7UIBase control);

    void StateChanged(CQ7UIBase control);

    /// <param name="progress">The bar.</param>
    /// <param name="ratio">0 empty, 1 full.</param>
    void ProgressChanged(CQ7UIProgress progress, float ratio);

    void ListChanged(CQ7UIList list);

    void ChildAdded(CQ7UIBase parent, CQ7UIBase child);

    /// <summary>Told before the child leaves.</summary>
    void ChildRemoved(CQ7UIBase parent, CQ7UIBase child);

    /// <summary>Told before the control lets go of its parent and children.</summary>
    void Released(CQ7UIBase control);

    void EditFocus(CQ7UIEdit edit, bool focused);

    /// <summary>A control without a parent draws in this frame.</summary>
    void Rendered(CQ7UIBase control);

    /// <summary>Told once for the topmost control of a copy, when it has its parent.</summary>
    void Cloned(CQ7UIBase source, CQ7UIBase clone);
}
