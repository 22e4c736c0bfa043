namespace Velquor.Core;

/// <summary>The frames of the light that plays on water.</summary>
internal static class Caustics
{
    public const string Folder = @"misc\river\";
    public const int Frames = 32;

    private const float FramesPerSecond = 15;

    /// <summary>Loads them up to the first that is missing; none while the host draws the water.</summary>
    public static void Load(CQ7Texture?[] frames)
    {
        for (var i = 0; i < frames.Length && !CQ7Terrain.s_bVisualByHost25; i++)
        {
            frames[i] = CQ7Base.s_MngTex.Get($"{Folder}caust{i:00}.dxt");
            if (frames[i] == null)
                return;
        }
    }

    public static void Return(CQ7Texture?[] frames)
    {
        foreach (ref var frame in frames.AsSpan())
            CQ7Base.s_MngTex.Delete(ref frame);
    }

    /// <summary>The frame to show after this one, a tick later.</summary>
    public static float Next(float frame) => (frame + CQ7Base.s_fSecPerFrm * FramesPerSecond) % Frames;
}
