/*
 * Checks that motion numbers named by constants and skill tables exist as clips of the figures
 * that may be told to play them, and that the typed gestures really play. Numbers are gathered in
 * two lists, one for people and one for creatures, and Missing holds each list against the figures
 * of the matching looks table. The gesture test goes through a whole client instead, from the
 * typed word to the motion and back to breathing.
 */
using System.Reflection;
using static Velquor.Core.GameDef;

namespace Velquor.Tests.Practice;

public sealed class NamedMotionTests
{
    // Skills of creatures are numbered from here up to the next ones.
    private const uint FirstOfCreatures = 300_000, AfterCreatures = 301_000;

    /// <summary>A number that a figure's list passes over plays its first clip: whoever greets so, only breathes.</summary>
    [Fact]
    public void Every_motion_that_the_code_or_a_skill_names_is_one()
    {
        using var client = new WholeClient().Start();
        var blows = new CQ7TableBase<__TABLE_UPC_SKILL_TYPE_1>();
        Assert.True(CQ7TableBaseImpl.LoadFromFile(blows, @"Data\Skill_Magic_1.tbl"));
        var skills = CGameBase.s_pTbl_Skill.Select(row => row.Value).Where(skill => skill.dw1stTableType != SkillKind.Transformation)
            .ToLookup(skill => skill.dwID is >= FirstOfCreatures and < AfterCreatures);
        // People answer for the constants without the creature prefix, for skills outside the
        // range above and for the blows; creatures for the rest. Transformation skills have been
        // left out before.
        int[] ofPeople = [.. NumbersInCode(ofCreatures: false), .. skills[false].SelectMany(MotionsOf), .. blows.SelectMany(row => row.Value.iAct)];
        int[] ofCreatures = [.. NumbersInCode(ofCreatures: true), .. skills[true].SelectMany(MotionsOf)];
        // One known member for each list, since an empty list would find nothing missing and pass.
        Assert.Contains(ANI_WAR_CRY3, ofPeople);
        Assert.Contains(ANI_NPC_GUARD, ofCreatures);

        string[] missing =
        [
            .. CGameBase.s_pTbl_UPC_Looks.SelectMany(looks => Missing(looks.Value, ofPeople)),
            .. CGameBase.s_pTbl_NPC_Looks.SelectMany(looks => Missing(looks.Value, ofCreatures)),
        ];
        Assert.Empty(missing);
    }

    [Fact]
    public void Each_gesture_shows()
    {
        const float toItsHeight = .9f;
        using var client = new WholeClient().Start();
        client.EnterWorld();
        (string Word, short Motion)[] gestures =
        [
            ("hello", ANI_GREETING0), ("bow", ANI_GREETING1), ("wave", ANI_GREETING2), ("taunt", ANI_WAR_CRY1), ("laugh", ANI_WAR_CRY2), ("roar", ANI_WAR_CRY3),
        ];
        foreach (var (word, motion) in gestures)
        {
            client.Say("/" + word);
            client.Until(() => CGameBase.s_pPlayer!.m_Chr.m_FrmCtrl.iAni == motion);
            client.Wait(toItsHeight);
            client.Picture("gestures/" + word);
            // Waiting for the breathing clip keeps the next word from falling into the gesture
            // still under way.
            client.Until(() => CGameBase.s_pPlayer!.m_Chr.m_FrmCtrl.iAni == ANI_BREATH);
        }
    }

    /// <summary>
    /// Yields a line for each number without a clip of its own. A clip that starts at the same
    /// frame as the breathing one counts as missing too, as it would show nothing but breathing.
    /// Numbers up to ANI_BREATH are skipped and repeated ones are looked up once.
    /// </summary>
    private static IEnumerable<string> Missing(__TABLE_PLAYER_LOOKS looks, int[] named)
    {
        using var model = Figures.Of(looks);
        var clips = model.AniCtrl()!;
        foreach (var number in named.Where(number => number > ANI_BREATH).Distinct().Order())
        {
            if (clips.DataGet(number) is not { } clip || clip.fFrmStart == clips.DataGet(ANI_BREATH)!.fFrmStart)
                yield return $"{looks.szName}: {number}";
        }
    }

    private static IEnumerable<int> MotionsOf(__TABLE_UPC_SKILL skill) => [skill.iSelfAnimID1, skill.iSelfAnimID2];

    /// <summary>
    /// Reads the ANI_ constants of the client's assembly by reflection, so a new one is covered
    /// without a change here. Only literals qualify, because GetRawConstantValue works on nothing
    /// else; Convert accepts them whatever their integer type.
    /// </summary>
    private static IEnumerable<int> NumbersInCode(bool ofCreatures)
    {
        const BindingFlags all = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        return typeof(CPlayerBase).Assembly.GetTypes().SelectMany(type => type.GetFields(all))
            .Where(field => field.IsLiteral && field.Name.StartsWith("ANI_", StringComparison.Ordinal)
                && field.Name.StartsWith("ANI_NPC_", StringComparison.Ordinal) == ofCreatures)
            .Select(field => Convert.ToInt32(field.GetRawConstantValue()!, null));
    }
}
