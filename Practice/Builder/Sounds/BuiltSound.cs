namespace Velquor.Practice.Builder;

/// <summary>A sound of the realm.</summary>
/// <param name="File">What the game calls it.</param>
/// <param name="Address">Where the engine finds it.</param>
/// <param name="Score">How it goes.</param>
internal sealed record BuiltSound(string File, string Address, AudioBus Bus, Score Score)
{
    public bool IsMusic => Bus == AudioBus.Bgm;

    /// <summary>Plays it into a WAV file: music for two ears, everything else for one.</summary>
    public byte[] Play() => Score.Play(IsMusic ? 2 : 1);
}
