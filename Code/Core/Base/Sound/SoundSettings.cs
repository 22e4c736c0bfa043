namespace Velquor.Core;

/// <summary>How a sound object wants to be heard. The handle that plays it shares this.</summary>
public sealed class SoundSettings
{
    public bool IsLooping;

    /// <summary>How loud it is now, 0 to 1.</summary>
    public float CurrentGain;

    /// <summary>How loud it is once it has faded in.</summary>
    public float MaxGain = 1;
}
