using System.Numerics;

namespace Velquor.View;

// Which windows are open, and which of them lies in front.
public sealed partial class UiSetRoot
{
    /// <summary>Asked for Escape before the windows are; true when it was used. In English: "before Escape".</summary>
    public static Func<bool>? EscapeOncesi;

    // The newest last; those that are always on top follow all others.
    private readonly List<UiWindow> _openOrder = [];

    // Takes all presses beside the newest modal window.
    private GuiImage? _modalBlocker;

    /// <summary>The open windows, the newest last.</summary>
    public IReadOnlyList<UiWindow> OpenWindows => _openOrder;

    public int OpenCount => _openOrder.Count;

    /// <summary>The front window that Escape can close; null when there is none.</summary>
    public UiWindow? TopWindow => _openOrder.FindLast(static window => IsClosable(window.Kind));

    /// <summary>Whether a window other than the HUD is open.</summary>
    public bool HasOpenWindow =>
        _windows.Values.Any(static window => window && window.IsOpen && window.Kind != WindowKind.Hud && window.Id != new WindowId("mobil_hud"));

    /// <summary>Opens a window; one that is not loaded opens as soon as it is.</summary>
    public void Open(string? id) => Load(id, static window => window?.Open());

    public void Close(string? id) => Find(id)?.Close();

    public void Toggle(string? id)
    {
        if (Find(id) is { } window)
            window.Toggle();
        else
            Open(id);
    }

    /// <summary>Brings an open window to the front of its layer.</summary>
    public void BringToFront(UiWindow? window)
    {
        if (!window || !window.IsOpen)
            return;
        Raise(window);
        UpdateModal();
    }

    /// <summary>Moves a window to the layer that it belongs to.</summary>
    public void Relayer(UiWindow window) => window.Entity.SetParent(LayerFor(window).Entity);

    /// <summary>Puts the open modal windows of a window's layer in front of it again. In English: "modal ones to the top".</summary>
    public void KiplileriUste(UiWindow? window)
    {
        if (!window || window.Kind == WindowKind.Modal)
            return;
        foreach (var other in _openOrder)
        {
            if (other != window && other is { IsOpen: true, Kind: WindowKind.Modal } && other.Entity.Parent == window.Entity.Parent)
                ToFront(other);
        }
    }

    /// <summary>Puts the curtain right behind the newest modal window, or away when there is none.</summary>
    public void UpdateModal()
    {
        var modal = _openOrder.FindLast(static window => window.Kind == WindowKind.Modal);
        if (!modal)
        {
            if (_modalBlocker)
                _modalBlocker.Entity.Active = false;
            return;
        }
        Entity curtain = (_modalBlocker ??= NewCurtain()).Entity, front = modal.Entity;
        curtain.Active = true;
        curtain.SetParent(front.Parent);
        var behind = front.SiblingIndex - (curtain.SiblingIndex < front.SiblingIndex ? 1 : 0);
        curtain.SiblingIndex = behind;
    }

    /// <summary>Has the front window that wants it use the Escape key; false when none did.</summary>
    public bool Escape()
    {
        // Modal windows lie in front of all others, whichever has opened last.
        return EscapeOncesi?.Invoke() == true || Escape(WindowKind.Modal) || Escape(WindowKind.Popup);
    }

    private bool Escape(WindowKind kind)
    {
        // A window that closes may close others with it.
        for (var i = _openOrder.Count - 1; i >= 0; i--)
        {
            if (i < _openOrder.Count && _openOrder[i] is var window && window.Kind == kind && window.Id.Value != "mobil_hud" && window.OnEscape())
                return true;
        }
        return false;
    }

    /// <summary>Closes all windows that Escape could close.</summary>
    public void CloseAllPopups()
    {
        for (var i = _openOrder.Count - 1; i >= 0; i--)
        {
            if (i < _openOrder.Count && IsClosable(_openOrder[i].Kind))
                _openOrder[i].Close();
        }
    }

    internal void OnWindowOpened(UiWindow window)
    {
        Raise(window);
        ApplySavedDock(window);
        Platform?.OnWindowOpened(window);
        UpdateModal();
    }

    internal void OnWindowClosed(UiWindow window)
    {
        _openOrder.Remove(window);
        UpdateModal();
        Platform?.OnWindowClosed(window);
    }

    internal void OnWindowDestroyed(UiWindow window)
    {
        // While the set itself goes there is nothing left to put in order.
        if (_openOrder.Remove(window) && Alive)
            UpdateModal();
        if (ReferenceEquals(_windows.GetValueOrDefault(window.Key), window))
            _windows.Remove(window.Key);
    }

    private static bool IsClosable(WindowKind kind) => kind is WindowKind.Popup or WindowKind.Modal;

    private static void ToFront(UiWindow window) => window.Entity.SiblingIndex = int.MaxValue;

    private void Raise(UiWindow window)
    {
        _openOrder.Remove(window);
        if (window.IsWorldAnchored)
        {
            _openOrder.Insert(0, window);
            window.Entity.SiblingIndex = 0;
            return;
        }
        var place = window.IsAlwaysTop || window.Kind == WindowKind.Modal ? -1 : _openOrder.FindIndex(static other => other.IsAlwaysTop);
        if (place < 0)
            place = _openOrder.Count;
        _openOrder.Insert(place, window);
        for (; place < _openOrder.Count; place++)
            ToFront(_openOrder[place]);
        KiplileriUste(window);
    }

    private GuiImage NewCurtain()
    {
        var rect = new Entity("KipliPerde", Layers[(int)UiLayer.Windows].Entity, rect: true, UiLayerIndex).Rect!;
        rect.AnchorMin = new Vector2(-10);
        rect.AnchorMax = new Vector2(11);
        rect.Size = default;
        var curtain = rect.Entity.Add<GuiImage>();
        curtain.Color = default;
        return curtain;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStackingStatics() => EscapeOncesi = null;
}
