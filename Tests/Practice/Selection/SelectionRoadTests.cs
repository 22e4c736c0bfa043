/*
 * Plays the road from the log-in through selection, creation and deletion into the game, and back
 * again, against a practice server. Nearly all tests take a client from Start, reach the selection
 * through Join or a step of the client, and then wait with UntilCharactersStand before they look
 * at a slot, because lists and models arrive over several frames. TypeCode and Confirm share the
 * way from the delete button to the keypad. Messages have to be answered before the road goes on.
 */
namespace Velquor.Tests.Practice;

public sealed class SelectionRoadTests
{
    /// <summary>
    /// A fixed hour, so that the scene has the same light whatever the clock of the machine says.
    /// </summary>
    private static readonly DateTime s_afternoon = new(2026, 6, 1, 15, 20, 0);

    /// <summary>
    /// A crowd makes the client draw coarser models by raising the delta. It must be back at 0 in
    /// the creation, or the preview would be drawn as coarsely.
    /// </summary>
    [Fact]
    public void Whoever_has_played_in_a_crowd_creates_a_character_with_a_face()
    {
        using var client = Start(new ClientSetup());
        client.EnterWorld();
        CPlayerOtherMgr.s_iMinLODDelta25 = 3;
        client.Step(2);
        CGameProcedure.BeginReconnectToCharacterSelect25(0.5f);
        client.UntilCharactersStand();
        client.OpenCreation();
        client.Click("btn_race_el_rf");
        client.Click("btn_class_mage");
        client.Wait(1);
        client.Picture("selection/after-a-crowd");
        Assert.Equal(0, CQ7Chr.LODDelta());
    }

