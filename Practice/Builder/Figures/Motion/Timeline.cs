/*
 * Strings the poses of all clips into one run of frames, given out as keys in a joint file and as
 * a table of stretches. The constructor samples the clips and fills both together; the two writers
 * only read. The table's numbers are places in that run, so both files must come from the same
 * instance.
 */
using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>All clips of a figure one behind the other, as the game has them: keys in the joint file, and a table of stretches.</summary>
internal sealed class Timeline
{
    private const float KeysASecond = 30;

    private readonly Skeleton _skeleton;
    private readonly List<Posture> _frames;
    private readonly Q7AnimFile _entries = new();

    public Timeline(MotionSource motion, Skeleton skeleton)
    {
        _skeleton = skeleton;
        _frames = [new Posture(skeleton)]; // the game binds the skins at frame 0
        var poses = new Poses(motion, skeleton);
        var played = new Dictionary<KitLine, Q7AnimData>();
        foreach (var line in motion.Entries())
        {
            // Entries that share a line object share one stretch: its poses are appended once, but
            // the table still gets a row for each.
            if (!played.TryGetValue(line, out var entry))
                played[line] = entry = Append(new MotionClip(line, poses, skeleton));
            _entries.Anims.Add(entry);
        }
    }

    public byte[] ToAnimFile() => _entries.ToArray();

    public byte[] ToJointFile()
    {
        var joints = new List<Q7Joint>();
        for (var i = 0; i < _skeleton.Count; i++)
        {
            joints.Add(new Q7Joint { Name = _skeleton.Name(i), Position = _skeleton.Bone(i), KeyRot = Track(i) });
            // The parent must have a lower number than its child, or it is not in the list yet.
            if (i > 0)
                joints[_skeleton.Parent(i)].Add(joints[i]);
        }
        joints[0].KeyPos = new Q7AnimKey(KeysASecond, [.. _frames.Select(frame => frame.Place(0))]);
        return new Q7JointFile(joints[0]).ToArray();
    }

    private Q7AnimData Append(MotionClip clip)
    {
        // With a start of 1 and 10 frames, poses fill 1 to 11, the copy is 12, and the next clip
        // starts at 13.
        var start = _frames.Count;
        for (var frame = 0; frame <= clip.Frames; frame++)
            _frames.Add(clip.At(frame / (float)clip.Frames));
        _frames.Add(_frames[^1]); // whatever looks a little past the end sees nothing of the next clip
        return new Q7AnimData
        {
            Name = clip.Name, FrameStart = start, FrameEnd = start + clip.Frames, FramesPerSec = clip.Rate, TimeBlend = clip.Blend,
            Strike0 = Frame("strike", 0), Strike1 = Frame("strike", 1), Sound0 = Frame("sound", 0), Sound1 = Frame("sound", 1),
            PlugTraceStart = Frame("trail", 0), PlugTraceEnd = Frame("trail", 1),
        };

        float Frame(string mark, int number) =>
            clip.Marked(mark) is var times && number < times.Length ? start + MathF.Round(times[number] * clip.Frames) : 0;
    }

    private Q7AnimKey Track(int joint)
    {
        Quaternion[] keys = [.. _frames.Select(frame => frame.Turns[joint])];
        // A quaternion and its negative are the same turn; like signs in neighbouring keys let
        // blending go the short way round.
        for (var i = 1; i < keys.Length; i++)
        {
            if (Quaternion.Dot(keys[i - 1], keys[i]) < 0)
                keys[i] = -keys[i];
        }
        return keys.All(key => key.IsIdentity) ? new Q7AnimKey() : new Q7AnimKey(KeysASecond, keys);
    }
}
