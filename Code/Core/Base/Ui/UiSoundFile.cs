namespace Velquor.Core;

/// <summary>A sound of a layout. Its file is looked up each time, because the player may switch the sounds on at any moment.</summary>
public sealed class UiSoundFile(string file)
{
    /// <summary>The sound of a file, null for "".</summary>
    public static UiSoundFile? Of(string file) => file.Length == 0 ? null : new UiSoundFile(file);

    /// <summary>Plays it once, in front of the player.</summary>
    public void Play() => CQ7Base.s_SndMgr.CreateObj(file, CQ7SndObj.SNDTYPE_2D)?.Play();
}
