using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>The joints of a model, numbered as the game numbers them: each before its children.</summary>
internal sealed class Skeleton
{
    private readonly List<RestJoint> _joints = [];
    private readonly List<int> _parents = [];

    /// <param name="joints">The root first.</param>
    public Skeleton(IReadOnlyList<RestJoint> joints)
    {
        Add(joints[0], -1);
        Feet = [.. Enumerable.Range(0, Count).Where(joint => Name(joint).StartsWith("foot", StringComparison.Ordinal))];

        void Add(RestJoint joint, int parent)
        {
            var number = _joints.Count;
            _joints.Add(joint);
            _parents.Add(parent);
            foreach (var child in joints.Where(other => other.Parent == joint.Name))
                Add(child, number);
        }
    }

    public int Count => _joints.Count;

    /// <summary>The joints whose names begin with "foot". Each ends a leg of two bones, and is kept on the ground.</summary>
    public int[] Feet { get; }

    public string Name(int joint) => _joints[joint].Name;

    /// <summary>-1 for the root.</summary>
    public int Parent(int joint) => _parents[joint];

    /// <summary>-1 without one.</summary>
    public int FirstChild(int joint) => _parents.IndexOf(joint);

    /// <summary>Where a joint stands at rest.</summary>
    public Vector3 At(int joint) => _joints[joint].At;

    /// <summary>The way to a joint from its parent, at rest.</summary>
    public Vector3 Bone(int joint) => At(joint) - (joint == 0 ? default : At(Parent(joint)));

    /// <summary>-1 for a name that no joint has.</summary>
    public int Find(string name) => _joints.FindIndex(joint => joint.Name == name);

    /// <summary>The joint that a line of a source names.</summary>
    public int Find(string name, KitLine line) => Find(name) is >= 0 and var joint ? joint : throw line.Fault($"there is no joint \"{name}\"");
}
