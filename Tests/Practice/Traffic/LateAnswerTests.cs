/*
 * Checks that an answer arriving late is applied to what it was asked for, and not to whatever the
 * player has turned to since. Each test starts a request through the lively client, acts again
 * before the reply is in, then waits and looks at the windows or counters. The client and its
 * server come from one BagPlay, which is made anew for each test because xUnit creates the class
 * once per test, and goes with Dispose.
 */
using static Velquor.Tests.Practice.ShopSteps;

namespace Velquor.Tests.Practice;

/// <summary>What the player does while an answer is on its way.</summary>
public sealed class LateAnswerTests : IDisposable
{
    private readonly BagPlay _play = new(new ClientSetup { Size = (1280, 768), IsLively = true });

    private WholeClient Client => _play.Client;

    private CGameProcMain Main => _play.Main;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void Who_answers_is_whom_the_player_spoke_to()
    {
        SpeakAndSelectAnother(NpcSteps.Grocer);
        Client.Pick("I would like to trade.");
        Client.PutIntoCart(Ware(BagPlay.Broth), 2);
        Client.CheckOut("btn_buy");
        // The purchase line can only come if the trade went to the grocer, although another NPC
        // has been selected since he was spoken to.
        Client.Until(() => _play.LastLine.StartsWith("Purchased for", StringComparison.Ordinal));
        Client.Strike(Key.Escape);

        var keeper = SpeakAndSelectAnother(StorageSteps.Innkeeper);
        Client.Until(() => Main.m_pUIQuestMenu.m_bVisible);
        Assert.Equal(keeper, Main.m_iNpcEventID25);

        // Speaks to one NPC and at once selects a different one, so that the current target and
        // the one spoken to differ when the answer comes. Returns the id of the one spoken to.
        int SpeakAndSelectAnother(short prototype)
        {
            var npc = Client.StandBefore(prototype);
            Main.TalkTo(npc);
            Main.TargetSelect(CGameBase.s_pOPMgr!.m_NPCs.Values.First(other => other != npc));
            return npc.IDNumber();
        }
    }

    [Fact]
    public void A_window_that_was_closed_stays_closed()
    {
        string[] words =
        [
            "attend", "boxes", "creator", "cross", "daily", "drop", "fastupgrade", "hourly", "join", "levelgift", "lottery", "market", "perk", "powerup",
            "ppcard", "pscore", "relic", "report", "roulette", "safe", "sealcode", "skunlock", "system", "tickets",
        ];
        Main.TargetSelect(Client.StandBefore(NpcSteps.Guard)); // whose drops are asked for
        // The last opener is a button and has no word, so its entry in the failure list has
        // nothing before the colon.
        Action[] openers = [.. words.Select(word => (Action)(() => Client.Say("/" + word))), () => Main.TaskbarButton25("btn_partywanted")];
        // Windows that are open from the start are left out of all that follows: they are neither
        // closed nor counted.
        var before = Visible().ToHashSet();
        List<string> back = [];
        foreach (var (i, open) in openers.Index())
        {
            open();
            Client.Wait(1);
            Close();
            // On this second opening no wait comes before the closing, so an answer may still be
            // outstanding when the window goes. The wait after it gives that answer time to
            // arrive.
            open();
            var closed = Opened();
            Close();
            Client.Wait(1);
            // The intersection counts a window only if it was open right after the request and is
            // open again after being closed; one that first appears with the answer is no fault.
            back.AddRange(Opened().Intersect(closed).Select(window => $"{words.ElementAtOrDefault(i)}: {window.GetType().Name}"));
            Close();
        }
        Assert.Empty(back);

        static IEnumerable<CQ7UIBase> Visible() => CGameProcedure.s_pUIMgr!.m_Children.Where(window => window.m_bVisible);

        // The array fixes the set at the time of the call. A lazy query kept in closed would be
        // evaluated only after the closing and the wait, and would then match whatever is open.
        IEnumerable<CQ7UIBase> Opened() => Visible().Where(window => !before.Contains(window)).ToArray();

        void Close()
        {
            foreach (var window in Opened())
                window.SetVisible(false);
        }
    }

    [Fact]
    public void The_result_of_one_box_leaves_the_window_of_the_next()
    {
        _play.Give(CraftingPlay.Parcel, CraftingPlay.Casket);
        _play.OpenBag();
        _play.RightClick(_play.SlotOf(CraftingPlay.Parcel));
        Client.Until(() => COffline2622RightExchange.s_pInstance?.Control("item_3").m_bVisible == true);
        var window = COffline2622RightExchange.s_pInstance!;
        Client.Click("btn_exchange");
        // The parcel's exchange has been asked for but its result is not awaited; the casket takes
        // over the same window first. The result line then belongs to the parcel, and title and
        // visibility must still be the casket's.
        _play.RightClick(_play.SlotOf(CraftingPlay.Casket));
        _play.UntilLine("The box was opened.");
        Assert.StartsWith("Sunken Casket", window.TextOf("txt_title"));
        Assert.True(window.m_bVisible);
    }

    [Fact]
    public void Letters_stay_in_their_place_while_a_gift_is_taken()
    {
        var letters = _play.OnServer.Character.Letters;
        for (uint id = 1; id <= 8; id++)
            letters.Add(new("Osric", $"Gift {id}", "It lay here.", _play.World.Date) { Id = id, Item = _play.World.Bags.Make(BagPlay.Broth) });
        Client.Strike(Key.L);
        var box = Main.m_pUIMailBox25!;
        Client.Until(() => box.m_Letters.Count == 8);
        Client.Click("btn_next");
        Mail25.GetItem(7);
        var taken = Client.InfoLines.Length;
        // The assertion sits inside the polled condition, so that even a brief jump to the first
        // page or a shortened list fails, not just a wrong final state. Page 1 is the second page,
        // reached by one press of btn_next.
        Client.Until(() =>
        {
            Assert.Equal((8, 1), (box.m_Letters.Count, box.m_iPage25));
            return Client.InfoLines.Length > taken;
        });
        Client.Wait(1);
        Assert.Equal((8, 1), (box.m_Letters.Count, box.m_iPage25));
    }

    [Fact]
    public void A_letter_that_comes_while_the_others_are_counted_counts_once()
    {
        // Starts from a settled zero, so each round's expected number is simply the letters
        // delivered so far.
        Client.Until(() => Main.m_iMailUnread25 == 0);
        for (var unread = 1; unread <= 2; unread++)
        {
            Mail25.Delete(4711); // the client counts anew after each deletion
            // The flag shows that a count is under way; the letter is delivered into that gap. If
            // both the count and the letter's own arrival added it, the first round would end at 2
            // instead of 1.
            Client.Until(() => Main.m_bMailQuery25);
            Client.Server.World.Post.Deliver(_play.OnServer.Account, _play.OnServer.Character, new("Osric", "News", "It rains.", _play.World.Date));
            Client.Wait(2);
            Assert.Equal(unread, Main.m_iMailUnread25);
        }
    }
}
