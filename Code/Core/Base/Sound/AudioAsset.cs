namespace Velquor.Core;

/// <summary>A loaded sound file, shared by all objects that play it.</summary>
public sealed class AudioAsset
{
    public const int AUDIO_ASSET_BUFFERED = 0;
    public const int AUDIO_ASSET_STREAMED = 1;

    public int Type;
    public string Filename = "";

    /// <summary>The host's object for it.</summary>
    public object? Clip;

    public int RefCount;
}
