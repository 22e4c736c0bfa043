namespace Velquor.Core;

/// <summary>Takes file names for the same when <see cref="Win32.CharLower"/> makes them the same, without making new texts.</summary>
internal sealed class FileNameComparer : IEqualityComparer<string>
{
    public static readonly FileNameComparer Instance = new();

    public bool Equals(string? x, string? y)
    {
        if (ReferenceEquals(x, y))
            return true;
        if (x == null || y == null || x.Length != y.Length)
            return false;
        for (var i = 0; i < x.Length; i++)
            if (x[i] != y[i] && Win32.Lower(x[i]) != Win32.Lower(y[i]))
                return false;
        return true;
    }

    public int GetHashCode(string name)
    {
        var hash = 2166136261;
        foreach (var c in name)
            hash = (hash ^ Win32.Lower(c)) * 16777619;
        return (int)hash;
    }
}
