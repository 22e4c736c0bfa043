using Velquor.Practice.Server;
using static Velquor.Tests.Practice.AnvilShuffle;

namespace Velquor.Tests.Practice;

/// <summary>What pets add to the <see cref="ItemShuffle"/>: hatching, feeding, and all that they are given to wear.</summary>
internal static class PetShuffle
{
    /// <summary>What must have happened on the server; what did is among the fates.</summary>
    public static readonly string[] Deeds = ["hatched", "fed", "handed over", "taken back"];

    private const short Keeper = 13080;
    private const uint Food = 389570000;

    private static readonly uint[] s_things = [389601000, 389602000, 389603000];

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [ShuffleRequest(Packets.WIZ_PET, SubCode = PetMessage.Own)]
    public static PacketWriter? Refuse(byte[] request) => request[2] == PetMessage.Feed ? PetMessage.Of(PetMessage.Feed).U8(0) : null;

    [ShuffleAction(1)]
    public static void Hatch(ItemShuffle shuffle)
    {
        var npc = Near(shuffle, Keeper);
        Supply(shuffle, CUIPetQuest25.EGG);
        Main.MsgSend_PetHatch25(npc.Id, CUIPetQuest25.EGG, Math.Max(0, COffline2622Seal.FindBag(CUIPetQuest25.EGG)), "Clicker");
        Disturb(shuffle);
        if (Bags.CountOf(shuffle.Play.OnServer.Character, shuffle.Play.World.Pets.Plan.Kinds[0].Item) > 0)
            shuffle.Fates["hatched"] = 1;
    }

    [ShuffleAction(2)]
    public static void Feed(ItemShuffle shuffle)
    {
        var pet = Call(shuffle);
        pet.Life.Satisfaction = 4000;
        Supply(shuffle, Food);
        Main.UsePetFood25(Food, Math.Max(0, COffline2622Seal.FindBag(Food)));
        Disturb(shuffle);
        shuffle.Client.Wait(shuffle.Dice.NextSingle() * 2);
        if (pet.Life.Satisfaction > 4000)
            shuffle.Fates["fed"] = 1;
    }

    [ShuffleAction(4)]
    public static void HandOver(ItemShuffle shuffle)
    {
        var (pet, thing) = (Call(shuffle), shuffle.Pick(s_things));
        Supply(shuffle, thing);
        Main.PetItemMove25(true, COffline2622Seal.FindBag(thing), shuffle.Dice.Next(-1, PetLife.Slots));
        Disturb(shuffle);
        if (pet.Life.Items.Any(item => item != null))
            shuffle.Fates["handed over"] = 1;
    }

    [ShuffleAction(4)]
    public static void TakeBack(ItemShuffle shuffle)
    {
        var pet = Call(shuffle);
        Supply(shuffle); // which makes room
        var before = pet.Life.Items.Count(item => item != null);
        var from = shuffle.Pick([0, .. Enumerable.Range(0, PetLife.Slots).Where(slot => pet.Life.Items[slot] != null)]);
        Main.PetItemMove25(false, from, shuffle.Pick(-1, shuffle.Dice.Next(Bags.Slots)));
        Disturb(shuffle);
        shuffle.Client.Wait(shuffle.Dice.NextSingle() * 2);
        if (pet.Life.Items.Count(item => item != null) < before)
            shuffle.Fates["taken back"] = 1;
    }

    // Whatever happened to the one before: another is put on and called. A click that still waited may exchange it at once.
    private static Pet Call(ItemShuffle shuffle)
    {
        var (world, player) = (shuffle.Play.World, shuffle.Play.OnServer);
        while (true)
        {
            if (world.Pets.Of(player) is { } pet && Main.m_Pet25 != null)
                return pet;
            var item = world.Bags.Make(world.Pets.Plan.Kinds[0].Item) with { Pet = new PetLife { Id = (uint)shuffle.Dice.Next(1, 1000), Name = "Clicker" } };
            BagShuffle.PutOn(shuffle, WornSlot.Cloak, item);
            world.Pets.Summon(player);
            shuffle.Client.Until(() => Main.m_Pet25 != null);
            // A stray click on the bar would open the pet's window over those of the others.
            COffline2622Pet.s_pBar!.SetPos(-COffline2622Pet.s_pBar.GetWidth(), 0);
        }
    }
}