    [Theory]
    [InlineData("EN", false)]
    [InlineData("TR", false)]
    [InlineData("EN", true)]
    public void A_player_creates_a_character_deletes_another_and_enters(string language, bool touch)
    {
        // The touch round uses the other set of windows in a wide picture. The steps that differ
        // there are each behind a check of touch.
        var setup = new ClientSetup { Language = language };
        using var client = Start(touch ? setup with { Touch = true, Set = UiSet.Mobil, Size = (1600, 720) } : setup);
        var folder = $"selection/{(touch ? "touch" : language)}";
        var selection = client.ReachCharacterSelect("Tilda");
        client.Picture($"{folder}-1-first");

        var window = client.OpenCreation();
        client.Picture($"{folder}-2-empty");
        client.Click("btn_race_el_rf");
        client.Click("btn_class_mage");
        // More clicks than there are faces: counting from 0 it stops at 4, which the finished
        // character has below.
        for (var clicks = 0; clicks < 6; clicks++)
            client.Click("btn_face_right");
        client.Click("btn_hair_right");
        if (touch)
        {
            // On the phone the classes stand side by side.
            Assert.Equal(client.Find("btn_class_warrior").GetPos().y, client.Find("btn_class_rogue").GetPos().y);
            client.Click("btn_create");
            client.Answer("Type a name first.");
            // Pressing the button and answering the message must not have turned the character.
            Assert.Equal(0, CPlayerMySelf.s_fOfflineInvChrYawDeg);
            client.Drag(1000, 300, 1100, 300);
            Assert.InRange(CPlayerMySelf.s_fOfflineInvChrYawDeg, -30, -20); // a touch becomes a drag only after its first move
        }
        client.Click("btn_hair_color");
        // The description is kept, to show later that no click on the palette reached a race
        // behind it.
        var (palette, described) = (window.m_pPaletteImg2622!, window.m_pStr_Desc!.m_szString);
        client.Click(palette.m_rcRegion.left + palette.GetWidth() * 3 / 16, palette.m_rcRegion.top + palette.GetHeight() * 5 / 16); // on a phone a race lies behind it
        // The second pick replaces the first, and only its colour is checked.
        client.Click(palette.m_rcRegion.left + palette.GetWidth() * 9 / 16, palette.m_rcRegion.top + palette.GetHeight() * 5 / 16);
        var red = CUICharacterCreate.s_dwOffline2622HairColor;
        // The lowest byte is red and the next one green, so a red has to have more than twice as
        // much in the lowest.
        Assert.True((byte)red > 2 * (byte)(red >> 8), $"{red:X6} is not the red that was picked");
        client.Picture($"{folder}-3-palette");
        if (touch)
            Assert.Equal(client.Shown("text_looks_head").Get<GuiText>()!.Size, client.Shown("text_head").Get<GuiText>()!.Size, 1f);
        Assert.Equal(described, window.m_pStr_Desc.m_szString); // not the race that lies behind
        var hair = CGameBase.s_pPlayer!.m_ChrInv.Part(GameDef.PART_POS_HAIR_HELMET)!.m_Mtl;
        // The colour has to be in both, or the hair would change its tint in the shade.
        Assert.Equal(hair.Diffuse, hair.Ambient);
        if (touch)
            client.Click("btn_hair_color"); // the palette lies where the races are
        client.CreateCharacter("Ayşe ", "el_rf", "mage"); // screen keyboards put a blank behind a word

        client.UntilCharactersStand();
        var made = selection.m_InfoChrs[1];
        // The blank is gone from the name. The hair carries the picked colour above its lowest
        // byte, and in that byte the style, which is 1 after one click.
        Assert.Equal(("Ayşe", 13, 203, 4, (int)(red << 8 | 1)), (Q7Lang.Plain(made.szID), made.eRace, made.eClass, made.iFace, made.iHair));
        Assert.Equal(1, selection.OfflineSlotIndex());
        client.Wait(1);
        client.Picture($"{folder}-4-made");
        // One language gets the night at 23:20 and the other the afternoon, so the pictures show
        // both skies.
        selection.m_pOffline2720Sky!.SetGameTime(2026, 6, 1, language == "TR" ? 23 : 15, 20);

        client.Wait(1);
        client.Picture($"{folder}-4-later");
        client.Click("btn_delete");
        // Tilda in the first slot is to be deleted, while the new character is the one selected.
        client.Click("grp_info_0");
        client.Click("grp_info_2"); // an empty one leaves the choice
        client.Picture($"{folder}-5-list");
        Confirm(client);
        // The digits do not lie on the buttons in their order, so each button is looked up by the
        // digit it bears.
        foreach (var digit in SealCodeTexts.DefaultCode)
            client.Click($"btn_{Array.IndexOf(COffline2622CharDelete.s_pCode!.m_Digits, digit - '0')}");
        client.Picture($"{folder}-6-code");
        client.Click("btn_ok");
        client.Until(() => selection.m_pChrs[0] == null);
        // Only the chosen one may go; the new character keeps its slot and enters the game below.
        Assert.NotNull(selection.m_pChrs[1]);

        client.Click("btn_start");
        // Catches the picture in the middle of the fade, before the game takes over.
        client.Until(() => selection.m_fFadeOut > 30);
        client.Picture($"{folder}-7-leaving");
        client.Until(() => CGameProcedure.s_pProcActive is CGameProcMain);
        Assert.Equal("Ayşe", Q7Lang.Plain(CGameBase.s_pPlayer!.IDString()));
    }

    /// <summary>
    /// A kind names race and class as the buttons do, and then the numbers expected in the list. A
    /// mage of el_rf is missing, since the test above makes one.
    /// </summary>
    [Theory]
    [InlineData("dorvask", "ka_at warrior 1 101", "ka_tu rogue 2 102", "ka_tu priest 2 104", "ka_wt mage 3 103")]
    [InlineData("dorvask", "ka_pt mage 4 103", "ka_pt priest 4 104")]
    [InlineData("vant", "el_ba warrior 11 201", "el_rm rogue 12 202", "el_rm mage 12 203", "el_rm priest 12 204")]
    [InlineData("vant", "el_rf warrior 13 201", "el_rf rogue 13 202", "el_rf priest 13 204")]
    public void Every_race_and_class_is_made_and_stands_dressed_in_the_scene(string nation, params string[] kinds)
    {
        using var client = Start();
        var selection = Join(client, nation);
        foreach (var (slot, kind) in kinds.Select(kind => kind.Split(' ')).Index())
        {
            client.OpenCreation();
            client.CreateCharacter($"Name{slot}", kind[0], kind[1]);
            client.UntilCharactersStand();
            Assert.Equal($"{kind[2]} {kind[3]}", $"{selection.m_InfoChrs[slot].eRace} {selection.m_InfoChrs[slot].eClass}");
            // Tells that this slot stands in the scene with the skeleton made for it; the right
            // hand must hold a weapon with a mesh.
            Assert.True(selection.m_bOffline2622SelectSkel[slot]);
            Assert.NotNull(selection.m_pChrs[slot]!.Plug(GameDef.PLUG_POS_RIGHTHAND)!.PMesh());
            client.Wait(1);
            client.Picture($"selection/kinds/{kind[0]}-{kind[1]}");
        }
        // Only a row that fills all slots can go on to the refusal of one more.
        if (kinds.Length < GameProcCharacterSelectDef.Slots)
            return;
        client.Click("btn_create");
        client.Answer("There is no free character slot.");
    }

