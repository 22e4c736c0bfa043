using System.Globalization;

namespace Velquor.View;

/// <summary>The animations of a character model as clips of the engine, with the frames that the game's rules of timing need.</summary>
public sealed class AnimSet : Record
{
    /// <summary>Frames a second in which all frame numbers count, however fast an animation plays.</summary>
    public const float FrameUnit = 30;

    /// <summary>The names of the first animations of every character.</summary>
    public static readonly string[] NpcStateNames =
    [
        "Breath", "Walk", "Run", "WalkBackward", "Attack0", "Attack1", "Struck0", "Struck1", "Struck2", "Guard",
        "Dead0", "Dead1", "Talk0", "Talk1", "Talk2", "Talk3", "SpellMagic0", "SpellMagic1",
    ];

    public string? modelKey;

    /// <summary>The file of the joints that the set was made from.</summary>
    public string? sourceJoint;

    /// <summary>The file of the animations that the set was made from.</summary>
    public string? sourceAnim;

    /// <summary>One clip with the animations that have none of their own.</summary>
    public Clip? timeline;

    /// <summary>The animations, by the game's numbers.</summary>
    public List<State?> states = [];

    public List<string> jointNames = [];

    /// <summary>The parent of each joint.</summary>
    public List<int> jointParents = [];

    public int Count => states.Count;

    /// <summary>Whether an animation strikes somebody.</summary>
    public static bool IsAttackState(int index) => index is 4 or 5 or 16 or 17;

    public static string StateName(int index, string? sourceName) => (uint)index < (uint)NpcStateNames.Length
        ? NpcStateNames[index]
        : string.Create(CultureInfo.InvariantCulture, $"Anim{index}{(string.IsNullOrEmpty(sourceName) ? "" : "_" + sourceName)}");

    /// <summary>The clip that shows a frame of an animation, and the second in it; false when there is none.</summary>
    public bool TryResolve(int state, float frame, out Clip? clip, out float time)
    {
        (clip, time) = (null, 0);
        if ((uint)state >= (uint)Count || states[state] is not { } found)
            return false;
        clip = found.clip ?? timeline;
        time = (found.clip == null ? frame : frame - found.frameStart) / FrameUnit;
        return clip != null;
    }

    /// <summary>Fills a record of the game's animation control.</summary>
    public void ToAnimData(int index, __AnimData d)
    {
        var state = states[index]!;
        d.szName = state.sourceName ?? state.name ?? "";
        d.fFrmStart = state.frameStart;
        d.fFrmEnd = state.frameEnd;
        d.fFrmPerSec = state.framesPerSec;
        (d.fFrmPlugTraceStart, d.fFrmPlugTraceEnd) = (state.traceStart, state.traceEnd);
        (d.fFrmSound0, d.fFrmSound1) = (state.sound0, state.sound1);
        (d.fTimeBlend, d.iBlendFlags) = (state.timeBlend, state.blendFlags);
        (d.fFrmStrike0, d.fFrmStrike1) = (state.strike0, state.strike1);
    }

    /// <summary>Adds what is wrong with the set, and gives how much that is.</summary>
    public int Validate(List<string> problems)
    {
        var before = problems.Count;
        if (timeline == null && states.Find(state => state is { clip: null }) is { } without)
            problems.Add($"{Name}: zaman çizgisi yok, {without.name} klipsiz");
        for (var i = 0; i < Count; i++)
        {
            if (states[i] is not { } state)
            {
                problems.Add(string.Create(CultureInfo.InvariantCulture, $"{Name}: durum {i} boş"));
                continue;
            }
            if (state.framesPerSec == 0)
                problems.Add($"{Name}: {state.name} hız 0");
            if (state.frameStart > state.frameEnd)
                problems.Add($"{Name}: {state.name} kare sonu < başı");
            if (IsAttackState(i) && state.strike0 <= 0 && state.frameStart < state.frameEnd)
                problems.Add($"{Name}: {state.name} saldırı vuruş karesi yok");
        }
        return problems.Count - before;
    }

    /// <summary>One animation. Positions are frames.</summary>
    [Stored]
    public sealed class State
    {
        public string? name;

        /// <summary>The name in the file of the animations.</summary>
        public string? sourceName;

        /// <summary>Its own clip, which begins with its first frame; null when it lies on the timeline.</summary>
        public Clip? clip;

        public float frameStart;
        public float frameEnd;
        public float framesPerSec = 30;
        public bool loop = true;

        /// <summary>Seconds in which the animation before it fades into this one.</summary>
        public float timeBlend = 0.25f;

        public int blendFlags;

        public float strike0;
        public float strike1;
        public float sound0;
        public float sound1;

        /// <summary>Where the weapon begins to leave a trace.</summary>
        public float traceStart;
        public float traceEnd;
    }
}
