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
    new RealmContent(args[0]).Write(args[1]);
    stamp.Finish();
    return 0;
}
catch (Exception fault) when (fault is InvalidDataException or SourceFault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
