/*
 * Lends text elements of the label pool to numbers that live by time instead of being named in
 * each frame. Float fills an element and adds it to _floats, not to _items, so ReleaseUnnamed does
 * not reach it. TickFloats, called from EndFrame, ages, places and fades each one, and Retire
 * gives it back.
 */
using System.Globalization;
using System.Numerics;

namespace Velquor.View;

// The numbers that rise from a place in the world and fade.
public sealed partial class WorldTextPool
{
    private const float UsualLife = 1.2f, CriticalLife = 1.6f, FadesFrom = 0.6f;
    private const float StartAbove = 30, DesktopRise = 40, MobileRise = 110;

    private static readonly string?[] s_Num = new string?[65536];

    private readonly List<Floater> _floats = new(64);

    public void Float(Vector3 world, int value, int kind)
    {
        var (item, isCritical) = (AcquireText(), kind == FloatKind.Critical);
        item.SetFace(COfflineUI.Mobil25 ? isCritical ? 56 : 44 : isCritical ? 22 : 16, bold: true);
        item.Text!.Text = kind == FloatKind.Miss ? Q7Lang.L("Miss", "Iska") : Num(value);

        // As a label it has to be given everything again, its place too.
        item.Raw = null;
        item.Color = null;
        // No distance to NaN is below LeastMove, so Move will write the place of the next label
        // that gets this element.
        item.Pos = Vector2.NaN;
        _floats.Add(new Floater(item, world, isCritical ? CriticalLife : UsualLife, FloatColor(kind), Age: 0));
    }

    /// <summary>
    /// The cast turns negative values into large ones, -1 into 4294967295, so one comparison sends
    /// them past the cache as well.
    /// </summary>
    private static string Num(int value) => (uint)value < s_Num.Length
        ? s_Num[value] ??= value.ToString(CultureInfo.InvariantCulture)
        : value.ToString(CultureInfo.InvariantCulture);

    private static Color FloatColor(int kind) => UiElement.ToColor(kind switch
    {
        FloatKind.Healing => 0xFF5AFF5A,
        FloatKind.Critical => 0xFFFFDC28,
        FloatKind.Miss => 0xFFC8C8C8,
        FloatKind.Special => 0xFFC88CFF,
        _ => 0xFFFF5A3C,
    });

    private void TickFloats(Camera? cam)
    {
        var rise = COfflineUI.Mobil25 ? MobileRise : DesktopRise;
        // Backwards, because Retire fills the gap with the last entry, which has had its turn by
        // then.
        for (var i = _floats.Count - 1; i >= 0; i--)
        {
            var floater = _floats[i] = _floats[i] with { Age = _floats[i].Age + Clock.Delta };
            // Without a camera, or behind it, a number is retired for good and not just hidden.
            if (floater.Age >= floater.Life || cam?.ToViewport(floater.World) is not { Z: > 0 } seen)
            {
                Retire(i);
                continue;
            }
            var share = floater.Age / floater.Life;
            floater.Item.Rt.Pos = new Vector2(seen.X * VirtualScreen.VirtualW, seen.Y * VirtualScreen.VirtualH + StartAbove + share * rise);
            // Full until share 0.6, then down in a line: at 0.8 it is 0.2 / 0.4, so half.
            floater.Item.Text!.Color = floater.Color with { A = Math.Min(1, (1 - share) / (1 - FadesFrom)) };
        }
    }

    private void Retire(int index)
    {
        Release(_floats[index].Item);
        RemoveUnordered(_floats, index);
    }

    private readonly record struct Floater(Item Item, Vector3 World, float Life, Color Color, float Age);
}
