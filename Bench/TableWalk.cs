namespace Velquor.Bench;

/// <summary>Reads a table cell by cell: the least that loading it can take.</summary>
internal static class TableWalk
{
    /// <summary>Something of all cells, or none would need to be read.</summary>
    public static long Sum(TableReader table)
    {
        var sum = 0L;
        for (var row = 0; row < table.RowCount; row++)
        {
            foreach (var type in table.Columns)
            {
                sum += type switch
                {
                    Q7BaseDef.DT_CHAR => table.ReadInt8(),
                    Q7BaseDef.DT_BYTE => table.ReadUInt8(),
                    Q7BaseDef.DT_SHORT => table.ReadInt16(),
                    Q7BaseDef.DT_WORD => table.ReadUInt16(),
                    Q7BaseDef.DT_INT => table.ReadInt32(),
                    Q7BaseDef.DT_DWORD => table.ReadUInt32(),
                    Q7BaseDef.DT_FLOAT => (long)table.ReadSingle(),
                    Q7BaseDef.DT_DOUBLE => (long)table.ReadDouble(),
                    Q7BaseDef.DT_INT64 => table.ReadInt64(),
                    _ => table.ReadTextBytes().Length,
                };
            }
        }
        return sum;
    }
}
