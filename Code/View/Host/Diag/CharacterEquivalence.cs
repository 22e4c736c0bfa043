/*
 * Turns the animation state of each ticked character model into "anim" events of the recorder. The
 * recorder calls Start once its record is open, and Start hooks the tick of the models; Stop
 * unhooks it. Each tick compares the model with its track, which holds what was last recorded, and
 * passes differences and reached frames through Emit, which puts owner and model before them.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Velquor.View;

/// <summary>The characters' share of the <see cref="EquivalenceRecorder"/>: each change of animation, strike, sound and end.</summary>
public static class CharacterEquivalence
{
    private const string Nobody = "chr";
    private const int NoAnimation = -1, NotSeen = -2;

    /// <summary>
    /// The keys are held weakly, so a track neither keeps its model alive nor outlasts it.
    /// </summary>
    private static readonly ConditionalWeakTable<CQ7Chr, Track> s_Tracks = [];

    /// <summary>The records since the start.</summary>
    public static int Lines { get; private set; }

    public static void Start()
    {
        s_Tracks.Clear();
        Lines = 0;
        CQ7Chr.HostAnimTicked = OnTicked;
    }

    public static void Stop()
    {
        // Another handler set in the meantime stays.
        if (CQ7Chr.HostAnimTicked == OnTicked)
            CQ7Chr.HostAnimTicked = null;
    }

    private static void OnTicked(CQ7Chr chr)
    {
        if (!EquivalenceRecorder.Active)
            return;
        var track = s_Tracks.GetValue(chr, static _ => new Track());
        // An upper body animation hides that of the whole body. With body 3 and upper 12 the pair
        // is (3, 12) and a12 is recorded; when the upper one ends, (3, -1) differs and a3 is
        // recorded anew.
        var upper = chr.m_FrmCtrlUpper.pAniData != null;
        var playing = upper ? chr.m_FrmCtrlUpper : chr.m_FrmCtrl;
        // Forgetting the animation here makes the same one count as a change when it comes back.
        if (playing.pAniData is not { } data)
        {
            (track.ani, track.end) = (NoAnimation, false);
            return;
        }
        var now = (chr.m_FrmCtrl.iAni, upper ? playing.iAni : NoAnimation);
        if (now != (track.ani, track.upper))
        {
            ((track.ani, track.upper), track.end) = (now, false);
            Emit(chr, track, playing.iAni, "ANI", $"{F(data.fFrmStart)} {F(data.fFrmEnd)} {F(data.fFrmPerSec)}");
        }
        EmitAt(chr.NeedStrike0(), "S0", data.fFrmStrike0);
        EmitAt(chr.NeedStrike1(), "S1", data.fFrmStrike1);
        EmitAt(chr.NeedPlaySound0(), "A0", data.fFrmSound0);
        EmitAt(chr.NeedPlaySound1(), "A1", data.fFrmSound1);
        // The end state lasts over ticks, so only its first tick is recorded; a new animation
        // clears the flag.
        EmitAt(chr.IsAnimEnd() && !track.end, "END", data.fFrmEnd);
        track.end = chr.IsAnimEnd();

        void EmitAt(bool reached, string name, float frame)
        {
            if (reached)
                Emit(chr, track, playing.iAni, name, F(frame));
        }
    }

    // A model may play before its character is registered, so the owner is looked for until there is one.
    private static void Emit(CQ7Chr chr, Track track, int ani, string name, string payload)
    {
        // Once found, the owner stays, even if the model later moves to another list.
        if (track.owner == Nobody)
            track.owner = OwnerOf(chr);
        track.model ??= OmbraChrVisual.KeyOf(chr.m_szFileName);
        Lines++;
        EquivalenceRecorder.Rec("anim", string.Create(CultureInfo.InvariantCulture, $"{track.owner} {track.model} a{ani} {name} {payload}"));
    }

    private static string OwnerOf(CQ7Chr chr)
    {
        if (chr == CGameBase.s_pPlayer?.m_Chr)
            return "me";
        if (CGameBase.s_pOPMgr is not { } others)
            return Nobody;
        return Find(others.m_UPCs, "upc:") ?? Find(others.m_NPCs, "npc:") ?? Find(others.m_Corpses, "npc:") ?? Nobody;

        string? Find<T>(CIdHarita87<T> characters, string prefix) where T : CPlayerBase =>
            characters.Where(entry => entry.Value.m_Chr == chr).Select(entry => prefix + entry.Key).FirstOrDefault();
    }

    private static string F(float value) => value.ToString("0.###", CultureInfo.InvariantCulture);

    // What was last recorded of a model.
    private sealed class Track
    {
        public int ani = NotSeen, upper = NotSeen;
        public bool end;
        public string owner = Nobody;
        public string? model;
    }
}