    [Theory]
    [InlineData("dorvask", "ka_at", 2048, 1536)]
    [InlineData("vant", "el_rm", 1280, 800)]
    public void On_a_tablet_the_name_covers_nothing_that_is_read_or_pressed(string nation, string race, int width, int height)
    {
        using var client = Start(ClientSetup.Phone with { Size = (width, height) });
        Join(client, nation);
        var window = client.OpenCreation();
        client.Click($"btn_race_{race}");
        // Gives the layout a moment to settle before places are measured.
        client.Wait(0.2f);
        client.Picture($"selection/tablet-{nation}");
        var name = window.m_pOffline2622Name!.m_rcRegion;
        // The upper bound is the left edge of the classes less the width of the name, so the name
        // has to end before the classes begin.
        Assert.InRange(name.left, 0, window.m_pOffline2622Class!.m_rcRegion.left - (name.right - name.left));
        // Hidden buttons do not count. The visible ones have to end above the name.
        Assert.All(window.m_pBtn_Classes.Where(button => button is { m_bVisible: true }), button => Assert.InRange(button!.m_rcRegion.bottom, 0, name.top));
    }

    [Fact]
    public void A_new_character_does_not_wear_the_hat_of_the_last_one()
    {
        const uint Hat = 810001000;
        using var client = Start();
        client.EnterWorld();
        // The hat is put on the player in the game, whose object the preview of the creation uses
        // again.
        CGameBase.s_pPlayer!.OfflineCospreSetAll([0, Hat]);
        client.BackToCharacters();
        client.OpenCreation();
        client.Click("btn_race_el_rf");
        client.Click("btn_class_mage");
        var preview = CGameBase.s_pPlayer.m_ChrInv;
        // With the hat still on, this part would name its file instead of the hair.
        Assert.Contains("_hair", preview.Part(GameDef.PART_POS_HAIR_HELMET)!.m_szFileName, StringComparison.OrdinalIgnoreCase);
        Assert.NotEmpty(preview.Part(GameDef.PART_POS_FACE)!.m_szFileName);
    }

    [Fact]
    public void No_slot_is_called_empty_before_the_server_has_told()
    {
        using var client = Start();
        // The character is made on the server and its player leaves before the client logs in, so
        // the list has somebody to tell of.
        using (var player = new Player(client.Server))
            player.Prepare(WholeClient.Account, "Tilda");
        client.ReachServers();
        client.Click("Btn_Connect");
        var selection = client.Until<CGameProcCharacterSelect>();
        // The check runs on every pass until the model is there. A helper that waits for the whole
        // selection would miss the moment, and the window may not exist in the first frames.
        client.Until(() =>
        {
            Assert.NotEqual("Empty slot", selection.m_pUICharacterSelect?.m_pStrJob2720?.m_szString);
            return selection.m_pChrs[0] != null;
        });
    }

    /// <summary>
    /// The way back from the game is used because it gives frames in which the list has not come
    /// yet.
    /// </summary>
    [Fact]
    public void The_buttons_show_whether_they_can_be_pressed_and_Play_counts_during_the_opening_flight()
    {
        using var client = Start();
        client.EnterWorld();
        CGameProcedure.s_pProcMain!.RequestExit();
        client.Step(3);
        client.Click("btn_chr");
        var selection = client.Until<CGameProcCharacterSelect>();
        client.Step(2);
        var play = selection.m_pUICharacterSelect!.m_pBtnStart2720!;
        Assert.Null(selection.m_pChrs[0]);
        client.Picture("selection/not-ready");
        Assert.Equal(Q7UIDef.UI_STATE_BUTTON_DISABLE, play.m_eState);

        client.Until(() => selection.m_pChrs[0] != null);
        // Pressed as soon as the model exists, without waiting for the view to come to rest. The
        // button must count, and then be disabled so that it cannot be pressed twice.
        client.Click(play);
        client.Picture("selection/flight");
        Assert.Equal((GameProcCharacterSelectDef.PROCESS_ROTATEING, Q7UIDef.UI_STATE_BUTTON_DISABLE), (selection.m_eCurProcess, play.m_eState));
        client.Until(() => CGameProcedure.s_pProcActive is CGameProcMain);
    }

