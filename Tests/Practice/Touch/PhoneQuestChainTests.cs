/*
 * Plays the quest chain by touch: walking by the map, talking, fighting, looting and crossing the
 * river. The first test plays six quests in a row, while the other two start from a finished
 * predecessor through TakeAcrossRiver. Take and HandIn both go through Ask, which walks to the
 * person with TalkTo and GoTo if need be and opens the quest. Hunt and HuntByItself run until a
 * condition on the client's quest state, kills or bag holds, so each quest must be taken before
 * its hunt.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;
using static Velquor.Tests.Practice.QuestSteps;

namespace Velquor.Tests.Practice;

/// <summary>The realm's quests from the first errand to the last, with nothing but a finger, on a phone that shows ten frames a second.</summary>
public sealed class PhoneQuestChainTests : IDisposable
{
    /// <summary>
    /// GoTo tells monsters from people by these numbers: below 1000 it searches the map's monster
    /// list, otherwise the list of people.
    /// </summary>
    private const short Wolf = 102, Wisp = 104, Thief = 105, Toad = 106, Pike = 108, Gate = 14001;
    private const ushort OldPike = 105;
    private const int Ring = 379008000;

    private readonly BagPlay _play = new(ClientSetup.Phone with { FrameTime = 0.1f });

    public PhoneQuestChainTests()
    {
        // The fights themselves are no matter here.
        var hero = _play.OnServer;
        // The strength is written straight into the server's character, so the sheet is refreshed
        // after it for the fights to count it.
        hero.Character.Strength = 250;
        _play.World.Sheet.Refresh(hero);
        // Refills the health at every step of the client. A hero who has died stays at zero, so a
        // death is not hidden by the refill.
        Client.Stepping += () => hero.Health = hero.IsAlive ? hero.MaxHealth : 0;
    }

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void The_first_six_quests_lead_over_the_flats_and_the_river()
    {
        Take(Nan, Errand);
        HandIn(NpcSteps.Guard, Errand);
        Take(NpcSteps.Guard, Stockings);
        Hunt(Crab, () => QuestState.Of(Stockings) == QuestState.Complete);
        HandIn(Nan, Stockings);

        Grow(3);
        Take(Nan, Pegs);
        Hunt(Crab, () => QuestState.Of(Pegs) == QuestState.Complete);
        // Counted before the reward is taken, because the hunts may have left such a ring already;
        // only the difference of one is checked.
        var looted = Main.CountInBag25(BagPlay.ReedRing + 1);
        HandIn(Nan, Pegs, option: 2);
        _play.Settle();
        Assert.Equal(looted + 1, Main.CountInBag25(BagPlay.ReedRing + 1));

        Grow(4);
        Take(Nan, Crossing);
        Cross(NpcSteps.Ferrywoman);
        HandIn(NpcSteps.WoodFerryman, Crossing);
        // Back over the river, since the next quests are taken from Nan again.
        Cross(NpcSteps.WoodFerryman);

        Grow(5);
        Take(Nan, PoorSong);
        Hunt(Wolf, () => QuestState.Of(PoorSong) == QuestState.Complete);
        HandIn(Nan, PoorSong);

        Grow(8);
        Take(Nan, WispsInBog);
        GoTo(Wisp);
        // So the walk is ordered twice, the second time from where the first one ended.
        GoTo(Wisp); // the first way ends before the pack, out of the hunter's reach
        HuntByItself(() => QuestState.Of(WispsInBog) == QuestState.Complete);
        HandIn(Nan, WispsInBog);
    }

    [Fact]
    public void The_seventh_leads_through_the_wood()
    {
        TakeAcrossRiver(ThievesInBog, level: 12, after: WispsInBog);
        // The thieves come first, until their own counter stands at 6. The toads are then hunted
        // until the quest as a whole is complete.
        Hunt(Thief, () => Main.m_QuestKills25[ThievesInBog][0] == 6);
        Hunt(Toad, () => QuestState.Of(ThievesInBog) == QuestState.Complete);
        HandIn(NpcSteps.WoodFerryman, ThievesInBog);
    }

    [Fact]
    public void The_last_one_ends_behind_the_gate_of_the_ruin()
    {
        TakeAcrossRiver(OldPike, level: 25, after: ThievesInBog);
        _play.World.Travel.Send(_play.OnServer, _play.OnServer.Zone, new Spot(128, 138)); // over the bridge, by the stick
        // After the move the client has to learn of the gate before it can be tapped, so this
        // waits until it is listed and less than 6 away.
        Client.Until(() => s_pOPMgr!.m_NPCs.Values.Any(npc => npc.m_iNpcProto25 == Gate && npc.Distance(s_pPlayer!.Position()) < 6));
        s_pPlayer!.RotateTo(0, true);
        Client.Wait(1);
        Client.Tap(Client.TalkButton(s_pOPMgr!.m_NPCs.Values.First(npc => npc.m_iNpcProto25 == Gate)));
        Client.Until(() => Client.InfoLines.Contains("It opens."));
        Client.Picture("touch/chain/gate-open");
        Hunt(Pike, () => Main.CountInBag25(Ring) == 1);
        HandIn(NpcSteps.WoodFerryman, OldPike);
    }

    private void Take(short person, ushort quest)
    {
        Ask(person, quest);
        Client.Picture($"touch/chain/{quest}-offer");
        Client.Tap("btn_accept");
        Client.Until(() => QuestState.IsActive(quest));
    }

    private void HandIn(short person, ushort quest, int option = -1)
    {
        Ask(person, quest);
        // Option 0 is a real choice, so -1 stands for a quest that offers none.
        if (option >= 0)
            Client.Tap($"secenek_{option}");
        Client.Tap("btn_accept");
        // The finished state and the words of thanks are awaited together, because the button
        // tapped below belongs to the window with the thanks.
        Client.Until(() => QuestState.Of(quest) == QuestState.Finished && Main.m_pUIQuestTalk.m_bVisible);
        Client.Wait(0.5f);
        Client.Picture($"touch/chain/{quest}-thanks");
        Client.Tap("btn_normal_1");
        Assert.False(Main.m_pUIQuestTalk.m_bVisible);
    }

    private void Ask(short person, ushort quest)
    {
        TalkTo(person);
        Client.PickQuest(quest);
        Client.UntilViewed(quest);
        Client.Wait(0.5f);
    }

    private void TalkTo(short person)
    {
        CPlayerNPC? npc = null;
        // The person may not be known to the client yet. The condition stores what it finds, so
        // npc is set once the wait is over.
        Client.Until(() => (npc = s_pOPMgr!.m_NPCs.Values.FirstOrDefault(npc => npc.m_iNpcProto25 == person)) != null);
        // Someone within 5 is spoken to from where the hero stands; anybody farther away is first
        // reached by the map.
        if (npc!.Distance(s_pPlayer!.Position()) > 5)
            GoTo(person);
        Client.Wait(0.5f);
        Client.Tap(Client.TalkButton(npc));
    }

    // By the map, which knows all who stand in the zone.
    private void GoTo(short who)
    {
        // Keeps what follows the last closing bracket: "[Smith] Ada" gives "Ada", and a name
        // without brackets stays whole.
        var name = Q7Lang.Plain(who < 1000 ? CGameProcMain.NpcName25(who, 1) : CGameProcMain.NpcName25(who, 2)).Split(']')[^1].Trim();
        Client.Tap("btn_globalmap");
        Client.Tap(who < 1000 ? "btn_yaratik_goster" : "btn_npc_goster");
        var row = -1;
        // Looks through the 14 rows of the list for a shown one that contains the name. The
        // default of -1 keeps the wait going until the list has filled.
        Client.Until(() => (row = Enumerable.Range(0, 14).FirstOrDefault(i => Client.Shows($"txt_ad_{i}") && Client.Shown($"txt_ad_{i}").Get<GuiText>()!.Text.Contains(name), -1)) >= 0, name);
        Client.Tap($"satir_{row}");
        Client.Tap("btn_hedefe_git");
        var standing = 0;
        // The walk counts as over after six checks in a row without movement; a short halt on the
        // way sets the count back to zero.
        Client.Until(() => (standing = s_pPlayer!.IsMovingNow() ? 0 : standing + 1) > 5, $"on the way to {name}");
    }

    // Strikes down one after the other, and takes what they leave.
    private void Hunt(short prey, Func<bool> done)
    {
        while (!done())
        {
            GoTo(prey);
            Client.Tap("btn_sonraki_hedef");
            // The target is remembered by its id, so that its corpse can be looked up even when
            // the hero no longer has it as target.
            var target = s_pPlayer!.m_iIDTarget;
            while (s_pOPMgr!.CorpseGetByID(target) == null)
            {
                var wasStunned = false; // which ends the attack
                Client.Tap("btn_saldir");
                // Ends when the prey lies dead or a stun has passed. wasStunned stays true from
                // the first stunned check on, so the first check without a stun lets the outer
                // loop attack again.
                Client.Until(() => s_pOPMgr.CorpseGetByID(target) != null || ((wasStunned |= s_pPlayer.m_bStun) && !s_pPlayer.m_bStun), $"{prey} falls");
            }
            Client.Wait(1);
            // Takes the first of six chest buttons that shows. A kill may leave nothing, and then
            // the hunt goes on with the next prey.
            if (Enumerable.Range(0, 6).Select(chest => $"sandik_topla_{chest}").FirstOrDefault(Client.Shows) is not { } chest)
                continue;
            Client.Tap(chest);
            Client.Until(() => Main.m_pUIDroppedItemDlg.m_bVisible);
            Client.Tap("btn_topla");
            Client.Until(() => !Main.m_pUIDroppedItemDlg.m_bVisible);
        }
    }

    private void HuntByItself(Func<bool> done)
    {
        Client.Tap("btn_genie_start");
        Client.Within(600, done);
        // The same button stops what it started; without this tap the hero would go on hunting
        // while the quest is handed in.
        Client.Tap("btn_genie_start");
    }

    private void Cross(short ferryman)
    {
        // Remembered before the crossing, since the arrival is recognised by the zone no longer
        // being this one.
        var from = s_pPlayer!.m_InfoExt.iZoneCur;
        TalkTo(ferryman);
        Client.Until(() => Main.m_pUIWarp.m_bVisible);
        Client.Wait(0.5f);
        Client.Tap("str_warp0");
        Client.Tap("Btn_Ok");
        // The client changes its zone and the server has the player in play again; both are needed
        // before anything else is tapped.
        Client.Until(() => s_pPlayer.m_InfoExt.iZoneCur != from && _play.OnServer.Stage == Stage.Playing);
        Client.UntilInWorld();
    }

    private void TakeAcrossRiver(ushort quest, int level, ushort after)
    {
        Client.HasFinished(level, after);
        Client.StandBefore(NpcSteps.Ferrywoman);
        CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_THIRD_PERSON); // the one of phones, in which the character walks up to its target
        Cross(NpcSteps.Ferrywoman);
        Take(NpcSteps.WoodFerryman, quest);
    }

    private void Grow(int level)
    {
        // Only raises the level. The hunts may have brought the hero further already, and setting
        // a lower one would take that back.
        if (_play.OnServer.Character.Level < level)
            _play.World.Growth.SetLevel(_play.OnServer, level);
    }
}
