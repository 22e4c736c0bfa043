using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>The effects that shapes of a zone carry, such as the fire of a torch. The file stands beside that of the objects.</summary>
public sealed class OpdSubFile
{
    private const int MaxName = 259;

    /// <summary>An effect with its place relative to the shape; a scale of 0 leaves the effect as large as it is.</summary>
    public readonly record struct Effect(string FxbFile, Vector3 Offset, float Scale, Quaternion Rotation);

    /// <summary>One for each shape in its order, null for those without.</summary>
    public Effect?[] Effects { get; set; } = [];

    /// <summary>The effects as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        writer.WriteInt32(0);
        writer.WriteInt32(Effects.Length);
        foreach (var effect in Effects)
        {
            writer.WriteString(effect?.FxbFile, MaxName);
            if (effect is not { FxbFile.Length: > 0 } given)
                continue;
            writer.WriteVector3(given.Offset);
            writer.WriteSingle(given.Scale);
            writer.WriteQuaternion(given.Rotation);
        }
    });
}