    [Theory]
    [InlineData("dorvask", "ka_at warrior", "ka_tu rogue", "ka_pt mage")]
    [InlineData("vant", "el_ba warrior", "el_rm mage", "el_rf rogue")]
    public void Without_the_scene_the_view_swings_between_three_chairs(string nation, params string[] kinds)
    {
        using var client = Start();
        // Has to be set before the selection is entered, which chooses between scene and chairs.
        CGameProcCharacterSelect.s_iChrSelectScene = 0;
        var selection = Join(client, nation);
        foreach (var (slot, kind) in kinds.Select(kind => kind.Split(' ')).Index())
        {
            client.OpenCreation();
            client.Click($"btn_race_{kind[0]}");
            if (slot == 0)
                client.Picture($"selection/chairs-{nation}-creation");
            client.CreateCharacter($"Name{slot}", kind[0], kind[1]);
            client.UntilCharactersStand();
        }
        // The first character sits in the middle, the second to the left and the third to the
        // right. A second stroke to the left therefore stays at 1, and two to the right pass 0 and
        // end at 2.
        foreach (var (key, slot) in new[] { (Key.LeftArrow, 1), (Key.LeftArrow, 1), (Key.RightArrow, 0), (Key.RightArrow, 2) })
        {
            client.Strike(key);
            client.UntilCharactersStand();
            client.Point(614, 500);
            client.Wait(1);
            Assert.Equal((slot, $"Name{slot}"), (selection.OfflineSlotIndex(), selection.m_pUICharacterSelect!.m_pStrId2720!.m_szString));
            client.Picture($"selection/chairs-{nation}-{slot}");
        }
        // A click on the character in the middle of the picture enters the game, as Play would.
        client.Click(614, 500);
        client.Until(() => CGameProcedure.s_pProcActive is CGameProcMain);
        Assert.Equal("Name2", CGameBase.s_pPlayer!.IDString());
    }

    /// <summary>
    /// The refusals come in a fixed order: name, race, class, points. Each one is cured before the
    /// next is provoked.
    /// </summary>
    [Fact]
    public void The_creation_says_what_is_missing_and_keeps_the_points_in_bounds()
    {
        using var client = Start();
        client.ReachCharacterSelect("Tilda");
        var window = client.OpenCreation();
        Refused("Type a name first.");
        window.m_pEdit_Name!.SetString("Ada");
        Refused("Choose a race first.");
        client.Click("btn_race_el_rm");
        Refused("Choose a class first.");
        client.Click("btn_class_warrior");
        foreach (var button in new[] { "btn_dex_right", "btn_dex_right", "btn_dex_left", "btn_str_left" })
            client.Click(button);
        // This warrior starts with strength 65, dexterity 60 and 10 points. Two up and one down
        // leave dexterity 61 and 9 points, and strength does not go below its start.
        Assert.Equal((9, 65, 61), (window.m_iBonusPoint, CGameBase.s_pPlayer!.m_InfoExt.iStrength, CGameBase.s_pPlayer.m_InfoExt.iDexterity));
        Refused("Spend all points first.");

        // A held button repeats. The 9 points left raise 61 to 70 and then it stops; held the
        // other way it stops at 60, with all 10 given back.
        client.Point(client.Find("btn_dex_right"));
        client.Press();
        client.Wait(2);
        client.Release();
        Assert.Equal((0, 70), (window.m_iBonusPoint, CGameBase.s_pPlayer.m_InfoExt.iDexterity));
        client.Point(client.Find("btn_dex_left"));
        client.Press();
        client.Wait(2);
        client.Release();
        Assert.Equal((10, 60), (window.m_iBonusPoint, CGameBase.s_pPlayer.m_InfoExt.iDexterity));

        client.CreateCharacter("Ada-Mae");
        client.Answer("The name may only have letters and digits.");
        // Differs from the existing Tilda only in its first letter, so names are compared without
        // regard to case.
        client.CreateCharacter("tilda");
        client.Answer("Somebody else has this name.");
        client.Click("btn_str_right");
        // CreateCharacter had spent the ten points on strength, from 65 to 75, so one more click
        // changes nothing.
        Assert.Equal(75, CGameBase.s_pPlayer.m_InfoExt.iStrength);
        client.Click("btn_cancel");
        var selection = client.UntilCharactersStand();
        // Nothing was made, and the view is back at the character it came from.
        Assert.Equal((null, 0), (selection.m_pChrs[1], selection.OfflineSlotIndex()));

        void Refused(string message)
        {
            client.Click("btn_create");
            client.Answer(message);
        }
    }

