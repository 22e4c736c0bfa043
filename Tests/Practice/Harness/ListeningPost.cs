using System.Runtime.InteropServices;

namespace Velquor.Tests.Practice;

/// <summary>
/// Keeps what a <see cref="WholeClient"/> plays: a list of the sounds that begin, and all that reaches the ears.
/// In the end artifacts/pictures has them as NAME.txt, NAME.wav and a spectrogram with their names, NAME.png.
/// </summary>
internal sealed class ListeningPost : IDisposable
{
    private const int Rate = 48_000;

    private readonly WholeClient _client;
    private readonly string _path;
    private readonly WaveWriter _wave;
    private readonly List<HeardSound> _sounds = [];
    private readonly Dictionary<Playback, HeardSound> _playing = [];

    /// <param name="client">What already plays counts as begun now.</param>
    /// <param name="name">May have folders.</param>
    public ListeningPost(WholeClient client, string name)
    {
        _client = client;
        _path = Path.Combine(ContentSources.Repository, "artifacts", "pictures", name);
        Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
        _wave = new WaveWriter(_path + ".wav", Rate);
        Sound.Heard = Take;
        client.Stepping += Look;
    }

    /// <summary>What has begun, in its order.</summary>
    public IReadOnlyList<HeardSound> Sounds
    {
        get
        {
            Look();
            return _sounds;
        }
    }

    /// <summary>The loudest sample. Above 1 a device cuts it off, which crackles.</summary>
    public float Peak { get; private set; }

    public float Seconds => _wave.Frames / (float)Rate;

    public void Dispose()
    {
        Look();
        _client.Stepping -= Look;
        Sound.Heard = null;
        _wave.Dispose();
        File.WriteAllLines(_path + ".txt", _sounds.Select(sound => sound.ToString()));
        Spectrogram.Save(_path + ".png", _path + ".wav", _sounds);
    }

    private void Take(ReadOnlySpan<float> samples)
    {
        foreach (var sample in samples)
            Peak = MathF.Max(Peak, MathF.Abs(sample));
        _wave.Add(samples);
    }

    // Before a frame, the engine's list has all that was heard in the one before.
    private void Look()
    {
        foreach (var voice in Sound.Voices)
        {
            if (voice is not { Playback: { } playback, Clip: { } clip })
                continue;
            ref var sound = ref CollectionsMarshal.GetValueRefOrAddDefault(_playing, playback, out var isKnown);
            if (!isKnown)
                _sounds.Add(sound = new HeardSound(Seconds, clip.Name));
            sound!.End = Seconds;
            sound.Loudness = MathF.Max(sound.Loudness, MathF.Sqrt((playback.Left * playback.Left + playback.Right * playback.Right) / 2));
        }
    }
}
