/*
 * Builds each pose once and keeps it by name. Settings lays a pose's own words over those of its
 * bases, and Solve applies the result in a fixed order: joint turns, feet, fists, then the left
 * hand on the weapon, as each step starts from what the earlier ones left. Later calls for a name
 * get the same Posture object, so callers must only read it.
 */
using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>Turns the lines of poses into postures of one skeleton. figures.md tells what the lines may hold.</summary>
internal sealed class Poses(MotionSource motion, Skeleton skeleton)
{
    private const int MaxBases = 16;

    private readonly Dictionary<string, Posture> _known = [];

    /// <summary>A pose by name; with a "'" behind it, its mirror image.</summary>
    public Posture Get(string name, KitLine asking)
    {
        // "guard'" first gets "guard", which is kept too, and then mirrors it.
        if (!_known.TryGetValue(name, out var posture))
            _known[name] = posture = name.EndsWith('\'')
                ? Get(name[..^1], asking).Mirrored() : Solve(Settings(motion.Find("pose", name, asking), 0));
        return posture;
    }

    // What a pose says of a joint takes the place of what its base says.
    private OrderedDictionary<string, Setting> Settings(KitLine line, int depth)
    {
        // Depth starts at 0, so a chain may hold sixteen bases; a loop ends here instead of
        // overflowing the stack.
        if (depth > MaxBases)
            throw line.Fault($"\"{line.Name}\" starts from itself");
        var settings = line.Head.Length > 2 ? Settings(motion.Find("pose", line.Head[2], line), depth + 1) : [];
        foreach (var words in line.Groups)
        {
            // A number in second place means no verb: "head 10 0 0" gives angles, while "footL > 0
            // 0 .2" gives a shift.
            var verb = words.Length > 1 && !KitLine.IsNumber(words[1]) ? words[1] : "";
            if (verb is not ("" or ">" or "on" or "free"))
                throw line.Fault($"a pose knows no \"{verb}\"");
            var joint = words[0] == "move" ? -1 : skeleton.Find(words[0], line);
            settings[words[0]] = new Setting(joint, verb, [.. words.Skip(verb == "" ? 1 : 2).Select(line.ToNumber)]);
        }
        return settings;
    }

    private Posture Solve(OrderedDictionary<string, Setting> settings)
    {
        var posture = new Posture(skeleton);
        foreach (var setting in settings.Values.Where(setting => setting.Verb == ""))
        {
            if (setting.Joint < 0)
                posture.Move = setting.Three(0);
            else
                posture.Turns[setting.Joint] = Posture.Rotation(setting.Three(0));
        }
        foreach (var foot in skeleton.Feet)
        {
            // A foot that no line mentions counts as ">" without numbers, so it goes to its rest
            // place, unturned; "free" or plain angles leave it to its leg.
            if (settings.GetValueOrDefault(skeleton.Name(foot), new Setting(foot, ">", [])) is not { Verb: ">" } step)
                continue;
            posture.Reach(foot, skeleton.At(foot) + step.Three(0), Posture.Rotation(step.Three(3)));
            posture.Planted.Add(foot);
        }
        foreach (var fist in settings.Values.Where(setting => setting.Verb == ">" && !skeleton.Feet.Contains(setting.Joint)))
            Hold(posture, fist);
        posture.SecondHand = settings.Values.FirstOrDefault(setting => setting.Verb == "on")?.Three(0).X;
        posture.JoinHands();
        return posture;
    }

    private static void Hold(Posture posture, Setting fist)
    {
        var pitch = fist.Three(3).X;
        var yaw = fist.Three(3).Y;
        var twist = fist.Three(3).Z;
        // The twist about the weapon's length comes first, so it leaves the point alone and turns
        // only the edge, which is passed on only when six numbers are given.
        var weapon = KitMath.Turn(0, twist, 0) * KitMath.Turn(pitch, yaw, 0);
        Vector3? edge = fist.Numbers.Length > 5 ? Vector3.Transform(Vector3.UnitZ, weapon) : null;
        posture.Hold(fist.Joint, fist.Three(0), Vector3.Transform(Vector3.UnitY, weapon), edge);
    }

    private sealed record Setting(int Joint, string Verb, float[] Numbers)
    {
        /// <summary>Three numbers from a place on; those left out are 0.</summary>
        public Vector3 Three(int first) =>
            new(Numbers.ElementAtOrDefault(first), Numbers.ElementAtOrDefault(first + 1), Numbers.ElementAtOrDefault(first + 2));
    }
}
