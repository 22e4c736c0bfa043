/*
 * Drives market stalls by touch, first the player's own and then those of a keeper or buyer whom
 * the test puts nearby. A BagPlay holds the client, the server's world and the main window for one
 * test. The tests change goods on the server or by taps, wait with Until or Settle for the client
 * to follow, and then compare the stall's slots with the texts on the card. Answer fills in the
 * number fields that come up while goods are laid out.
 */
using System.Numerics;
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Keeping a stall, and dealing at those of others, by finger.</summary>
public sealed class PhoneStallTests : IDisposable
{
    /// <summary>
    /// The test framework makes a new object of this class for each test, so no test finds goods or
    /// stalls left by another; Dispose ends the play.
    /// </summary>
    private readonly BagPlay _play = new(ClientSetup.Phone);

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    /// <summary>
    /// Goes the whole way round: 8 of 20 claws are laid out, taken back by the card, laid out again
    /// and offered under a sign.
    /// </summary>
    [Fact]
    public void What_lies_on_the_own_stall_shows_its_price_and_is_taken_back_by_its_card()
    {
        var stall = _play.Main.m_pUIOfflineMerchant!;
        _play.World.Bags.Give(_play.OnServer, Claw, 20);
        _play.Settle();
        // SlotOf counts from the start of the whole inventory, while the stall's own areas start
        // at the bag, so the bag's first slot is subtracted.
        var cell = _play.SlotOf(Claw) - ItemSlot.Bag;
        Client.Say("/stall");
        Client.Until(() => stall.m_bVisible);
        Client.Click(stall.m_pAreaInv[cell]!);
        // The first answer is the quantity and the second the price of one piece, so 8 and 25 make
        // the total of 200 on the card.
        Answer("8");
        Answer("25");
        Client.Until(() => stall.m_Confirmed25[0]);
        Assert.Equal((8, 25), (stall.m_Slots[0]!.Count, stall.m_Slots[0]!.Price));

        Client.Click(stall.m_pAreaSlot[0]!);
        Client.Wait(0.3f);
        Client.Picture("touch/stalls/card");
        Assert.Equal("Take back", Client.Shown("btn_kusan").Down<GuiText>()!.Text);
        Assert.Equal("Unit price: 25 Crell\nQuantity: 8\nTotal: 200 Crell", Client.Shown("mobil_kart_fiyat82").Down<GuiText>()!.Text);
        // Touching the goods may only show their card; they must still lie there until btn_kusan
        // is tapped.
        Assert.NotNull(stall.m_Slots[0]);
        Client.Tap("btn_kusan");
        Client.Until(() => stall.m_Slots[0] == null);
        // The 12 claws left in the bag and the 8 from the stall make 20 again, and the card has to
        // be gone with them.
        Assert.Equal((20, false), (stall.m_InvLeft[cell], Client.Shows("btn_kusan")));

        Client.Click(stall.m_pAreaInv[cell]!);
        Answer("8");
        Answer("25");
        Client.Until(() => stall.m_Confirmed25[0]);
        Client.Click("edit_message");
        Client.Step(2);
        Client.Type("Claws of the Ferry");
        Client.Tap("btn_ok");
        Client.Until(() => !stall.m_bVisible);
        Client.Wait(1);
        Client.Picture("touch/stalls/sign");
        var labels = new List<GuiLabel>();
        WorldOverlay.Instance!.Entity.Child(WorldTextPool.CanvasName)!.All(labels);
        var sign = labels.Find(label => label.Text.EndsWith("Claws of the Ferry", StringComparison.Ordinal))!;
        Assert.True(PortBridge.Current!.TryGetNode(_play.Main.m_OfflineStallDisplays[CGameBase.s_pPlayer!.IDNumber()], out var goods));
        Span<Vector3> box = stackalloc Vector3[4], letters = stackalloc Vector3[4]; // from the lower left corner on
        goods.Rect!.Corners(box);
        sign.Entity.Rect!.Corners(letters);
        // The corners start at the lower left and go on to the upper left, so this compares the
        // bottom of the goods with the top of the sign: the goods must stand wholly above the
        // text.
        Assert.True(box[0].Y >= letters[1].Y, $"The goods begin at {box[0].Y}, the sign ends at {letters[1].Y}.");
    }

    [Fact]
    public void A_price_in_TC_is_one_also_while_the_stall_is_set_up()
    {
        var stall = _play.Main.m_pUIOfflineMerchant!;
        _play.Give(Axe);
        Client.Say("/stalltc on");
        Client.Say("/stall");
        Client.Until(() => stall.m_bVisible);
        // Lays out one axe for 25 without the number fields, as this test is only about the
        // currency on the card.
        stall.AddToSlot(_play.SlotOf(Axe) - ItemSlot.Bag, 1, 25);
        Client.Until(() => stall.m_Confirmed25[0]);
        Client.Say("/stalltc off"); // for what comes next
        Client.Click(stall.m_pAreaSlot[0]!);
        Client.Wait(0.3f);
        Client.Picture("touch/stalls/card-tc");
        // A single piece has neither a quantity nor a total on its card, unlike the 8 claws in the
        // test above.
        Assert.Equal("Unit price: 25 TC", Client.Shown("mobil_kart_fiyat82").Down<GuiText>()!.Text);
    }

