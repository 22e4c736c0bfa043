using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The camera flights and lights of the character selection. The game fixes the four places, and both stages share the flights.</summary>
internal static class StageFiles
{
    /// <summary>Both stages are level at this height where the characters stand.</summary>
    public const float Floor = .75f;

    private const float KeysASecond = 30, Distance = 3.3f, EyeHeight = 1.15f, LookHeight = .9f, OpeningSeconds = 3;
    private const float LampRange = 25;

    /// <summary>Where the characters stand, from left to right, and where they look in degrees.</summary>
    public static readonly (Vector2 At, float Turn)[] Places =
        [(new(161.43f, 112.32f), 65), (new(153.77f, 128.01f), 55), (new(147.79f, 143.89f), 45), (new(142.23f, 160.23f), 45)];

    /// <summary>From and to, for the files from "camera2" on.</summary>
    private static readonly (int From, int To)[] s_flights =
        [(0, 1), (1, 2), (2, 3), (3, 2), (2, 1), (1, 0), (0, 2), (0, 3), (1, 3), (3, 1), (3, 0), (2, 0)];

    public static IEnumerable<DataFile> Flights()
    {
        var first = ViewOf(0);
        var opening = Fly((first.Eye + new Vector3(17, 6, 5), first.Look + new Vector3(0, 2, -14)), first, OpeningSeconds, bow: 0);
        return
        [
            // That this file is there tells the game that there are stages.
            new(@"ChrSelect\Data\el_lording_camera.q7camera", opening),
            // And that this one is there, that the first place is the one on the left.
            new(@"ChrSelect\Data\left_to_right.q7camera", opening),
            new(@"ChrSelect\Data\camera1.q7camera", opening),
            .. s_flights.Select((flight, i) => new DataFile($@"ChrSelect\Data\camera{i + 2}.q7camera",
                Fly(ViewOf(flight.From), ViewOf(flight.To), .8f + .4f * Math.Abs(flight.To - flight.From), bow: 4))),
        ];
    }

    /// <summary>A warm light ahead, a cool one at the side and a rim from behind; the first two are all the light of the room with the chairs.</summary>
    /// <param name="nation">"ka" or "el".</param>
    public static IEnumerable<DataFile> Lights(string nation)
    {
        (Vector3 At, uint Color)[] lights = [(new(2.5f, 2.5f, 6), 0xA88858), (new(-4, 1.5f, 5), 0x485878), (new(-1, 1.6f, -2), 0x585040)];
        return lights.Select((light, i) =>
        {
            var lamp = ZoneObjects.Lamp(light.At, Rgb(light.Color));
            lamp.Number = i;
            lamp.Range = LampRange;
            lamp.Att2 = 1 / (LampRange * LampRange);
            lamp.Ambient = new Color4(.17f, .16f, .16f, 1);
            return new DataFile($@"ChrSelect\{nation}_light_{i}.q7light", lamp.ToArray());
        });
    }

    /// <summary>The room with three chairs, which the game shows in place of the stages when their marker is missing.</summary>
    public static DataFile Chairs(string nation, ThingCatalog catalog, ThingFiles things)
    {
        var room = catalog.All.First(thing => thing.Name == (nation == "ka" ? "chair_room" : "river_chair_room"));
        var shape = new Q7Shape { Name = room.Name, Position = new Vector3(0, nation == "ka" ? -1.16f : -1.2f, 0), Parts = things.PartsOf(room) };
        return new DataFile($@"ChrSelect\{nation}_chairs.q7shape", shape.ToArray());
    }

    private static (Vector3 Eye, Vector3 Look) ViewOf(int place)
    {
        var (at, turn) = Places[place];
        var feet = Place(new Vector3(at.X, Floor, at.Y), turn);
        return (Vector3.Transform(new Vector3(0, EyeHeight, Distance), feet), Vector3.Transform(new Vector3(0, LookHeight, 0), feet));
    }

    // The keys of the place are the eye, those of the rotation what it looks at. On the way the eye steps back, clear of those it passes.
    private static byte[] Fly((Vector3 Eye, Vector3 Look) from, (Vector3 Eye, Vector3 Look) to, float seconds, float bow)
    {
        var last = (int)(seconds * KeysASecond);
        var shares = Enumerable.Range(0, last + 1).Select(key => Ease(0, last, key)).ToArray();
        var back = Unit(to.Eye - to.Look + Vector3.UnitY * .6f) * bow;
        var camera = new Q7TransformData
        {
            Name = "flight",
            Position = from.Eye,
            KeyPos = new Q7AnimKey(KeysASecond,
                Array.ConvertAll(shares, share => Vector3.Lerp(from.Eye, to.Eye, share) + back * (4 * share * (1 - share)))),
            KeyRot = new Q7AnimKey(KeysASecond, Array.ConvertAll(shares, share => Vector3.Lerp(from.Look, to.Look, share))),
        };
        return ZUWriter.ToArray(camera.WriteTransform);
    }
}
