/*
 * Loads the ground and the collision shapes of zones with the client's own classes and walks over
 * them in small strides. Load fills _terrain and _shapes from the zone's row and has to come
 * before FloorAt and Walk, which read whatever was loaded last. Walk gives null for a free way or
 * a text about the first obstacle. Set routes, rays around the arrival places and a search over a
 * grid all build on that answer.
 */
using System.Numerics;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The zones as the client's own readers and queries find them.</summary>
public sealed class LandWalkTests : IDisposable
{
    /// <summary>
    /// Knee is both the highest step up that Walk allows and the height above the floor at which it
    /// looks for walls.
    /// </summary>
    private const float Stride = .25f, Knee = .5f, Steepest = .643f;

    /// <summary>
    /// xUnit makes a new instance for each case, so every row of a theory gets its own client,
    /// ground and shapes.
    /// </summary>
    private readonly WholeClient _client = new WholeClient().Start();
    private readonly CQ7Terrain _terrain = new();
    private readonly CQ7ClientShapeMgr _shapes = new();

    public void Dispose()
    {
        _shapes.Dispose();
        _terrain.Dispose();
        _client.Dispose();
    }

    [Theory]
    [InlineData(210), InlineData(710), InlineData(10000), InlineData(10001), InlineData(300), InlineData(810), InlineData(840), InlineData(870), InlineData(950)]
    public void The_client_takes_every_file_and_walks_on_what_the_scene_shows(uint zone)
    {
        // Counted before loading, so that entries from the client's start are skipped below and
        // only those of this zone's files matter.
        var before = _client.Logged.Count();
        var row = Load(zone);
        Assert.True(_terrain.LoadColorMap(row.szColorMapFN));
        Assert.True(_terrain.m_bHeightsFromBake25 && _shapes.m_bCollisionFromBake25);
        Assert.Empty(_client.Logged.Skip(before));

        TessunGame.Instance!.LoadZoneScene((int)zone, row.szTerrainFN);
        _client.Until(() => TessunGame.Instance.ZoneSceneActive);
        // Single fails unless exactly one zone is shown, so the heights cannot be taken from a
        // scene left over beside the new one.
        var (scene, random) = (ZUZone.Active.Single(), new Random(1));
        for (var i = 0; i < 10_000; i++)
        {
            var at = new Vector3(random.NextSingle(), 0, random.NextSingle()) * scene.WorldSize;
            Assert.Equal(scene.GetHeight(at), _terrain.GetHeight(at.X, at.Z), .005f);
        }
    }

    /// <summary>
    /// The corners are pairs of x and z: 811, 603, 780, 560 is one leg from (811, 603) to (780,
    /// 560).
    /// </summary>
    [Theory]
    [InlineData("from the square to the south-west", 210, true, new float[] { 811, 603, 780, 560 })]
    [InlineData("from where Vantiel starts to where Dorvask does", 210, true, new float[] { 813, 590, 811, 604, 791, 607, 781, 614, 773, 622 })]
    [InlineData("over the bridge", 210, true, new float[] { 816, 554, 851, 554 })]
    [InlineData("over the weir", 210, true, new float[] { 822, 668, 855, 668 })]
    [InlineData("out on the ferry's jetty", 210, true, new float[] { 814, 582, 829, 582 })]
    [InlineData("over the bridge's rail", 210, false, new float[] { 816, 554, 833, 554, 833, 558 })]
    [InlineData("into the inn", 210, false, new float[] { 806, 613, 797, 613 })]
    [InlineData("from the ferry to the lift", 710, true, new float[] { 128, 72, 128, 162 })]
    [InlineData("through the ruin's wall", 710, false, new float[] { 133, 138, 133, 146 })]
    [InlineData("through both gates of the castle", 300, true, new float[] { 108, 96, 120, 116, 120, 134, 136, 134, 136, 116, 148, 96 })]
    [InlineData("through the castle's wall", 300, false, new float[] { 128, 114, 128, 126 })]
    [InlineData("from Dorvask's camp to the altar", 840, true, new float[] { 101, 95, 126, 136 })]
    [InlineData("from Vantiel's camp to the altar", 840, true, new float[] { 155, 95, 130, 136 })]
    [InlineData("up the mountain from the west", 870, true, new float[] { 120, 96, 124, 97, 130, 104, 125, 118, 130, 130, 128, 152 })]
    [InlineData("up the mountain from the east", 870, true, new float[] { 136, 96, 132, 98, 130, 104 })]
    [InlineData("from the pit's hall to the den", 810, true, new float[] { 119, 98, 128, 110, 128, 152 })]
    [InlineData("to Torvek's chair", 950, true, new float[] { 61, 53, 64, 79 })]
    public void One_walks_with_dry_feet(string way, uint zone, bool isFree, float[] corners)
    {
        Load(zone);
        var obstacle = Walk([.. corners.Chunk(2).Select(corner => new Vector2(corner))]);
        // A way that should be shut must end at a wall. Water, a step or the zone's edge fails the
        // test too, as the route would then not have tested the wall.
        Assert.True(isFree ? obstacle == null : obstacle?.StartsWith("a wall", StringComparison.Ordinal) == true, $"{way}: {obstacle}");
    }

