/*
 * Walks an effect from its own fields to its parts, their shapes and the tracks and meshes of
 * those, and returns the first fault as text. Public fields are read by reflection, so a new field
 * of a type that IsFinite knows is checked without further work. Lists and nested records count as
 * finite there, which is why the FaultOf methods visit them one by one.
 */
using System.Numerics;
using System.Reflection;

namespace Velquor.View;

/// <summary>Looks for values in converted effects that would fail in every frame, or fill the memory.</summary>
internal static class ZUFxAssetCheck
{
    /// <summary>As many as the game's own effects may have.</summary>
    private const int MostParticles = 10000;

    /// <summary>What is wrong with an effect; null for a sound one.</summary>
    public static string? FaultOf(ZUFxBundleAsset bundle)
    {
        if (NumberFault(bundle) is { } own)
            return own;
        for (var i = 0; i < bundle.parts.Count; i++)
        {
            if (FaultOf(bundle.parts[i]) is { } fault)
                return $"part {i}: {fault}";
        }
        return null;
    }

    private static string? FaultOf(ZUFxPartAsset? part) =>
        part == null ? "it is missing"
        : part.numParticle > MostParticles ? $"it has {part.numParticle} particles"
        : NumberFault(part) ?? (part.shape ? FaultOf(part.shape) : null);

    /// <summary>
    /// The search for null comes first, since NumberFault asks each mesh for its type and would
    /// throw on a missing one.
    /// </summary>
    private static string? FaultOf(ZUFxShapeAsset shape) =>
        shape.parts.Contains(null!) ? "a mesh of its shape is missing"
        : NumberFault(shape) ?? NumberFault(shape.posKey) ?? NumberFault(shape.rotKey) ?? NumberFault(shape.scaleKey)
            ?? shape.parts.Select(NumberFault).FirstOrDefault(static fault => fault != null);

    private static string? NumberFault(object record) => record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public)
        .Where(field => !IsFinite(field.GetValue(record))).Select(static field => $"{field.Name} is no number").FirstOrDefault();

    /// <summary>
    /// A finite number times 0 is 0, but infinity or NaN times 0 is NaN, which equals nothing; so
    /// one comparison tests all components of a vector or turn. Null arrays pass.
    /// </summary>
    private static bool IsFinite(object? value) => value switch
    {
        float number => float.IsFinite(number),
        Vector3 vector => vector * 0 == default,
        Quaternion turn => turn * 0 == default,
        Matrix4x4 matrix => FxGeometry.IsFinite(matrix),
        Vector3[] vectors => Array.TrueForAll(vectors, static vector => vector * 0 == default),
        Quaternion[] turns => Array.TrueForAll(turns, static turn => turn * 0 == default),
        _ => true,
    };
}
