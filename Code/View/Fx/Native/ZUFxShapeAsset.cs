using System.Numerics;

namespace Velquor.View;

/// <summary>The meshes of a converted effect that move together by key tracks.</summary>
public sealed class ZUFxShapeAsset : Record
{
    public string sourcePath = "";

    // What holds where a track has no key
    public Vector3 position, scale = Vector3.One;
    public Quaternion rotation = Quaternion.Identity;

    public ZUFxAnimKey posKey = new(), rotKey = new() { type = ZUFxAnimKey.Turns }, scaleKey = new();
    public List<ZUFxShapePart> parts = [];

    /// <summary>The middle of the shape, from which particles start.</summary>
    public Vector3 boundsCenter;

    /// <summary>The length of the longest track.</summary>
    public float WholeFrames => Math.Max(posKey.WholeFrames, Math.Max(rotKey.WholeFrames, scaleKey.WholeFrames));

    public Quaternion EffectiveRotation => OrIdentity(rotation);

    /// <summary>Files write a missing rotation as one whose w is 0.</summary>
    internal static Quaternion OrIdentity(Quaternion stored) => stored.W == 0 ? Quaternion.Identity : stored;
}
