namespace Velquor.Protocol;

/// <summary>What client and server both work out from a level, since no message tells it.</summary>
public static class StatRules
{
    /// <summary>All stat points up to a level, with the ten of a new character: three a level, and five from 61 on.</summary>
    public static int PointsAt(int level) => level <= 60 ? 3 * level + 7 : 5 * level - 113;

    /// <summary>What it costs to apply a preset. The single precision belongs to the rule: with more, the last digits differ.</summary>
    public static long PresetFee(int level)
    {
        var fee = (long)Math.Pow(2f * level, 3.4f);
        return level < 30 ? (long)(fee * 0.4f) : level < 60 ? fee : (long)(fee * 1.5f);
    }
}
