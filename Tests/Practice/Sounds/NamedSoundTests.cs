namespace Velquor.Tests.Practice;

public sealed class NamedSoundTests
{
    [Fact]
    public void Every_sound_that_a_table_or_a_voice_needs_is_made()
    {
        using var client = new WholeClient().Start();
        var made = new SoundBuilder(Path.Combine(ContentSources.Folder, "sounds")).Sounds.Select(sound => sound.File).ToHashSet();
        var files = new TableBuilder(Path.Combine(ContentSources.Folder, "tables")).Sounds().ToDictionary(row => (long)row.dwID, row => row.szFN);
        long[] named =
        [
            .. CGameBase.s_pTbl_UPC_Looks.Concat(CGameBase.s_pTbl_NPC_Looks).SelectMany(row => SoundsOf(row.Value)),
            .. CGameBase.s_pTbl_Items_Basic.SelectMany(row => new long[] { row.Value.dwSoundID0, row.Value.dwSoundID1 }),
            .. CGameBase.s_pTbl_FXSource.Select(row => row.Value.dwSoundID),
        ];

        Assert.Contains(named, number => number > 0);
        Assert.All(named.Where(number => number > 0), number => Assert.Contains(number, files));
        Assert.All(files.Values, file => Assert.Contains(AudioCatalog.NormalizeFile(file), made));
        Assert.All(Calls(), call => Assert.Contains(AudioCatalog.NormalizeFile(call), made));
    }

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

    private static long[] SoundsOf(__TABLE_PLAYER_LOOKS looks) =>
    [
        looks.iSndID_Move, looks.iSndID_Attack0, looks.iSndID_Attack1, looks.iSndID_Struck0, looks.iSndID_Struck1,
        looks.iSndID_Dead0, looks.iSndID_Dead1, looks.iSndID_Breathe0, looks.iSndID_Breathe1,
    ];
}