    [Fact]
    public void Who_taps_the_keeper_he_has_chosen_visits_his_stall_though_he_has_run_past_meanwhile()
    {
        var keeper = Client.OpenStallNearby("Keeper", buys: false, new StallPlan.Ware(Axe, 1, 3));
        // The keeper has to be the chosen target before the touch, for that is the case tested:
        // the tap itself meets nobody, yet his stall must open.
        _play.Main.ChooseTarget(keeper.Id);
        _play.Main.MobilDunyaDokunus25(5, 5, bosBirak: true, keeper.Id); // nobody is there any more
        Client.Until(() => _play.Main.m_pUIMerchantBuy!.m_bVisible);
    }

    [Fact]
    public void Who_says_yes_to_what_somebody_else_has_bought_meanwhile_reads_that()
    {
        var stall = _play.Main.m_pUIMerchantBuy!;
        var keeper = Client.OpenStallNearby("Keeper", buys: false, new(Axe, 1, 3), new(Claw, 5, 3));
        Client.VisitStall(keeper, stall);
        // The question is opened first and the goods are sold to another customer while it stands.
        // Waiting for the empty slot makes sure that the client knows of the sale before Yes is
        // tapped.
        stall.BeginBuy(0);
        Client.Server.Market.SendCustomer(keeper);
        Client.Until(() => stall.m_Stall[0] == null);
        Client.Picture("touch/stalls/gone");
        Client.Tap("Btn_Yes");
        _play.UntilLine("Nothing was bought: the goods are gone.");
    }

    [Fact]
    public void A_stall_shows_how_many_and_the_question_before_a_sale_names_the_price()
    {
        var (stall, wishes) = (_play.Main.m_pUIMerchantBuy!, _play.Main.m_pUIBuyStoreInven25!);
        Client.VisitStall(Client.OpenStallNearby("Keeper", buys: false, new(Claw, 21, 3), new(Axe, 1, 3)), stall);
        Client.Wait(0.5f);
        Client.Picture("touch/stalls/visit");
        // A label shows a number only for goods of more than one piece: 21 claws give "21", the
        // single axe nothing.
        Assert.Equal(["21", ""], stall.m_pStrPrice[..2].Select(label => label!.m_szString));
        Client.Tap("btn_ok");

        _play.World.Bags.Give(_play.OnServer, Claw, 9);
        _play.Settle();
        Client.VisitStall(Client.OpenStallNearby("Buyer", buys: true, new StallPlan.Ware(Claw, 21, 1300)), wishes);
        Client.Wait(0.5f);
        Client.Click(wishes.m_A[_play.SlotOf(Claw) - ItemSlot.Bag]!);
        Client.Wait(0.3f);
        Client.Tap("btn_kusan");
        Client.Wait(0.7f);
        Client.Enter("4");
        Client.Wait(0.5f);
        Client.Picture("touch/stalls/question");
        // Four claws at 1,300 make 5,200. Four is less than both the 9 in the bag and the 21
        // wanted, so neither limit changes the number typed.
        Assert.Equal("Crab Claw x4 : 5,200 Crell", Client.Shown("text_price").Down<GuiText>()!.Text);
    }

    [Fact]
    public void The_goods_over_a_keeper_leave_the_thumb_its_joystick_and_their_card_goes_with_the_back_key()
    {
        const float away = 5.2f; // so that he can sit between the hero and the camera
        var keeper = Client.OpenStallNearby("Keeper", buys: false, new(Claw, 21, 3), new(Axe, 1, 3));
        _play.World.Travel.Send(_play.OnServer, keeper.Zone, new Spot(keeper.Place.X + away, keeper.Place.Z));
        // The hero's own height is passed as the target's, so that only the distance on the ground
        // counts.
        Client.Until(() => Me.Distance(keeper.Place.X + away, Me.Position().y, keeper.Place.Z) < .2f);
        Client.Wait(1);
        var goods = _play.Main.m_OfflineStallDisplays[keeper.Id];
        Client.Click(goods.m_pIcons[0]!);
        Client.Wait(0.3f);
        Assert.True(Client.Shows("btn_kapat"));
        Client.Strike(Key.Escape);
        Client.Wait(0.3f);
        Assert.False(Client.Shows("btn_kapat"));

        var place = TouchJoystick.Instance!.BaseCenterScreen;
        // IsIn is asked in client coordinates, so the joystick's centre is converted from the
        // screen's first.
        var joystick = VirtualScreen.ScreenToClient(place.X, place.Y);
        // The condition does work of its own: it turns the camera by one degree whenever it is
        // asked, until the goods over the keeper cover the middle of the joystick.
        Client.Until(() =>
        {
            CGameProcedure.s_pEng!.m_fRotYawVPGod += MathF.PI / 180;
            return goods.m_bVisible && goods.IsIn((int)joystick.X, (int)joystick.Y);
        });
        Client.Wait(0.5f);
        Client.Picture("touch/stalls/joystick");
        var start = Me.Position();
        Client.Steer(0, 1);
        Client.Wait(1);
        // Had the goods caught the finger, the hero would have stayed where he was; a second of
        // steering must take him more than 2 away.
        Assert.True((Me.Position() - start).Magnitude() > 2);
    }

    /// <summary>
    /// The focused field is looked up again after the pause. When two answers follow each other,
    /// the second number thus goes to the field that has the focus by then and not to the one seen
    /// first.
    /// </summary>
    private void Answer(string number)
    {
        Client.Until(() => CQ7UIBase.s_pFocusedEdit != null);
        Client.Wait(0.7f);
        Client.Click(CQ7UIBase.s_pFocusedEdit!);
        Client.Enter(number);
    }
}
