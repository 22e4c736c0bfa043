/*
 * Drives the premium window of the phone client by touch, once in English and once in Turkish. Two
 * premiums and one effect are set up first; then the test changes the premium in use, and at last
 * checks that an effect is ended only by a tap that was meant for it.
 */
namespace Velquor.Tests.Practice;

public sealed class PhonePremiumTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void Terms_change_and_effects_end_by_finger(string language)
    {
        using var play = new BagPlay(ClientSetup.Phone with { IsLively = true, Language = language });
        var client = play.Client;
        client.Say("+premium 7 700");
        client.Say("+premium 10 30");
        // Both terms must have arrived, or the search below for one that is not in use could find
        // none and give -1.
        client.Until(() => play.Main.m_Premiums25.Count >= 2);
        var skill = CGameBase.s_pTbl_Skill.First(row => play.Main.m_pMagicSkillMng.IsPositiveMagic(row.Key) && row.Value.Is(SkillKind.Buff)).Value;
        play.Main.m_pUIStateBarAndMiniMap.AddMagic(skill, 3700);
        client.Tap("btn_menu");
        client.Wait(0.3f);
        client.Tap("btn_m_premium");
        client.Wait(1);
        client.Picture($"premium/phone-{language}");
        // 3700 seconds are 61 minutes and 40 seconds. A little over a second has passed since, and
        // the rest is rounded up to 62 minutes.
        Assert.Equal(language == "EN" ? "1 h 2 min" : "1 sa 2 dk", Text("txt_buff_sure"));

        var (before, buttons) = (play.Main.m_byPremiumInUse25, play.Main.m_Premiums25);
        var other = buttons.FindIndex(term => term.Type != before);
        // The buttons stand in the order of the list of premiums, so the index found there also
        // picks the name here.
        client.Tap(((string[])["btn_mod_pk", "btn_mod_farm", "btn_mod_exp"])[other]);
        client.Until(() => play.Main.m_byPremiumInUse25 == buttons[other].Type);
        client.Wait(1.1f);
        Assert.Equal(CGameProcMain.PremiumName25(buttons[other].Type) + " Premium", Text("txt_premium_tur"));

        // When one ends the next moves up, where a finger may be on its way.
        var next = CGameBase.s_pTbl_Skill.First(row => row.Value != skill && play.Main.m_pMagicSkillMng.IsPositiveMagic(row.Key) && row.Value.Is(SkillKind.Buff)).Value;
        play.Main.m_pUIStateBarAndMiniMap.AddMagic(next, 3700);
        client.Wait(1.1f);
        // The rows share one id, so the topmost visible one is found by its smallest top edge.
        var first = CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIMobilPremium25>().Single().m_Children
            .Where(row => row.m_bVisible && row.m_szID == "buff_satir").MinBy(row => row.m_rcRegion.top)!;
        Assert.Equal(Q7Lang.Plain(skill.szName), first.TextOf("txt_buff_ad"));
        client.Point(first.Control("btn_buff_kaldir"));
        play.Main.m_pUIStateBarAndMiniMap.DelMagic(skill);
        client.Until(() => first.TextOf("txt_buff_ad") == Q7Lang.Plain(next.szName));
        // The finger was set down over the first effect's button, but the row now belongs to the
        // next one. A click at that moment must send nothing, while the later tap on the same
        // button must send the request.
        Assert.False(client.Sends(Packets.WIZ_MAGIC_PROCESS, () =>
        {
            client.ClickAtOnce();
            client.Step(2);
        }));
        Assert.True(client.Sends(Packets.WIZ_MAGIC_PROCESS, () =>
        {
            client.Tap("btn_buff_kaldir");
            client.Step(2);
        }));

        string Text(string node) => client.Shown(node).Down<GuiText>()!.Text;
    }
}
