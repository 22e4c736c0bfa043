/*
 * Plays effects built in code through ZUFxPlayer on a headless loop with a fixed step, then
 * compares part states, meshes and shader values with worked-out numbers. Effect and Board make
 * the assets, Zone lays the ground and Play starts a player. After that a test advances time
 * itself, mostly through Loop.Step. The loop and the engine log are shared by the process, so the
 * constructor sets them up and Dispose undoes it.
 */
using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Tests.View;

public sealed class NativePlayerTests : IDisposable
{
    /// <summary>
    /// A sixteenth of a second is exact in binary, so multiples of it add up without rounding and
    /// most results can be compared for equality.
    /// </summary>
    private const float Step = 0.0625f;

    /// <summary>
    /// Holds the engine's log lines of one test, as xUnit makes a new instance for each case.
    /// </summary>
    private readonly List<string> _log = [];

    public NativePlayerTests()
    {
        Loop.Init(new LoopOptions { Headless = true, FixedStep = Step });
        ComponentTypes.Register(typeof(ZUFxBundleAsset).Assembly);
        EngineLog.Written += Keep;
    }

    public void Dispose()
    {
        // The event is static: a handler left on it would keep this instance alive and collect the
        // lines of later tests.
        EngineLog.Written -= Keep;
        Loop.Quit();
        Loop.Step();
    }

    [Theory]
    [InlineData(30, 4, 4f)]
    [InlineData(30, 4.5f, 4.5f)]
    [InlineData(30, 10.5f, 9f)]
    [InlineData(30, 11, null)]
    [InlineData(30, -1, null)]
    [InlineData(15, 3, 1.5f)]
    [InlineData(0, 3, 0f)]
    public void A_track_lies_between_its_keys(float rate, float frame, float? expected)
    {
        // Key n holds the value n, so a result reads as a position among the keys. That position
        // is frame * rate / 30: frame 3 at rate 15 gives 1.5. Just past the last key, at 10.5, the
        // track holds 9, but from frame 11 on or below 0 it has no value. A rate of 0 stays on the
        // first key.
        var keys = Enumerable.Range(0, 10).ToArray();
        var places = new ZUFxAnimKey { rate = rate, vectors = Array.ConvertAll(keys, key => new Vector3(key)) };
        Assert.Equal(expected, places.GetVector(frame, out var place) ? place.X : null);
        var turns = new ZUFxAnimKey { type = 1, rate = rate, quats = Array.ConvertAll(keys, key => Num.Euler(0, key, 0)) };
        Assert.Equal(expected != null, turns.GetQuaternion(frame, out var turn));
        // A turn by an angle about Y has sin(angle / 2) as its Y, so twice the arcsine gives the
        // degrees back. A frame outside the track must leave Y at 0.
        Assert.Equal(expected ?? 0, float.RadiansToDegrees(2 * MathF.Asin(turn.Y)), 0.001f);
        // A track answers only for its own kind, and its ten keys last 10 * rate / 30 whole
        // frames, which is rate / 3.
        Assert.Equal((false, false, rate / 3), (places.GetQuaternion(1, out _), turns.GetVector(1, out _), places.WholeFrames));
    }

    /// <summary>
    /// An effect without parts still gets 0.5, and a whole life of 1 keeps the part's life of 9
    /// from stretching the estimate beyond 3.
    /// </summary>
    [Theory]
    [InlineData(0, "", 0.5f)]
    [InlineData(1, "9", 3)]
    [InlineData(0, "2 0", 4)]
    public void An_effect_tells_about_how_long_it_is_seen(float whole, string lives, float expected)
    {
        // Without RemoveEmptyEntries the empty text would give one empty piece, which float.Parse
        // rejects, instead of no parts.
        var effect = Effect([.. lives.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(life => new ZUFxPartAsset { life = float.Parse(life), fadeIn = 0.5f, fadeOut = 0.5f })]);
        effect.life0 = whole;
        Assert.Equal(expected, effect.EstimatedDuration);
    }

    // A letter for each frame: Ready, Live, Dying or Dead (-). The second part comes late and has no life of its own.
    [Theory]
    [InlineData(0, 99, "RLLLDD----------", "RRRRLLLLLLLLLLLL")]
    [InlineData(7, 99, "RLLLDD----RLLLDD", "RRRRLLLL--RRRRLL")]
    [InlineData(0, 2, "RLLD-----RLD----", "RRRRLD---RRRRLD-")]
    public void Parts_come_fade_and_begin_again(int wholeSteps, int stoppedIn, string first, string second)
    {
        var effect = Effect(
            Board(part =>
            {
                part.fadeIn = Step;
                part.life = 3 * Step;
                part.fadeOut = 2 * Step;
            }),
            Board(part => (part.startTime, part.fadeOut) = (4 * Step, 2 * Step)));
        effect.life0 = wholeSteps * Step;
        var player = Play(effect);
        player.loopDelay = 2 * Step;
        var seen = new[] { "", "" };
        for (var frame = 0; frame < first.Length; frame++)
        {
            // The letters are picked by number: Dead is 0, Dying 1, Live 2 and Ready 3. They are
            // read before Stop and Step, so each shows the state that the step before left.
            for (var i = 0; i < seen.Length; i++)
                seen[i] += "-DLR"[(int)player.Parts[i].State];
            // From stoppedIn on, Stop is called in every frame, so the round that follows is cut
            // short too. 99 lies beyond the 16 frames and means no stop.
            if (frame >= stoppedIn)
                player.Stop(immediately: false);
            Loop.Step();
        }
        Assert.Equal([first, second], seen);
    }

