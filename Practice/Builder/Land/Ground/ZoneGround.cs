using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The ground that a plan gives: its heights, where it is trodden, and where something stands on it. All water lies at height 0.</summary>
internal sealed class ZoneGround
{
    /// <summary>Half the width of the slope from land to river bed.</summary>
    public const float Bank = 3.5f;

    /// <summary>A pond's hollow ends at this many times its radius.</summary>
    public const float PondRim = 1.5f;

    private const float LandHeight = .75f, RiverBed = -1.05f, PathReach = 6;

    private readonly ZonePlan _plan;
    private readonly GroundField _fromPath, _shade;

    public ZoneGround(ZonePlan plan)
    {
        _plan = plan;
        var heights = new float[plan.Points * plan.Points];
        Parallel.For(0, heights.Length, i => heights[i] = Shape(new Vector2(i / plan.Points, i % plan.Points) * GtdFile.TileSize));
        File = GtdFile.FromHeights(plan.Name, plan.Points, heights);
        File.TileSources = [LandFiles.Tiles];
        File.Tiles = [new TileRef(0, (short)plan.Tile)];
        Array.Fill(File.Attr, GtdFile.PackAttr(true, 0));
        File.Rivers.AddRange(plan.Rivers.Select(Waters.River));
        File.Ponds.AddRange(plan.Ponds.Select(Waters.Pond));

        _shade = new GroundField(plan.Size, perMetre: 2, 0);
        _fromPath = new GroundField(plan.Size, perMetre: 1, PathReach);
        foreach (var (from, to) in plan.Paths.SelectMany(path => path.Stretches))
        {
            var reach = Vector3.Distance(from, to) / 2 + Math.Max(from.Z, to.Z) + PathReach;
            _fromPath.Change((from + to).AsVector2() / 2, reach, (at, least) => Math.Min(least, Trail.Outside(from, to, at)));
        }
    }

    /// <summary>The terrain file.</summary>
    public GtdFile File { get; }

    public float Height(Vector2 at) => File.GetHeight(at.X, at.Y);

    /// <summary>How far the frayed edge of the nearest path is, a few metres at most; below 0 on a path.</summary>
    public float FromPath(Vector2 at)
    {
        var away = _fromPath[at];
        if (away > PathReach - 1)
            return away;
        // Where a path is wide, feet leave islands of grass.
        var island = Ease(-1.2f, -1.9f, away) * Ease(.2f, .6f, Noise(at.X * .45f + 11, at.Y * .45f, 2));
        return float.Lerp(away, .25f, island) + Noise(at.X * .7f, at.Y * .7f, 3) * .55f;
    }

    /// <summary>How dark it is at the foot of things, from 0 to 1.</summary>
    public float Shade(Vector2 at) => _shade[at];

    /// <summary>Whether something may be sown here. Small plants grow up to the foot of other things.</summary>
    public bool IsFree(Vector2 at, Thing thing) =>
        _plan.Contains(at) && Shade(at) < (thing.IsSmall ? .97f : .01f) && !_plan.Clearings.Exists(clearing => clearing.Reach(at) < 1);

    /// <summary>Lays the dark patch under a thing.</summary>
    public void Darken(Placing placing)
    {
        var radius = placing.Thing.Shade * placing.Size;
        if (radius > 0)
            _shade.Change(placing.At, radius, (at, shade) => Math.Max(shade, Ease(radius, radius * .45f, Vector2.Distance(at, placing.At))));
    }

    private float Shape(Vector2 at)
    {
        var fromRiver = _plan.Rivers.Aggregate(float.MaxValue, (least, river) => Math.Min(least, river.Outside(at)))
            + Noise(at.X * .15f, at.Y * .15f) * 1.2f;
        var (from, to, high) = _plan.Hills;
        var hills = Ease(from, to, Vector2.Distance(at, _plan.Middle)) * Ease(Bank, 70, fromRiver);
        var height = LandHeight + Noise(at.X * .09f, at.Y * .09f, 2) * .25f * _plan.Roughness + hills * high * (1 + .75f * Noise(at.X * .011f + 3, at.Y * .011f, 3));
        foreach (var rise in _plan.Rises)
            height += rise.Height * Ease(1, .5f, rise.Reach(at));
        foreach (var pond in _plan.Ponds)
            height = float.Lerp(height, -pond.Height, Ease(PondRim, .5f, pond.Reach(at) + Noise(at.X * .2f, at.Y * .2f) * .15f));
        return float.Lerp(height, RiverBed, Ease(Bank, -Bank, fromRiver));
    }
}
