using System.Runtime.CompilerServices;
using Velquor.Tests.Engine.Assets;

namespace Velquor.Tests.Engine.Sound;

/// <summary>Keeps what is heard. A frame counts a sixtieth of a second, in which 800 samples reach each ear.</summary>
public abstract class SoundTest : AssetsTest
{
    protected const int Rate = 48_000;

    protected SoundTest()
    {
        Directory.CreateDirectory(Place("loose"));
        Ombra.Assets.AddFolder(Place("loose"), "loose");
        Ombra.Sound.Heard = samples =>
        {
            for (var i = 0; i < samples.Length; i += 2)
            {
                Left.Add(samples[i]);
                Right.Add(samples[i + 1]);
            }
        };
    }

    protected List<float> Left { get; } = [];
    protected List<float> Right { get; } = [];

    protected SoundClip Clip(string name, byte[] file)
    {
        File.WriteAllBytes(Path.Combine(Place("loose"), name), file);
        var handle = Ombra.Assets.Load<SoundClip>(Path.GetFileNameWithoutExtension(name));
        return handle.Wait() ?? throw new InvalidDataException(handle.Error);
    }

    protected SoundClip Tone(float seconds, int rate = Rate) => Clip($"tone{seconds}-{rate}.wav", ToneFile.Make(seconds, rate));

    protected static SoundVoice Voice(SoundClip clip)
    {
        var voice = new Entity("voice").Add<SoundVoice>();
        voice.Clip = clip;
        return voice;
    }

    /// <summary>A file that lies beside the tests.</summary>
    protected static byte[] Sample(string name, [CallerFilePath] string here = "") => File.ReadAllBytes(Path.Combine(Path.GetDirectoryName(here)!, name));

    /// <summary>How often a second the sound swings, from its first sample to its last that are not silent.</summary>
    protected static double Pitch(List<float> heard)
    {
        int first = heard.FindIndex(Loud), last = heard.FindLastIndex(Loud), waves = 0;
        for (var i = first + 1; i <= last; i++)
            if (heard[i - 1] < 0 && heard[i] >= 0)
                waves++;
        return waves / ((last - first) / (double)Rate);

        static bool Loud(float sample) => Math.Abs(sample) > 0.05f;
    }

    protected static float Loudest(IEnumerable<float> heard) => heard.Max(MathF.Abs);
}
