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
    public static readonly int[] Columns = [.. Fields.SelectMany(field => Enumerable.Repeat(ColumnOf(field), Length(field)))];

    /// <summary>Makes a row from the cells that come next.</summary>
    public static readonly Func<TableReader, T> Read = Compile();

    /// <summary>The field of a column, counted from 0.</summary>
    public static FieldInfo FieldOf(int column) => Fields.SelectMany(field => Enumerable.Repeat(field, Length(field))).ElementAt(column);

    private static Func<TableReader, T> Compile()
    {
        var reader = Expression.Parameter(typeof(TableReader));
        var row = Expression.Variable(typeof(T));
        var start = Expression.Variable(typeof(int));
        var steps = new List<Expression> { Expression.Assign(row, Expression.New(typeof(T))) };

        // Numbers that stand side by side are taken from the table at once, and then read from where they lie.
        var numbers = new List<Expression>();
        var width = 0;
        void TakeNumbers()
        {
            if (width == 0)
                return;
            steps.Add(Expression.Assign(start, Expression.Call(reader, nameof(TableReader.TakeNumbers), null, Expression.Constant(width))));
            steps.AddRange(numbers);
            numbers.Clear();
            width = 0;
        }

        foreach (var cell in Fields.SelectMany(field => Cells(row, field)))
        {
            if (cell.Type == typeof(string))
            {
                TakeNumbers();
                steps.Add(Expression.Assign(cell, Expression.Call(reader, nameof(TableReader.ReadText), null)));
                continue;
            }
            var place = Expression.Add(start, Expression.Constant(width));
            numbers.Add(Expression.Assign(cell, Expression.Call(reader, nameof(TableReader.NumberAt), [cell.Type], place)));
            width += TableReader.SmallestCell(ColumnOf(cell.Type)!.Value);
        }
        TakeNumbers();
        steps.Add(row);
        return Expression.Lambda<Func<TableReader, T>>(Expression.Block([row, start], steps), reader).Compile();
    }

    private static IEnumerable<Expression> Cells(Expression row, FieldInfo field)
    {
        var place = Expression.Field(row, field);
        return field.FieldType.IsArray
            ? Enumerable.Range(0, Length(field)).Select(i => Expression.ArrayAccess(place, Expression.Constant(i)))
            : [place];
    }

    private static int Length(FieldInfo field) => field.FieldType.IsArray
        ? (field.GetValue(new T()) as Array ?? throw new NotSupportedException($"{typeof(T).Name} does not create {field.Name}.")).Length
        : 1;

    private static int ColumnOf(FieldInfo field) =>
        ColumnOf(field.FieldType.IsArray ? field.FieldType.GetElementType()! : field.FieldType)
            ?? throw new NotSupportedException($"{typeof(T).Name}.{field.Name} has no column type.");

    private static int? ColumnOf(Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.SByte => Q7BaseDef.DT_CHAR,
        TypeCode.Byte => Q7BaseDef.DT_BYTE,
        TypeCode.Int16 => Q7BaseDef.DT_SHORT,
        TypeCode.UInt16 => Q7BaseDef.DT_WORD,
        TypeCode.Int32 => Q7BaseDef.DT_INT,
        TypeCode.UInt32 => Q7BaseDef.DT_DWORD,
        TypeCode.String => Q7BaseDef.DT_STRING,
        TypeCode.Single => Q7BaseDef.DT_FLOAT,
        TypeCode.Double => Q7BaseDef.DT_DOUBLE,
        TypeCode.Int64 => Q7BaseDef.DT_INT64,
        _ => null,
    };
}
