using System.Numerics;

namespace Velquor.View;

// The roots of all windows follow the game's screen, and are mended when a screen without a size has left them without a place.
public sealed partial class UiHost
{
    private const int MostWarnings = 3;

    private int _onarimSayisi; // In English: "number of repairs".

    /// <summary>Told after roots were mended. In English: "the roots were repaired".</summary>
    public static Action? KoklerOnarildi;

    protected override void OnLateUpdate()
    {
        if (NativeSet)
            NativeSet.SetDesignSize(VirtualScreen.VirtualW, VirtualScreen.VirtualH);
        var mended = false;
        for (var i = 0; i < UiCanvases.LayerCount; i++)
        {
            mended |= Mend(Canvases.Port[i]) | Mend(Canvases.Widgets[i]);
            if (NativeSet)
                mended |= Mend(NativeSet.Layers[i]);
        }
        if (mended)
            AfterMending();
    }

    private void AfterMending()
    {
        if (Entity.Down<SafeArea>(inactive: true) is { } safe)
        {
            Mend(safe.Entity.Rect!);
            safe.Refresh();
        }
        if (++_onarimSayisi <= MostWarnings)
            Log.warn("UiHost: tuval köklerinde NaN konum onarıldı (ekran boyutu bir kare 0 olmuş olabilir: Game görünümü / Simülatör geçişi)");
        KoklerOnarildi?.Invoke();
    }

    private static bool Mend(RectNode rect)
    {
        Vector2 at = rect.Pos, size = rect.Size;
        var scale = rect.Entity.LocalScale;
        // A sum with a NaN in it is one.
        if (!float.IsNaN(at.X + at.Y + size.X + size.Y + scale.X + scale.Y))
            return false;
        if (float.IsNaN(at.X + at.Y))
            rect.Pos = default;
        if (float.IsNaN(size.X + size.Y))
            rect.Size = default;
        if (float.IsNaN(scale.X + scale.Y))
            rect.Entity.LocalScale = Vector3.One;
        return true;
    }

    [Reset(Lifetime.Host)]
    private static void ResetRootsStatics() => KoklerOnarildi = null;
}
