using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>Evaluates key tracks at a frame, which lasts a thirtieth of a second.</summary>
public static class Q7AnimKeySampler
{
    private const float FramesPerSecond = 30;

    /// <summary>The vector at a frame; false when the track has none there.</summary>
    public static bool TryGet(Q7AnimKey? track, float frame, out Vector3 value)
    {
        value = default;
        if (track is not { Type: 0, Vectors: { } keys } || !Find(track.Count, track.SamplingRate, frame, out var i, out var t))
            return false;
        value = t == 0 ? keys[i] : Vector3.Lerp(keys[i], keys[i + 1], t);
        return true;
    }

    /// <summary>The rotation at a frame; false when the track has none there.</summary>
    public static bool TryGet(Q7AnimKey? track, float frame, out Quaternion value)
    {
        value = Quaternion.Identity;
        if (track?.Quaternions is not { } keys || !Find(track.Count, track.SamplingRate, frame, out var i, out var t))
            return false;
        value = t == 0 ? Normalize(keys[i]) : Quaternion.Slerp(Normalize(keys[i]), Normalize(keys[i + 1]), t);
        return true;
    }

    /// <summary>The quaternion with length 1; the identity when it has next to none.</summary>
    public static Quaternion Normalize(Quaternion q) => q.Length() < 1e-6f ? Quaternion.Identity : Quaternion.Normalize(q);

    public static float LastFrame(Q7AnimKey? track) =>
        track is { Count: > 1 } ? FramesPerSecond / track.SamplingRate * (track.Count - 1) : 0;

    /// <summary>The key at or before a frame of a track, and how far the frame lies on the way to the next one.</summary>
    public static bool Find(int count, float keysPerSecond, float frame, out int i, out float t)
    {
        t = 0;
        i = (int)(keysPerSecond / FramesPerSecond * frame);
        if (count == 0 || i < 0 || i > count)
            return false;
        if (i >= count - 1)
        {
            i = count - 1;
            return true;
        }
        var step = FramesPerSecond / keysPerSecond;
        t = (frame - i * step) / step;
        if (float.IsNaN(t))
            t = 0; // a track that stands still
        return true;
    }
}
