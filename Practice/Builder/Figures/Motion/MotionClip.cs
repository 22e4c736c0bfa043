using System.Numerics;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>A row of poses in time, which runs from 0 to 1. figures.md tells what its line may hold.</summary>
internal sealed class MotionClip
{
    private const float KeysASecond = 30, LagSeconds = 2 / KeysASecond, ShortestStep = .08f, StepHeight = .07f;

    private static readonly string[] s_marks = ["via", "strike", "sound", "trail"];
    private static readonly string[] s_lagging = ["head", "cape", "tail"];

    private readonly Skeleton _skeleton;
    private readonly List<Key> _keys = [];
    private readonly List<Wave> _waves = [];
    private readonly Gait? _gait;

    public MotionClip(KitLine line, Poses poses, Skeleton skeleton)
    {
        line.Allow(["time", "rate", "blend", "speed", "steps", "stance", "lift", "roll"]);
        _skeleton = skeleton;
        Name = line.Name;
        Rate = line.Number("rate", KeysASecond);
        Blend = line.Number("blend", .12f);
        Frames = Math.Max(1, (int)MathF.Round(line.Number("time", 1) * Rate));
        _gait = line.Text("speed") != null ? new Gait(line, skeleton, Seconds) : null;
        foreach (var words in line.Groups)
        {
            if (words[0][0] == '~')
                _waves.Add(new Wave(words[0] == "~move" ? -1 : skeleton.Find(words[0][1..], line), line.Numbers(words, least: 3)));
            else if (words.Length > 1 && words.Skip(2).All(s_marks.Contains))
                _keys.Add(new Key(line.ToNumber(words[0]), poses.Get(words[1], line), words[2..]));
            else
                throw line.Fault($"\"{string.Join(' ', words)}\" is not a time, a pose and marks");
        }
        if (_keys is not [{ Time: 0 }, ..] || _keys.Zip(_keys.Skip(1)).Any(pair => pair.First.Time >= pair.Second.Time) || _keys[^1].Time > 1)
            throw line.Fault("the times of a clip rise from 0 to 1");
    }

    public string Name { get; }

    /// <summary>Frames a second.</summary>
    public float Rate { get; }

    /// <summary>It has one key more than this.</summary>
    public int Frames { get; }

    public float Seconds => Frames / Rate;

    /// <summary>The seconds in which the game blends into it.</summary>
    public float Blend { get; }

    /// <summary>The times that have a mark. Steps sound by themselves, two frames late: at 30 a second the game passes over the first as the clip begins anew.</summary>
    public float[] Marked(string mark) => mark == "sound" && _gait != null
        ? [2f / Frames, .5f + 2f / Frames]
        : [.. _keys.Where(key => key.Marks.Contains(mark)).Select(key => key.Time)];

    public Posture At(float time)
    {
        var (from, to, share) = Span(time);
        var late = Span(_gait != null ? (time - LagSeconds / Seconds + 1) % 1 : time - LagSeconds / Seconds * Ease(1, .8f, time));
        var posture = new Posture(_skeleton)
        {
            Move = Vector3.Lerp(from.Move, to.Move, share),
            SecondHand = from.SecondHand + (to.SecondHand - from.SecondHand) * share,
        };
        for (var joint = 0; joint < _skeleton.Count; joint++)
        {
            posture.Turns[joint] = s_lagging.Contains(_skeleton.Name(joint))
                ? Quaternion.Slerp(late.From.Turns[joint], late.To.Turns[joint], late.Share)
                : Quaternion.Slerp(from.Turns[joint], to.Turns[joint], share);
        }
        _waves.ForEach(wave => wave.AddTo(posture, time));
        foreach (var foot in _skeleton.Feet)
        {
            if (from.Planted.Contains(foot) && to.Planted.Contains(foot))
                Plant(posture, foot, time);
            else if (posture.Place(foot).Y < _skeleton.At(foot).Y)
                posture.Reach(foot, posture.Place(foot) with { Y = _skeleton.At(foot).Y }, posture.Facing(foot));
        }
        posture.JoinHands();
        return posture;
    }

    // Between two poses a foot stays where it is, or takes a step.
    private void Plant(Posture posture, int foot, float time)
    {
        var (from, to, share) = Span(time);
        var place = Vector3.Lerp(from.Place(foot), to.Place(foot), share);
        var facing = Quaternion.Slerp(from.Facing(foot), to.Facing(foot), share);
        if (_gait != null)
            (place, facing) = _gait.Step(foot, time, place, facing);
        else if (Vector3.Distance(from.Place(foot), to.Place(foot)) > ShortestStep)
            place.Y += StepHeight * float.SinPi(share);
        posture.Reach(foot, place, facing);
    }

    // The motion slows down at each pose, except at those marked "via".
    private (Posture From, Posture To, float Share) Span(float time)
    {
        if (time <= 0 || time >= _keys[^1].Time)
            return time <= 0 ? (_keys[0].Pose, _keys[0].Pose, 0) : (_keys[^1].Pose, _keys[^1].Pose, 0);
        var start = _keys.FindLast(key => key.Time <= time && !key.Marks.Contains("via"))?.Time ?? 0;
        var end = _keys.Find(key => key.Time > time && !key.Marks.Contains("via"))?.Time ?? _keys[^1].Time;
        var eased = float.Lerp(start, end, Ease(start, end, time));
        var next = Math.Max(1, _keys.FindIndex(key => key.Time >= MathF.Min(eased, end)));
        var (from, to) = (_keys[next - 1], _keys[next]);
        return (from.Pose, to.Pose, (eased - from.Time) / (to.Time - from.Time));
    }

    private sealed record Key(float Time, Posture Pose, string[] Marks);

    /// <summary>A sine on a joint's angles or the root's place: x, y, z, then how often it swings in the clip and how late, in swings.</summary>
    private sealed record Wave(int Joint, float[] Numbers)
    {
        public void AddTo(Posture posture, float time)
        {
            var swing = new Vector3(Numbers) * float.SinPi(2 * (time * (Numbers.Length > 3 ? Numbers[3] : 1) - Numbers.ElementAtOrDefault(4)));
            if (Joint < 0)
                posture.Move += swing;
            else
                posture.Turns[Joint] *= Posture.Rotation(swing);
        }
    }
}
