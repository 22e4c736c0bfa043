/*
 * Plays one long evening with a single wizard, step after step in the same client. Look and Hunt
 * come first, then sitting, death and revival, a quest, Shop, Chat and the crossing to another
 * zone. Each step starts from the state the one before has left, so their order matters. Actions
 * go through the finger, while the server's world is used directly to spawn, hurt or drop things;
 * Rest closes a step by checking that the screen is clear again.
 */
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>All that a phone's player does in an evening, done by one character in a row with a single finger.</summary>
public sealed class OneFingerTests
{
    /// <summary>
    /// Their order in the array given to Thumbs decides their slots: Hunt taps "0" for Spark, aims
    /// slot 1 for Flood and drinks from "2".
    /// </summary>
    private const uint Spark = 203001, Flood = 203006, Drink = 500010;

    [Fact]
    public void A_wizard_hunts_dies_runs_errands_shops_and_travels()
    {
        using var thumbs = new Thumbs(Wizard, 2400, [Spark, Flood, Drink], hasKeyboard: true);
        var (client, field, hero) = (thumbs.Client, thumbs.Field, thumbs.Field.Hero);

        Look(thumbs);
        Hunt(thumbs);

        client.Tap("btn_otur");
        client.Until(() => Me.m_bSitDown);
        client.Wait(2);
        Rest(client, "4-sitting");
        client.Tap("btn_otur");
        client.Until(() => !Me.m_bSitDown);

        // A hit for exactly the health that is left kills the hero at once, without a fight that
        // could end otherwise.
        field.World.Fights.Damage(field.Spawn(Boar, 30), hero, hero.Health);
        var death = field.Main.m_pOffline2622Resurrection!;
        client.Until(() => death.m_bVisible);
        client.Wait(1.5f);
        client.Picture("touch/evening/5-dead");
        client.Click(death.m_pRowBtns[0]!);
        client.Until(() => Me.IsAlive());
        // The first button revives the hero at the home of the nation, and it is the server's
        // place that is compared.
        Assert.Equal(field.Zone.Plan.HomeOf(hero.Nation), hero.Place);

        // The creatures of the zone's plan are spawned only now, after the hunt and before the
        // steps that go to the guard, the smith and the ferrywoman.
        foreach (var place in field.Zone.Plan.Creatures)
            field.World.Monsters.Spawn(field.Zone, place);
        Rest(client, "6-home");
        client.TakeQuest(QuestSteps.Nan, QuestSteps.Errand, "touch/evening/7-offer");
        Rest(client, "7-taken");
        client.ViewQuest(NpcSteps.Guard, QuestSteps.Errand);
        client.HandIn("touch/evening/8-thanks");
        Rest(client, "8-done");

        Shop(thumbs);
        Chat(client);

        client.Cross(NpcSteps.Ferrywoman);
        client.UntilInWorld();
        Rest(client, "12-across");
        // Read after the crossing has ended, so that the distance measures the walk and not the
        // change of zone.
        var start = Me.Position();
        thumbs.Walk(1);
        Assert.True((Me.Position() - start).Magnitude() > 2);
    }

    // Walks, turns and zooms.
    private static void Look(Thumbs thumbs)
    {
        var (client, camera, start) = (thumbs.Client, CGameProcedure.s_pEng!, Me.Position());
        thumbs.Walk(1);
        Assert.True((Me.Position() - start).Magnitude() > 2);
        // Kept before the drag and the tap, as both values are only compared with what they were.
        var (yaw, distance) = (camera.m_fRotYawVPGod, camera.m_fOffsetVPGod);
        var (x, y) = client.PointOn(null);
        // A drag to the side alone, with y unchanged, must turn the camera.
        client.Drag(x, y, x + 100, y);
        Assert.NotEqual(yaw, camera.m_fRotYawVPGod);
        client.Tap("btn_uzaklastir");
        client.Wait(1);
        Assert.True(camera.m_fOffsetVPGod > distance + 1);
        Rest(client, "1-seen");
    }

