namespace Velquor.Core;

/// <summary>Names a game table whose rows a class holds. What makes the tables finds them by it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RowsOfAttribute(string table) : Attribute
{
    /// <summary>How many tables there are, with a number from 0 on behind the name; 0 for a single one, without a number.</summary>
    public int Count { get; init; }

    public IEnumerable<string> Tables => Count == 0 ? [table] : Enumerable.Range(0, Count).Select(number => FormattableString.Invariant($"{table}{number}"));
}
