namespace Velquor.Tests.Practice;

public sealed class SelectionRoadTests
{
    private static readonly DateTime s_afternoon = new(2026, 6, 1, 15, 20, 0);

    [Theory]
    [InlineData("EN", false)]
    [InlineData("TR", false)]
    [InlineData("EN", true)]
    public void A_player_creates_a_character_deletes_another_and_enters(string language, bool touch)
    {
        var setup = new ClientSetup { Language = language };
        using var client = Start(touch ? setup with { Touch = true, Set = UiSet.Mobil, Size = (1600, 720) } : setup);
        var folder = $"selection/{(touch ? "touch" : language)}";
        var selection = client.ReachCharacterSelect("Tilda");
        client.Picture($"{folder}-1-first");

        var window = client.OpenCreation();
        client.Picture($"{folder}-2-empty");
        client.Click("btn_race_el_rf");
        client.Click("btn_class_mage");
        for (var clicks = 0; clicks < 6; clicks++)
            client.Click("btn_face_right");
        client.Click("btn_hair_right");
        client.Click("btn_hair_color");
        var palette = window.m_pPaletteImg2622!;
        client.Click(palette.m_rcRegion.left + palette.GetWidth() * 9 / 16, palette.m_rcRegion.top + palette.GetHeight() * 5 / 16);
        var red = CUICharacterCreate.s_dwOffline2622HairColor;
        Assert.True((byte)red > 2 * (byte)(red >> 8), $"{red:X6} is not the red that was picked");
        client.Picture($"{folder}-3-palette");
        client.CreateCharacter("Ayşe", "el_rf", "mage");

        client.UntilCharactersStand();
        var made = selection.m_InfoChrs[1];
        Assert.Equal(("Ayşe", 13, 203, 4, (int)(red << 8 | 1)), (Q7Lang.Plain(made.szID), made.eRace, made.eClass, made.iFace, made.iHair));
        Assert.Equal(1, selection.OfflineSlotIndex());
        client.Wait(1);
        client.Picture($"{folder}-4-made");

        client.Click("btn_delete");
        client.Click("grp_info_0");
        client.Click("grp_info_2"); // an empty one leaves the choice
        client.Picture($"{folder}-5-list");
        Confirm(client);
        foreach (var digit in SealCodeTexts.DefaultCode)
            client.Click($"btn_{Array.IndexOf(COffline2622CharDelete.s_pCode!.m_Digits, digit - '0')}");
        client.Picture($"{folder}-6-code");
        client.Click("btn_ok");
        client.Until(() => selection.m_pChrs[0] == null);
        Assert.NotNull(selection.m_pChrs[1]);

        client.Click("btn_start");
        client.Until(() => selection.m_fFadeOut > 30);
        client.Picture($"{folder}-7-leaving");
        client.Until(() => CGameProcedure.s_pProcActive is CGameProcMain);
        Assert.Equal("Ayşe", Q7Lang.Plain(CGameBase.s_pPlayer!.IDString()));
    }

    private static WholeClient Start(ClientSetup? setup = null)
    {
        var client = new WholeClient(setup ?? new ClientSetup()).Start();
        CGameProcCharacterSelect.HostLocalTime = () => s_afternoon;
        return client;
    }

    // From the list to the keypad.
    private static void Confirm(WholeClient client)
    {
        client.Click(COffline2622CharDelete.s_pList!.Find("btn_delete")!);
        client.Wait(COffline2622CharDelete.CONFIRM_WAIT - 1);
        client.Click("btn_yes");
        Assert.True(COffline2622CharDelete.s_pConfirm!.m_bVisible);
        client.Wait(1);
        client.Click("btn_yes");
    }
}
