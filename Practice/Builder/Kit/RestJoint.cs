using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>A joint where it stands in the model at rest. The root's parent is "-".</summary>
internal sealed record RestJoint(string Name, string Parent, Vector3 At);