    /// <summary>
    /// One step carries the player from z = 2 to 3, which is 7 away from the camera at -4. A radius
    /// of 2 pulls the board towards the camera to 1; a radius of 9 would pass it, so the board
    /// stops 0.4 in front at -3.6. On the ground the lower edge rests at the zone's height of 2
    /// instead of hanging half a unit below the centre.
    /// </summary>
    [Theory]
    [InlineData(0, false, "9 1.5 3, 11 1.5 3, 11 0.5 3, 9 0.5 3")]
    [InlineData(2, false, "9 1.5 1, 11 1.5 1, 11 0.5 1, 9 0.5 1")]
    [InlineData(9, false, "9 1.5 -3.6, 11 1.5 -3.6, 11 0.5 -3.6, 9 0.5 -3.6")]
    [InlineData(2, true, "9 3 1, 11 3 1, 11 2 1, 9 2 1")]
    public void A_board_faces_the_camera_wherever_its_player_flies(float radius, bool standing, string corners)
    {
        Zone(height: 2);
        new Entity("camera") { Tag = "MainCamera", Position = new Vector3(10, 1, -4) }.Add<Camera>();
        var effect = Effect(Board(part =>
        {
            part.radius = radius;
            part.rotateOnlyY = standing;
            part.onGround = standing;
        }));
        // One unit for each step.
        effect.velocity = 1 / Step;
        var player = Play(effect);
        (player.Entity.Position, player.moveAlongDirection) = (new Vector3(10, 1, 2), true);
        Loop.Step();
        var drawn = player.Parts[0].Mr!;
        // The corners are taken to world space, so the text shows where the board really stands,
        // whatever share of it lies in the mesh or the entity.
        Assert.Equal(corners, string.Join(", ", drawn.Mesh!.Vertices.ToArray().Select(corner => Vector3.Transform(corner, drawn.Entity.ToWorld))
            .Select(corner => FormattableString.Invariant($"{corner.X:0.#} {corner.Y:0.#} {corner.Z:0.#}"))));
    }

    /// <summary>
    /// The limit falls with the distance to the camera, here from 31 to 21 and 11. Only 30
    /// particles exist, which is why the first case ends at 30.
    /// </summary>
    [Theory]
    [InlineData(0, 31)]
    [InlineData(15, 21)]
    [InlineData(40, 11)]
    public void Far_away_fewer_particles_fly(float distance, int expected)
    {
        new Entity("camera") { Tag = "MainCamera", Position = new Vector3(0, 0, -distance) }.Add<Camera>();
        var player = Play(Effect(new ZUFxPartAsset
        {
            type = FxPartType.Particle, numParticle = 30, numCreate = 1, emitType = FxEmitType.Spread,
            lifeMin = 99, lifeMax = 99, sizeMin = 1, sizeMax = 1,
        }));
        // 50 frames make one particle each, enough to reach the limit, and last about 3 seconds,
        // so none with a life of 99 dies before the count. Each living particle has four corners
        // in the mesh.
        for (var frame = 0; frame < 50; frame++)
            Loop.Step();
        var alive = ((FxParticlesRuntime)player.Parts[0]).AliveCount();
        Assert.Equal((Math.Min(expected, 30), 4 * alive), (alive, player.Parts[0].Mesh!.VertexCount));
    }

    [Fact]
    public void A_mesh_plays_its_tracks_to_the_end_while_its_pictures_go_round()
    {
        // Five keys give heights 0 to 4 at one key a step, while four pictures change at the same
        // pace. After step 5 the height therefore stays at 4 but the picture is back at 1.
        var shape = new ZUFxShapeAsset { parts = [new() { frameCount = 4, texFps = 1 / Step }] };
        shape.posKey.vectors = [.. Enumerable.Range(0, 5).Select(key => new Vector3(0, key, 0))];
        var player = Play(Effect(new ZUFxPartAsset
        {
            type = FxPartType.Mesh, shape = shape, meshFps = 1 / Step, textureMoveDir = 1, u = 0.5f / Step,
            hasUnitScale = true, unitScale = new(2), fadeIn = 4 * Step,
        }));
        player.direction = Vector3.UnitX;
        var renderer = player.Entity.Down<MeshRenderer>()!;
        // Nothing may be drawn before the first step has given the renderer its values.
        Assert.True(renderer.Off);
        var seen = Enumerable.Range(0, 6).Select(_ =>
        {
            Loop.Step();
            // The unit scale of 2 doubles the track's heights as well, so the position is halved
            // to read as a key.
            var (height, block) = (renderer.Entity.Position.Y / 2, renderer.Block!);
            var (frame, offset) = (block.GetFloat(Shader.Id("_Frame")), block.GetVector(Shader.Id("_BaseMap_ST")).Z);
            return (height, frame, offset, block.GetColor(Shader.Id("_Tint")).A);
        });
        // In each step the texture moves on by 0.5 without wrapping, and the fade over four steps
        // adds 0.25 to the tint's alpha until it is 1.
        Assert.Equal([(1, 1, 0.5f, 0.25f), (2, 2, 1, 0.5f), (3, 3, 1.5f, 0.75f), (4, 0, 2, 1), (4, 1, 2.5f, 1), (4, 2, 3, 1)], seen);
        Assert.Equal((false, 1), (renderer.Off, MathF.Round(renderer.Entity.Forward.X, 3)));
    }

