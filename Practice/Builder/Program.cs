using System.Globalization;
using System.Security.Cryptography;
using Velquor.Practice.Builder;

const int LeastCores = 8;
const ulong HeapOfCore = 256 << 20;

// Without a limit the heap grows until the machine's memory is used up, which a small one needs for other programs too. Each core works on something.
AppContext.SetData("GCHeapHardLimit", (ulong)Math.Max(LeastCores, Environment.ProcessorCount) * HeapOfCore);
GC.RefreshMemoryLimit();

// Builds the content of the practice realm out of its sources, when it is not there already; or publishes it for clients that take it from a server.
const string Publish = "--publish", Photograph = "--photo";
if (args is not ([not Publish, _] or [Publish, _, _, _] or [Photograph, _, _, _, ..]))
{
    Console.Error.WriteLine($"""
        Usage: PracticeBuilder <Practice/Content> <folder for the content>
               PracticeBuilder {Publish} <Practice/Content> <folder for a server> <content folder of the client that may use it>
               PracticeBuilder {Photograph} <Practice/Content> <picture.png> <model[@yaw]>... or <model[+plug]/motion/clip[@yaw]>...
        """);
    return 2;
}
try
{
    if (args is [Photograph, var sources, var picture, .. var names])
    {
        var sheet = names[0].Contains('/')
            ? new FilmStrips(new FigureSources(Path.Combine(sources, "figures"))).Draw(names)
            : ContactSheet.OfModels(new ModelKit(Path.Combine(sources, "models")), names);
        File.WriteAllBytes(picture, sheet.ToPng());
        return 0;
    }
    if (args[0] == Publish)
    {
        // Each time with a new key, so that there is no secret to keep.
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var version = long.Parse(DateTime.UtcNow.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);
        new ContentPublisher(args[2], key).Publish(new RealmContent(args[1]), version);
        ContentFolders.BuiltIn = args[3];
        Directory.CreateDirectory(Path.GetDirectoryName(ContentSignature.PublicKeyFile)!);
        File.WriteAllText(ContentSignature.PublicKeyFile, key.ExportSubjectPublicKeyInfoPem());
        return 0;
    }
    new RealmContent(args[0]).Update(args[1]);
    return 0;
}
catch (Exception fault) when (fault is InvalidDataException or SourceFault or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
