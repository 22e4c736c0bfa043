using System.Globalization;

namespace Velquor.Content.Formats;

public sealed partial class Q7PMeshFile
{
    /// <summary>The triangles of full detail and the number of their vertices; splits that do not lead there are refused.</summary>
    public int[] BuildFullDetail(out int vertexCount)
    {
        var splits = new Splits(this);
        while (splits.Next())
        {
        }
        if (splits.Vertices != MaxVertices || splits.Count != MaxIndices)
            throw Fault($"split replay reached {splits.Vertices}/{splits.Count}, expected {MaxVertices}/{MaxIndices}");
        vertexCount = splits.Vertices;
        return splits.Indices;
    }

    private ZUFormatException Fault(FormattableString what) => new($"{Name}: {what.ToString(CultureInfo.InvariantCulture)}");

    /// <summary>The index list of a mesh on its way from the lowest to full detail.</summary>
    internal sealed class Splits(Q7PMeshFile mesh)
    {
        private int _next;

        public int[] Indices { get; } = Array.ConvertAll(mesh.Indices, index => (int)index);

        /// <summary>Vertices in use.</summary>
        public int Vertices { get; private set; } = mesh.MinVertices;

        /// <summary>Indices in use.</summary>
        public int Count { get; private set; } = mesh.MinIndices;

        /// <summary>Undoes the next collapse; false when none is left.</summary>
        public bool Next()
        {
            if (_next == mesh.NumCollapses)
                return false;
            var collapse = mesh.Collapses[_next++];
            Vertices += collapse.NumVerticesToLose;
            for (var k = 0; k < collapse.NumIndicesToChange; k++)
            {
                var at = (long)collapse.IndexChanges + k;
                if (at >= mesh.TotalIndexChanges)
                    throw mesh.Fault($"index change {at} out of range");
                var target = mesh.IndexChanges[at];
                if ((uint)target >= (uint)Indices.Length)
                    throw mesh.Fault($"index change target {target} out of range");
                Indices[target] = Vertices - 1;
            }
            Count += collapse.NumIndicesToLose;
            return true;
        }
    }
}