    [Fact]
    public void Who_begins_an_empty_slot_by_Play_and_goes_back_still_looks_at_it()
    {
        using var client = Start();
        var selection = client.ReachCharacterSelect("Tilda");
        client.OpenCreation(); // leads from the first slot to the second, and back
        client.Click("btn_cancel");
        Assert.Equal(0, client.UntilCharactersStand().OfflineSlotIndex());
        for (var arrows = 0; arrows < 2; arrows++)
        {
            client.Click("btn_right");
            client.UntilCharactersStand();
        }
        // The third slot is empty, so Play leads to the creation instead of the game.
        client.Click("btn_start");
        client.Until<CGameProcCharacterCreate>();
        client.Wait(1);
        client.Click("btn_cancel");
        client.Until<CGameProcCharacterSelect>();
        // The list is loaded anew on the way back. Only when the first character is there can the
        // view be judged.
        client.Until(() => selection.m_pChrs[0] != null);
        Assert.Equal(2, client.UntilCharactersStand().OfflineSlotIndex());
    }

    [Fact]
    public void Only_the_right_code_deletes_and_the_last_character_takes_the_nation_along()
    {
        using var client = Start(new ClientSetup { Files = { ["Option.ini"] = "[Velquor]\nLanguage=EN\nLanguageChosen=1\nDefaultSealCode=\n" } });
        client.ReachCharacterSelect("Tilda");
        // Four digits are too few and are refused on the keypad, which stays open and has to be
        // closed with Escape.
        TypeCode(client, "1234");
        client.Answer("Please enter your 8 digit security code (the seal code of your account).");
        client.Strike(Key.Escape);
        TypeCode(client, "12345678");
        // The message is awaited by itself, so that the picture shows it before it is answered.
        client.Until(() => client.Message != null);
        client.Picture("road/not-deleted");
        client.Answer("The character could not be deleted (wrong seal code or");
        TypeCode(client, "590361479"); // the ninth digit is not taken
        // With the last character gone the account belongs to no nation, so the choice of one
        // comes next.
        client.Until<CGameProcNationSelect>();
    }

    /// <summary>
    /// A nation without a character is not kept: after a new log-in the same account is asked
    /// again.
    /// </summary>
    [Fact]
    public void Who_clicked_the_wrong_nation_goes_back_and_chooses_again()
    {
        using var client = Start(new ClientSetup());
        client.ReachNationSelect();
        client.Click("btn_vant_selection");
        client.UntilCharactersStand();
        client.Click("btn_back");
        client.Until<CGameProcLogIn>();
        client.ReachServers();
        client.Click("Btn_Connect");
        client.Until<CGameProcNationSelect>();
        client.Click("btn_dorvask_selection");
        client.UntilCharactersStand();
        Assert.Equal(GameDef.NATION_DORVASK, CGameBase.s_pPlayer!.m_InfoBase.eNation);
    }

