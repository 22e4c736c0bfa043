using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>A track of animation keys: vectors or rotations at a steady rate.</summary>
public sealed class Q7AnimKey
{
    private const int MaxKeys = 1_000_000;
    private const int QuaternionKeys = 1;

    /// <summary>A track without keys.</summary>
    public Q7AnimKey()
    {
    }

    public Q7AnimKey(float samplingRate, Vector3[] keys) => (SamplingRate, Vectors) = (samplingRate, keys);

    public Q7AnimKey(float samplingRate, Quaternion[] keys)
    {
        Type = QuaternionKeys;
        SamplingRate = samplingRate;
        Quaternions = keys;
    }

    public int Count => Vectors?.Length ?? Quaternions?.Length ?? 0;

    /// <summary>1 for rotations; of the others, which all hold vectors, only 0 is played.</summary>
    public int Type { get; private init; }

    /// <summary>Keys a second.</summary>
    public float SamplingRate { get; }

    /// <summary>The keys, unless they are rotations.</summary>
    public Vector3[]? Vectors { get; }

    /// <summary>The keys when they are rotations.</summary>
    public Quaternion[]? Quaternions { get; }

    /// <summary>Reads the track at the reader's position.</summary>
    public static Q7AnimKey Read(ZUReader reader)
    {
        var count = reader.ReadCount(MaxKeys, "implausible anim key count ");
        if (count == 0)
            return new Q7AnimKey();
        var type = reader.ReadInt32();
        var rate = reader.ReadSingle();
        return type == QuaternionKeys
            ? new Q7AnimKey(rate, reader.ReadArray<Quaternion>(count))
            : new Q7AnimKey(rate, reader.ReadArray<Vector3>(count)) { Type = type };
    }

    public void Write(ZUWriter writer)
    {
        writer.WriteInt32(Count);
        if (Count == 0)
            return;
        ZUWriter.Require(Type is 0 or QuaternionKeys, $"keys of type {Type}");
        writer.WriteInt32(Type);
        writer.WriteSingle(SamplingRate);
        writer.WriteArray<Vector3>(Vectors);
        writer.WriteArray<Quaternion>(Quaternions);
    }
}
