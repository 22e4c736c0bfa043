using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>The head that joints, characters and other placed things share: a name, a place and its animation.</summary>
public class Q7TransformData
{
    public string Name { get; set; } = "";

    public Vector3 Position { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Vector3 Scale { get; set; } = Vector3.One;

    public Q7AnimKey KeyPos { get; set; } = new();

    public Q7AnimKey KeyRot { get; set; } = new();

    public Q7AnimKey KeyScale { get; set; } = new();

    /// <summary>Fills these fields from the reader's position.</summary>
    public void ReadTransform(ZUReader reader)
    {
        Name = reader.ReadString();
        Position = reader.ReadVector3();
        Rotation = reader.ReadQuaternion();
        Scale = reader.ReadVector3();
        KeyPos = Q7AnimKey.Read(reader);
        KeyRot = Q7AnimKey.Read(reader);
        KeyScale = Q7AnimKey.Read(reader);
    }

    public void WriteTransform(ZUWriter writer)
    {
        writer.WriteString(Name, ZUWriter.MaxName);
        writer.WriteVector3(Position);
        writer.WriteQuaternion(Rotation);
        writer.WriteVector3(Scale);
        KeyPos.Write(writer);
        KeyRot.Write(writer);
        KeyScale.Write(writer);
    }
}