    [Theory]
    [InlineData("start", true)]
    [InlineData("start", false)]
    [InlineData("create", true)]
    [InlineData("create", false)]
    [InlineData("delete", true)]
    [InlineData("list", true)]
    public void A_server_that_is_silent_or_gone_leads_back_to_the_log_in(string step, bool isSilent)
    {
        using var client = Start();
        var selection = client.ReachCharacterSelect("Tilda");
        // The creation is opened while the server still answers, for the step under test begins
        // there.
        if (step is "create" or "list")
            client.OpenCreation();
        // Silence comes first in both cases, or a quick answer could arrive before the server is
        // stopped.
        client.IsServerSilent = true;
        if (step == "create")
            client.CreateCharacter("Ada");
        else if (step == "delete")
            TypeCode(client, SealCodeTexts.DefaultCode);
        else
            client.Click(step == "start" ? "btn_start" : "btn_cancel");

        // A silent server is given up only when the wait is over; a stopped one closes the
        // connection, and that is told at once.
        if (isSilent)
            client.Wait(AnswerWait.Seconds + 1);
        else
            client.Server.Stop();
        client.Until<CGameProcLogIn>();
        Assert.StartsWith(isSilent ? "The server does not answer." : fmt.format_text_resource(TextResources.IDS_CONNECTION_CLOSED), client.Message);
        // The waiting had locked the windows, and a player who cannot press anything could not log
        // in again.
        Assert.True(CGameProcedure.s_pUIMgr!.m_bEnableOperation);
        Assert.Null(selection.m_szOffline2720Nation);
    }

    [Theory]
    [InlineData("accepted", false)]
    [InlineData("back", false)]
    [InlineData("back", true)]
    public void A_server_that_fails_between_selection_and_game_lets_the_player_log_in_again(string step, bool isSilent)
    {
        using var client = Start();
        if (step == "back")
        {
            client.EnterWorld().RequestExit();
            client.Step(3);
            client.Click("btn_chr");
        }
        else
        {
            var selection = client.ReachCharacterSelect("Tilda");
            client.Click("btn_start");
            // Waits until the server has accepted the character, so that the failure falls between
            // that answer and the game.
            client.Until(() => selection.m_bReceivedCharacterSelect);
        }

        client.IsServerSilent = isSilent;
        if (!isSilent)
        {
            client.Server.Stop();
            client.Server.Start(); // on other ports, where only the log-in looks
        }
        client.Until<CGameProcLogIn>();
        client.IsServerSilent = false;

        client.Answer("");
        // The whole road has to work once more, with nothing left over from the broken one.
        client.EnterWorld();
    }

    [Fact]
    public void A_refused_list_is_asked_for_again_after_a_pause_and_each_refusal_of_a_character_is_told()
    {
        using var client = Start();
        client.ReachCharacterSelect("Tilda");
        // A refused list must not be asked for again at once, or client and server would keep each
        // other busy.
        Assert.Equal("", client.SentBy(() => client.Hear(PacketWriter.Of(Packets.WIZ_ALLCHAR_INFO_REQ).U8(1).U8(0))));
        foreach (var (code, text) in new[] { (2, "This account is blocked."), (3, "A character with this name"), (4, "The character \"Osric\" is in") })
        {
            client.Hear(PacketWriter.Of(Packets.WIZ_SEL_CHAR).U8((byte)code).Text8("Osric"));
            Assert.StartsWith(text, client.Message);
        }
        // The request comes only now that the pause has passed; the refusals heard in between did
        // not stop it.
        Assert.Equal("0C01", client.SentBy(() => client.Wait(3)));
    }

    [Fact]
    public void Nothing_of_one_account_reaches_the_next()
    {
        using var client = Start();
        var selection = client.ReachCharacterSelect("Tilda");
        client.OpenCreation();
        // Changes face, view and hair and then cancels, so there is something that could be
        // carried over.
        foreach (var button in new[]
            { "btn_race_el_rf", "btn_class_mage", "btn_face_right", "btn_rot_left", "btn_hair_color", "img_palette", "btn_cancel" })
            client.Click(button);
        client.UntilCharactersStand();
        client.Click("btn_delete");
        // Leaves with the list of deletion still open, which must close along with the selection.
        client.Click("btn_back");
        client.Until<CGameProcLogIn>();
        Assert.False(COffline2622CharDelete.AnyOpen);

        Join(client, "dorvask", "Brann");
        Assert.Equal(("ka", 0), (selection.m_szOffline2720Nation, selection.OfflineSlotIndex()));
        Assert.All(selection.m_InfoChrs, info => Assert.True(info.IsEmpty));
        Assert.Equal("0", client.OpenCreation().m_pStr_Stats[0]!.m_szString);
        var runs = 0;
        // Making a character of the same name has to remove this setting, or the new one would
        // start with the habits of the old.
        CGameProcedure.RegPutSetting("UserRun", runs); // by a character that was deleted
        client.CreateCharacter("Brann", "ka_at");
        var made = client.UntilCharactersStand().m_InfoChrs[0];
        Assert.Equal((0, 0), (made.iFace, made.iHair));
        Assert.False(CGameProcedure.RegGetSetting("UserRun", ref runs));
    }

