/*
 * Collects the measurements of a benchmark run frame by frame, for the report to average. Add
 * takes the latest readings from VelquorPerfStats and ClientProf, so it belongs once in each
 * sampled frame. Times and allocated bytes are plain sums to be divided by the number of frames,
 * and memory keeps its peak. Counters go through Counted, which has a frame count of its own.
 */
namespace Velquor.View;

public static partial class VelquorBench
{
    /// <summary>The sampled frames of one run.</summary>
    private sealed class Acc
    {
        public readonly List<float> Ms = new(16384);
        public readonly double[] Blocks = new double[ClientProf.Names.Length];
        public readonly Counted[] DrawParts = new Counted[VelquorPerfStats.DrawPartNames.Length];
        public double Cpu, Main, Render, Gpu, Gc;
        /// <summary>
        /// Counted is a mutable struct: if these fields were readonly, Add would change a copy and
        /// the averages would stay at -1.
        /// </summary>
        public Counted Draw, SetPass, Tris, Shadow, Skinned;
        public long PeakSys, PeakGcHeap;

        private readonly long[] PartTmp = new long[VelquorPerfStats.DrawPartNames.Length];

        /// <summary>Adds the frame that ended last.</summary>
        public void Add()
        {
            Ms.Add(VelquorPerfStats.LastFrameMs);
            Cpu += VelquorPerfStats.CpuFrameMs;
            Main += VelquorPerfStats.CpuMainMs;
            Render += VelquorPerfStats.CpuRenderMs;
            Gpu += VelquorPerfStats.GpuMs;
            Gc += VelquorPerfStats.LastGcAllocBytes;
            Draw.Add(VelquorPerfStats.DrawCalls);
            SetPass.Add(VelquorPerfStats.SetPassCalls);
            Tris.Add(VelquorPerfStats.Triangles);
            Shadow.Add(VelquorPerfStats.ShadowCasters);
            Skinned.Add(VelquorPerfStats.VisibleSkinned);
            VelquorPerfStats.DrawParts(PartTmp);
            // A negative part is counted as 0, so its frame still enters the average: -1 and 10
            // give 5, where Counted alone would give 10.
            for (var kind = 0; kind < PartTmp.Length; kind++)
                DrawParts[kind].Add(Math.Max(0, PartTmp[kind]));
            PeakSys = Math.Max(PeakSys, VelquorPerfStats.SystemUsedBytes);
            PeakGcHeap = Math.Max(PeakGcHeap, VelquorPerfStats.GcUsedBytes);
            for (var slot = 0; slot < Blocks.Length; slot++)
                Blocks[slot] += ClientProf.Last[slot];
        }
    }

    /// <summary>A counter over the frames in which it could be read.</summary>
    private struct Counted
    {
        private long _sum;
        private int _frames;

        /// <summary>-1 when it never could.</summary>
        public readonly long Avg => _frames == 0 ? -1 : _sum / _frames;

        public void Add(long value)
        {
            // A negative value is no reading and changes neither sum nor count: 10, -1 and 20
            // average to 30 / 2 = 15.
            if (value < 0)
                return;
            _sum += value;
            _frames++;
        }
    }
}