    [Fact]
    public void The_server_puts_everybody_on_dry_ground()
    {
        var plans = _client.Server.World.Realm.Zones;
        foreach (var plan in plans)
        {
            Load(plan.Number * 10u);
            // Ferries are listed with the zone they leave from, so those of all zones are searched
            // for the ones that land here.
            var arrivals = plans.SelectMany(other => other.Ferries).Where(ferry => ferry.Zone == plan.Number).Select(ferry => ferry.To);
            Assert.All([plan.Dorvask, plan.Vantiel, .. arrivals, .. plan.IsForEvents ? Beside(plan.Dorvask).Concat(Beside(plan.Vantiel)) : [],
                .. plan.Creatures.Select(at => new Spot(at.X, at.Z))],
                place => Assert.True(FloorAt(new Vector2(place.X, place.Z), 0) > .2f && _terrain.IsInTerrain(place.X, place.Z), $"{plan.Number}: {place}"));

            // Where an event puts those who come with the first
            IEnumerable<Spot> Beside(Spot home) => Enumerable.Range(0, 12).Select(turn =>
                _client.Server.World.ZoneOf(plan.Number)!.FreeAbout(home, (home with { Z = home.Z + 2.5f }).TurnedAbout(home, turn * 30)));
        }
    }

    /// <summary>He meets hills, water and what stands there, but no invisible wall; in the camps of the heath nothing is in his way.</summary>
    [Fact]
    public void Whoever_arrives_has_room_around_him()
    {
        const int room = 8;
        // Faults are gathered instead of asserted one by one, so a single run names every bad
        // direction in every zone.
        var faults = new List<string>();
        foreach (var plan in _client.Server.World.Realm.Zones)
        {
            Load(plan.Number * 10u);
            foreach (var at in new[] { plan.Dorvask, plan.Vantiel }.Select(static home => new Vector2(home.X, home.Z)))
            {
                for (var turn = 0; turn < 360; turn += 15)
                {
                    // Turn 0 leads north along z, and 90 leads east along x.
                    var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
                    if (Walk(at, at + new Vector2(sin, cos) * room) is { } obstacle
                        && (plan.Land == "border_heath" || obstacle.StartsWith("the zone's edge", StringComparison.Ordinal)))
                        faults.Add($"{plan.Number}, {turn} degrees from {at}: {obstacle}");
                }
            }
        }
        Assert.Empty(faults);
    }

