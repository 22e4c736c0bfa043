using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What befalls the player of the <see cref="ItemShuffle"/> with his windows open: death, journeys, another character, an empty and a full purse.</summary>
internal static class LifeShuffle
{
    /// <summary>Those that happened are among the fates.</summary>
    public static readonly string[] Deeds = ["died", "travelled with open windows", "left the world"];

    // What comes late for something else may lie over the button, and take the first click.
    private const int MostClicks = 5;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static int Slot => CGameProcedure.s_pProcCharacterSelect!.OfflineSlotIndex();

    [ShuffleAction(1, By = ShuffleHand.Any)]
    public static void DieAndRise(ItemShuffle shuffle)
    {
        var (client, world, player) = (shuffle.Client, shuffle.Play.World, shuffle.Play.OnServer);
        OpenSomething(shuffle);
        world.Fights.Damage(world.Zones[0].Creatures[0], player, player.Health);
        client.Step(shuffle.Dice.Next(40));
        BagShuffle.Gift(shuffle);
        client.Until(() => Main.m_pOffline2622Resurrection is { m_bVisible: true });
        var window = Main.m_pOffline2622Resurrection!;
        for (var clicks = 0; clicks < MostClicks && window.m_bVisible; clicks++)
        {
            if (CQ7UIWndBase.s_pCountableItemEdit is { m_bVisible: true } count)
                count.OnKeyPress(DInput.DIK_ESCAPE); // it lies over the button, and nobody answers it by clicks on that
            client.Click(client.Setup.Touch ? window.m_pRowBtns[0]! : COfflineUI.Find(window, "btn_ok")!);
            client.Step(2);
        }
        client.Until(() => player.IsAlive && BagPlay.Me.IsAlive());
        client.UntilInWorld();
        StepOut();
        shuffle.Fates[Deeds[0]] = 1;
    }

    [ShuffleAction(1, By = ShuffleHand.Any)]
    public static void TravelAway(ItemShuffle shuffle)
    {
        var (world, player) = (shuffle.Play.World, shuffle.Play.OnServer);
        OpenSomething(shuffle);
        var zone = shuffle.Pick(player.Zone, world.Zones.First(zone => zone != player.Zone));
        world.Travel.Send(player, zone, zone.Plan.HomeOf(player.Nation));
        shuffle.Client.Until(() => player.Stage == Stage.Playing);
        shuffle.Client.UntilInWorld();
        StepOut();
        shuffle.Fates[Deeds[1]] = 1;
    }

    // With this character or another of the account, which has a bag of its own and the same storages.
    [ShuffleAction(1, By = ShuffleHand.Any)]
    public static void LeaveAndReturn(ItemShuffle shuffle)
    {
        OpenSomething(shuffle);
        shuffle.Reconnect(() => ChooseAnother(shuffle));
        StorageShuffle.LookIntoAll(shuffle);
        shuffle.Fates[Deeds[2]] = 1;
    }

    [ShuffleAction(2, By = ShuffleHand.Any)]
    public static void EmptyOrFillPurse(ItemShuffle shuffle)
    {
        var (bags, player) = (shuffle.Play.World.Bags, shuffle.Play.OnServer);
        if (shuffle.Dice.Next(3) == 0)
            bags.GiveMoney(player, Bags.MostMoney - player.Character.Money - (uint)shuffle.Dice.Next(500));
        else
            bags.SpendMoney(player, player.Character.Money);
    }

    private static void ChooseAnother(ItemShuffle shuffle)
    {
        var (client, characters) = (shuffle.Client, shuffle.Play.OnServer.Account.Characters);
        CGameProcedure.BeginReconnectToCharacterSelect25(0.5f); // as the exit menu does
        client.UntilCharactersStand();
        for (var turns = shuffle.Dice.Next(4); turns > 0 || characters[Slot] == null; turns--)
        {
            client.Click(shuffle.Pick("btn_left", "btn_right"));
            client.UntilCharactersStand();
        }
        shuffle.Note($"    as {characters[Slot]!.Name}");
        client.StartSelected();
        client.UntilInWorld();
    }

    // The first step closes what was open.
    private static void StepOut() => CGameProcedure.s_pUIMgr!.UserMoveHideUIs();

    // What is asked for there may still be on its way when it happens.
    private static void OpenSomething(ItemShuffle shuffle)
    {
        shuffle.Pick<Action>(
            () => StorageShuffle.Enter(shuffle, isCompact: shuffle.Dice.Next(2) == 0),
            () => ShopShuffle.Enter(shuffle),
            () => Main.m_pUIItemUpgrade.SetVisible(true),
            shuffle.Play.OpenBag,
            StoreSomething)();

        void StoreSomething()
        {
            var storage = StorageShuffle.Enter(shuffle, isCompact: false);
            if (storage.m_pMyWareInv.FirstOrDefault(item => item?.pUIIcon is { m_bVisible: true }) is { } item)
                storage.ReceiveMessage(item.pUIIcon!, Q7UIDef.UIMSG_ICON_RUP);
        }
    }
}
