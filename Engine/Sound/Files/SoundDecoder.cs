using SDL;

namespace Ombra;

/// <summary>Reads a sound file as the mixer wants it: <see cref="SoundMix.Rate"/> frames a second, one or two channels, 16 bits.</summary>
internal sealed unsafe class SoundDecoder : IDisposable
{
    private const int PieceFrames = 2048;

    private readonly SoundFile file;
    private readonly float[] piece;
    private SDL_AudioStream* converter;
    private long frames, passed; // of the file: all that were read, and those before it began anew

    internal SoundDecoder(SoundFile file)
    {
        this.file = file;
        Channels = Math.Min(2, file.Channels);
        piece = new float[PieceFrames * file.Channels];
        var from = new SDL_AudioSpec { format = SDL3.SDL_AUDIO_F32, channels = file.Channels, freq = file.Rate };
        var to = new SDL_AudioSpec { format = SDL3.SDL_AUDIO_S16, channels = Channels, freq = SoundMix.Rate };
        converter = SDL3.SDL_CreateAudioStream(&from, &to);
        if (converter == null)
            throw new InvalidDataException($"The sound cannot be converted: {SDL3.SDL_GetError()}.");
    }

    internal int Channels { get; }

    /// <summary>At its end the file begins anew, without a gap.</summary>
    internal bool Loop { get; set; }

    /// <summary>Where the file began anew for the last time, in frames from the start; 0 = never.</summary>
    internal long Seam { get; private set; }

    /// <summary>Fills the samples as far as there are any; 0 when none are left.</summary>
    internal int Read(Span<short> samples)
    {
        var bytes = samples.Length * sizeof(short);
        while (SDL3.SDL_GetAudioStreamAvailable(converter) < bytes && Convert())
        {
        }
        fixed (short* to = samples)
            return Math.Max(0, SDL3.SDL_GetAudioStreamData(converter, (nint)to, bytes)) / sizeof(short);
    }

    public void Dispose()
    {
        if (converter != null)
            SDL3.SDL_DestroyAudioStream(converter);
        converter = null;
    }

    private bool Convert()
    {
        var count = file.Read(piece);
        if (count > 0)
        {
            frames += count / file.Channels;
            fixed (float* from = piece)
                SDL3.SDL_PutAudioStreamData(converter, (nint)from, count * sizeof(float));
            return true;
        }
        if (!Loop || frames == passed)
        {
            SDL3.SDL_FlushAudioStream(converter);
            return false;
        }
        file.Rewind();
        passed = frames;
        Seam = frames * SoundMix.Rate / file.Rate;
        return true;
    }
}
