using Velquor.Practice.Builder;

// Builds the content of the practice realm out of its sources, when it is not there already.
if (args.Length != 2)
{
    Console.Error.WriteLine("Usage: PracticeBuilder <Practice/Content> <folder for the content>");
    return 2;
}
var stamp = new ContentStamp(args[0], args[1]);
if (stamp.IsCurrent)
    return 0;
try
{
    stamp.Begin();
    var tables = new TableBuilder(Path.Combine(args[0], "tables"));
    tables.WritePackages(args[1], version: 1);
    tables.WriteFiles(args[1]);

    var layouts = new LayoutBuilder(args[0]);
    layouts.WriteFiles(args[1]);
    Directory.CreateDirectory(Path.Combine(args[1], "loc"));
    File.WriteAllLines(Path.Combine(args[1], "loc", "tr.txt"), tables.NumberedTexts().Concat(layouts.Texts));

    var packages = new PackageWriter(Assets.PlatformFolder);
    layouts.AddTo(packages);
    var materials = Path.Combine(args[0], "materials");
    foreach (var file in Directory.GetFiles(materials, "*.json", SearchOption.AllDirectories))
        packages.Add(Path.ChangeExtension(Path.GetRelativePath(materials, file), null).Replace('\\', '/'), AssetKind.Material, file);
    new SoundBuilder(Path.Combine(args[0], "sounds")).AddTo(packages);
    packages.Add("loc/tr", AssetKind.Bytes, Path.Combine(args[1], "loc", "tr.txt"), "Locale-tr");
    packages.Save(Path.Combine(args[1], Assets.PlatformFolder));
    stamp.Finish();
    return 0;
}
catch (Exception fault) when (fault is InvalidDataException or SourceFault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
