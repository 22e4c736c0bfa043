namespace Velquor.View;

// What the game's windows ask for.
public sealed partial class UiHost
{
    // A notice that comes again sooner is the same one.
    private const double SameToast = 2;

    private string _sonToast = ""; // In English: "last toast".
    private double _sonToastAn = double.NegativeInfinity; // In English: "time of the last toast".

    bool IUiHost.Open(string windowId)
    {
        if (NativeSet is not { } set || string.IsNullOrEmpty(windowId) || !set.IsLoaded(windowId))
            return false;
        set.Open(windowId);
        return true;
    }

    bool IUiHost.Close(string windowId)
    {
        if (NativeSet is not { } set || string.IsNullOrEmpty(windowId) || !set.IsOpen(windowId))
            return false;
        set.Close(windowId);
        return true;
    }

    void IUiHost.Toast(string text, uint color)
    {
        if (string.IsNullOrEmpty(text) || text == _sonToast && Clock.Unscaled - _sonToastAn < SameToast)
            return;
        (_sonToast, _sonToastAn) = (text, Clock.Unscaled);
        Toasts.Show(text, UiNodeMeta.ToColor(color));
    }

    void IUiHost.Tooltip(string text, int x, int y) => Tooltips.ShowAtPort(text, x, y);
}
