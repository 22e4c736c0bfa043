using System.Globalization;
using System.Numerics;

namespace Velquor.View;

/// <summary>Chooses a number: a button at each end, and between them a bar with a cell for each step, or just the name of the choice.</summary>
/// <remarks>In English: "stepped".</remarks>
public sealed partial class UiKademeli : Component, IPointerDown, IDrag
{
    public int Min;
    public int Max = 1;
    public int Adim = 1; // In English: "step".
    public int Deger; // In English: "value".

    /// <summary>Arrows around the choice, which begins anew behind the last one. In English: "selector".</summary>
    public bool Secici;

    /// <summary>Told the new value. In English: "has changed".</summary>
    public Action<int>? Degisti;

    /// <summary>How a value reads; without it in digits.</summary>
    public Func<int, string>? Metin;

    /// <summary>How many values there are. In English: "number".</summary>
    public int Sayi => (Max - Min) / Adim + 1;

    /// <summary>The place of the value among them. In English: "order".</summary>
    public int Sira => Math.Clamp((Deger - Min) / Adim, 0, Sayi - 1);

    /// <summary>Sets everything at once. Nobody is told. In English: "set".</summary>
    public void Ayarla(int min, int max, int adim, int deger, bool secici)
    {
        Min = min;
        Max = Math.Max(min, max);
        Adim = Math.Max(adim, 1);
        Secici = secici;
        Deger = Math.Clamp(deger, Min, Max);
        Arrange();
        Ciz();
    }

    /// <summary>Goes one step up or down. In English: "take a step".</summary>
    public void Adimla(int yon)
    {
        var v = Secici ? Deger + yon : Math.Clamp(Deger + yon * Adim, Min, Max);
        Sec(v > Max ? Min : v < Min ? Max : v);
    }

    /// <summary>Chooses a value.</summary>
    public void Sec(int v)
    {
        if (v == Deger)
            return;
        Deger = v;
        Ciz();
        Degisti?.Invoke(v);
    }

    public void OnPointerDown(PointerEvent e) => OnDrag(e);

    // A finger that slips off one of the buttons chooses nothing.
    public void OnDrag(PointerEvent e)
    {
        if (_hucre.Length == 0 || !_iz || e.Owner?.IsUnder(_iz.Entity) != true || !GuiMath.ScreenToLocal(_iz, e.Position, out var point))
            return;
        var track = _iz.Rect;
        var cell = (int)MathF.Floor((point.X - track.X) / Math.Max(1, track.Width) * _hucre.Length);
        Sec(Min + Math.Clamp(cell, 0, _hucre.Length - 1) * Adim);
    }

    private string Reading => Metin?.Invoke(Deger) ?? Deger.ToString(CultureInfo.InvariantCulture);
}
