namespace Velquor.Core;

/// <summary>A sound of a layout. Its file is looked up each time, because the player may switch the sounds on at any moment.</summary>
internal sealed class UiSoundFile(string file) : IUiSound
{
    /// <summary>The sound of a file, null for "".</summary>
    public static UiSoundFile? Of(string file) => file.Length == 0 ? null : new UiSoundFile(file);

    public void Play() => CQ7UIBase.HostSound?.Invoke(file)?.Play();
}
