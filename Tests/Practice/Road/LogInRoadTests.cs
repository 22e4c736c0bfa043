namespace Velquor.Tests.Practice;

public sealed class LogInRoadTests
{
    [Theory]
    [InlineData(UiSet.PC, "btn_eng", "en")]
    [InlineData(UiSet.PC, "btn_tur", "tr")]
    [InlineData(UiSet.Mobil, "btn_eng", "en")]
    [InlineData(UiSet.Mobil, "btn_tur", "tr")]
    public void A_new_player_gets_from_the_first_picture_to_the_chosen_nation(UiSet set, string language, string code)
    {
        using var client = new RoadClient($"{set}-{code}".ToLowerInvariant(), set).Start();
        client.Wait(1.5f);
        client.Keep("1-maker");
        client.Wait(3.5f);
        client.Keep("2-presents");
        client.Wait(4.5f);
        client.Keep("3-title");
        client.Strike(DInput.DIK_SPACE);
        client.Click(language);
        client.Keep("4-language");
        client.Click("btn_ok");
        client.Until(() => RoadClient.Window.m_bVisible);
        Assert.Contains("LanguageChosen=1", client.Options);
        client.Keep("5-log-in");

        client.LogIn("Merel", "reed-42");
        client.Until(() => RoadClient.Window.GetChildByID("Group_Notice_1")!.m_bVisible);
        client.Keep("6-news");
        client.Strike(DInput.DIK_RETURN);
        Assert.True(RoadClient.Window.CanChooseServer);
        client.Keep("7-servers");
        Assert.Contains("ID=Merel", client.Options);

        client.Click("Btn_Connect");
        client.Until(() => CGameProcedure.s_pProcNationSelect!.m_pUINationSelectDlg != null);
        client.Keep("8-nation");
        client.Click("btn_vant_selection");
        if (set == UiSet.Mobil)
        {
            client.Keep("8-nation-confirm");
            client.Click("Btn_Yes");
        }
        client.Until(() => CGameProcedure.s_pProcActive == CGameProcedure.s_pProcCharacterSelect);
        Assert.Equal(GameDef.NATION_VANTIEL, CGameBase.s_pPlayer!.m_InfoBase.eNation);
        client.Keep("9-next");
    }
}
