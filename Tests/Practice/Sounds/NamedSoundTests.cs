/*
 * Checks the sounds by number and by name, without listening. The first test gathers every number
 * that looks, items, effects and constants in the code refer to, follows them through the sound
 * table to files, and compares these and the announcers' files with what the builder makes. The
 * second looks at the animations: a figure with a sound also needs a moment in the clip at which
 * it is played. Both start a client for the static tables that they read.
 */
using System.Reflection;
using static Velquor.Core.GameDef;
using static Velquor.Core.UIInventoryDef;

namespace Velquor.Tests.Practice;

public sealed class NamedSoundTests
{
    [Fact]
    public void Every_sound_that_a_table_the_code_or_a_voice_needs_is_made()
    {
        using var client = new WholeClient().Start();
        var made = new SoundBuilder(Path.Combine(ContentSources.Folder, "sounds")).Sounds.Select(sound => sound.File).ToHashSet();
        var files = new TableBuilder(Path.Combine(ContentSources.Folder, "tables")).Sounds().ToDictionary(row => (long)row.dwID, row => row.szFN);
        // The same number may come from several sources and is then checked more than once, which
        // does no harm.
        long[] named =
        [
            .. CGameBase.s_pTbl_UPC_Looks.Concat(CGameBase.s_pTbl_NPC_Looks).SelectMany(row => SoundsOf(row.Value)),
            .. CGameBase.s_pTbl_Items_Basic.SelectMany(row => new long[] { row.Value.dwSoundID0, row.Value.dwSoundID1 }),
            .. CGameBase.s_pTbl_FXSource.Select(row => row.Value.dwSoundID),
            .. NumbersInCode(),
        ];

        // With empty tables the checks below would pass without looking at anything.
        Assert.Contains(named, number => number > 0);
        // Numbers of 0 or less are left out here, as a row may have no sound. Any other needs a
        // row in the sound table.
        Assert.All(named.Where(number => number > 0), number => Assert.Contains(number, files));
        // Names are normalized first, so that they take the form in which the builder lists its
        // files.
        Assert.All(files.Values, file => Assert.Contains(AudioCatalog.NormalizeFile(file), made));
        Assert.All(Calls(), call => Assert.Contains(AudioCatalog.NormalizeFile(call), made));
    }

    [Fact]
    public void Whoever_has_a_sound_has_a_moment_for_it()
    {
        using var client = new WholeClient().Start();
        foreach (var (_, looks) in CGameBase.s_pTbl_UPC_Looks)
            Check(looks, [ANI_DEAD_NEATLY, ANI_DEAD_KNOCKDOWN, ANI_DEAD_ROLL], [ANI_SWORD_BREATH_A + 1, ANI_NAKED_BREATH_A + 1], [ANI_BREATH]);
        // Creatures number their clips differently from players, hence other lists for the same
        // three occasions.
        foreach (var (_, looks) in CGameBase.s_pTbl_NPC_Looks)
            Check(looks, [ANI_NPC_DEAD0, ANI_NPC_DEAD1], [ANI_NPC_ATTACK0, ANI_NPC_ATTACK1], [ANI_NPC_TALK0, ANI_NPC_TALK1, ANI_NPC_TALK2]);
        // An item counts as a weapon if it does damage and is attached no further than the last of
        // the hand positions.
        Assert.All(CGameBase.s_pTbl_Items_Basic.Select(row => row.Value).Where(item => item.siDamage > 0 && item.byAttachPoint <= ITEM_ATTACH_POS_TWOHAND_LEFT),
            weapon => Assert.True(weapon.dwSoundID0 > 0, weapon.szName));

        // The three lists are numbers of clips in the model. The model is loaded for each row and
        // disposed before the next.
        static void Check(__TABLE_PLAYER_LOOKS looks, int[] deaths, int[] attacks, int[] rests)
        {
            using var model = Figures.Of(looks);
            // These five are demanded of everybody; the second attack, the second blow suffered
            // and the breathing may be missing.
            Assert.All([looks.iSndID_Move, looks.iSndID_Attack0, looks.iSndID_Struck0, looks.iSndID_Dead0, looks.iSndID_Dead1],
                sound => Assert.True(sound > 0, looks.szName));
            // Clips of rest need a moment only if the figure has a sound of breathing.
            int[] clips = [ANI_WALK, ANI_RUN, ANI_WALK_BACKWARD, .. deaths, .. attacks, .. looks.iSndID_Breathe0 > 0 ? rests : []];
            // The moment lies after the start and at the latest on the end: in a clip from 10 to
            // 30, 11 and 30 will do, 10 and 31 will not.
            foreach (var clip in clips.Select(entry => model.AniCtrl()!.DataGet(entry)!))
                Assert.True(clip.fFrmSound0 > clip.fFrmStart && clip.fFrmSound0 <= clip.fFrmEnd, $"{looks.szName} makes no sound in \"{clip.szName}\"");
        }
    }

    // The constants that are named after a sound or music. Those of the options are steps and distances.
    private static IEnumerable<long> NumbersInCode()
    {
        // DeclaredOnly keeps an inherited constant from being listed again for each derived type.
        const BindingFlags all = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // Finds whole-number constants by how their names begin or end, so a new one is checked
        // without being entered here, provided its name follows the pattern.
        var numbers = typeof(CPlayerBase).Assembly.GetTypes().Where(type => type != typeof(CUIOption) && type != typeof(COptionDlg))
            .SelectMany(type => type.GetFields(all)).Where(field => field.IsLiteral && field.FieldType == typeof(int) && IsSound(field.Name))
            .Select(field => (long)(int)field.GetRawConstantValue()!).ToList();
        // A known constant has to be among them; if the search found nothing, the test would pass
        // without checking the code.
        Assert.Contains(100, numbers);
        return numbers;

        static bool IsSound(string name) => name.StartsWith("Sound", StringComparison.Ordinal)
            || name.EndsWith("Sound", StringComparison.Ordinal) || name.EndsWith("Music", StringComparison.Ordinal);
    }

    /// <summary>
    /// Learns the files by having them spoken: the handler notes each name while the loops preview
    /// every kill and assist in every voice and then every system voice. A set is enough, as the
    /// same file may serve twice.
    /// </summary>
    private static HashSet<string> Calls()
    {
        HashSet<string> calls = [];
        COffline2622Narration.Speaking += (file, _) => calls.Add(file);
        for (var voice = 0; voice < COffline2622Narration.VOICES.Length; voice++)
        {
            for (var step = 0; step < COffline2622Narration.Kill.Length; step++)
                COffline2622Narration.PreviewKill(step, voice);
            for (var step = 0; step < COffline2622Narration.Assist.Length; step++)
                COffline2622Narration.PreviewAssist(step, voice);
        }
        for (var set = 0; set < COffline2622Narration.SYSTEM_VOICES.Length; set++)
            COffline2622Narration.PreviewSystem(set);
        return calls;
    }

    /// <summary>
    /// Takes the row as it is, with 0 where a sound is missing; the caller sorts those out.
    /// </summary>
    private static long[] SoundsOf(__TABLE_PLAYER_LOOKS looks) =>
    [
        looks.iSndID_Move, looks.iSndID_Attack0, looks.iSndID_Attack1, looks.iSndID_Struck0, looks.iSndID_Struck1,
        looks.iSndID_Dead0, looks.iSndID_Dead1, looks.iSndID_Breathe0, looks.iSndID_Breathe1,
    ];
}
