using System.Text;

namespace Velquor.View;

/// <summary>Appends numbers without making texts, for displays that change all the time.</summary>
public static class PerfSbExt
{
    /// <summary>Appends a number with up to three decimals; "-" when it is not finite.</summary>
    public static StringBuilder AppendF(this StringBuilder builder, float value, int decimals)
    {
        if (!float.IsFinite(value))
            return builder.Append('-');
        if (value < 0)
        {
            builder.Append('-');
            value = -value;
        }
        var scale = decimals switch { <= 0 => 1, 1 => 10, 2 => 100, _ => 1000 };
        var rounded = (long)Math.Round((double)value * scale, MidpointRounding.ToEven);
        builder.Append(rounded / scale);
        if (scale == 1)
            return builder;
        var rest = rounded % scale;
        builder.Append('.');
        for (var digit = scale / 10; digit > 0; digit /= 10)
            builder.Append((char)('0' + rest / digit % 10));
        return builder;
    }

    /// <summary>Appends a count, large ones in thousands or millions; "-" for an unknown one, which is below 0.</summary>
    public static StringBuilder AppendN(this StringBuilder builder, long value) => value switch
    {
        < 0 => builder.Append('-'),
        > 9_999_999 => builder.AppendF(value / 1_000_000f, 1).Append('M'),
        > 99_999 => builder.AppendF(value / 1000f, 0).Append('k'),
        _ => builder.Append(value),
    };
}
