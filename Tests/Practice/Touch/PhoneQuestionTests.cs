/*
 * Puts every kind of typed question on the phone through the same course, described by a table of
 * Question records: Open leads to the button, Ask raises the question, IsDone recognises the
 * effect. SetUp prepares clan, crown, money, goods and market once; the questions are then
 * shuffled and played one after the other in the same world. Play stocks up, leaves the question
 * once, asks again, answers and returns to the world with Leave. LeaveOpen goes before some of
 * them and changes the character while the question is open.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>
/// What a phone asks for: each question is left once, asked again, touched, and typed over with "5.000", which is five thousand where a number is
/// meant. Some stay open while the character is changed, and are asked anew. LUCK plays another order.
/// </summary>
public sealed class PhoneQuestionTests : IDisposable
{
    private const string Typed = "5.000";
    /// <summary>
    /// Much is what "5.000" means as a number. Plenty lies above it, so a count of 5000 is not cut
    /// down by what the bag holds.
    /// </summary>
    private const int Much = 5000, Plenty = 9000;
    private const int LastCell = Bags.Slots - 1;

    /// <summary>
    /// The two names under which a question's text field appears; Field looks for both.
    /// </summary>
    private static readonly string[] s_fields = ["edit_trade", "Edit_Common"];

    private readonly Talk _talk = new(ClientSetup.Phone with { IsLively = true, Level = 60 });
    /// <summary>
    /// Seeded, so the same luck gives the same order and a failure can be played again.
    /// </summary>
    private readonly Random _dice = new(ServerHost.Luck);

    /// <summary>
    /// How many info and chat lines there were just before the answer. IsTold skips these, so an
    /// equal message from earlier does not count.
    /// </summary>
    private (int Info, int Chat) _told;

    private WholeClient Client => _talk.Client;

    private GameWorld World => Client.Server.World;

    private CGameProcMain Main => _talk.Main;

    private Character Own => _talk.Own.Character;

    public void Dispose() => _talk.Dispose();

    [Fact]
    public void Each_question_takes_what_is_typed_over_its_proposal()
    {
        SetUp();
        var questions = Questions();
        _dice.Shuffle(questions);
        for (var i = 0; i < questions.Length; i++)
        {
            try
            {
                // Every eighth question, beginning with the first, is also left open: with 26 in
                // the table these are rounds 0, 8, 16 and 24.
                if (i % 8 == 0)
                    LeaveOpen(questions[i]);
                Play(questions[i]);
            }
            catch (Exception failure)
            {
                // The picture is taken before anything else changes the screen, and the new
                // exception adds the question's name while keeping the cause.
                Client.Picture("questions/failed");
                throw new InvalidOperationException($"{questions[i].Name}: {failure.Message}", failure);
            }
        }
    }

    /// <summary>
    /// Number questions read the typed text as 5000: a donation leaves 11,000 - 5,000 = 6,000
    /// honour, and the seven boxes of the bag cap the count at 7. Where the range is small, as with
    /// 1 to 3 or 0 to 10, the refusal is the expected effect. Text questions must keep "5.000" with
    /// its dot.
    /// </summary>
    private Question[] Questions() =>
    [
        new("donation", () => Clan("btn_clan_point"), Button("btn_wp_bagisla"), () => Own.Honour == 11_000 - Much),
        new("clan-notice", () => Clan("btn_clan"), Button("btn_clan_notice"), () => _talk.Own.Clan!.Notice == Typed),
        new("clan-note", () => Clan("btn_clan"), Button("btn_clan_memo"), () => _talk.Own.Clan!.Member(_talk.Own)!.Memo == Typed),
        new("clan-invitation", () => Clan("btn_clan"), Button("btn_clan_admit"), () => IsTold($"{Typed} is not nearby.")),
        new("search", () => Window("inv"), Button("Btn_search"), () => IsTold(Typed)),
        new("king-lesson", King, Button("btn_km_exp"), () => World.Kingdoms.Of(_talk.Own).Lesson.Amount > 0),
        new("king-bounty", King, Button("btn_km_wp"), () => IsTold("Enter a number from 1 to 3.")),
        new("king-order", King, Button("btn_km_duyuru"), () => IsTold(Typed)),
        new("king-tax", King, AskForTax, () => IsTold("Enter a number from 0 to 10.")),
        new("device", Devices, Button("btn_ac"), () => Rows(CUISafeDevice25.Get()!, "lst_cihaz").Any(row => row.TextOf("txt_ad") == Typed)),
        new("stall-count", Stall, () => Card(OwnStall.m_pAreaInv[SlotOf(Claw)]!), () => OwnStall.m_iPendingCount == Much),
        new("stall-price", Stall, () => Card(OwnStall.m_pAreaInv[SlotOf(Axe)]!), () => World.Stalls.Of(_talk.Own)?.Lots[0]?.Price == Much || OwnStall.m_Slots[0]?.Price == Much),
        new("storage-count", Storage, () => Card(Main.m_pUIWareHouseDlg.m_pMyWareInv[SlotOf(Claw)]!.pUIIcon!), () => _talk.Own.Account.Warehouse.Items.Values.Any(item => item.Count == Much)),
        new("storage-money", Storage, Button("btn_gold"), () => _talk.Own.Account.Warehouse.Money == Much),
        new("shop-sale", Shop, () => Card(Main.m_pUIInventory.Bag[SlotOf(Claw)]!.pUIIcon!), () => Client.Shows("Btn_Yes") && ShopSteps.Shop.CartTotal25() > Much),
        new("trade-count", Trade, () => Card(Main.m_pUIInventory.BagCell(SlotOf(Claw))!), () => World.Trades.SideOf(_talk.Own)?.Items.Any(item => item.Value.Count == Much) == true),
        new("trade-money", Trade, Button("mobil_para_dokun"), () => World.Trades.SideOf(_talk.Own)?.Money == Much),
        new("market-search", Market, Button("btn_ara"), () => CUIMarketList25.Get()!.TextOf("txt_bilgi").Length > 0 && !Rows(CUIMarketList25.Get()!, "lst_pazar").Any()),
        new("market-count", Market, () => Client.Click(Rows(CUIMarketList25.Get()!, "lst_pazar").First(row => row.TextOf("txt_adet") == "30").Control("btn_satin_al")),
            () => CUIMarketList25.Get()!.TextOf("txt_bilgi") == "Invalid request."),
        new("market-purchase", Market, () => Client.Click(Rows(CUIMarketList25.Get()!, "lst_pazar").First(row => row.TextOf("txt_adet") == "1").Control("btn_satin_al")),
            () => Client.Message == "Too heavy."),
        new("arrangement", Scatter, Button("btn_item_arrangement"), () => Bags.At(Own, LastCell) == null && !Main.m_pUIInventory.IsUnsettled),
        new("boxes", Boxes, () => Client.Click(CUIBoxBatch25.Get()!.Control("btn_adet")), () => CUIBoxBatch25.Get()!.TextOf("txt_adet").EndsWith("× 7", StringComparison.Ordinal)),
        new("support-subject", Support, Button("btn_konu"), () => CUISupport25.Get()!.TextOf("txt_konu") == Typed),
        new("support-message", Support, Button("btn_metin"), () => CUISupport25.Get()!.TextOf("txt_metin") == Typed),
        new("friend", Friends, Button("btn_arkadas_ekle"), () => IsTold("That player cannot be added")),
        new("shout", () => Window("inv"), () => Card(Main.m_pUIInventory.Bag[SlotOf(Shouts.Item)]!.pUIIcon!), () => IsTold($"Tilda : {Typed}")),
    ];

    private CUIMerchant OwnStall => Main.m_pUIOfflineMerchant!;

    /// <summary>
    /// Gives back an action, so the tap happens when the question is asked and not while the table
    /// is built.
    /// </summary>
    private Action Button(string name) => () => Client.Tap(name);

    // Since the question was asked
    private bool IsTold(string text) => Client.InfoLines.Skip(_told.Info).Concat(Client.ChatLines.Skip(_told.Chat)).Any(line => line.Contains(text, StringComparison.Ordinal));

    private void Window(string key) => MobilRefKomut.Pencere(Main, key);

    private void Scatter()
    {
        var (bag, first) = (Own.Items, ItemSlot.Bag);
        // Puts a hat into the last cell and tells the client, which leaves a gap before it. The
        // arrangement is done when that cell is empty again.
        bag[first + LastCell] = World.Bags.Make(Hat);
        Bags.SendStack(_talk.Own, LastCell, bag[first + LastCell]);
        Client.Until(() => Main.m_pUIInventory.BagSlot(LastCell) != null);
        Window("inv");
    }

    private void Devices()
    {
        Window("safe");
        Client.Until(() => CUISafeDevice25.Get()!.TextOf("txt_durum").Contains("OFF", StringComparison.Ordinal));
    }

    private void AskForTax()
    {
        // The tax is asked for in two steps: a confirmation comes first, and the field only after
        // the server's reply.
        Client.Tap("btn_km_crell");
        Client.Wait(0.3f);
        Client.Tap("Btn_Yes");
        Client.Until(() => Field() != null); // the server tells the present rate first
    }

    /// <summary>
    /// Only visible rows, sorted by their upper edge, so that First means the topmost on the screen
    /// whatever the order of the children.
    /// </summary>
    private static IEnumerable<CQ7UIBase> Rows(CQ7UIBase panel, string list) =>
        panel.Control(list).m_Children.Where(row => row.m_bVisible && row.m_szID.StartsWith("satir", StringComparison.Ordinal)).OrderBy(row => row.m_rcRegion.top);

    private void Market()
    {
        Window("auc");
        Client.Wait(1);
        if (CUIMarketList25.Get()!.TextOf("txt_ara").Length > 0) // it keeps the last search, which is marked
        {
            Client.Tap("btn_ara");
            Client.Wait(0.3f);
            // The old search is marked, so one key clears it. Agreeing to the empty field brings
            // back the full list, which other market questions need.
            Client.Strike(Key.Backspace);
            Answer(agrees: true);
        }
        Client.Until(() => Rows(CUIMarketList25.Get()!, "lst_pazar").Any());
    }

    private void Boxes()
    {
        Window("gem");
        Client.Wait(0.5f);
        // The cell is named by its index in the bag, so the caskets are looked up anew each time.
        Client.Click(CUIBoxBatch25.Get()!.Control($"canta_{SlotOf(CraftingPlay.Casket)}"));
    }

    private void Support()
    {
        Window("support");
        Client.Wait(1);
        Client.Click(CUISupport25.Get()!.Control("tab_yeni"));
    }

    private void Friends()
    {
        Main.TargetSelect(-1, true); // or that one becomes a friend, unasked
        Client.Tap("btn_05");
        Client.Wait(1);
        Client.Tap("btn_friends");
    }

    private void King()
    {
        Window("kingm");
        Client.Wait(0.5f);
        Client.Tap("tab_yonetim");
    }

    private void Stall()
    {
        Window("merchant");
        Client.Until(() => Main.m_pUIOfflineMerchant!.m_bVisible);
    }

    private void Storage()
    {
        Client.Tap(Client.TalkButton(Client.StandBefore(StorageSteps.Innkeeper)));
        Client.Pick(Q7Lang.Ui("Use storage."));
        Client.Until(() => Main.m_pUIWareHouseDlg.m_bVisible);
    }

    private void Shop()
    {
        Client.OpenShop(NpcSteps.Grocer);
    }

    private void Trade()
    {
        // Places the hero one step beside the other player, since earlier questions may have led
        // him elsewhere. The wait makes sure that the client sees them close together.
        World.Travel.Send(_talk.Own, _talk.Bob.Zone, _talk.Bob.Place with { X = _talk.Bob.Place.X + 1 });
        Client.Until(() => _talk.See(_talk.Bob).Distance(Me.Position()) < 3);
        Main.MiniMenuCommand25(Talk.OtherName, UICmdListDef.CMD_TRADE);
        Client.Until(() => World.Trades.SideOf(_talk.Bob) != null);
        _talk.Other.Send(Trades.Message(Packets.EXCHANGE_AGREE).U8(1));
        Client.Until(() => Main.m_pSubProcPerTrade.m_pUIPerTradeDlg!.m_bVisible);
    }

    /// <summary>
    /// Gives -1 when the item is not in the bag. The callers use the result as an index at once, so
    /// the item has to be there.
    /// </summary>
    private int SlotOf(uint item) => Array.FindIndex(Main.m_pUIInventory.Bag, record => record?.GetItemID() == item);

    private void Card(CQ7UIBase item)
    {
        Client.Click(item);
        Client.Wait(0.2f);
        // Some items raise their question at the first touch. Only where none is open yet is the
        // button on the card tapped.
        if (!IsAsked)
            Client.Tap("btn_kusan");
    }

    private void LeaveOpen(Question question)
    {
        question.Open();
        Client.Wait(0.5f);
        question.Ask();
        Client.Wait(0.3f);
        // Typed but not confirmed, so the question has both an open field and the focus when the
        // character leaves.
        Write("17");
        Main.RequestExit();
        Client.Step(3);
        Client.Find("btn_chr").NotifyParent25(Q7UIDef.UIMSG_BUTTON_CLICK); // the question may lie over the menu
        Client.UntilCharactersStand();
        // Neither the question nor the focus of its field may outlive the character.
        Assert.Equal((false, null), (IsAsked, CQ7UIBase.s_pFocusedEdit));
        Client.StartSelected();
        Client.UntilInWorld();
        // Equal gold shows that the client has the character's data again; only then is it certain
        // that no question came back with it.
        Client.Until(() => Me.m_InfoExt.iGold == Own.Money);
        Assert.False(IsAsked);
    }

    private void Play(Question question)
    {
        // Earlier questions may have taken claws out of the bag, so the stack is filled up before
        // each one.
        Stock();
        question.Open();
        Client.Wait(0.5f);
        question.Ask();
        Client.Wait(0.3f);
        var proposal = Written;
        Write("17");
        // The dice choose between the two ways to leave a question: its own refusing button, or
        // the device's back key.
        if (_dice.Next(2) == 0)
            Answer(agrees: false);
        else
            Client.Strike(Key.Escape);
        Client.Wait(0.3f);
        Assert.False(IsAsked);

        question.Ask();
        Client.Wait(0.3f);
        // The second asking must propose the same as the first, and not the 17 that was typed and
        // abandoned.
        Assert.Equal(proposal, Written);
        Client.Picture($"questions/{question.Name}");
        // Marked after the second asking and before the answer, so that only what the answer
        // brings about is counted.
        _told = (Client.InfoLines.Length, Client.ChatLines.Length);
        Write(Typed);
        Answer(agrees: true);
        Client.Until(question.IsDone, question.Name);
        Leave();
    }

    /// <summary>
    /// Empty when no field has the focus, so questions without a field compare as equal.
    /// </summary>
    private static string Written => Q7Lang.Plain(CQ7UIBase.s_pFocusedEdit?.GetString() ?? "");

    /// <summary>
    /// A question may be a plain yes or no without a field, and counts as asked too.
    /// </summary>
    private bool IsAsked => Field() != null || Client.Shows("Btn_Yes");

    private Entity? Field() => s_fields.Where(Client.Shows).Select(Client.Shown).FirstOrDefault();

    // Into the field, when there is one.
    private void Write(string text)
    {
        if (Field() is not { } field)
            return;
        Client.Tap(field);
        Client.Type(text);
    }

    private void Answer(bool agrees)
    {
        // Without a field the question is a yes or no, and has other buttons.
        if (Field() is not { } field)
        {
            Client.Tap(agrees ? "Btn_Yes" : "Btn_No");
            return;
        }
        // The buttons are spelled in two ways. The first one found in the field's own window is
        // tapped, so a button of the window below is not hit.
        string[] names = agrees ? ["btn_ok", "Btn_Ok"] : ["btn_cancel", "Btn_Cancel"];
        Client.Tap(names.Select(name => MobilPencereDuzen.Bul(field.Up<UiWindow>()!.Entity, name)).First(button => button != null)!);
    }

    private void SetUp()
    {
        var bags = World.Bags;
        World.Clans.Found(_talk.Own, "Eelers");
        Client.Answer("The clan is founded.");
        // The standing can only be set once the clan exists, and the points are awarded after it.
        World.Clans.SetStanding(_talk.Own.Clan!, flag: 3, grade: 4);
        new ClanPoints(World).Award(_talk.Own, 11_000);
        // The king's questions need a crowned hero, and the treasury is filled so that lessons and
        // bounties can be paid.
        World.Kingdoms.Of(_talk.Own).Crown(Own);
        World.Kingdoms.Of(_talk.Own).Treasury = 2_000_000_000;
        bags.GiveMoney(_talk.Own, 50_000_000);
        Assert.True(bags.Give(_talk.Own, Axe) && bags.Give(_talk.Own, Claw) && bags.Give(_talk.Own, Shouts.Item) && bags.Give(_talk.Own, CraftingPlay.Casket, 7));
        // Puts thirty broths on the market at a price of 15, which gives the market questions a
        // row to buy from.
        Client.Server.Market.Open(new StallPlan(new ResidentPlan("Osric", 12, 201, 20, 71, [new Spot(131, 80)]), [new(Broth, 30, 15)]));
        // Clan and points reach the client later than the server, so the first question waits for
        // both.
        Client.Until(() => Me.m_InfoExt.iRealmPoint == 11_000 && Me.m_iOfflineKnightsFlag == 3);
    }

    // More claws than anybody could carry
    private void Stock()
    {
        // Needs at least one claw in the bag, as First throws otherwise.
        var slot = Own.Items.First(item => item.Value.Number == Claw).Key;
        Own.Items[slot] = World.Bags.Make(Claw, Plenty);
        // The server's key counts from ItemSlot.Bag on, while the message counts from the first
        // cell of the bag, hence the subtraction.
        Bags.SendStack(_talk.Own, slot - ItemSlot.Bag, Own.Items[slot]);
        // The count covers the whole bag, so it equals Plenty only if the claws lie in this one
        // stack.
        Client.Until(() => Main.m_pUIInventory.GetCountInInvByID(Claw) == Plenty);
    }

    // Back to the world, as with the device's own button.
    private void Leave()
    {
        for (var steps = 0; MobilRefHud.Instance!.AnyWindowOpen(); steps++)
        {
            // Allows five presses of the key. If a window is still open after them the test fails
            // here instead of looping on.
            Assert.True(steps < 5, "A window stays open.");
            Client.Strike(Key.Escape);
            Client.Wait(0.5f);
        }
    }

    private void Clan(string tab)
    {
        MobilRefKomut.Pencere(Main, "clan");
        Client.Until(() => Main.m_pUIClan25.m_bVisible);
        Client.Wait(0.5f);
        // The tabs can be tapped only after the window has opened, which is why its visibility is
        // awaited first.
        Client.Tap(tab);
    }

    /// <param name="Name">What is asked for.</param>
    /// <param name="Open">Leads from the world to the button.</param>
    /// <param name="Ask">Has it asked.</param>
    /// <param name="IsDone">Whether the answer has had its effect.</param>
    private sealed record Question(string Name, Action Open, Action Ask, Func<bool> IsDone);
}
