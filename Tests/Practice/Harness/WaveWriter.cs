using System.Text;

namespace Velquor.Tests.Practice;

/// <summary>Writes a sound for two ears into a WAV file of 16 bits, however long it gets.</summary>
internal sealed class WaveWriter : IDisposable
{
    public const int Header = 44;

    private const int FrameBytes = 4;

    private readonly BinaryWriter _file;
    private readonly int _rate;

    public WaveWriter(string path, int rate)
    {
        _file = new BinaryWriter(File.Create(path), Encoding.ASCII);
        _rate = rate;
        WriteHeader();
    }

    public long Frames { get; private set; }

    /// <summary>Takes a sample for the left ear, one for the right, and so on.</summary>
    public void Add(ReadOnlySpan<float> samples)
    {
        foreach (var sample in samples)
            _file.Write((short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
        Frames += samples.Length / 2;
    }

    public void Dispose()
    {
        _file.Seek(0, SeekOrigin.Begin);
        WriteHeader();
        _file.Dispose();
    }

    private void WriteHeader()
    {
        var bytes = (int)(Frames * FrameBytes);
        _file.Write("RIFF"u8);
        _file.Write(Header - 8 + bytes);
        _file.Write("WAVEfmt "u8);
        _file.Write(16);
        _file.Write((short)1);
        _file.Write((short)2);
        _file.Write(_rate);
        _file.Write(_rate * FrameBytes);
        _file.Write((short)FrameBytes);
        _file.Write((short)16);
        _file.Write("data"u8);
        _file.Write(bytes);
    }
}
