/*
 * Spends stat and skill points on a phone and compares the client's numbers with the server's.
 * Open brings up a window, a tap on a stat or tree opens the panel with one point already counted,
 * and Collect adds more by tapping. Until btn_onayla is tapped the points are only collected in
 * the panel, where Caption and Left read them; after that Settle lets the server answer before
 * Own, Tree and the hero's character are compared.
 */
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>Points of stats and skills, spent with a finger.</summary>
public sealed class PhonePointTests
{
    [Fact]
    public void Stat_points_are_collected_taken_back_and_sent_together()
    {
        using var pupil = new Pupil(level: 3, setup: ClientSetup.Phone);
        var client = pupil.Client;
        var (free, strength, stamina, magic) = (Own.iBonusPointRemain, Own.iStrength, Own.iStamina, Own.iMagicAttak);
        Open(pupil, "btn_05");
        client.Tap("Btn_Stamina"); // counts already
        client.Wait(0.5f);
        Collect(pupil, ("btn_hp", 1), ("btn_int", 1));
        pupil.Picture("phone/stats-collected");
        // Two points, one from the tap that opened the panel and one from btn_hp. A changed value
        // is coloured, an unchanged one is plain, as the next check shows.
        Assert.Equal($"HP (<color=#4CE64C>{stamina + 2}</color>)", Caption("btn_hp"));
        Collect(pupil, ("btn_geri_al", 1));
        Assert.Equal((free, $"HP ({stamina})"), (Left(), Caption("btn_hp")));

        // A held row goes on.
        client.Point(client.Find("btn_dex"));
        client.Press();
        client.Wait(0.6f);
        client.Release();
        // A single tap would take one point, so at least two prove that holding repeats; it must
        // not take more than there are.
        Assert.InRange(free - Left(), 2, free);
        Collect(pupil, ("btn_geri_al", 1));

        // All there are, and one more.
        Collect(pupil, ("btn_hp", 2), ("btn_mp", 1), ("btn_str", free - 2));
        // The taps add up to free + 1, and the last one finds nothing left. With 12 free, 2 go to
        // HP, 1 to MP and 9 of the 10 taps to STR.
        Assert.Equal(0, Left());
        var sent = client.SentBy(() => client.Tap("btn_onayla")).Split(' ').Where(bytes => bytes.StartsWith("28", StringComparison.Ordinal));
        // One packet goes out for each point: 28, then the number of the stat. They come in the
        // order of the stats, not of the taps, and free - 3, 2 and 1 add up to free.
        Assert.Equal([.. Enumerable.Repeat("2801", free - 3), "2802", "2802", "2805"], sent);
        Assert.False(client.Shows("btn_onayla"));

        // Now for good: exactly as many as there are.
        client.Tap("mobil_stat_dokun_0");
        client.Wait(0.5f);
        // The tap on the row has counted one point for STR already, so free - 4 more make the free
        // - 3 expected below.
        Collect(pupil, ("btn_hp", 2), ("btn_mp", 1), ("btn_str", free - 4));
        client.Tap("btn_onayla");
        pupil.Settle();
        Assert.Equal((0, strength + free - 3, stamina + 2, magic + 1), (Own.iBonusPointRemain, Own.iStrength, Own.iStamina, Own.iMagicAttak));
        Assert.Equal(0, pupil.Hero.Character.StatPoints);
        pupil.Picture("phone/stats-spent");

        // None left: neither a stat nor its "+" opens anything.
        client.Tap("mobil_stat_dokun_0");
        client.Wait(0.5f);
        Assert.False(client.Shows("btn_onayla"));
    }

    [Fact]
    public void What_is_spent_elsewhere_is_missing_from_what_was_collected()
    {
        using var pupil = new Pupil(level: 2, setup: ClientSetup.Phone);
        var free = Own.iBonusPointRemain;
        Open(pupil, "btn_05");
        pupil.Client.Tap("Btn_Strength");
        pupil.Client.Wait(0.5f);
        Collect(pupil, ("btn_str", free - 2), ("btn_int", 1));
        // Spends one point past the panel, which had collected everything: free - 1 for STR and 1
        // for INT. One point too many is now collected, and INT has to give it up while STR keeps
        // its own.
        pupil.Send(Packets.WIZ_POINT_CHANGE, 3);
        pupil.Client.Wait(0.6f);
        Assert.Equal(($"STR (<color=#4CE64C>{Own.iStrength + free - 1}</color>)", $"INT ({Own.iIntelligence})"), (Caption("btn_str"), Caption("btn_int")));

        // The server has taken the rest away: it refuses, and nothing changes.
        var strength = Own.iStrength;
        pupil.Hero.Character.StatPoints = 0;
        pupil.Client.Tap("btn_onayla");
        pupil.Settle();
        // Client and server are both compared with the value from before, so neither may have
        // counted the refused points.
        Assert.Equal((strength, strength), (Own.iStrength, (int)pupil.Hero.Character.Strength));
    }

    [Fact]
    public void No_points_are_collected_that_a_stat_cannot_take()
    {
        using var pupil = new Pupil(level: 2, setup: ClientSetup.Phone);
        pupil.Hero.Character.Strength = byte.MaxValue - 1;
        // The strength of 254 was set on the server only; logging in again brings it to the
        // client.
        pupil.LogInAgain();
        var free = Own.iBonusPointRemain;
        Open(pupil, "btn_05");
        pupil.Client.Tap("Btn_Strength");
        pupil.Client.Wait(0.5f);
        Collect(pupil, ("btn_str", 1));
        // The opening tap makes 255, the highest value, so the further tap is refused and just one
        // point is gone.
        Assert.Equal((free - 1, "A stat cannot go above 255."), (Left(), LastLine));
    }

