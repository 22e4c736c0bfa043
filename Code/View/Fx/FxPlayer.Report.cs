/*
 * Keeps two sets of figures: _counts grows while primitives come in, and Flush copies it to the
 * static s_Last, which the public properties read. Draws are counted directly in s_Last, after
 * that copy. Totals run on until the static Reset. Describe puts these together with the figures
 * of the pool, the router and the particle adapter.
 */
namespace Velquor.View;

// What was drawn, for the diagnostics. The "Last" figures are those of the last whole frame.
public sealed partial class FxPlayer
{
    /// <summary>
    /// Static, so the figures stay readable after ResetFrame has cleared _counts and when there is
    /// no player.
    /// </summary>
    private static Counts s_Last;

    private Counts _counts;

    /// <summary>
    /// Shadows are left out and have a figure of their own.
    /// </summary>
    public static int LastPrims => s_Last.Prims;
    /// <summary>
    /// Includes batches handed to the half-resolution pass, but not shadow draws.
    /// </summary>
    public static int LastDraws => s_Last.Draws;
    public static int LastVerts => s_Last.Verts;
    /// <summary>
    /// A primitive whose world is not finite is counted here and returns before Counts.Add, so it
    /// is missing from LastPrims.
    /// </summary>
    public static int LastNaNSkipped => s_Last.NaNSkipped;
    public static int LastRejected => s_Last.Rejected;
    public static int LastScreenPrims => s_Last.ScreenPrims;
    public static int LastLinePrims => s_Last.LinePrims;
    public static int LastPointPrims => s_Last.PointPrims;
    public static int LastUiCharacterPrims => s_Last.UiCharacterPrims;
    public static int LastShadowPrims => s_Last.ShadowPrims;
    public static int LastShadowDraws => s_Last.ShadowDraws;
    /// <summary>
    /// Stays 0 while Hdr is off.
    /// </summary>
    public static int LastDstReadBatches => s_Last.DstReadBatches;

    public static long TotalPrims { get; private set; }
    public static long TotalDraws { get; private set; }
    /// <summary>
    /// Goes up with each call of Play, whether the particle adapter takes the effect or not.
    /// </summary>
    public static long Plays { get; private set; }

    /// <summary>The running effects that the game draws itself.</summary>
    public static int ActiveHandles => Instance?._handles.Count ?? 0;

    /// <summary>The vertices and indices of the frame so far.</summary>
    internal FxGeometry Geometry => _geometry;

    /// <summary>All figures in one line.</summary>
    public static string Describe() =>
        $"fx={(Enabled ? "ombra" : "d3d")} prims={LastPrims} draws={LastDraws} verts={LastVerts} nan={LastNaNSkipped} rejected={LastRejected}"
        + $" handles={ActiveHandles} pool(mesh={Instance?._pool.MeshCount ?? 0} mat={Instance?._pool.MaterialCount ?? 0}"
        + $" vcap={Instance?._geometry.VertexCapacity ?? 0} icap={Instance?._geometry.IndexCapacity ?? 0})"
        + $" routed={CQ7FXView.s_nRouted} fallback={CQ7FXView.s_nFallback} undrawn={CQ7FXView.Undrawn} noView={CQ7FXView.s_nNoView}"
        + $" badIndex={CQ7FXView.s_nBadIndex} bg={CQ7FXView.s_nBackground} uiChr={CQ7FXView.s_nUiCharacter}({LastUiCharacterPrims})"
        + $" screen={LastScreenPrims} lines={LastLinePrims} points={LastPointPrims} shadow={LastShadowPrims}/{LastShadowDraws}"
        + $" shadowFallback={CQ7FXView.s_nShadowFallback} hdr={(Hdr ? 1 : 0)} dstRead={LastDstReadBatches}"
        + $" particles={ParticleFxAdapter.ActiveCount} {FxHalfRes.Describe()}";

    private struct Counts
    {
        public int Prims, Draws, Verts, NaNSkipped, Rejected, ScreenPrims, LinePrims, PointPrims, UiCharacterPrims;
        public int ShadowPrims, ShadowDraws, DstReadBatches;

        /// <summary>
        /// Called once for each primitive that reached a batch.
        /// </summary>
        public void Add(in FxPrimState state, MeshKind kind, bool screen)
        {
            // A primitive counts either as shadow or as ordinary, but the figures below take in
            // both: a shadow made of lines adds 1 to ShadowPrims and LinePrims and 0 to Prims.
            ShadowPrims += state.Shadow ? 1 : 0;
            Prims += state.Shadow ? 0 : 1;
            ScreenPrims += screen ? 1 : 0;
            LinePrims += kind == MeshKind.Lines ? 1 : 0;
            PointPrims += kind == MeshKind.Points ? 1 : 0;
            UiCharacterPrims += state.UiCharacter ? 1 : 0;
        }
    }
}
