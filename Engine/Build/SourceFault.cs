namespace Ombra;

/// <summary>Something is wrong in a source; the message says where.</summary>
public sealed class SourceFault(string file, int line, string why) : Exception($"{file}({line}): {why}.")
{
    public string File { get; } = file;
    public int Line { get; } = line;
}
