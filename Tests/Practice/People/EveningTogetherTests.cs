/*
 * Plays whole scenes between two complete clients that share one server, which belongs to Tilda's
 * client. Steps for Borg run inside his client through Does, Until and Sees, and there the static
 * members, such as Main, are his and not hers. A scene acts in one client, waits until the server
 * or the other client shows the effect, and then calls Look, which takes a picture of both
 * screens. Meet puts Borg beside Tilda whenever a scene needs them in sight of each other.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Two players spend an evening together: Tilda with the mouse, Borg with his fingers.</summary>
public sealed class EveningTogetherTests : IDisposable
{
    private readonly WholeClient _tilda = new WholeClient(new ClientSetup { IsLively = true }).Start();
    /// <summary>
    /// Borg's client is built upon hers, because it plays on her server.
    /// </summary>
    private readonly Fellow _borg;

    public EveningTogetherTests()
    {
        // Tilda has to be in the world first, as Borg joins her server and Meet needs the place
        // where she stands.
        _tilda.EnterWorld();
        _borg = new Fellow(_tilda, static () => ClientSetup.Phone);
        _borg.Does(static his => his.EnterWorld("Borg", "borg"));
        foreach (var player in (Visitor[])[Tilda, Borg])
            World.Growth.SetLevel(player, 20);
        // Each client has its own notice, so it is hidden twice: here in hers, below in his.
        Main.m_pUINotice.SetVisible(false);
        _borg.Does(static _ => Main.m_pUINotice.SetVisible(false));
        Meet();
    }

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private GameWorld World => _tilda.Server.World;

    /// <summary>
    /// Looked up by name at each call, so it serves only while she bears this name.
    /// </summary>
    private Visitor Tilda => World.Players.Named("Tilda")!;

    private Visitor Borg => World.Players.Named("Borg")!;

    public void Dispose()
    {
        // The last picture is taken while both clients still run, and also after a failed test,
        // where it shows how far the scene came.
        Look("end-" + TestContext.Current.TestMethod!.MethodName);
        // Borg leaves before the client that holds the server is closed.
        _borg.Dispose();
        _tilda.Dispose();
    }

    [Fact]
    public void They_whisper_while_one_writes_and_invite_while_one_shops()
    {
        // A whisper comes while he writes to everybody.
        _borg.Does(static his =>
        {
            // The line is begun but not sent, so that the whisper finds him in the middle of it.
            his.Tap(UiHost.Instance!.NativeSet!.Find("re_chatting_box")!.Node("edit0")!);
            his.Type("Has anybody seen ");
        });
        _tilda.Say("@Borg Are you there?");
        _borg.Until(static _ => COffline2622Whisper.s_Windows.Count == 1);
        _tilda.Wait(1);
        Look("1-writing");
        _borg.Does(static his =>
        {
            his.Type("my eel?");
            his.Tap(UiHost.Instance!.NativeSet!.Find("re_chatting_box")!.Node("btn_gonder")!);
        });
        // Only the whole sentence will do: had the whisper taken the focus or emptied the field,
        // its first half would be missing.
        _tilda.Until(() => _tilda.ChatLines.Contains("Borg : Has anybody seen my eel?"));
        _borg.Does(static his => his.Reply("At the weir"));
        _tilda.Until(() => COffline2622Whisper.s_Windows[0].m_Lines.Contains("Borg : At the weir"));
        Look("2-whisper");

        // He invites her while she shops.
        _borg.Does(static his => his.Tap("btn_close"));
        _tilda.OpenShop(NpcSteps.Grocer);
        // Borg is brought to wherever she stands now, since he has to have her in sight to open a
        // menu on her.
        Meet();
        _borg.Does(static his =>
        {
            his.OpenMenuOn("Tilda");
            his.Picture("evening/3-menu-borg");
            his.Tap("btn_parti");
        });
        _tilda.Until(() => COffline2622PartyAccess.s_pInstance is { m_bVisible: true });
        Look("4-invited");
        // The invitation must come up beside the shop without closing it, and so must the party
        // that follows from her yes.
        Assert.True(ShopSteps.Shop.m_bVisible);
        _tilda.Click("btn_ok");
        _borg.Until(static _ => Main.m_pUIPartyOrForce.MemberCount() == 2);
        _tilda.Wait(1);
        Look("5-party");
        Assert.True(ShopSteps.Shop.m_bVisible);
    }

    /// <summary>
    /// The blows are struck by Borg's client alone; Tilda only challenges, falls and comes back.
    /// </summary>
    [Fact]
    public void They_fight_a_duel()
    {
        _tilda.OpenMenuOn("Borg");
        _tilda.Picture("evening/6-menu-tilda");
        _tilda.Click("btn_default04");
        _borg.Until(static his => his.Message != null);
        _tilda.Wait(1);
        Look("7-challenge");
        _borg.Does(static his => his.Click("Btn_Yes"));
        // Accepting a duel sends the players on a journey, so an opponent alone is too early: she
        // must also have arrived.
        _tilda.Until(() => Tilda is { Opponent: not null, Stage: Stage.Playing });
        _tilda.Wait(2);
        Look("8-duel");
        _borg.Does(static his =>
        {
            // The attack needs a target, so he picks one first.
            his.Tap("btn_sonraki_hedef");
            his.Tap("btn_saldir");
        });
        _tilda.Until(() => Tilda.Health < Tilda.MaxHealth);
        Look("9-blow");
        // Shortens the fight. His attack goes on by itself, and the next blow that hurts her ends
        // it.
        Tilda.Health = 1;
        _tilda.Until(() => !Tilda.IsAlive);
        _tilda.Wait(3);
        Look("10-fallen");
        _tilda.Click("btn_ok");
        // Asks her client and not the server, because the picture is of what she sees.
        _tilda.Until(() => CGameBase.s_pPlayer!.IsAlive());
        _tilda.Wait(2);
        Look("11-over");
    }

    /// <summary>
    /// Each step needs the one before it: money for the founding, a clan to invite him to, honour
    /// for its standing and that standing for the cape.
    /// </summary>
    [Fact]
    public void A_clan_comes_from_its_founding_to_its_cape()
    {
        const short weaver = 13060;
        _tilda.Say($"+give {Bags.Money} 600000");
        // The server gives the money, but her client must know of it before she goes to the
        // innkeeper.
        _tilda.Until(() => CGameBase.s_pPlayer!.m_InfoExt.iGold >= 600_000);
        _tilda.AskInnkeeper("Create clan", Main.m_pUICreateClanName);
        _tilda.Enter("Eelers");
        // Two messages follow each other: the question about the price, and after her yes the news
        // of the founding.
        _tilda.Answer("Founding a clan costs", "Btn_Yes");
        _tilda.Answer("The clan is founded.");
        Meet();
        _tilda.Strike(Key.U);
        _tilda.Wait(1);
        Look("20-founded");
        // Closes the clan window again before she goes on.
        _tilda.Strike(Key.Escape);
        // The command names nobody and goes to whomever she has as her target.
        Main.TargetSelect(Borg.Id, true);
        _tilda.Say("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_JOINCLAN]);
        _borg.Until(static his => his.Message != null);
        _tilda.Wait(1);
        Look("21-invited");
        _borg.Does(static his => his.Click("Btn_Yes"));
        _tilda.Until(() => Borg.Clan == Tilda.Clan);
        _tilda.Wait(1);
        Look("22-joined");

        // He wins honour, and both hear what it has brought.
        World.Bags.GiveMoney(Tilda, 20_000);
        // Borg earns the honour, yet the wait below is on Tilda's client: the new standing has to
        // reach the other member as well.
        _borg.Does(static his => his.Say("+honour 2000"));
        _tilda.Until(() => CGameBase.s_pPlayer!.m_iOfflineKnightsFlag >= Clan.FirstAccreditedFlag);
        Look("23-accredited");
        _tilda.TalkTo(weaver, Main.m_pUIOfflineMantleMenu);
        _tilda.Click("btn_mantle");
        _tilda.Wait(1);
        _tilda.Click("area_pattern_3");
        _tilda.Click("area_color_1");
        _tilda.Click("btn_purchase");
        // The purchase may ask a question first or go through at once. Waiting for either keeps
        // the test from hanging on the one that does not come.
        _tilda.Until(() => _tilda.Message != null || _tilda.InfoLines.Contains("The clan wears its new cape."));
        if (_tilda.Message != null)
            _tilda.Click("Btn_Yes");
        _tilda.Until(() => _tilda.InfoLines.Contains("The clan wears its new cape."));
        Meet();
        Look("24-cape");
        // The two sides read the same static field in two clients, so this compares what she and
        // he have been told.
        Assert.Equal(CGameBase.s_pPlayer!.m_iOfflineCape, _borg.Sees(static _ => CGameBase.s_pPlayer!.m_iOfflineCape));
    }

    /// <summary>
    /// MoveOn takes the election one stage further and is called three times: to open the
    /// nominations, to open the ballot and to count it. Each action fits only the stage it stands
    /// in.
    /// </summary>
    [Fact]
    public void They_elect_a_king()
    {
        const short registrar = 13070;
        var kingdom = World.Kingdoms.Of(Tilda);
        World.Kingdoms.MoveOn(kingdom);
        _tilda.TalkTo(registrar);
        _tilda.Pick("About the crown.");
        _tilda.Until(() => Main.m_pUIOfflineKingMain!.m_bVisible);
        _tilda.Click("btn01");
        _tilda.Click("btn00");
        _tilda.Type("Borg");
        Look("30-nominating");
        _tilda.Click("btn_ok");
        _tilda.Answer("Do you nominate Borg?", "Btn_Yes");
        // The candidate must be known to the server before the next stage begins, or the ballot
        // would lack him.
        _tilda.Until(() => kingdom.Candidate("Borg") != null);
        _tilda.Wait(1);
        Look("31-nominated");
        World.Kingdoms.MoveOn(kingdom);
        _borg.Does(static his =>
        {
            // On the phone he finds the ballot through the menu, with no need to visit the
            // registrar.
            his.Tap("btn_menu");
            his.Tap("btn_m_krallik");
            his.Wait(1);
            his.Tap("tab_oylama");
            his.Tap("btn_oy_listesi");
            his.Wait(1);
        });
        Look("32-ballot");
        _borg.Does(static his =>
        {
            var election = CGameProcedure.s_pUIMgr!.m_Children.OfType<CUIMobilKral25>().Single();
            // The rows share one id, so his is found by the name in it. Hidden rows are passed
            // over, as they may hold old texts.
            his.Click(election.m_Children.First(row => row.m_bVisible && row.m_szID == "satir" && row.TextOf("txt_aday") == "Borg").Control("btn_oy_ver"));
            his.Answer("Do you vote for Borg?", "Btn_Yes");
        });
        // The vote has to be counted before the ballot is closed.
        _tilda.Until(() => kingdom.Candidate("Borg")!.Votes > 0);
        _tilda.Wait(3);
        World.Kingdoms.MoveOn(kingdom);
        _tilda.Wait(2);
        Look("33-crowned");
        Assert.Equal("Borg", kingdom.King);
    }

    /// <summary>
    /// Borg knows her by a name that goes out of use, so the test follows both his open whisper
    /// window and what he sees of her in the world.
    /// </summary>
    [Fact]
    public void A_new_name_reaches_the_other()
    {
        // Opens the window under her old name, which he will use once more after the change.
        _tilda.Say("@Borg Well met");
        _borg.Until(static _ => COffline2622Whisper.s_Windows.Count == 1);
        // She gets the fee, which the choice at the class master names as 1,000.
        World.Bags.GiveMoney(Tilda, NameChanges.Fee);
        _tilda.TalkTo(NpcSteps.ClassMaster);
        _tilda.Pick("I want another name (1,000 Crell).");
        _tilda.Until(() => Main.m_pUINameChange!.m_bVisible);
        _tilda.Type("Mathilda");
        // Confirms what has just been typed; the empty text adds nothing to it.
        _tilda.Enter("");
        // The button is sought inside its own window, because other windows have a btn_ok too.
        _tilda.Click(COfflineUI.Find(Main.m_pUINameCheck!, "btn_ok")!);
        _tilda.Until(() => Main.m_pUINameDone!.m_bVisible);
        _tilda.Wait(1);
        Look("40-named");
        _tilda.Click(COfflineUI.Find(Main.m_pUINameDone!, "btn_ok")!);
        // His client must show her under the new name before he tries the old one.
        _borg.Until(static _ => CGameProcMain.UPCIdByName25("Mathilda") >= 0);

        // Who whispers to the old name is told that nobody hears it; the new one opens a talk of its own.
        _borg.Does(static his => his.Reply("And you"));
        _borg.Until(static his => his.InfoLines[^1].StartsWith("Nobody heard your whisper.", StringComparison.Ordinal));
        // With the old window closed, the next reply can only go to the new one.
        _borg.Does(static his => his.Tap("btn_close"));
        _tilda.Say("@Borg It is me");
        _borg.Until(static _ => COffline2622Whisper.IsOpen("Mathilda"));
        _tilda.Wait(1);
        _borg.Does(static his => his.Reply("Well met, Mathilda"));
        _tilda.Until(() => _tilda.ChatLines.Contains("Borg : Well met, Mathilda"));
        Look("41-answered");
    }

    /// <summary>
    /// Borg is set two steps along X and one along Z from her, in her zone. It then waits for both
    /// the server, which must have him playing, and her client, which must have him among those it
    /// sees; without the second she could not choose him as a target.
    /// </summary>
    private void Meet()
    {
        World.Travel.Send(Borg, Tilda.Zone, Tilda.Place with { X = Tilda.Place.X + 2, Z = Tilda.Place.Z + 1 });
        _tilda.Until(() => Borg.Stage == Stage.Playing && CGameProcMain.UPCIdByName25("Borg") >= 0);
        _tilda.Wait(1);
    }

    private void Look(string name)
    {
        _tilda.Picture($"evening/{name}-tilda");
        // Both pictures bear the same name but for the player at its end, so that the two views of
        // one moment lie together.
        _borg.Does(his => his.Picture($"evening/{name}-borg"));
    }
}
