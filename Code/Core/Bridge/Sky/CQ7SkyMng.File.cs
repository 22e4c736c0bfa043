/*
 * Builds a sky from a file, or a plain one without it, and starts its day. Load reads all names
 * and changes before it touches a body, so an exception while reading leaves the former sky as it
 * was. Both ways end in StartDay, which needs the bodies in place: it sets the clock, and the
 * catching up that follows writes the colours of the hour into them.
 */
using static Velquor.Core.Q7SkyMngDef;

namespace Velquor.Core;

// The sky file: ten texture names and the changes of a day.
public sealed partial class CQ7SkyMng
{
    /// <summary>
    /// Five fields of 4 bytes make 20, which leaves 4 for the shortest name.
    /// </summary>
    private const int LeastChangeBytes = 24;
    private const uint TimeAfterLoading = 10 * SecondsPerHour;

    public static string ReadLenString(FileReader file) => file.ReadName();

    /// <summary>Throws for a file that is cut short. The loaded sky shows ten o'clock.</summary>
    public override bool Load(FileReader reader)
    {
        var sunTextures = ReadNames(reader, CQ7Sun.PartCount);
        var cloudTextures = ReadNames(reader, Q7CloudDef.NUM_CLOUD);
        var moonTexture = ReadLenString(reader);
        var changes = ReadChanges(reader);

        (m_pSky ??= new CQ7Sky()).Init();
        (m_pStar ??= new CQ7Star()).Init();
        (m_pSun ??= new CQ7Sun()).Init(sunTextures);
        (m_pCloud ??= new CQ7Cloud()).Init(cloudTextures);
        (m_pMoon ??= new CQ7Moon()).Init(moonTexture);
        StartDay(changes);
        return true;
    }

    /// <summary>Stands in for a file that did not load, where all would be black: an empty blue sky and even daylight.</summary>
    public void LoadPlainDay()
    {
        const uint sunlight = 0xFF999999, fill = 0xFF404040, ambient = 0xFF707070;
        Release();
        (m_pSky = new CQ7Sky()).Init();
        // Gets no Init and so no texture names; the clock still turns it, and its angle gives the
        // host the direction of the light.
        m_pSun = new CQ7Sun();
        StartDay([Light(SDC_LIGHT0COLOR, sunlight, ambient), Light(SDC_LIGHT1COLOR, fill, ambient), Light(SDC_LIGHT2COLOR, 0, 0)]);

        static __SKY_DAYCHANGE Light(int kind, uint diffuse, uint around) => new() { eSkyDayChange = kind, dwParam1 = diffuse, dwParam2 = around };
    }

    private static string[] ReadNames(FileReader file, int count) => [.. Enumerable.Range(0, count).Select(_ => ReadLenString(file))];

    private static List<__SKY_DAYCHANGE> ReadChanges(FileReader file)
    {
        var changes = new List<__SKY_DAYCHANGE>();
        for (var left = file.ReadCount(LeastChangeBytes, "changes of the sky"); left > 0; left--)
        {
            var change = new __SKY_DAYCHANGE { szName = ReadLenString(file) };
            file.Read(out change.eSkyDayChange);
            file.Read(out change.dwWhen);
            file.Read(out change.dwParam1);
            file.Read(out change.dwParam2);
            // One check is enough: once a field finds too few bytes, this last one does too.
            if (!file.Read(out change.fHowLong))
                throw new Q7RuntimeError("the file ends inside a change of the sky");
            changes.Add(change);
        }
        if (changes.RemoveAll(IsDamaged) is > 0 and var dropped)
            Log.warn("{} - {} changes of the sky have an unknown cloud or no length, and are left out", file.Path, dropped);
        return changes;
    }

    /// <summary>
    /// A length of zero or less passes, since ChangeSky takes such a fade as done; infinity and NaN
    /// are refused for every kind.
    /// </summary>
    private static bool IsDamaged(__SKY_DAYCHANGE change) =>
        !float.IsFinite(change.fHowLong) || change.eSkyDayChange == SDC_CLOUDTEX && !(IsCloud(change.dwParam1) && IsCloud(change.dwParam2));

    private static bool IsCloud(uint kind) => kind is < Q7CloudDef.NUM_CLOUD or Q7CloudDef.CLOUD_NONE;

    private void StartDay(IEnumerable<__SKY_DAYCHANGE> changes)
    {
        for (var i = 0; i < MAX_GAME_LIGHT; i++)
            (m_pLightColorDiffuses[i], m_pLightColorAmbients[i]) = (new CQ7ColorChange(), new CQ7ColorChange());
        m_DayChanges.Clear();
        // Playing stops at the first change that is not due, so the times must ascend. OrderBy is
        // stable and keeps changes of equal time in the order of the file.
        m_DayChanges.AddRange(changes.OrderBy(static change => change.dwWhen));
        SetCheckGameTime(TimeAfterLoading);
    }
}
