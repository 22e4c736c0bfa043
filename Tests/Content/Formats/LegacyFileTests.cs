/*
 * Holds every kind of file in the table to the same two rules: what was written reads back to the
 * same bytes, and a damaged copy either reads or is refused with ZUFormatException. The table
 * pairs the bytes of a sample with a function that reads them and writes the result again. Both
 * tests take the name of a kind and look up its pair, so a new entry is covered by both without
 * further code.
 */
namespace Velquor.Tests.Content.Formats;

/// <summary>What holds for the files of every kind.</summary>
public sealed class LegacyFileTests
{
    /// <summary>A file, and its reader followed by the writer.</summary>
    private static readonly Dictionary<string, (byte[] File, Func<ZUReader, byte[]> Rewrite)> s_Kinds = new()
    {
        ["plain mesh"] = (Samples.Mesh().ToArray(), file => Q7MeshFile.Load(file).ToArray()),
        ["progressive mesh"] = (Samples.ProgressiveMesh().ToArray(), file => Q7PMeshFile.Load(file).ToArray()),
        ["collision mesh"] = (Samples.CollisionMesh().ToArray(), file => Q7VMeshFile.Load(file).ToArray()),
        ["joints"] = (Samples.Skeleton().ToArray(), file => Q7JointFile.Load(file).ToArray()),
        ["animations"] = (Samples.Animations().ToArray(), file => Q7AnimFile.Load(file).ToArray()),
        ["character"] = (Samples.Character().ToArray(), file => Q7ChrFile.Load(file).ToArray()),
        ["part"] = (Samples.Part().ToArray(), file => Q7CPartFile.Load(file).ToArray()),
        ["skins"] = (Samples.Skins().ToArray(), file => Q7CPartSkinsFile.Load(file).ToArray()),
        ["plug"] = (Samples.Plug().ToArray(), file => CPlugFile.Parse(file).ToArray()),
        ["effect plug"] = (Samples.EffectPlug().ToArray(), file => Q7FxPlugFile.Load(file).ToArray()),
        ["effect"] = (Samples.Effect().ToArray(), file => FxbFile.Read(file).ToArray()),
        ["terrain"] = (Samples.Terrain().ToArray(), file => GtdFile.Load(file).ToArray()),
        ["newer terrain"] = (Samples.Terrain(scrambled: true, stride: 12, waterVersion: 2).ToArray(), file => GtdFile.Load(file).ToArray()),
        ["tile textures"] = (new GttFile { Tiles = [Samples.Texture(), Samples.Texture(8)] }.ToArray(), file => GttFile.Load(file).ToArray()),
        ["colour maps"] = (Samples.ColorMaps().ToArray(), file => TctFile.Load(file, 65).ToArray()),
        ["light maps"] = (Samples.LightMaps().ToArray(), file => TltFile.Load(file, 17).ToArray()),
        ["objects"] = (Samples.Objects().ToArray(), file => OpdFile.Load(file).ToArray()),
        ["newer objects"] = (Samples.Objects(scrambled: true).ToArray(), file => OpdFile.Load(file).ToArray()),
        ["further faces"] = (Samples.FurtherFaces().ToArray(), file => OpdExtFile.Load(file).ToArray()),
        ["sky"] = (Samples.Sky().ToArray(), file => SkyFile.Load(file).ToArray()),
        ["lights"] = (Samples.Lights().ToArray(), file => GloFile.Load(file).ToArray()),
        ["events"] = (Samples.Events().ToArray(), file => GevFile.Load(file).ToArray()),
        ["flags"] = (Samples.Flags().ToArray(), file => FlagFile.Load(file).ToArray()),
    };

    /// <summary>
    /// Hands out only the names, so that a failing case is reported by its kind and not by an array
    /// of bytes.
    /// </summary>
    public static IEnumerable<TheoryDataRow<string>> Kinds => s_Kinds.Keys.Select(kind => new TheoryDataRow<string>(kind));

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_written_file_reads_back(string kind)
    {
        var (file, rewrite) = s_Kinds[kind];
        // Comparing bytes instead of objects shows a field that the reader skips or the writer
        // leaves out, as long as the sample gives it a value other than the default.
        Assert.Equal(file, rewrite(new ZUReader(file)));
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Damaged_files_are_refused_or_read(string kind)
    {
        var (file, rewrite) = s_Kinds[kind];
        // The function also writes what it has read, so a damaged copy that gets past the reader
        // must get through the writer too. An exception of another type, such as one for an index
        // out of range, does not count as a refusal.
        Fuzz.Run<ZUFormatException>(file, copy => rewrite(new ZUReader(copy)));
    }
}