    /// <summary>
    /// Kills one boar by taps, loots it, hits a second with an aimed spell and finishes it, then
    /// heals a wound with broth.
    /// </summary>
    private static void Hunt(Thumbs thumbs)
    {
        var (client, field, hero) = (thumbs.Client, thumbs.Field, thumbs.Field.Hero);
        var boar = field.Spawn(Boar, 4, 2);
        thumbs.Tap("btn_sonraki_hedef");
        client.Until(() => Me.m_iIDTarget == boar.Id);
        Burn(boar);
        // The bundle's content is fixed here, so that exactly 900 gold and 2 claws can be awaited
        // after it is taken.
        var bundle = field.World.Loot.Drop(boar, hero, [(Bags.Money, 900), (BagPlay.Claw, 2)]);
        // The client must know that the corpse carries this bundle before there is a chest to tap.
        client.Until(() => CGameBase.s_pOPMgr!.CorpseGetByID((int)boar.Id)?.m_iDroppedItemID == bundle);
        client.Wait(0.7f);
        client.Picture("touch/evening/2-loot");
        client.Tap("sandik_topla_0");
        client.Until(() => field.Main.m_pUIDroppedItemDlg.m_bVisible);
        client.Tap("btn_topla");
        client.Until(() => !field.Main.m_pUIDroppedItemDlg.m_bVisible && Me.m_InfoExt.iGold == 900 && field.CountOf(BagPlay.Claw) == (2, 2));

        var far = field.Spawn(Boar, 9, -3);
        // The slot's middle is the start of the aiming drag. Press, aim and release are separate
        // calls, because the spell goes off on release and the picture is taken while the finger
        // is still down.
        var slot = Thumbs.Middle(Thumbs.Part("1"));
        thumbs.PressSlot(1);
        // The direction is the boar's place less the hero's, so the aim holds wherever the hero
        // stands after the first fight.
        thumbs.Aim(slot, new __Vector3(far.Place.X, 0, far.Place.Z) - Me.Position(), Flood);
        client.Picture("touch/evening/3-aim");
        client.Release();
        // Being hurt is not enough: the hero must also be out of the casting state before the next
        // target is chosen.
        client.Until(() => far.Health < far.MaxHealth && Me.State() != GameDef.PSA_SPELLMAGIC);
        thumbs.Tap("btn_sonraki_hedef");
        client.Until(() => Me.m_iIDTarget == far.Id);
        Burn(far);

        // Half the health is taken so that the broth has something to heal. Health and broth are
        // read only after this, as the values to compare with.
        field.World.Fights.Damage(far, hero, hero.Health / 2);
        var (health, broth) = (hero.Health, field.CountOf(BagPlay.Broth).Kept);
        client.Wait(1); // the last cast ends
        thumbs.Tap("2");
        client.Until(() => hero.Health > health && field.CountOf(BagPlay.Broth) == (broth - 1, broth - 1));
        Rest(client, "3-fought");

        void Burn(Creature prey)
        {
            // One tap a second until the prey is dead. A spell that does not work fails after 40
            // taps with the health that is left, where the loop would otherwise run on for ever.
            for (var taps = 0; prey.IsAlive; taps++)
            {
                Assert.True(taps < 40, $"The boar still has {prey.Health}.");
                thumbs.Tap("0");
                client.Wait(1);
            }
        }
    }

    // Buys a staff, and puts it into the wizard's hands.
    private static void Shop(Thumbs thumbs)
    {
        var (client, main, hero) = (thumbs.Client, thumbs.Field.Main, thumbs.Field.Hero);
        client.OpenShop(NpcSteps.Smith);
        Choose(ShopSteps.Shop.m_pMyTrade.OfType<__IconItemSkill>().First(ware => ware.GetItemID() == BagPlay.Staff), "Buy", "9-shop");
        client.Click("Btn_Yes");
        client.Until(() => thumbs.Field.CountOf(BagPlay.Staff) == (1, 1));
        client.Tap("btn_close");
        Rest(client, "9-bought");

        client.Tap("btn_06");
        client.Wait(0.5f);
        // Empty places of the bag are null, hence the item?. in the search.
        Choose(main.m_pUIInventory.Bag.First(item => item?.GetItemID() == BagPlay.Staff)!, "Equip", "10-wear");
        // Keys below WornSlot.Count are worn places, so this waits until the server has the staff
        // on the body and not in the bag.
        client.Until(() => hero.Character.Items.Any(item => item.Key < WornSlot.Count && item.Value.Number == BagPlay.Staff));
        client.Wait(0.3f);
        client.Picture("touch/evening/10-worn");
        client.Tap("btn_close");
        Rest(client, "10-ready");

        // Opens an item's card and presses its button. The same button buys or equips depending on
        // the item, so its label is checked before the tap.
        void Choose(__IconItemSkill item, string action, string picture)
        {
            client.Click(item.pUIIcon!);
            client.Wait(0.3f);
            client.Picture($"touch/evening/{picture}");
            Assert.Equal(action, client.Shown("btn_kusan").Down<GuiText>()!.Text);
            client.Tap("btn_kusan");
            client.Step(2);
        }
    }

    private static void Chat(WholeClient client)
    {
        const string words = "Who else has ink on the fingers?";
        client.Tap(UiHost.Instance!.NativeSet!.Find("re_chatting_box")!.Node("edit0")!);
        client.Type(words);
        client.Picture("touch/evening/11-typing");
        client.Tap("btn_gonder");
        // Waits for the sentence to come up among the chat's lines; an emptied input field alone
        // would not prove that it was said.
        client.Until(() => client.ChatLines.Any(line => line.Contains(words)));
        Rest(client, "11-said");
    }

    // Nothing is left over the world, and the HUD is whole.
    private static void Rest(WholeClient client, string picture)
    {
        // Gives closing windows a second. As it runs after every step, a window or message left
        // open fails at the step that left it there.
        client.Wait(1);
        client.Picture($"touch/evening/{picture}");
        Assert.False(MobilRefHud.Instance!.AnyWindowOpen());
        Assert.Null(client.Message);
        Assert.True(client.Shows("btn_menu") && client.Shows("btn_sonraki_hedef") && client.Shows("btn_06"));
    }
}
