using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.View;

/// <summary>A track of places, sizes or rotations. Its frames last a thirtieth of a second, whatever its rate.</summary>
[Stored]
public sealed class ZUFxAnimKey
{
    public const int Places = 0, Turns = 1;

    private const float FramesPerSecond = 30;

    public int type;

    /// <summary>Keys a second.</summary>
    public float rate = FramesPerSecond;

    // Only the keys of the track's own type count.
    public Vector3[] vectors = [];
    public Quaternion[] quats = [];

    public int Count => (type == Turns ? quats?.Length : vectors?.Length) ?? 0;

    public float WholeFrames => Count * rate / FramesPerSecond;

    /// <summary>False when the track has nothing at a frame.</summary>
    public bool GetVector(float frm, out Vector3 v)
    {
        v = default;
        if (type != Places || !Q7AnimKeySampler.Find(Count, rate, frm, out var i, out var t))
            return false;
        v = t == 0 ? vectors[i] : Vector3.Lerp(vectors[i], vectors[i + 1], t);
        return true;
    }

    /// <summary>False when the track has nothing at a frame.</summary>
    public bool GetQuaternion(float frm, out Quaternion q)
    {
        q = Quaternion.Identity;
        if (type != Turns || !Q7AnimKeySampler.Find(Count, rate, frm, out var i, out var t))
            return false;
        q = t == 0 ? quats[i] : Quaternion.Slerp(quats[i], quats[i + 1], t);
        return true;
    }
}
