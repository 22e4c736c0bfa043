namespace Velquor.Core;

/// <summary>A mouse cursor of the system, by the number of its picture.</summary>
public sealed class HCURSOR(int id)
{
    public readonly int iResourceID = id;

    public override string ToString() => FormattableString.Invariant($"HCURSOR({iResourceID})");
}
