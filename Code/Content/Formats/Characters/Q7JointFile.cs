namespace Velquor.Content.Formats;

/// <summary>A skeleton.</summary>
public sealed class Q7JointFile
{
    /// <summary>The skeleton under a root; numbers its joints.</summary>
    public Q7JointFile(Q7Joint root)
    {
        Root = root;
        Number(root);
    }

    private Q7JointFile(Q7Joint root, List<Q7Joint> joints, int tailBytes)
    {
        Root = root;
        Joints = joints;
        TailBytes = tailBytes;
    }

    public Q7Joint Root { get; }

    /// <summary>Every joint, each before its children: plugs, skins and effects name joints by their place here.</summary>
    public List<Q7Joint> Joints { get; } = [];

    /// <summary>Bytes behind the last joint.</summary>
    public int TailBytes { get; }

    /// <summary>Reads a whole joint file.</summary>
    public static Q7JointFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static Q7JointFile Load(ZUReader file)
    {
        var joints = new List<Q7Joint>();
        var root = Q7Joint.Read(file, null, joints, 0);
        return new Q7JointFile(root, joints, file.Remaining);
    }

    /// <summary>The skeleton as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(Root.Write);

    /// <summary>The frame of the last key of any joint.</summary>
    public float LastFrame() => Joints.Count == 0 ? 0 : Joints.Max(joint => joint.LastFrame());

    private void Number(Q7Joint joint)
    {
        joint.Index = Joints.Count;
        Joints.Add(joint);
        joint.Children.ForEach(Number);
    }
}
