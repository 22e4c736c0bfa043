using System.Text;

namespace Velquor.Protocol;

/// <summary>How the client performs, for the server's statistics; sent when the server agreed to take it.</summary>
public sealed class VelquorClientPerf
{
    public const byte Opcode = 0xF3;

    private const byte Format = 1;
    private const int MaxText = 96;

    /// <summary>Frame times in milliseconds: the median, the 95th percentile, the longest.</summary>
    public float FrameMsP50, FrameMsP95, FrameMsMax;
    public float FpsAvg;
    public uint SystemMemoryMB, ProcessMemoryMB;

    /// <summary>The graphics preset; 255 for one outside the list.</summary>
    public byte Preset;

    /// <summary>0 Windows, 1 Android, 2 others.</summary>
    public byte Platform;
    public byte RenderScalePct;
    public ushort Width, Height;
    public ushort Zone;
    public ushort VisiblePlayers;
    public ushort SampleSec;
    public string Gpu = "";

    /// <summary>Pairs of key and value, joined by ";".</summary>
    public string Settings = "";

    public byte[] Write()
    {
        var gpu = Text(Gpu, ascii: false);
        var settings = Text(Settings, ascii: true);
        return new PacketWriter(33 + gpu.Length + settings.Length).U8(Opcode).U8(Format)
            .U16(Q(FrameMsP50, 100)).U16(Q(FrameMsP95, 100)).U16(Q(FrameMsMax, 10)).U16(Q(FpsAvg, 10))
            .U32(SystemMemoryMB).U32(ProcessMemoryMB)
            .U8(Preset).U8(Platform).U16(Width).U16(Height).U8(RenderScalePct)
            .U16(Zone).U16(VisiblePlayers).U16(SampleSec)
            .U8((byte)gpu.Length).Bytes(gpu)
            .U8((byte)settings.Length).Bytes(settings)
            .ToArray();
    }

    /// <summary>Reads the record; null for anything else.</summary>
    public static VelquorClientPerf? TryRead(byte[] bytes)
    {
        if (bytes is not [Opcode, Format, ..] || bytes.Length < 33 || bytes.Length < 33 + bytes[31]
            || bytes.Length != 33 + bytes[31] + bytes[32 + bytes[31]])
            return null;
        var b = Packet.Wrap(bytes, 2, bytes.Length - 2);
        return new VelquorClientPerf
        {
            FrameMsP50 = b.read<ushort>() / 100f,
            FrameMsP95 = b.read<ushort>() / 100f,
            FrameMsMax = b.read<ushort>() / 10f,
            FpsAvg = b.read<ushort>() / 10f,
            SystemMemoryMB = b.read<uint>(),
            ProcessMemoryMB = b.read<uint>(),
            Preset = b.read<byte>(),
            Platform = b.read<byte>(),
            Width = b.read<ushort>(),
            Height = b.read<ushort>(),
            RenderScalePct = b.read<byte>(),
            Zone = b.read<ushort>(),
            VisiblePlayers = b.read<ushort>(),
            SampleSec = b.read<ushort>(),
            Gpu = Encoding.UTF8.GetString(bytes, 32, bytes[31]),
            Settings = Encoding.ASCII.GetString(bytes, 33 + bytes[31], bytes[32 + bytes[31]]),
        };
    }

    /// <summary>A measured value as a whole number of 1/<paramref name="scale"/>, within 16 bits.</summary>
    public static ushort Q(float value, float scale)
    {
        var scaled = MathF.Round(value * scale);
        return scaled switch
        {
            >= ushort.MaxValue => ushort.MaxValue,
            > 0 => (ushort)scaled,
            _ => 0, // also what is no number
        };
    }

    /// <summary>At most 96 bytes of a text, without control characters and cut between two characters.</summary>
    public static byte[] Text(string? text, bool ascii)
    {
        var kept = string.Concat((text ?? "").Where(c => c >= ' ' && c != 127 && (!ascii || c < 127)));
        return Utf8Text.Cut(Encoding.UTF8.GetBytes(kept), MaxText).ToArray();
    }
}