    [Fact]
    public void A_character_without_a_model_does_not_hold_the_player_on_the_stage()
    {
        // The client reports the missing model as errors, which would otherwise fail the test.
        using var client = Start().AllowError("failed to find the base resources").AllowError("failed find character resource");
        // Takes away the looks of the race that Tilda has, before the selection builds its models.
        CGameBase.s_pTbl_UPC_Looks.m_Datas.Remove(12);
        client.ReachCharacterSelect("Tilda");
        client.Answer("One of your characters cannot be shown");
        client.Click("btn_start");

        // The server accepts the character, but the game cannot show it, so the road leads back to
        // the selection.
        client.Answer("The game has no model for this character's race.");
        client.Until<CGameProcCharacterSelect>();
    }

    [Fact]
    public void Back_from_the_game_the_arrows_fly_along_the_places_and_the_character_enters_again()
    {
        using var client = Start();
        client.EnterWorld();
        CGameProcedure.BeginReconnectToCharacterSelect25(1.5f);
        var selection = client.UntilCharactersStand();
        client.Picture("selection/back-from-the-game");
        List<int> slots = [];
        foreach (var arrow in new[] { "btn_left", "btn_right", "btn_right", "btn_left", "btn_left" })
        {
            // One frame lets the arrows take up the new slot before their state is read.
            client.Step();
            var leadsOn = client.Find(arrow).m_eState != Q7UIDef.UI_STATE_BUTTON_DISABLE;
            client.Click(arrow);
            slots.Add(client.UntilCharactersStand().OfflineSlotIndex());
            // An arrow has to be enabled exactly when it leads to another slot. The first click is
            // compared with slot 0, where the view begins, and later ones with the slot before.
            Assert.Equal(leadsOn, slots.Count < 2 ? slots[0] != 0 : slots[^1] != slots[^2]);
        }
        Assert.Equal([0, 1, 2, 1, 0], slots);
        Assert.Equal("Tilda", selection.m_pUICharacterSelect!.m_pStrId2720!.m_szString);
        client.StartSelected();
        client.UntilInWorld();
    }

    private static CGameProcCharacterSelect Join(WholeClient client, string nation, string account = WholeClient.Account)
    {
        client.ReachNationSelect(account);
        client.Click($"btn_{nation}_selection");
        // With touch the choice of a nation is asked about once more.
        if (client.Setup.Touch)
            client.Answer("You chose", "btn_yes");
        return client.UntilCharactersStand();
    }

    private static void TypeCode(WholeClient client, string code)
    {
        client.Click("btn_delete");
        Confirm(client);
        // Typed on the keyboard, digits need no look at how they lie on the buttons.
        foreach (var digit in code)
            client.Strike(Enum.Parse<Key>($"Digit{digit}"));
        client.Strike(Key.Enter);
    }

    private static WholeClient Start(ClientSetup? setup = null)
    {
        var client = new WholeClient(setup ?? new ClientSetup()).Start();
        // Set after the start and before any selection opens.
        CGameProcCharacterSelect.HostLocalTime = () => s_afternoon;
        return client;
    }

    // From the list to the keypad.
    private static void Confirm(WholeClient client)
    {
        // Looked up in the list itself, because the selection has a button of the same id.
        client.Click(COffline2622CharDelete.s_pList!.Find("btn_delete")!);
        // One second too early, Yes has no effect and the question stays open. Only after the full
        // wait does the second click lead on.
        client.Wait(COffline2622CharDelete.CONFIRM_WAIT - 1);
        client.Click("btn_yes");
        Assert.True(COffline2622CharDelete.s_pConfirm!.m_bVisible);
        client.Wait(1);
        client.Click("btn_yes");
    }
}
