/*
 * Shows the character window's tabs on a phone and checks what their rows and buttons do. Start
 * prepares a hero on the server with a clan of three, nine friends and one finished achievement,
 * then waits until the client knows of them; two tests build a barer Talk themselves. Tests open
 * the window with btn_05, choose a tab, and wait for the server's answer before they read rows.
 * Rows are found by the prefix of their names and ordered by where they stand on the screen.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>The tabs of the character window on a phone, with the clan, the friends and the titles of a character who has some.</summary>
public sealed class PhoneCharacterTests : IDisposable
{
    /// <summary>
    /// CrabSupper and OldPike are keys of achievement states, while CrabCatcher is compared with
    /// the title numbers the hero wears.
    /// </summary>
    private const ushort CrabSupper = 620, OldPike = 623, CrabCatcher = 210;
    private const string TitleRow = "unvan_satir_";

    /// <summary>
    /// Null until a test creates it, which Dispose allows for.
    /// </summary>
    private Talk? _talk;

    private WholeClient Client => _talk!.Client;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIVarious Window => Main.m_pUIVar;

    public void Dispose() => _talk?.Dispose();

    /// <summary>
    /// The text sizes cover the plain one, a larger and a smaller. Each case also changes the size
    /// while the titles are open.
    /// </summary>
    [Theory]
    [InlineData(1920, 0, "EN", 1)]
    [InlineData(2400, 100, "TR", 1)]
    [InlineData(1920, 0, "TR", 1.3f)]
    [InlineData(2400, 100, "EN", 0.8f)]
    public void Each_tab_shows_what_the_character_has(int width, int left, string language, float textSize)
    {
        Start(width, left, language);
        UiYaziStandardi.CarpanAyarla(textSize);
        Client.Tap("btn_05");
        Client.Wait(1);
        Picture("info");
        Assert.Equal("Eelers", Text("txt_klan"));

        Client.Tap("btn_knights");
        // A name in the third row means that the list of members has come from the server.
        Client.Until(() => Text("txt_klan_uye_ad_2").Length > 0);
        Client.Wait(0.6f);
        Picture("clan");
        Assert.Equal(language == "EN" ? "Grade 5 · 3 members · Leader: Tilda" : "Derece 5 · 3 üye · Lider: Tilda", Text("txt_klan_bilgi"));
        // The clan has three members, so the row with index 3 must stay hidden.
        Assert.Equal(("Eelers", "Tilda", false), (Text("txt_klan_ad"), Text("txt_klan_uye_ad_0"), Client.Shows("klan_satir_3")));

        Client.Tap("btn_friends");
        Client.Until(() => Window.m_pPageFriends.m_MapFriends.Values.Count(friend => friend.bRaViri) == 3);
        Client.Wait(0.6f);
        Picture("friends");
        // Nine friends, but seven rows at once.
        Assert.Equal(7, Rows("arkadas_satir_"));

        Client.Tap("btn_title");
        Client.Until(() => Main.m_pUIAchieve25!.m_Status.GetValueOrDefault(CrabSupper).State == AchieveState.Finished);
        Client.Wait(0.6f);
        Picture("titles");
        Assert.Equal(9, Rows(TitleRow));
        AssertLinesApart();
        // Goes to a size other than the present one: 1.3 becomes 1, while 1 and 0.8 become 1.3.
        // The distance between the lines has to be right after a change as well.
        UiYaziStandardi.CarpanAyarla(textSize > 1 ? 1 : 1.3f);
        Client.Wait(1);
        Picture("titles-other-size");
        AssertLinesApart();

        Client.Tap("btn_state");
        Client.Wait(0.3f);
        // Leaving the titles must also hide their group, which would otherwise lie over the first
        // tab.
        Assert.Equal((true, false), (Window.m_pPageState.m_bVisible, Client.Shows("grp_unvan")));
    }

    [Fact]
    public void Its_buttons_act_on_the_row_that_was_pressed()
    {
        Start(1920, 0, "EN");
        Client.Tap("btn_05");
        Client.Wait(1);
        Client.Tap("btn_friends");
        Client.Until(() => Window.m_pPageFriends.m_MapFriends.Values.Count(friend => friend.bRaViri) == 3);
        Client.Wait(0.6f);

        // The fourth row is a copy, whose button is called as that of the third.
        var rows = RowNodes("arkadas_satir_");
        var whisper = new List<Entity>();
        // Only active nodes are gathered, since the row may hold hidden parts that cannot be
        // tapped.
        rows[3].Tree(whisper, inactive: false);
        Client.Tap(whisper.Find(node => node.Name == "btn_arkadas_pm_2")!);
        Client.Wait(0.3f);
        // The three friends who carry the flag stand first, so the fourth row is Absent0, the
        // first of the others.
        Assert.Equal("Absent0", COffline2622Whisper.s_Windows.Single().m_szPartner);
        COffline2622Whisper.s_Windows.Single().Close();

        // What is done to a friend is done to the one whose row was tapped.
        Client.Tap(rows[3]);
        Client.Wait(0.6f);
        Picture("friends-selected");
        Client.Tap("btn_arkadas_sil");
        Client.Click("Btn_Ok");
        Client.Until(() => !Window.m_pPageFriends.m_MapFriends.ContainsKey("Absent0"));
        Client.Tap("btn_arkadas_ekle");
        Client.Click("Btn_Cancel");
        Client.Tap("btn_arkadas_parti");
        // The removal took Absent0 away and the adding was cancelled. The invitation must now
        // reach the other player's client as a question.
        _talk!.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_PERMIT);

        Client.Tap("btn_title");
        Client.Until(() => Main.m_pUIAchieve25!.m_Status.GetValueOrDefault(CrabSupper).State == AchieveState.Finished);
        Client.Wait(0.6f);
        Client.Tap("btn_unvan_uygula");
        Client.Step(2);
        // With this tick both halves of a title are put on, its effect and its tag, so both
        // numbers become CrabCatcher below.
        Client.Tap("tik_1");
        Picture("titles-question");
        Client.Tap("btn_tamam");
        Client.Until(() => (BagPlay.Me.m_InfoExt.iSkillTitle, BagPlay.Me.m_InfoExt.iCoverTitle) == (CrabCatcher, CrabCatcher));
        Client.Wait(0.6f);
        Assert.StartsWith("[Effect + Tag active] ", Text("txt_unvan_aciklama"));

        // One that is locked.
        Client.Tap(RowNodes(TitleRow)[6]);
        Client.Tap("btn_unvan_uygula");
        _talk!.UntilTold("You have not earned this title yet.");
        Picture("titles-locked");
        var described = Text("txt_unvan_aciklama");
        Main.m_pUIAchieve25!.m_Status[OldPike] = (AchieveState.Finished, 0); // Its title comes before the selected one now
        Client.Wait(0.6f);
        // The new title moves the rows, yet the description stays: the selection holds on to the
        // title and not to the row's number.
        Assert.Equal(described, Text("txt_unvan_aciklama"));

        // With a tenth title the last row turns the pages.
        CUIAchieve25.s_Main[9001] = new __TABLE_ACHIEVE_MAIN25 { sTitleID = 9001 };
        Client.Wait(0.6f);
        // Ten titles do not fit into nine rows. The last row becomes the pager, so this page holds
        // 8 titles and the next one 2.
        Assert.Equal("Next page (1/2)", RowNodes(TitleRow)[8].Down<GuiText>()!.Text);
        Client.Tap(RowNodes(TitleRow)[8]);
        Client.Wait(0.6f);
        // Two titles and the pager make 3 active rows. The pager keeps its place at index 8, with
        // the rows between hidden.
        Assert.Equal((3, "Next page (2/2)"), (Rows(TitleRow), RowNodes(TitleRow)[8].Down<GuiText>()!.Text));
        Client.Tap(RowNodes(TitleRow)[8]);
        Client.Wait(0.6f);
        // The last page leads back to the first, which again has 8 titles and the pager.
        Assert.Equal((9, "Crab Catcher"), (Rows(TitleRow), RowNodes(TitleRow)[0].Down<GuiText>()!.Text));

        // Phones hide the button of the quests, but not the tab.
        CUIQuest.s_Quests[101] = 1;
        Assert.False(Client.Shows("btn_tab_gorev"));
        // The tab is opened by a direct call, as there is no button for a finger to tap.
        Assert.True(Window.MobilButton25("btn_tab_gorev", ""));
        Client.Wait(0.6f);
        Picture("quests");
        Assert.Equal((true, 1), (Client.Shows("grp_gorev"), Rows("gorev_satir_")));
    }

    [Fact]
    public void The_last_of_thirteen_friends_shows_as_present_is_whispered_to_and_removed()
    {
        _talk = new Talk(ClientSetup.Phone);
        var page = Window.m_pPageFriends;
        // Absenta to Absentl are twelve, and Zoe is the thirteenth and last. She can only reach
        // the first row by being present.
        _talk.Own.Character.Friends.AddRange([.. Enumerable.Range(0, 12).Select(static number => $"Absent{(char)('a' + number)}"), "Zoe"]);
        // The friends were written straight into the server's character, so the client has to ask
        // for its list again.
        page.MsgSend_Request25();
        Client.Until(() => page.m_MapFriends.Count == 13);
        using var zoe = new Player(Client.Server);
        zoe.Enter("zoe", "Zoe");

        Client.Tap("btn_05");
        Client.Wait(1);
        Client.Tap("btn_friends");
        // Present friends stand before absent ones, so Zoe moves to the top once the client has
        // learnt that she is there.
        Client.Until(() => RowNodes("arkadas_satir_")[0].Down<GuiText>()!.Text == "Zoe");
        Picture("friends-last");
        Client.Tap(RowNodes("arkadas_satir_")[0]);
        Client.Tap("btn_arkadas_pm_0");
        Client.Wait(0.5f);
        Client.Tap("edit_chat");
        Client.Type("At last");
        Client.Tap("btn_gonder");
        Client.Until(() => COffline2622Whisper.s_Windows.Single().m_Lines.Count == 1);
        Assert.Equal("Zoe", COffline2622Whisper.s_Windows.Single().m_szPartner);
        // The line in the hero's own window is not enough: Zoe must receive a chat packet too.
        zoe.SkipTo(Packets.WIZ_CHAT);
        COffline2622Whisper.s_Windows.Single().Close();

        // Zoe's row is still the selected one from the tap before the whisper, so the removal is
        // meant for her.
        Client.Tap("btn_arkadas_sil");
        Client.Click("Btn_Ok");
        Client.Until(() => page.m_MapFriends.Count == 12);
        Assert.False(page.m_MapFriends.ContainsKey("Zoe"));
    }

    [Fact]
    public void Its_first_tab_takes_spent_points_back()
    {
        _talk = new Talk(ClientSetup.Phone);
        var hero = _talk.Own.Character;
        // Twice the price is at hand, so a refusal cannot come from the money. What the hero wears
        // is what must stop the reset.
        hero.Money = 2 * ClassMaster.ResetPrice(hero);
        Client.Tap("btn_05");
        Client.Wait(1);
        Client.Tap("btn_stat_sifirla");
        Client.Click("Btn_Yes");
        _talk.UntilTold("Take off your equipment first.");
    }

    private void Start(int width, int left, string language)
    {
        _talk = new Talk(ClientSetup.Phone with { Size = (width, 1080), Language = language, IsLively = true, CutOut = (left, 0) });
        var (world, own) = (Client.Server.World, _talk.Own);
        var clan = world.Clans.Found(own, "Eelers");
        // Founding a clan brings up a message, which has to be confirmed before the tests can use
        // the HUD behind it.
        Client.Until(() => Client.Message != null);
        Client.Click("Btn_Ok");
        world.Clans.Enrol(clan, _talk.Bob, ClanMember.Officer);
        world.Clans.Enrol(clan, _talk.VisitorNamed("OdoWeir"), ClanMember.Trainee);
        own.Character.Deeds.Achievements[CrabSupper] = new AchievementProgress { State = AchieveState.Finished };
        // Three named players and Absent0 to Absent5 make the nine friends awaited below.
        own.Character.Friends.AddRange(["Bob", "OdoWeir", "IsaudeFen", .. Enumerable.Range(0, 6).Select(number => $"Absent{number}")]);
        Window.m_pPageFriends.MsgSend_Request25();
        // Both the friends and the clan's name must have reached the client, as the tests open the
        // tabs right after this.
        Client.Until(() => Window.m_pPageFriends.m_MapFriends.Count == 9 && BagPlay.Me.m_InfoExt.szKnights == "Eelers");
        Client.Wait(1);
    }

    // What a title does stands right below what it is for.
    private void AssertLinesApart()
    {
        var told = Client.Shown("txt_unvan_aciklama").Get<GuiText>()!;
        // The height the description needs when wrapped to its box less the left and right
        // margins. If that is 90, the effect's text must begin between 90 and 120, so it neither
        // overlaps nor drifts away.
        var lines = told.Preferred(told.Text, told.Entity.Rect!.Rect.Width - told.Margins.X - told.Margins.Z, float.PositiveInfinity).Y;
        Assert.InRange(MobilPencereDuzen.Yer(Client.Shown("txt_unvan_etki"), told.Entity).Y, lines, lines + 30);
    }

    private static string Text(string id) => Q7Lang.Plain(COffline2622Window.Str(Window, id)?.m_szString);

    /// <summary>
    /// RowNodes returns hidden rows too, so only the active ones are counted here.
    /// </summary>
    private static int Rows(string prefix) => RowNodes(prefix).Count(row => row.Active);

    // From the top down.
    private static List<Entity> RowNodes(string prefix)
    {
        var found = new List<Entity>();
        Assert.True(PortBridge.Current!.TryGetNode(Window, out var window));
        // The tree is walked with inactive nodes, so a row keeps its index when others are hidden.
        window.Tree(found);
        // Ordered by place and not by name, because copied rows need not be numbered in the order
        // they are shown. y grows upwards, so the largest comes first.
        return [.. found.Where(node => node.Name.StartsWith(prefix, StringComparison.Ordinal)).OrderByDescending(node => node.Rect!.Pos.Y)];
    }

    private void Picture(string name)
    {
        // Width, language and text size go into the name, so the cases of a theory do not
        // overwrite one another's pictures.
        Client.Picture($"phone/{name}-{(int)AppWindow.Size.Width}-{Q7Lang.Current}-{UiYaziStandardi.Carpan}");
        // Layout faults are looked for only at the plain text size; at other sizes the picture is
        // all that is taken.
        if (UiYaziStandardi.Carpan == 1)
            Assert.Empty(TouchFaults.Of(UiHost.Instance!.NativeSet!.Find("re_various_frame")!));
    }
}
