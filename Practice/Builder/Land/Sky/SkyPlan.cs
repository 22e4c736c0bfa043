/*
 * Builds the sky of a zone from the lines of a kit. Read finds the named sky, takes the moods that
 * follow it and puts their changes in order of time on an empty sky. ChangesOf turns one mood into
 * twelve changes that all begin and last alike.
 */
using Velquor.Content.Formats;
using Change = Velquor.Content.Formats.SkyFile.ChangeType;

namespace Velquor.Practice.Builder;

/// <summary>Makes a sky file of the moods of a day.</summary>
internal static class SkyPlan
{
    /// <summary>
    /// Alpha bytes, 255 and 176, that are OR'ed onto colours whose own top byte must be empty.
    /// </summary>
    private const uint Solid = 0xFF000000, Thin = 0xB0000000;
    private const float SecondsAnHour = 3600, RealSecondsAnHour = 360;

    /// <summary>Sizes in thousandths of the picture's width.</summary>
    private const uint SunSize = 45, GlowSize = 330, FlareSize = 110;

    /// <summary>The sky that the first line of a zone names.</summary>
    /// <exception cref="SourceFault">There is none of that name, or it has something that it cannot have.</exception>
    public static SkyFile Read(IEnumerable<KitLine> skies, KitLine zone)
    {
        var name = zone.Text("sky");
        // A sky owns the lines after its own up to the next "sky", so their order matters, and of
        // two skies with one name the first counts. One without moods faults like a missing one.
        var moods = skies.SkipWhile(line => line.Kind != "sky" || line.Name != name).Skip(1).TakeWhile(line => line.Kind != "sky").ToArray();
        if (moods.Length == 0)
            throw zone.Fault($"there is no sky \"{name}\"");
        var sky = SkyPictures.EmptySky();
        // Moods may be written in any order; the sort is stable, so changes of the same moment
        // keep theirs.
        sky.Changes.AddRange(moods.SelectMany(ChangesOf).OrderBy(change => change.When));
        return sky;
    }

    private static SkyFile.DayChange[] ChangesOf(KitLine mood)
    {
        if (mood.Kind != "mood")
            throw mood.Fault($"a sky knows no \"{mood.Kind}\"");
        mood.Allow(["hours", "stars", "clouds"]);
        var (hours, clouds) = (mood.Pair("hours", default), mood.Pair("clouds", new(0, 1)));
        // A mood can't run past midnight: 22 to 2 is refused, as the end must be greater than the
        // beginning.
        if (hours.X < 0 || hours.Y <= hours.X || hours.Y > 24)
            throw mood.Fault("\"hours\" says when it begins to come and when it is there, within one day");
        var (ambient, glow) = (Solid | mood.Color("ambient"), mood.Color("glow"));
        return
        [
            Of(Change.SkyColor, Solid | mood.Color("sky")),
            Of(Change.FogColor, Solid | mood.Color("fog")),
            Of(Change.StarCount, (uint)mood.Number("stars")),
            Of(Change.SunColor, Solid | glow, SunSize),
            Of(Change.GlowColor, Solid | glow, GlowSize),
            Of(Change.FlareColor, Thin | glow, FlareSize),
            Of(Change.Cloud1Color, Thin | mood.Color("cloud")),
            Of(Change.Cloud2Color, Solid | mood.Color("cloud")),
            Of(Change.CloudTex, (uint)clouds.X, (uint)clouds.Y),
            Of(Change.Light0Color, Solid | mood.Color("sun"), ambient),
            Of(Change.Light1Color, Solid | mood.Color("support"), ambient),
            Of(Change.Light2Color, Solid | mood.Color("near"), Solid),
        ];

        // Hours 6 and 8 give a start of 6 * 3600 = 21600 and a length of 2 * 360 = 720 seconds:
        // the start counts in the day's seconds, the length in real ones.
        SkyFile.DayChange Of(Change type, uint first, uint second = 0) =>
            new(mood.Name, (int)type, (uint)(hours.X * SecondsAnHour), first, second, (hours.Y - hours.X) * RealSecondsAnHour);
    }
}