    [Fact]
    public void A_player_that_begins_again_allocates_nothing()
    {
        Zone(height: 2);
        var shape = new ZUFxShapeAsset { parts = [new()] };
        var player = Play(Effect(
            Board(part => part.onGround = true),
            new ZUFxPartAsset { type = FxPartType.BottomBoard, sizeX = 1, sizeZ = 1 },
            new ZUFxPartAsset { type = FxPartType.Mesh, shape = shape },
            new ZUFxPartAsset
            {
                type = FxPartType.Particle, shape = shape, animKey = true, numParticle = 100, numCreate = 9, lifeMin = 1, lifeMax = 2, sizeMax = 1,
                emitType = FxEmitType.Gather, gatherPoint = Vector3.One, ptEmitDir = Vector3.UnitY,
            }));
        // Steps and draws the player directly, so that what the loop itself allocates is not
        // counted.
        void Runs(int count)
        {
            for (var run = 0; run < count; run++)
            {
                player.Trigger();
                for (var frame = 0; frame < 20; frame++)
                {
                    player.Step(Step);
                    player.RenderParts();
                }
            }
        }
        // The first runs let buffers grow and code compile; only the second three are measured.
        // The counter covers this thread alone, so work moved to another thread would escape it.
        Runs(3);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Runs(3);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// 1e39 is beyond the range of a float, so the place cannot be a finite number. A fault names
    /// the part by its index, or the missing material.
    /// </summary>
    [Theory]
    [InlineData("""{ "parts": [{ "type": "Particle", "numParticle": 2000000000 }] }""", "part 0: it has 2000000000 particles")]
    [InlineData("""{ "parts": [{ "type": "Board" }, { "type": "Board", "pos": [0, 1e39, 0] }] }""", "part 1: pos is no number")]
    [InlineData("""{ "parts": [null] }""", "part 0: it is missing")]
    [InlineData("""{ "parts": [{ "type": "Board", "material": "nowhere" }] }""", "nowhere")]
    public void A_damaged_effect_is_logged_once_and_does_not_show(string source, string fault)
    {
        using var folder = new TempFolder();
        // The type goes in right behind the opening brace, which keeps the cases short.
        File.WriteAllText(folder["effect.json"], source.Insert(1, "\"type\": \"ZUFxBundleAsset\","));
        Assets.AddFolder(folder.Path, "damaged");
        var effect = ContentLoader.Load<ZUFxBundleAsset>("effect")!;
        // Two players share one asset and run for 30 frames, yet a single line is expected: the
        // fault is told once for the effect, not for each player or frame.
        ZUFxPlayer[] players = [Play(effect), Play(effect)];
        for (var frame = 0; frame < 30; frame++)
            Loop.Step();
        Assert.Contains(fault, Assert.Single(_log));
        Assert.DoesNotContain(players.SelectMany(player => player.Parts), part => part.Mr!.Visible);
        Assets.RemoveCatalog("damaged");
    }

    private static void Zone(float height)
    {
        var zone = new Entity("zone").Add<ZUZone>();
        // The map is a square of 9 by 9 points, hence 81 heights. All are equal, so the ground has
        // the same height wherever an effect stands.
        zone.data = new ZUZoneData { mapSize = 9, heights = [.. Enumerable.Repeat(height, 81)] };
    }

    private static ZUFxBundleAsset Effect(params ZUFxPartAsset[] parts) => new() { Name = "test", parts = [.. parts] };

    /// <summary>
    /// The change runs last and can replace the size of 2 by 1 too.
    /// </summary>
    private static ZUFxPartAsset Board(Action<ZUFxPartAsset> change)
    {
        var part = new ZUFxPartAsset { type = FxPartType.Board, sizeX = 2, sizeY = 1 };
        change(part);
        return part;
    }

    /// <summary>
    /// The bundle has to be set before Trigger, which starts the effect from it.
    /// </summary>
    private static ZUFxPlayer Play(ZUFxBundleAsset effect)
    {
        var player = new Entity("effect").Add<ZUFxPlayer>();
        player.bundle = effect;
        player.Trigger();
        return player;
    }

    private void Keep(EngineLogLevel level, string line) => _log.Add(line);
}