    /// <summary>From every place that one gets to there is a way back, and no corner holds on to those who walk into it.</summary>
    [Theory]
    [InlineData(210, 811, 604, 760, 530, 860, 680)]
    [InlineData(300, 108, 96, 40, 40, 216, 216)]
    [InlineData(840, 101, 95, 40, 40, 216, 216)]
    [InlineData(870, 120, 96, 40, 40, 216, 216)]
    [InlineData(810, 119, 98, 40, 40, 216, 216)]
    [InlineData(950, 61, 53, 14, 14, 114, 114)]
    public void Nobody_gets_stuck(uint zone, float startX, float startZ, float west, float south, float east, float north)
    {
        // Halves are exact in a float, so a place reached by different ways has equal coordinates
        // and is found again as a key.
        const float Grid = .5f;
        const int FewestWaysOn = 2; // as where a bridge meets the bank
        Load(zone);
        var square = new Vector2(startX, startZ);
        // Holds each place reached and the height at which it was first reached; walks onward
        // start from that height. TryAdd refuses a known place, so each is queued once and the
        // search ends.
        var heights = new Dictionary<Vector2, float> { [square] = FloorAt(square, 0) };
        var ways = new List<(Vector2 From, Vector2 To)>();
        var open = new Queue<Vector2>([square]);
        while (open.TryDequeue(out var at))
        {
            foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 0), (-1, 1), (0, -1), (0, 1), (1, -1), (1, 0), (1, 1)])
            {
                var (next, y) = (at + new Vector2(x, z) * Grid, heights[at]);
                // Walk moves y along. It is the height at next only when Walk returns null;
                // otherwise it is dropped.
                if (!IsWithin(next, 0) || Walk([at, next], ref y) != null)
                    continue;
                // Noted even when next is already known, because the search back needs every way
                // and not just the first.
                ways.Add((at, next));
                if (heights.TryAdd(next, y))
                    open.Enqueue(next);
            }
        }

        // Ways need not go both ways: one may drop from a ledge that is too high to climb. So a
        // second search follows them backwards from the square, and a place it misses is a trap.
        // The queue was emptied by the first search and is used again.
        var (waysTo, back) = (ways.ToLookup(way => way.To, way => way.From), new HashSet<Vector2> { square });
        for (open.Enqueue(square); open.TryDequeue(out var at);)
        {
            foreach (var from in waysTo[at].Where(back.Add))
                open.Enqueue(from);
        }
        Assert.Empty(heights.Keys.Except(back));
        // Places within 2 of the border are left out, since neighbours beyond it were never tried.
        // A place without any way on is missing from this count, but the check above has already
        // caught it.
        var waysOn = ways.Where(way => IsWithin(way.From, 2)).CountBy(way => way.From);
        Assert.DoesNotContain(waysOn, place => place.Value < FewestWaysOn);

        // The Y of these vectors is the z of the world, so it is held against south and north.
        bool IsWithin(Vector2 place, float margin) =>
            place.X > west + margin && place.X < east - margin && place.Y > south + margin && place.Y < north - margin;
    }

    private __TABLE_ZONE Load(uint zone)
    {
        var row = CGameBase.s_pTbl_Zones.Find(zone)!;
        // Takes the client's number of the zone, such as 210. The shapes are loaded only when the
        // ground was.
        Assert.True(_terrain.LoadFromFile(row.szTerrainFN) && _shapes.LoadFromFile(row.szObjectPostDataFN));
        return row;
    }

    /// <summary>
    /// The higher of ground and shapes counts, so a bridge carries the walker over the river bed.
    /// The y tells the shapes at which height he is now.
    /// </summary>
    private float FloorAt(Vector2 at, float y) => Math.Max(_terrain.GetHeight(at.X, at.Y), _shapes.GetHeightNearstPos(new __Vector3(at.X, y, at.Y)));

    // What stops somebody who follows the corners, null when nothing does.
    private string? Walk(params Vector2[] corners)
    {
        var y = FloorAt(corners[0], 0);
        return Walk(corners, ref y);
    }

    /// <summary>
    /// Takes y as the height at the first corner and leaves it at the height reached, which is how
    /// Nobody_gets_stuck carries heights from place to place.
    /// </summary>
    private string? Walk(Vector2[] corners, ref float y)
    {
        // Three corners make two legs, and y runs on from one to the next.
        foreach (var (from, to) in corners.Zip(corners.Skip(1)))
        {
            var along = Vector2.Normalize(to - from);
            var direction = new __Vector3(along.X, 0, along.Y);
            // Stops within half a stride of the corner, because rounding may keep at from meeting
            // it exactly. A leg of .5 takes two strides; a diagonal of about .71 takes three and
            // ends just past the corner.
            for (var at = from; Vector2.Distance(at, to) > Stride / 2; at += along * Stride)
            {
                var next = FloorAt(at + along * Stride, y);
                // On a bridge or a jetty y comes from the shapes, and the slope of the ground
                // beneath must not stop anybody.
                var isOnGround = y == _terrain.GetHeight(at.X, at.Y);
                // The order decides what an obstacle is called when several meet. Callers compare
                // the beginnings "a wall" and "the zone's edge", so these words must stay as they
                // are.
                if (_shapes.CheckCollision(new __Vector3(at.X, y + Knee, at.Y), direction, Stride))
                    return $"a wall at {at}";
                if (!_terrain.IsInTerrain(at.X + along.X * Stride, at.Y + along.Y * Stride))
                    return $"the zone's edge at {at}";
                // Water is a floor below 0. From a height of 1, a floor at 1.5 can be climbed and
                // one at 1.6 cannot, while a drop has no limit as long as it ends at 0 or above.
                if (next < 0 || next > y + Knee || isOnGround && _terrain.CheckIncline(new __Vector3(at.X, y, at.Y), direction, Steepest))
                    return $"water or a step at {at}";
                y = next;
            }
        }
        return null;
    }
}
