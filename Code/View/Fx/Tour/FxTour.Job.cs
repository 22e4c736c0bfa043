namespace Velquor.View;

public sealed partial class FxTour
{
    /// <summary>An effect to visit, and what was seen of it.</summary>
    public sealed class Job
    {
        /// <summary>Its row in the table of effects.</summary>
        public required int FxId;

        /// <summary>Its file, or its key in the catalog of effects.</summary>
        public required string File;

        /// <summary>The catalog's entry, when the engine plays it from a template.</summary>
        public FxCatalogAsset.Entry? Particle;

        /// <summary>Its place in the tour.</summary>
        public int Index;

        // What the renderer had in the frame of the sample
        public int UPrims, UDraws, Rejected, ParticlesActive;

        // What became of the primitives of that frame
        public long Routed, Fallback, Undrawn;

        /// <summary>Whether it was still running then.</summary>
        public bool Alive;

        /// <summary>Seconds from its start to the sample.</summary>
        public float SampleT;

        public int Attempts;

        /// <summary>The pixels that it changed.</summary>
        public int Mask;

        public string Verdict = NotJudged;

        /// <summary>Why it was judged so; often empty.</summary>
        public string Note = "";

        /// <summary>How it compares with the frames of an earlier run.</summary>
        public string Golden = NoGolden;

        // Pixels that either run changed, those of the earlier one, those that differ; the largest and the mean difference
        public int GMask, GOldMask, GDiff, GMax;
        public double GMean;

        /// <summary>The share of differing pixels.</summary>
        public double Ratio => GMask == 0 ? 0 : (double)GDiff / GMask;
    }
}
