namespace Velquor.Content.Formats;

/// <summary>Checks files of every kind, told apart by the extensions of their names.</summary>
public static class LegacyFiles
{
    /// <summary>
    /// Reads a whole file and gives its content, null when no reader knows its kind. Throws <see cref="ZUFormatException"/> for
    /// a damaged one. Colour and light maps need the number of grid points a side of their zone.
    /// </summary>
    public static object? Read(string name, byte[] file, int mapSize = 0)
    {
        var reader = new ZUReader(file, name);
        return Path.GetExtension(reader.FileName).ToLowerInvariant() switch
        {
            ".dxt" => Q7TextureFile.Load(reader),
            ".q7mesh" => Q7MeshFile.Load(reader),
            ".q7pmesh" => Q7PMeshFile.Load(reader),
            ".q7vmesh" => Q7VMeshFile.Load(reader),
            ".q7joint" => Q7JointFile.Load(reader),
            ".q7anim" => Q7AnimFile.Load(reader),
            ".q7chr" => Q7ChrFile.Load(reader),
            ".q7cpart" => Q7CPartFile.Load(reader),
            ".q7cskins" => Q7CPartSkinsFile.Load(reader),
            ".q7cplug" or ".q7chrplug" => CPlugFile.Parse(reader),
            ".q7fxplug" => Q7FxPlugFile.Load(reader),
            ".q7shape" => ToEnd(reader, Q7Shape.Read(reader, 0)),
            ".q7light" => ToEnd(reader, GloFile.Light.Read(reader)),
            ".fxb" => FxbFile.Read(reader),
            ".gtd" => GtdFile.Load(reader),
            ".gtt" => GttFile.Load(reader),
            ".tct" => TctFile.Load(reader, mapSize),
            ".tlt" => TltFile.Load(reader, mapSize),
            ".opd" => OpdFile.Load(reader),
            ".sky" => SkyFile.Load(reader),
            ".glo" => GloFile.Load(reader),
            ".gev" => GevFile.Load(reader),
            _ => null,
        };
    }

    private static object ToEnd(ZUReader reader, object content)
    {
        reader.ExpectEof();
        return content;
    }
}
