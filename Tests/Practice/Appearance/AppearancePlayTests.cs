/*
 * Plays the ways to change a character's looks from the barber or the item to the server's record:
 * mirror, change of race, nation transfer and disguise ring. Most tests open a window through Ask,
 * click in it, wait for the line that the server's answer brings, and then compare the client's
 * character (Me) with the server's (Character). Both sides are checked because the client shows a
 * choice before it is granted.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class AppearancePlayTests : IDisposable
{
    private const short Barber = 13081;
    private const uint Ring = 381010000, Toad = 500062;

    /// <summary>
    /// xUnit makes a new instance for each test, so each one starts with its own client, server and
    /// bag.
    /// </summary>
    private readonly BagPlay _play = new();

    private WholeClient Client => _play.Client;

    private Character Character => _play.OnServer.Character;

    /// <summary>
    /// Face and hair as the client shows them, previews included, counted from 0.
    /// </summary>
    private static (int, int) Looks => (Me.m_InfoExt.iFace, Me.m_InfoExt.iHair);

    public void Dispose() => _play.Dispose();

    [Fact]
    public void The_mirror_shows_a_face_and_hair_on_the_character_until_it_is_paid_for_or_closed()
    {
        var (mirror, before) = (_play.Main.m_pUIHair25!, Looks);
        Ask("Show me the mirror.", mirror);
        // A cosine near -1 means that camera and character look in opposite directions, with about
        // 8 degrees to spare.
        Assert.InRange(MathF.Cos(CGameProcedure.s_pEng!.CameraYaw() - Me.Yaw()), -1.01f, -.99f); // Face to face
        Try("btn_facenext", "btn_hairprev");
        // The numbers count from 0 and the labels from 1: face 4 reads "Face 5". The character
        // came with face 3 and hair 2, so each button has moved by one.
        Assert.Equal(((4, 1), "Face 5", "Hair 2"), (Looks, Text(mirror, "str_face"), Text(mirror, "str_hair")));
        Client.ClickIn(mirror, "btn_rightrotation");
        Client.Wait(1);
        Client.Picture("looks/mirror");
        // Walking off must close the mirror, undo the preview and put the camera behind the
        // character again.
        Client.Hold(Key.S);
        Client.Until(() => !mirror.m_bVisible);
        Client.LetGo(Key.S);
        Assert.Equal((before, GameEngDef.VP_BACKWARD), (Looks, CGameProcedure.s_pEng.ViewPoint()));

        // Without the item the server refuses, and the looks come back
        mirror.Open25();
        Try("btn_facenext");
        Client.ClickIn(mirror, "btn_ok");
        Client.UntilTold("Appearance change failed");
        Assert.Equal(before, Looks);

        _play.Give(Appearances.HairItem);
        _play.Use(Appearances.HairItem);
        _play.Inventory.Close();
        Try("btn_faceprev", "btn_hairnext");
        Client.ClickIn(mirror, "btn_ok");
        Client.UntilTold("Your appearance has been changed.");
        // Face 3 went back to 2, and hair 2 went on past the last style to 0. The server keeps the
        // style in the lowest byte of Hair, hence the mask, and has taken the item.
        Assert.Equal(((2, 0), 2, 0u, 0), (Looks, Character.Face, Character.Hair & 0xFF, Bags.CountOf(Character, Appearances.HairItem)));

        void Try(params string[] buttons) => Array.ForEach(buttons, button => Client.ClickIn(mirror, button));
    }

    [Fact]
    public void The_barber_makes_another_person_of_the_same_nation_and_class()
    {
        var window = _play.Main.m_pUIChangeRace25!;
        _play.Give(Appearances.RaceItem);
        Ask("Make me somebody else.", window);
        // The player's present race, 12, is left out of the offer.
        Assert.Equal([11, 13], window.m_Races);
        Assert.Equal("Barbarian", Text(window, "str_race"));
        Array.ForEach(["btn_race_next", "btn_hair_next", "btn_hair_next"], button => Client.ClickIn(window, button));
        Client.Picture("looks/race");
        Client.ClickIn(window, "btn_ok");
        Client.UntilTold("Gender changed: Vantielian Female");
        // The request counts face and hair from 1, yet the server must store them from 0 as the
        // client does: face 0 and hair 2 on both sides.
        Assert.Equal((13, (0, 2), 13, 0, 2u), (Me.m_InfoBase.eRace, Looks, Character.Race, Character.Face, Character.Hair & 0xFF));
        Assert.Equal("Human (female)", _play.Main.m_pUIVar!.m_pPageState.m_pText_Race!.m_szString);
        Client.Wait(1);
        Client.Picture("looks/woman");
    }

    [Fact]
    public void All_characters_of_an_account_go_to_the_other_nation()
    {
        var (window, account) = (_play.Main.m_pUINationTransfer25!, _play.OnServer.Account);
        // A second character is needed, because the transfer takes the whole account and asks for
        // a look for each one.
        _play.AddCharacter(1, "Osric");
        Client.TalkTo(Barber);
        Client.Pick("I want to live on the other bank.");
        Client.UntilTold("A Nation Transfer item is required.");
        _play.Give(NationTransfers.TransferItem);
        var kingdom = Client.Server.World.Kingdoms.Of(2);
        // The king is the character who is not being played, and he still holds back the whole
        // account.
        kingdom.Crown(account.Characters[1]);
        Client.TalkTo(Barber);
        Client.Pick("I want to live on the other bank.");
        Client.UntilTold("A character on this account is king.");
        Client.Until(() => Client.ChatLines.Any(line => line.StartsWith("A king can lay down the crown", StringComparison.Ordinal)));
        kingdom.Crown(null);
        // A candidacy and an application to a clan tie Osric to the old nation; the transfer must
        // remove both, which is checked further down.
        kingdom.Candidates.Add(new Candidate(account.Characters[1]!, "", isResident: false));
        var applied = new Clan { Name = "Eelers", Nation = 2, Ad = new("Eels wanted", DateTimeOffset.MaxValue, [new("Osric", 1, 201, DateTimeOffset.MaxValue)]) };
        Client.Server.World.Clans.Store.Add(applied);
        COffline2622HotkeyBar.SetCount(2, true, true);
        // Fills one slot of an extra bar and one of the main bar with a skill of the old nation,
        // to see both translated after the transfer.
        SkillBarPlay.Extras[0].SetSlot(8, SkillBarPlay.Strike);
        SkillBarPlay.Bar.OfflineSetSkillAt(7, 5, SkillBarPlay.Strike);
        Client.Wait(2);
        Ask("I want to live on the other bank.", window);
        Assert.Equal(("Tilda (1/2)", "Arch Morvish"), (Text(window, "str_ID"), Text(window, "str_race")));
        Client.Picture("looks/nation");
        Client.ClickIn(window, "btn_face_prev");
        // The first click moves on to the second character. If the second one counted too, it
        // would confirm Osric before anybody had seen his look.
        Client.DoubleClick(COfflineUI.Find(window, "btn_ok")!);
        Assert.Equal("Osric (2/2)", Text(window, "str_ID"));
        Assert.DoesNotContain(CGameProcedure.s_pUIMgr!.m_Children, shown => shown is COffline2622Prompt { m_bVisible: true }); // the second click was not for him
        Client.ClickIn(window, "btn_ok");
        Client.Picture("looks/nation-question");
        Client.Click("Btn_Yes");
        Client.UntilTold("Nation transfer complete.");
        // Class 101 belongs to nation 1, and face 2 is the one chosen with the button, one below
        // the former 3.
        Assert.Equal((1, 1, 101, 2), (account.Nation, account.Characters[0]!.Race, account.Characters[0]!.Class, account.Characters[0]!.Face));
        Assert.Equal((1, 101), (account.Characters[1]!.Race, account.Characters[1]!.Class));
        Assert.Empty(kingdom.Candidates);
        Client.Until(() => Client.Message?.Contains("Your characters belong to the other nation now.", StringComparison.Ordinal) == true);
        Client.Picture("looks/sent-away");
        Assert.Empty(applied.Ad.Applicants);

        // What this device has kept of the skill bars goes along
        const uint strike = 101001;
        Client.Restart();
        Client.EnterWorld();
        // The bars are filled some time after entering the world, so reading them earlier would
        // find them empty.
        Client.Until(() => SkillBarPlay.Bar.m_bLoaded25);
        Assert.Equal([strike, SkillBarPlay.Broth], SkillBarPlay.Page(0));
        // The slots keep their places, but what they hold is now the skill of class 101.
        Assert.Equal((strike, strike), (SkillBarPlay.Bar.OfflineSkillAt(7, 5), SkillBarPlay.Extras[0].SkillAt(8)));
    }

    /// <summary>
    /// Going back to the selection without logging out must not show the old nation from memory.
    /// Creating a character there proves that the screen also builds new ones for the new nation.
    /// </summary>
    [Fact]
    public void Whoever_goes_straight_back_to_his_characters_finds_them_in_their_new_nation()
    {
        _play.Give(NationTransfers.TransferItem);
        var window = _play.Main.m_pUINationTransfer25!;
        Ask("I want to live on the other bank.", window);
        Client.ClickIn(window, "btn_ok");
        Client.Click("Btn_Yes");
        Client.UntilTold("Nation transfer complete.");
        CGameProcedure.BeginReconnectToCharacterSelect25(0.5f);
        var selection = Client.UntilCharactersStand();
        Client.Until(() => selection.m_pChrs[0] != null);
        Client.Picture("looks/straight-back");
        Assert.Equal(("ka", 101), (selection.m_szOffline2720Nation, selection.m_InfoChrs[0].eClass));
        Client.OpenCreation();
        Client.CreateCharacter("Brann", "ka_at");
        Client.UntilCharactersStand();
        Assert.Equal("Brann", selection.m_InfoChrs[1].szID);
    }

    [Fact]
    public void A_ring_lists_its_shapes_by_level_and_gives_the_chosen_one()
    {
        var window = _play.Main.m_pUIDisguiseRing!;
        var race = Race();
        _play.Give(Ring);
        // The free slot has to be looked up before the ring is used, because its icon then appears
        // in that very slot.
        Assert.True(_play.Main.m_pUIHotKeyDlg.GetEmptySlotIndex(out var free));
        _play.Use(Ring);
        _play.Inventory.Close();
        Client.Click(_play.Main.m_pUIHotKeyDlg.m_pMyHotkey[0, free]!.pUIIcon!);
        Client.Until(() => window.m_bVisible);
        Assert.Equal([1, 10, 30], window.m_GroupLevels);
        Assert.Equal(["Crab", "Toad"], window.m_Shown.Select(form => form.szEngName));
        Client.Picture("looks/ring");

        // One above the player's level can be chosen, and the server refuses it
        window.m_pList_Group!.SetCurSel(2);
        window.ReceiveMessage(window.m_pList_Group, Q7UIDef.UIMSG_LIST_SELCHANGE);
        Client.ClickIn(window, "btn_ok");
        // A refusal is shown by nothing happening, so the answer gets a second to arrive before
        // shape and ring are checked.
        Client.Wait(1);
        Assert.Equal((0, 1), (Me.m_iOfflineTransformSkill, Bags.CountOf(Character, Ring)));

        window.Open(500060);
        window.m_pList_Monster!.SetCurSel(1);
        Client.Wait(5);
        Client.ClickIn(window, "btn_ok");
        Client.Until(() => Me.m_iOfflineTransformSkill == Toad);
        // The ring is used up, and the race text stays the same because a disguise is not a change
        // of race.
        Assert.Equal((0, race), (Bags.CountOf(Character, Ring), Race()));
        Client.Wait(1);
        Client.Picture("looks/toad");
        // Sent without a window, to reach the server's own check that a disguised character cannot
        // change race.
        _play.Main.MsgSend_GenderChange25(race: 11, face: 0, hair: 0);
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("Take your own shape first.", StringComparison.Ordinal)));

        string Race()
        {
            // The page's text is only as new as its last update, so it is refreshed before it is
            // read.
            _play.Main.m_pUIVar.UpdateAllStates(Me.m_InfoBase, Me.m_InfoExt);
            return _play.Main.m_pUIVar.m_pPageState.m_pText_Race!.m_szString;
        }
    }

    private static string Text(CQ7UIBase window, string id) => COfflineUI.Find<CQ7UIString>(window, id)!.m_szString;

    /// <summary>
    /// Opens a barber's window the way a player does. The two steps after it shows let it settle
    /// before the first click.
    /// </summary>
    private void Ask(string service, CQ7UIBase window)
    {
        Client.TalkTo(Barber);
        Client.Pick(service);
        Client.Until(() => window.m_bVisible);
        Client.Step(2);
    }
}
