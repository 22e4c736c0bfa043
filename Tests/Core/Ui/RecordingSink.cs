/*
 * Writes several of the callbacks as short lines into Told, in the order they arrive, so that a
 * test can compare a whole sequence. Callbacks with an empty body leave no line, and PrepareWindow
 * and BuildTree answer with what the test has set.
 */
namespace Velquor.Tests.Core;

/// <summary>Stands in for the engine's side of the windows, and notes what it is told.</summary>
internal sealed class RecordingSink : IUiNativeSink
{
    /// <summary>
    /// Grows until a test clears it, which tests do after their setup.
    /// </summary>
    public readonly List<string> Told = [];
    public bool Prepared;
    /// <summary>
    /// Refuses by default; a test that replaces it adds the controls itself and returns whether
    /// that worked.
    /// </summary>
    public Func<CQ7UIBase, bool> Build = _ => false;
    public Action<CQ7UIBase, CQ7UIBase>? OnCloned;

    public bool PrepareWindow(CQ7UIBase window, string path) => Prepared;
    public bool BuildTree(CQ7UIBase window) => Build(window);
    public void StringChanged(CQ7UIString control) { }
    public void ImageChanged(CQ7UIImage image) { }
    public void VisibleChanged(CQ7UIBase control) => Told.Add($"visible {control.m_szID} {control.m_bVisible}");
    public void RegionChanged(CQ7UIBase control) { }
    public void StateChanged(CQ7UIBase control) { }
    /// <summary>
    /// Invariant, so that 0.5 has a point in any culture.
    /// </summary>
    public void ProgressChanged(CQ7UIProgress progress, float ratio) => Told.Add(FormattableString.Invariant($"progress {ratio}"));
    public void ListChanged(CQ7UIList list) { }
    public void ChildAdded(CQ7UIBase parent, CQ7UIBase child) => Told.Add($"added {parent.m_szID}/{child.m_szID}");
    public void ChildRemoved(CQ7UIBase parent, CQ7UIBase child) => Told.Add($"removed {parent.m_szID}/{child.m_szID}");
    public void Released(CQ7UIBase control) => Told.Add($"released {control.m_szID}");
    public void EditFocus(CQ7UIEdit edit, bool focused) { }
    public void Rendered(CQ7UIBase control) => Told.Add($"rendered {control.m_szID}");
    public void Cloned(CQ7UIBase source, CQ7UIBase clone) => OnCloned?.Invoke(source, clone);
}
