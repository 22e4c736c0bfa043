using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What letters add to the <see cref="ItemShuffle"/>.</summary>
internal static class MailShuffle
{
    [ShuffleRequest(Packets.WIZ_SHOPPING_MALL)]
    public static PacketWriter? Refuse(byte[] request) =>
        request is [_, Post.Family, Mail25.LETTER_GET_ITEM, ..] ? new PacketWriter().Bytes(request.AsSpan(0, 3)).U8(0) : null;

    // Put in without the notice, which would cover the bag. It is asked for twice, and given once.
    [ShuffleAction(2)]
    public static void TakeAttachment(ItemShuffle shuffle)
    {
        var (world, character) = (shuffle.Play.World, shuffle.Play.OnServer.Character);
        var item = world.Bags.Make(shuffle.Pick(BagPlay.Broth, BagPlay.Helmet));
        character.Letters.Add(
            new Letter("Post", "A parcel", "", world.Date) { Id = ++character.LastLetter, IsRead = true, Item = item, Money = 900 });
        Mail25.GetItem(character.LastLetter);
        Mail25.GetItem(character.LastLetter);
    }
}
