namespace Velquor.Core;

/// <summary>What a content source can tell of itself, for logs.</summary>
public interface IContentSourceDiagnostics
{
    /// <summary>The folder or package that a file comes from; empty when there is nothing to tell.</summary>
    string RootOf(string path);

    /// <summary>What it has done so far, in one line.</summary>
    string Describe();
}
