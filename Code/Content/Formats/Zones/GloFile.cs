using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>The lamps of a zone.</summary>
public sealed class GloFile
{
    private const int MaxLights = 100_000;

    /// <summary>The lights that the device has.</summary>
    private const int DeviceLights = 8;

    /// <summary>A light with its place in the zone.</summary>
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
        {
            var light = new Light();
            light.ReadTransform(file);
            light.Type = file.ReadInt32();
            light.Diffuse = file.ReadColor4();
            light.Specular = file.ReadColor4();
            light.Ambient = file.ReadColor4();
            light.LightPosition = file.ReadVector3();
            light.Direction = file.ReadVector3();
            light.Range = file.ReadSingle();
            light.Falloff = file.ReadSingle();
            light.Att0 = file.ReadSingle();
            light.Att1 = file.ReadSingle();
            light.Att2 = file.ReadSingle();
            light.Theta = file.ReadSingle();
            light.Phi = file.ReadSingle();
            light.On = file.ReadBool32();
            light.Number = file.ReadInt32();
            lights.Lights.Add(light);
        }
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
        {
            ZUWriter.Require(light.Number is >= 0 and < DeviceLights, $"a light with the number {light.Number}");
            light.WriteTransform(writer);
            writer.WriteInt32(light.Type);
            writer.WriteColor4(light.Diffuse);
            writer.WriteColor4(light.Specular);
            writer.WriteColor4(light.Ambient);
            writer.WriteVector3(light.LightPosition);
            writer.WriteVector3(light.Direction);
            writer.WriteSingle(light.Range);
            writer.WriteSingle(light.Falloff);
            writer.WriteSingle(light.Att0);
            writer.WriteSingle(light.Att1);
            writer.WriteSingle(light.Att2);
            writer.WriteSingle(light.Theta);
            writer.WriteSingle(light.Phi);
            writer.WriteBool32(light.On);
            writer.WriteInt32(light.Number);
        }
    });
}
