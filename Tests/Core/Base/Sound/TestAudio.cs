/*
 * Records what the sound code asks of its back end, so that tests can read it and play the part of
 * the hardware. A clip is represented by its own name and a source by a Voice, which stays in the
 * list from CreateSource to DestroySource. Unloading or destroying something that is not listed
 * fails the test at once.
 */
namespace Velquor.Tests.Core;

/// <summary>A sound back end whose voices play until the test ends them. Files whose name begins with "no" do not exist.</summary>
internal sealed class TestAudio : IAudio
{
    internal sealed class Voice(string file)
    {
        public string File => file;
        public bool Playing, Loop, Relative;
        /// <summary>
        /// Counts the calls of Play, which tells a restart from a sound that merely goes on.
        /// </summary>
        public int Starts;
        public float Gain = 1;
        public __Vector3 Position;
    }

    public List<string> Clips { get; } = [];
    public List<Voice> Voices { get; } = [];

    /// <summary>The one voice that is in use.</summary>
    public Voice Only => Assert.Single(Voices);

    public object? LoadClip(string name, bool streamed)
    {
        if (name.StartsWith("no", StringComparison.Ordinal))
            return null;
        // One entry for each load, so a file loaded twice is listed twice.
        Clips.Add(name);
        return name;
    }

    public void UnloadClip(object clip) => Assert.True(Clips.Remove((string)clip));

    public object? CreateSource(object? clip)
    {
        Voices.Add(new Voice((string)clip!));
        return Voices[^1];
    }

    public void DestroySource(object source) => Assert.True(Voices.Remove((Voice)source));

    public void Play(object source)
    {
        ((Voice)source).Playing = true;
        ((Voice)source).Starts++;
    }

    /// <summary>
    /// The voice stays listed: stopping does not free it.
    /// </summary>
    public void Stop(object source) => ((Voice)source).Playing = false;

    public bool IsPlaying(object source) => ((Voice)source).Playing;

    public void SetGain(object source, float gain) => ((Voice)source).Gain = gain;

    public void SetLooping(object source, bool loop) => ((Voice)source).Loop = loop;

    public void SetSpatial(object source, bool relative, __Vector3 position, float rolloff) =>
        (((Voice)source).Relative, ((Voice)source).Position) = (relative, position);

    public void SetListenerPos(__Vector3 position)
    {
    }

    public void SetListenerOrientation(__Vector3 forward, __Vector3 up)
    {
    }

    public void SetMasterVolumes(float music, float effect)
    {
    }

    /// <summary>Leaves the game without sound.</summary>
    public static void Unbind()
    {
        Q7AudioBinding.Bind(null);
        // Clears the public fields of Q7Audio by reflection, so a new static hook is covered
        // without a change here; an instance field would make SetValue throw.
        foreach (var hook in typeof(Q7Audio).GetFields())
            hook.SetValue(null, null);
    }
}
