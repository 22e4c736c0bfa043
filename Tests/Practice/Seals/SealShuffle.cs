using Velquor.Practice.Server;
using static Velquor.Tests.Practice.SealSteps;

namespace Velquor.Tests.Practice;

/// <summary>What sealing adds to the <see cref="ItemShuffle"/>.</summary>
internal static class SealShuffle
{
    /// <summary>Parts of the lines that tell of a success. Those that were seen are among the fates.</summary>
    public static readonly string[] Deeds = ["was sealed into", "was unsealed", "jar created", "The item is sealed", "item is released"];

    private const uint SmallJar = 100_000_000;

    [ShuffleRequest(Packets.WIZ_EXP_SEAL)]
    public static PacketWriter RefuseJar(byte[] request) => SealedExperience.Answer(SealedExperience.Fill);

    /// <summary>The refusal of a character's seal or release, which share their opcode with the anvil.</summary>
    public static PacketWriter? Refuse(byte[] request) =>
        request[2] is CharacterSeals.Seal or CharacterSeals.Release ? CharacterSeals.Answer(request[2]).U16(2) : null;

    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        // A stray right click opens them, and they would cover the bag.
        COffline2622CharSeal.s_pInstance?.Close();
        COffline2622CharPreview.s_pInstance?.Close();
        shuffle.Play.Main.m_pUISealExp25!.SetVisible(false);
        foreach (var deed in Deeds.Where(deed => shuffle.Client.InfoLines.Any(line => line.Contains(deed, StringComparison.Ordinal))))
            shuffle.Fates[deed] = 1;
    }

    [ShuffleAction(2)]
    public static void SealCharacter(ItemShuffle shuffle)
    {
        var (account, slot) = (shuffle.Play.OnServer.Account, SpareSlot(shuffle));
        var character = account.Characters[slot] ?? shuffle.Play.AddCharacter(slot, $"Spare{shuffle.Dice.Next()}");
        var (window, cell) = (COffline2622CharSeal.Get()!, Supply(shuffle, Scroll));
        COffline2622CharSeal.MsgRecv(Received(CharacterList.WriteSlots(CharacterSeals.Answer(CharacterSeals.List).U8(1), account)));
        (window.m_iSlot, window.m_iSel) = (cell, slot);
        window.m_pEdit!.SetString(shuffle.Play.World.Realm.Info.SealCode);
        shuffle.Note($"    {character.Name} with the scroll in {cell}");
        window.SendScroll();
        Disturb(shuffle);
    }

    [ShuffleAction(2)]
    public static void ReleaseCharacter(ItemShuffle shuffle)
    {
        if (COffline2622Seal.FindBag(CypherRing) < 0)
        {
            SealCharacter(shuffle);
            shuffle.Await();
        }
        if (COffline2622Seal.FindBag(CypherRing) is not (>= 0 and var cell))
            return; // that was refused, or the ring is gone again
        var slot = SpareSlot(shuffle);
        shuffle.Play.OnServer.Account.Characters[slot] = null;
        COffline2622CharSeal.SendRing(cell, slot);
        Disturb(shuffle);
    }

    [ShuffleAction(1)]
    public static void FillJar(ItemShuffle shuffle)
    {
        shuffle.Play.OnServer.Character.SealedExperience = SmallJar;
        shuffle.Play.Main.MsgSend_SealJar25(Supply(shuffle, Jar), SmallJar);
        Disturb(shuffle);
    }

    [ShuffleAction(2)]
    public static void SealItem(ItemShuffle shuffle)
    {
        shuffle.Play.World.Bags.GiveMoney(shuffle.Play.OnServer, ItemSeals.Fee);
        var cell = Supply(shuffle, BagPlay.Earring);
        var type = (byte)(COffline2622Seal.BagItem(cell)?.byFlag25 == COffline2622Seal.FLAG_SEALED ? 2 : 1);
        shuffle.Play.Main.MsgSend_ItemSeal25(type, BagPlay.Earring, cell, shuffle.Play.World.Realm.Info.SealCode);
        Disturb(shuffle);
    }

    [ShuffleAction(2)]
    public static void ReleaseBinding(ItemShuffle shuffle)
    {
        var (play, player) = (shuffle.Play, shuffle.Play.OnServer);
        Supply(shuffle, ItemSeals.ReleaseItem);
        var cell = Supply(shuffle, BagPlay.Helmet);
        // Not while a move may take it out of the bag, of which alone a list tells.
        if (!CQ7UIBase.s_bWaitFromServer && !play.Inventory.IsUnsettled
            && Bags.At(player.Character, cell) is { Number: BagPlay.Helmet, IsFree: true } helmet)
        {
            player.Character.Items[ItemSlot.Bag + cell] = helmet with { Flag = ItemFlag.Bound };
            play.Inventory.Settle(); // only the list tells of flags
        }
        play.Main.MsgSend_ItemSeal25(CUIItemUpgrade.SEAL_UNBOUND25, BagPlay.Helmet, cell, play.World.Realm.Info.SealCode);
        Disturb(shuffle);
    }

    // Of the account's places, the first is that of the character with which the shuffle began.
    private static int SpareSlot(ItemShuffle shuffle)
    {
        var player = shuffle.Play.OnServer;
        return shuffle.Pick([.. Enumerable.Range(1, Account.Slots - 1).Where(slot => player.Account.Characters[slot] != player.Character)]);
    }

    // The slot in which the client has the item, or any when a request of its own hides it. The bag is full most of the time.
    private static int Supply(ItemShuffle shuffle, uint number)
    {
        var (bags, player) = (shuffle.Play.World.Bags, shuffle.Play.OnServer);
        if (Bags.FreeSlots(player.Character) == 0 && Bags.At(player.Character, shuffle.Dice.Next(Bags.Slots)) is { } spare)
            bags.Take(player, spare.Number, spare.Count);
        if (Bags.CountOf(player.Character, number) == 0)
            bags.Give(player, number);
        bags.GiveMoney(player, 1);
        shuffle.Client.Until(() => BagPlay.Me.m_InfoExt.iGold == player.Character.Money);
        return Math.Max(0, COffline2622Seal.FindBag(number));
    }

    private static void Disturb(ItemShuffle shuffle) =>
        shuffle.Pick<Action<ItemShuffle>>(BagShuffle.Gift, BagShuffle.Drag, BagShuffle.Arrange, _ => { })(shuffle);
}
