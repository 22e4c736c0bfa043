/*
 * Table headers store these codes, and TableReader picks each cell's width and decoding by them,
 * so renumbering breaks existing tables.
 */
namespace Velquor.Core;

/// <summary>The type codes of table columns.</summary>
public static class Q7BaseDef
{
    public const int DT_CHAR = 1;
    public const int DT_BYTE = 2;
    public const int DT_SHORT = 3;
    public const int DT_WORD = 4;
    public const int DT_INT = 5;
    /// <summary>
    /// CQ7TableBase.Load accepts only this type as first column, the key.
    /// </summary>
    public const int DT_DWORD = 6;
    public const int DT_STRING = 7;
    public const int DT_FLOAT = 8;
    public const int DT_DOUBLE = 9;
    public const int DT_INT64 = 10;
}
