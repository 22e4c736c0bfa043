namespace Velquor.Content.Formats;

public sealed partial class ZUReader
{
    /// <summary>The mask that the header of a zone file with a scrambled name switches on.</summary>
    public const uint ZoneXorKey = 0xB75A1D93;

    /// <summary>The longest name of a zone file, scrambled or not.</summary>
    internal const int MaxZoneName = 64;

    /// <summary>
    /// Reads the header of a terrain or object-placement file. True when its name was scrambled: the name is then null,
    /// and marked integers are unmasked from here on.
    /// </summary>
    public bool ReadZoneHeader(out int version, out string? name)
    {
        var a = ReadInt32();
        var b = PeekInt32(0);
        if (b is >= 1 and <= MaxZoneName && PeekPrintable(4, b))
        {
            version = a;
            name = ReadString();
            return false;
        }
        if ((uint)a > MaxZoneName)
            throw Refusal($"unrecognised zone file header ({a}, {b})");
        Skip(a);
        XorKey = ZoneXorKey;
        version = ReadInt32();
        name = null;
        return true;
    }

    /// <summary>Skips one of the scrambled names that stand between the sections of a zone file.</summary>
    public void SkipNameMarker() => Skip(ReadCount(MaxZoneName, "expected obfuscated name marker, got length "));
}
