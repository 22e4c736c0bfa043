using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What letters add to the <see cref="ItemShuffle"/>.</summary>
internal static class MailShuffle
{
    /// <summary>Those that happened are among the fates.</summary>
    public static readonly string[] Deeds = ["postage paid", "attachment taken"];

    private const byte NotDelivered = 0xFF;

    [ShuffleRequest(Packets.WIZ_SHOPPING_MALL)]
    public static PacketWriter? Refuse(byte[] request) => request switch
    {
        [_, Post.Family, Mail25.LETTER_GET_ITEM, ..] => new PacketWriter().Bytes(request.AsSpan(0, 3)).U8(0),
        [_, Post.Family, Mail25.LETTER_SEND, ..] => new PacketWriter().Bytes(request.AsSpan(0, 3)).U8(NotDelivered),
        _ => null,
    };

    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        string[] lines = [Q7Lang.Plain(Mail25.PostageText), "The attachment was moved to your inventory."];
        foreach (var (deed, _) in Deeds.Zip(lines).Where(one => shuffle.Client.InfoLines.Contains(one.Second)))
            shuffle.Fates[deed] = 1;
    }

    // Put in without the notice, which would cover the bag. It is asked for twice, and given once.
    [ShuffleAction(3)]
    public static void TakeAttachment(ItemShuffle shuffle)
    {
        var (world, character) = (shuffle.Play.World, shuffle.Play.OnServer.Character);
        var (item, money) = shuffle.Pick((BagPlay.Broth, 900u), (BagPlay.Helmet, 0u), (0u, 300u));
        character.Letters.Add(new Letter("Post", "A parcel", "", world.Date)
        {
            Id = ++character.LastLetter, IsRead = true, Item = item == 0 ? null : world.Bags.Make(item), Money = money,
        });
        Mail25.GetItem(character.LastLetter);
        Mail25.GetItem(character.LastLetter);
    }

    // To the account's other characters, for whom only the postage is taken, to oneself or to nobody, which costs nothing.
    [ShuffleAction(3)]
    public static void SendLetter(ItemShuffle shuffle)
    {
        var (bags, player) = (shuffle.Play.World.Bags, shuffle.Play.OnServer);
        if (shuffle.Dice.Next(4) > 0)
            bags.GiveMoney(player, 1000);
        Mail25.SendLetter(shuffle.Pick(["Nobody", .. player.Account.Characters.OfType<Character>().Select(one => one.Name)]), "Eels", "Come.");
        if (shuffle.Dice.Next(2) == 0)
            BagShuffle.Money(shuffle);
    }
}
