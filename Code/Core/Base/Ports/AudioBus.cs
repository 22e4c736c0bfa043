namespace Velquor.Core;

/// <summary>The groups of sounds, each with its own volume.</summary>
public enum AudioBus : byte
{
    Master = 0,
    Bgm = 1,
    Sfx = 2,
    Ui = 3,
    Ambient = 4,
}
