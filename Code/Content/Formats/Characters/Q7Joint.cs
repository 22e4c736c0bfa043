using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>A joint of a skeleton with all joints below it.</summary>
public sealed class Q7Joint : Q7TransformData
{
    private const int MaxDepth = 64;
    private const int MaxChildren = 512;

    /// <summary>A further rotation, applied after that of the joint.</summary>
    public Q7AnimKey KeyOrient { get; set; } = new();

    public List<Q7Joint> Children { get; } = [];

    /// <summary>The joint's place in the flat list of its file.</summary>
    public int Index { get; internal set; }

    /// <summary>The joint above, null for the root.</summary>
    public Q7Joint? Parent { get; private set; }

    /// <summary>Hangs a joint under this one.</summary>
    public void Add(Q7Joint child)
    {
        child.Parent = this;
        Children.Add(child);
    }

    /// <summary>Reads a joint and those below it, and appends each to the flat list before its children.</summary>
    public static Q7Joint Read(ZUReader reader, Q7Joint? parent, List<Q7Joint> joints, int depth)
    {
        if (depth > MaxDepth)
            throw reader.Error("joint tree too deep");
        var joint = new Q7Joint { Parent = parent, Index = joints.Count };
        joints.Add(joint);
        joint.ReadTransform(reader);
        joint.KeyOrient = Q7AnimKey.Read(reader);
        var children = reader.ReadCount(MaxChildren, "implausible child joint count ");
        for (var i = 0; i < children; i++)
            joint.Children.Add(Read(reader, joint, joints, depth + 1));
        return joint;
    }

    public void Write(ZUWriter writer) => Write(writer, 0);

    /// <summary>The joint's place relative to its parent at a frame.</summary>
    public void Pose(float frame, out Vector3 position, out Quaternion rotation, out Vector3 scale)
    {
        if (!Q7AnimKeySampler.TryGet(KeyPos, frame, out position))
            position = Position;
        if (!Q7AnimKeySampler.TryGet(KeyRot, frame, out rotation))
            rotation = Rotation;
        if (!Q7AnimKeySampler.TryGet(KeyScale, frame, out scale))
            scale = Scale;
        if (Q7AnimKeySampler.TryGet(KeyOrient, frame, out Quaternion orient))
            rotation = orient * rotation;
        if (rotation == default)
            rotation = Quaternion.Identity;
    }

    /// <summary>The frame of the last key of any track.</summary>
    public float LastFrame() => new[] { KeyPos, KeyRot, KeyScale, KeyOrient }.Max(Q7AnimKeySampler.LastFrame);

    private void Write(ZUWriter writer, int depth)
    {
        ZUWriter.Require(depth <= MaxDepth, $"joints below a depth of {MaxDepth}");
        ZUWriter.Require(Children.Count <= MaxChildren, $"{Children.Count} joints under one");
        WriteTransform(writer);
        KeyOrient.Write(writer);
        writer.WriteInt32(Children.Count);
        foreach (var child in Children)
            child.Write(writer, depth + 1);
    }
}
