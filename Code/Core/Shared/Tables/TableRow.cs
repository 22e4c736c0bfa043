using System.Linq.Expressions;
using System.Reflection;

namespace Velquor.Core;

/// <summary>
/// How the public fields of a row type stand for table columns: in the order of their declaration, an array for as many
/// columns as a new row's array is long.
/// </summary>
internal static class TableRow<T> where T : class, new()
{
    /// <summary>The fields, in the order of their declaration.</summary>
    public static readonly FieldInfo[] Fields =
        [.. typeof(T).GetFields(BindingFlags.Instance | BindingFlags.Public).OrderBy(field => field.MetadataToken)];

    /// <summary>The type of each column, a code of <see cref="Q7BaseDef"/>.</summary>
    public static readonly int[] Columns = [.. Fields.SelectMany(field => Enumerable.Repeat(CellOf(field).Type, Length(field)))];

    /// <summary>Makes a row from the cells that come next.</summary>
    public static readonly Func<TableReader, T> Read = Compile();

    private static Func<TableReader, T> Compile()
    {
        var reader = Expression.Parameter(typeof(TableReader));
        var row = Expression.Variable(typeof(T));
        var steps = new List<Expression> { Expression.Assign(row, Expression.New(typeof(T))) };
        foreach (var field in Fields)
        {
            var place = Expression.Field(row, field);
            var cell = Expression.Call(reader, CellOf(field).Reader, null);
            if (!field.FieldType.IsArray) steps.Add(Expression.Assign(place, cell));
            for (var i = 0; field.FieldType.IsArray && i < Length(field); i++)
                steps.Add(Expression.Assign(Expression.ArrayAccess(place, Expression.Constant(i)), cell));
        }
        steps.Add(row);
        return Expression.Lambda<Func<TableReader, T>>(Expression.Block([row], steps), reader).Compile();
    }

    private static int Length(FieldInfo field) => field.FieldType.IsArray
        ? (field.GetValue(new T()) as Array ?? throw new NotSupportedException($"{typeof(T).Name} does not create {field.Name}.")).Length
        : 1;

    private static (int Type, string Reader) CellOf(FieldInfo field)
    {
        var type = field.FieldType.IsArray ? field.FieldType.GetElementType()! : field.FieldType;
        return Type.GetTypeCode(type) switch
        {
            TypeCode.SByte => (Q7BaseDef.DT_CHAR, nameof(TableReader.ReadInt8)),
            TypeCode.Byte => (Q7BaseDef.DT_BYTE, nameof(TableReader.ReadUInt8)),
            TypeCode.Int16 => (Q7BaseDef.DT_SHORT, nameof(TableReader.ReadInt16)),
            TypeCode.UInt16 => (Q7BaseDef.DT_WORD, nameof(TableReader.ReadUInt16)),
            TypeCode.Int32 => (Q7BaseDef.DT_INT, nameof(TableReader.ReadInt32)),
            TypeCode.UInt32 => (Q7BaseDef.DT_DWORD, nameof(TableReader.ReadUInt32)),
            TypeCode.String => (Q7BaseDef.DT_STRING, nameof(TableReader.ReadText)),
            TypeCode.Single => (Q7BaseDef.DT_FLOAT, nameof(TableReader.ReadSingle)),
            TypeCode.Double => (Q7BaseDef.DT_DOUBLE, nameof(TableReader.ReadDouble)),
            TypeCode.Int64 => (Q7BaseDef.DT_INT64, nameof(TableReader.ReadInt64)),
            _ => throw new NotSupportedException($"{typeof(T).Name}.{field.Name} has no column type."),
        };
    }
}
