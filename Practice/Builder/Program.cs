using Velquor.Practice.Builder;

// Builds the content of the practice realm out of its sources.
if (args.Length != 2)
{
    Console.Error.WriteLine("Usage: PracticeBuilder <Practice/Content> <folder for the content>");
    return 2;
}
try
{
    var tables = new TableBuilder(Path.Combine(args[0], "tables"));
    tables.WritePackages(args[1], version: 1);
    tables.WriteFiles(args[1]);
    Directory.CreateDirectory(Path.Combine(args[1], "loc"));
    File.WriteAllLines(Path.Combine(args[1], "loc", "tr.txt"), tables.NumberedTexts());
    return 0;
}
catch (InvalidDataException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
