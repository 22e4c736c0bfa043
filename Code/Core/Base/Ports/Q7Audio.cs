namespace Velquor.Core;

/// <summary>The sound back end as the game calls it: empty until the host binds it, so every caller tests what it needs.</summary>
public static class Q7Audio
{
    /// <inheritdoc cref="IAudio.LoadClip"/>
    public static Func<string, bool, object?>? LoadClip;

    /// <inheritdoc cref="IAudio.UnloadClip"/>
    public static Action<object>? UnloadClip;

    /// <inheritdoc cref="IAudio.CreateSource"/>
    public static Func<object?, object?>? CreateSource;

    /// <inheritdoc cref="IAudio.DestroySource"/>
    public static Action<object>? DestroySource;

    /// <inheritdoc cref="IAudio.Play"/>
    public static Action<object>? Play;

    /// <inheritdoc cref="IAudio.Stop"/>
    public static Action<object>? Stop;

    /// <inheritdoc cref="IAudio.IsPlaying"/>
    public static Func<object, bool>? IsPlaying;

    /// <inheritdoc cref="IAudio.SetGain"/>
    public static Action<object, float>? SetGain;

    /// <inheritdoc cref="IAudio.SetMasterVolumes"/>
    public static Action<float, float>? SetMasterVolumes;

    /// <inheritdoc cref="IAudio.SetLooping"/>
    public static Action<object, bool>? SetLooping;

    /// <inheritdoc cref="IAudio.SetSpatial"/>
    public static Action<object, bool, __Vector3, float>? SetSpatial;

    /// <inheritdoc cref="IAudio.SetListenerPos"/>
    public static Action<__Vector3>? SetListenerPos;

    /// <inheritdoc cref="IAudio.SetListenerOrientation"/>
    public static Action<__Vector3, __Vector3>? SetListenerOrientation;

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        LoadClip = null;
        UnloadClip = DestroySource = Play = Stop = null;
        CreateSource = null;
        IsPlaying = null;
        SetGain = null;
        SetMasterVolumes = null;
        SetLooping = null;
        SetSpatial = null;
        SetListenerPos = null;
        SetListenerOrientation = null;
    }
}
