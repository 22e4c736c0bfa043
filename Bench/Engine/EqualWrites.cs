/*
 * Sets the LocalScale of 1,000 entities 10,000 times to the value that SetUp already gave them,
 * and compares this with Bare, which tests the same values in an array.
 */
using System.Numerics;

namespace Velquor.Bench.Engine;

/// <summary>Late code writes the same values in each frame.</summary>
internal sealed class EqualWrites() : EngineRatio("10 million equal writes: times as long as comparing in an array", limit: 3)
{
    private const int Nodes = 1000, Times = 10_000;

    private readonly Entity[] nodes = new Entity[Nodes];
    private readonly Vector3[] values = new Vector3[Nodes];

    protected override void SetUp()
    {
        for (var i = 0; i < Nodes; i++)
        {
            values[i] = new Vector3(i);
            nodes[i] = new Entity("node") { LocalScale = values[i] };
        }
    }

    protected override void Ours()
    {
        for (var time = 0; time < Times; time++)
            for (var i = 0; i < nodes.Length; i++)
                nodes[i].LocalScale = new Vector3(i);
    }

    protected override void Bare()
    {
        for (var time = 0; time < Times; time++)
            for (var i = 0; i < values.Length; i++)
            {
                var value = new Vector3(i);
                // The values are those of SetUp, so the assignment does not run and the loop's
                // time is that of building and comparing.
                if (!values[i].Equals(value))
                    values[i] = value;
            }
    }
}
