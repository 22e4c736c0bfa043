using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>The lamps of a zone.</summary>
public sealed class GloFile
{
    private const int MaxLights = 100_000;

    /// <summary>The lights that the device has.</summary>
    private const int DeviceLights = 8;

    /// <summary>A light with its place. As a file of its own it serves the game outside of zones.</summary>
    public sealed class Light : Q7PlacedData
    {
        /// <summary>1 a point, 2 a cone, 3 a direction.</summary>
        public int Type { get; set; } = 1;

        public Color4 Diffuse { get; set; }

        public Color4 Specular { get; set; }

        public Color4 Ambient { get; set; }

        public Vector3 LightPosition { get; set; }

        public Vector3 Direction { get; set; }

        public float Range { get; set; }

        public float Falloff { get; set; }

        /// <summary>The light at a distance d is divided by Att0 + Att1 d + Att2 d².</summary>
        public float Att0 { get; set; }

        public float Att1 { get; set; }

        public float Att2 { get; set; }

        /// <summary>The angle of the bright part of a cone.</summary>
        public float Theta { get; set; }

        /// <summary>The angle of the whole cone.</summary>
        public float Phi { get; set; }

        public bool On { get; set; }

        /// <summary>The light's number on the device.</summary>
        public int Number { get; set; }

        /// <summary>Reads the light at the reader's position.</summary>
        public static Light Read(ZUReader reader)
        {
            var light = new Light();
            light.ReadTransform(reader);
            light.Type = reader.ReadInt32();
            light.Diffuse = reader.ReadColor4();
            light.Specular = reader.ReadColor4();
            light.Ambient = reader.ReadColor4();
            light.LightPosition = reader.ReadVector3();
            light.Direction = reader.ReadVector3();
            light.Range = reader.ReadSingle();
            light.Falloff = reader.ReadSingle();
            light.Att0 = reader.ReadSingle();
            light.Att1 = reader.ReadSingle();
            light.Att2 = reader.ReadSingle();
            light.Theta = reader.ReadSingle();
            light.Phi = reader.ReadSingle();
            light.On = reader.ReadBool32();
            light.Number = reader.ReadInt32();
            return light;
        }

        /// <summary>The light as a file of its own.</summary>
        public byte[] ToArray() => ZUWriter.ToArray(Write);

        public void Write(ZUWriter writer)
        {
            ZUWriter.Require(Number is >= 0 and < DeviceLights, $"a light with the number {Number}");
            WriteTransform(writer);
            writer.WriteInt32(Type);
            writer.WriteColor4(Diffuse);
            writer.WriteColor4(Specular);
            writer.WriteColor4(Ambient);
            writer.WriteVector3(LightPosition);
            writer.WriteVector3(Direction);
            writer.WriteSingle(Range);
            writer.WriteSingle(Falloff);
            writer.WriteSingle(Att0);
            writer.WriteSingle(Att1);
            writer.WriteSingle(Att2);
            writer.WriteSingle(Theta);
            writer.WriteSingle(Phi);
            writer.WriteBool32(On);
            writer.WriteInt32(Number);
        }
    }

    public int Version { get; set; }

    public List<Light> Lights { get; } = [];

    /// <summary>Reads a whole light file.</summary>
    public static GloFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static GloFile Load(ZUReader file)
    {
        var lights = new GloFile { Version = file.ReadInt32() };
        for (var n = file.ReadCount(MaxLights, "implausible light count "); n > 0; n--)
            lights.Lights.Add(Light.Read(file));
        file.ExpectEof();
        return lights;
    }

    /// <summary>The lights as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(Lights.Count <= MaxLights, $"{Lights.Count} lights");
        writer.WriteInt32(Version);
        writer.WriteInt32(Lights.Count);
        foreach (var light in Lights)
            light.Write(writer);
    });
}
