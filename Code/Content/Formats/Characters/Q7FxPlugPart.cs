using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>An effect that follows a joint of a character.</summary>
public sealed class Q7FxPlugPart
{
    public string Name { get; set; } = "";

    public string FxbFile { get; set; } = "";

    public int JointIndex { get; set; }

    public Vector3 OffsetPos { get; set; }

    public Vector3 OffsetDir { get; set; } = Vector3.UnitZ;

    /// <summary>What stood behind the part, up to and including -1. Nothing uses these values.</summary>
    public int[] Extra { get; internal set; } = [];
}
