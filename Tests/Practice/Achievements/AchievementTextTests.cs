/*
 * Checks that the texts of achievements, titles and items follow the language, also when it
 * changes while players already wear titles. The client starts in Turkish, then switches to
 * English without loading the tables again.
 */
namespace Velquor.Tests.Practice;

public sealed class AchievementTextTests
{
    [Fact]
    public void Turkish_texts_replace_those_of_the_table_and_follow_the_language()
    {
        using var client = new WholeClient(new ClientSetup { Language = "TR" }).Start();
        client.EnterWorld();
        CUIAchieve25.LoadTables();
        // Loading a second time must leave the texts as they are.
        CUIAchieve25.LoadTables();
        Assert.Equal(("Adım Adım", "1 düşman oyuncu öldür", "Acemi Asker"), Texts(1));
        Assert.Equal(("Yengeç Sofrası", "5 Kıyı Yengeci öldür", "Yengeç Avcısı"), Texts(620));
        Assert.Equal("Güç +2, Zekâ -1", Q7Lang.Plain(CUIAchieve25.TitleEffects25(211)));
        // Unknown ids give empty texts and title 0, not an exception.
        Assert.Equal(("", "", 0), (CUIAchieve25.TitleName(0), CUIAchieve25.TitleEffects25(999), CUIAchieve25.TitleOf(999)));
        Assert.Equal(("Isırgan Çorbası", "5005"), (CUIAchieve25.ItemName25(BagPlay.Broth + 1), CUIAchieve25.ItemName25(5005)));

        // Put together by hand, since no second player is connected.
        var other = new CPlayerOther();
        other.IDSet(999, "Joris", 0);
        other.Init(BagPlay.Me.Race(), 3, 1, new uint[8], new int[8], null);
        other.PositionSet(other.m_vPosFromServer = BagPlay.Me.Position(), true);
        CGameBase.s_pOPMgr!.UPCAdd(other);
        foreach (var player in (CPlayerBase[])[BagPlay.Me, other])
            player.TagSet83(1);
        client.Step(2);
        Q7Lang.SetLanguage(0);
        // The names over the heads are renewed while frames run, not within SetLanguage.
        client.Step(2);
        Assert.Equal(("Step by Step", "Defeat 1 enemy player", "Rookie Soldier"), Texts(1));
        Assert.Equal("[Rookie Soldier] Tilda", Q7Lang.Plain(BagPlay.Me.m_pIDFont!.m_szText25));
        Assert.Equal("[Rookie Soldier] Joris", Q7Lang.Plain(other.m_pIDFont!.m_szText25));
    }

    /// <summary>
    /// Goes from the achievement to its title and on to that title's name, as 620 leads to 210.
    /// </summary>
    private static (string, string, string) Texts(int id) => (Q7Lang.Plain(CUIAchieve25.s_Main[id].szName), Q7Lang.Plain(CUIAchieve25.s_Main[id].szDesc),
        Q7Lang.Plain(CUIAchieve25.TitleName(CUIAchieve25.TitleOf(id))));
}