    [Fact]
    public void The_question_about_a_preset_goes_with_the_characters_window()
    {
        using var pupil = new Pupil(level: 3, setup: ClientSetup.Phone);
        var client = pupil.Client;
        Open(pupil, "btn_05");
        client.Tap("btn_preset");
        client.Wait(1);
        client.Tap("Btn_Revise");
        client.Wait(0.5f);
        Assert.Equal("Choose a preset first.", LastLine);
        client.Tap("Btn_slot_1");
        client.Tap("Btn_Revise");
        client.Wait(1);
        client.Tap("btn_save");
        client.Wait(1);
        Assert.True(client.Shows("text_msg"));
        // The window is open already, so the same button closes it here, and the question has to
        // go along.
        Open(pupil, "btn_05");
        pupil.Picture("phone/preset-left");
        Assert.Equal((false, false), (client.Shows("text_msg"), client.Shows("btn_save")));
    }

    [Theory]
    [InlineData(1920, 0, "EN", 1)]
    [InlineData(2400, 100, "TR", 1.3f)]
    [InlineData(2400, 100, "EN", 0.8f)]
    public void Skill_points_go_to_the_trees_of_the_class(int width, int left, string language, float textSize)
    {
        using var pupil = new Pupil(level: 20, setup: ClientSetup.Phone with { Size = (width, 1080), Language = language, CutOut = (left, 0) });
        var client = pupil.Client;
        UiYaziStandardi.CarpanAyarla(textSize);
        Open(pupil, "btn_04");
        pupil.Picture($"phone/skills-beginner-{language}-{textSize}");
        client.Tap("mobil_agac_dokun_string_4");
        Assert.Contains(language == "EN" ? "first job change" : "1. iş değişiminden", Q7Lang.Plain(LastLine));

        pupil.World.ClassMaster.Promote(pupil.Hero);
        pupil.Settle();
        client.Wait(0.5f);
        var free = Tree.m_iSkillInfo[0];
        client.Tap("btn_4");
        client.Wait(0.5f);
        Assert.False(client.Shows("btn_mp")); // only masters have the fourth tree
        // With the point of the opening tap, 19 more make 20, which is the pupil's level; the tap
        // after that must be refused.
        Collect(pupil, ("btn_str", 19), ("btn_str", 1));
        Assert.Contains(language == "EN" ? "above your level" : "seviyeni geçemez", Q7Lang.Plain(LastLine));
        // Puts the rest into the second tree; the tap on the third finds no point left.
        Collect(pupil, ("btn_hp", free - 20), ("btn_dex", 1));
        Assert.Equal(0, Left());
        pupil.Picture($"phone/skills-collected-{language}-{textSize}");
        client.Tap("btn_onayla");
        pupil.Settle();
        // Entry 0 holds the free points, and entries 5 and 6 are the two trees that were filled.
        Assert.Equal([0, 0, 0, 0, 0, 20, free - 20, 0, 0], Tree.m_iSkillInfo);
        Assert.Equal(Tree.m_iSkillInfo.Select(points => (byte)points), pupil.Hero.Character.Skills);
        client.Wait(0.5f);
        Assert.False(client.Shows("btn_4"));

        client.Tap("btn_blade0");
        client.Wait(0.5f);
        client.Tap("mobil_satir_dokun_1");
        client.Wait(0.5f);
        pupil.Picture($"phone/skills-{language}-{textSize}");
        var second = Tree.m_pMySkillTree[1, 0, 1]!.pSkill!;
        Assert.Equal(second.szDesc.Replace('|', ' '), COffline2622Window.Str(Tree, "txt_secili_aciklama")!.m_szString);
        Assert.StartsWith($"{second.iNeedLevel} {(language == "EN" ? "points" : "puan")} · ", Written("txt_alt_1"), StringComparison.Ordinal);

        // The open window follows the language.
        Gallery.Speak(client, language == "EN" ? "TR" : "EN");
        client.Wait(1);
        Assert.Equal(language == "EN" ? "Puan Saldırı" : "Points Attack", $"{Written("span 'Yetenek Puanı'")} {Written("btn_blade0")}");

        string Written(string name) => client.Shown(name).Down<GuiText>()!.Text;
    }

    private static void Open(Pupil pupil, string button)
    {
        pupil.Client.Wait(1);
        pupil.Client.Tap(button);
        pupil.Client.Wait(1);
    }

    /// <summary>
    /// Taps one after another in the given order, since it matters which tap comes when the points
    /// run out. A count of zero or less taps nothing.
    /// </summary>
    private static void Collect(Pupil pupil, params (string Button, int Times)[] taps)
    {
        foreach (var (button, times) in taps)
        {
            for (var i = 0; i < times; i++)
                pupil.Client.Tap(button);
        }
    }

    /// <summary>
    /// Found by its type among the open windows; First throws if the panel is not there, so it must
    /// have been opened before Caption or Left is used.
    /// </summary>
    private static CQ7UIBase Panel => CGameProcedure.s_pUIMgr!.m_Children.First(window => window is CUIMobilStat25);

    /// <summary>
    /// Gives the raw text with its colour marks, which is how the tests tell a collected point from
    /// none.
    /// </summary>
    private static string Caption(string button) => COfflineUI.Find(Panel, button)!.m_Children.OfType<CQ7UIString>().First().m_szString;

    private static int Left() => int.Parse(COffline2622Window.Str(Panel, "txt_kalan_puan")!.m_szString, System.Globalization.CultureInfo.InvariantCulture);
}
