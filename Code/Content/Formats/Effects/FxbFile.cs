using System.Globalization;

namespace Velquor.Content.Formats;

/// <summary>An effect: parts that start one after the other.</summary>
public sealed partial class FxbFile
{
    /// <summary>The most parts of an effect.</summary>
    public const int MaxParts = 26;

    /// <summary>The colours that the game keeps of a particle.</summary>
    public const int NumKeyColor = 100;

    private const int MaxVersion = 16;
    private const float MaxLife = 10;

    private readonly List<string> _resync = [];

    /// <summary>The file name without folders and extension, in lower case.</summary>
    public string Name { get; private set; } = "";

    public int Version { get; set; } = 6;

    /// <summary>Seconds until the effect ends by itself, 0 for never.</summary>
    public float Life0 { get; set; }

    public float Velocity { get; set; }

    /// <summary>Whether the effect grows with its target.</summary>
    public bool DependScale { get; set; }

    public bool Static { get; set; }

    public List<FxPartData> Parts { get; } = [];

    /// <summary>Bytes behind the last field read.</summary>
    public int IgnoredTailBytes { get; private set; }

    /// <summary>Where slots were found beside their place; null when all stood right.</summary>
    public string? Resync => _resync.Count == 0 ? null : string.Join("; ", _resync);

    /// <summary>Reads a whole effect file.</summary>
    public static FxbFile Load(string path)
    {
        var bundle = Read(ZUReader.Open(path));
        bundle.Name = LegacyPath.Key(path);
        return bundle;
    }

    /// <summary>Reads the effect at the reader's position.</summary>
    public static FxbFile Read(ZUReader reader)
    {
        var bundle = new FxbFile
        {
            Version = reader.ReadCount(MaxVersion, "implausible fxb version "),
            Life0 = ReadLife(reader),
            Velocity = reader.ReadSingle(),
            DependScale = reader.ReadByte() != 0,
        };
        var slots = bundle.Version switch { 0 => 8, 1 or 2 => 16, _ => MaxParts };
        for (var slot = 0; slot < slots; slot++)
        {
            if (slot > 0)
                bundle.TryResync(reader, slot);
            var type = reader.ReadInt32();
            if (type == (int)FxPartType.None)
                continue;
            var start = reader.ReadSingle();
            FxPartData part = (FxPartType)type switch
            {
                FxPartType.Particle => ReadParticles(reader),
                FxPartType.Board => ReadBoard(reader),
                FxPartType.Mesh => ReadMesh(reader),
                FxPartType.BottomBoard => ReadBottomBoard(reader),
                _ => throw reader.Refusal($"unknown fx part type {type} in slot {slot}"),
            };
            (part.Slot, part.StartTime) = (slot, start);
            bundle.Parts.Add(part);
        }
        if (bundle.Version >= 2)
            bundle.Static = reader.ReadByte() != 0;
        bundle.IgnoredTailBytes = reader.Remaining;
        return bundle;
    }

    /// <summary>
    /// Some files have a few bytes too many or too few before a slot. When no slot can begin here but one can at exactly one
    /// place nearby, reading goes on there.
    /// </summary>
    private void TryResync(ZUReader reader, int slot)
    {
        if (reader.Remaining < 4 || (uint)reader.PeekInt32(0) <= (uint)FxPartType.BottomBoard)
            return;
        var here = reader.Position;
        var found = 0;
        var count = 0;
        foreach (var shift in (ReadOnlySpan<int>)[-3, -2, -1, 1, 2, 3])
        {
            if (!IsSlot(reader, here + shift))
                continue;
            found = shift;
            count++;
        }
        reader.Position = here;
        if (count != 1)
            return;
        reader.Position += found;
        _resync.Add(string.Create(CultureInfo.InvariantCulture, $"yuva {slot} oncesi {(found > 0 ? "+" : "")}{found} bayt"));
    }

    private static bool IsSlot(ZUReader reader, int position)
    {
        if (position < 0 || reader.Length - position < 14)
            return false;
        reader.Position = position;
        var type = reader.ReadInt32();
        var start = reader.ReadSingle();
        var version = reader.ReadByte();
        var baseVersion = reader.ReadByte();
        var life = reader.ReadSingle();
        return type is >= (int)FxPartType.Particle and <= (int)FxPartType.BottomBoard
            && float.IsFinite(start) && version <= 16 && baseVersion <= 8 && Math.Abs(life) < 1_000_000;
    }

    private static float ReadLife(ZUReader reader) => reader.ReadSingle() is var life and < MaxLife ? life : MaxLife;
}
