/*
 * Joins the number and the text that a client sends into one code, looks it up among the plan's
 * cards and posts the card's item to the character as a letter. The account remembers the number,
 * which stops it from using the card again.
 */
using System.Globalization;

namespace Velquor.Practice.Server;

/// <summary>Takes the codes of prepaid cards. No log and no account has them: a used card is known by its number.</summary>
[JoinsWorld]
internal sealed class PrepaidCards(GameWorld world)
{
    private const byte Family = 4;
    private const byte Applied = 1, Refused = 2;

    [Answers(Packets.WIZ_EDIT_BOX, Family, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        var (number, rest) = (packet.read_uint(), packet.ReadShortText());
        if (packet.IsCut())
            return;
        // Number 1234 and sixteen characters make a code of twenty. A number has no leading zeros
        // here, 0123 would become 123, so codes must begin at 1000.
        var code = number.ToString(CultureInfo.InvariantCulture) + rest;
        var card = Array.Find(world.Store.Plan.Cards, card => card.Code == code);
        // An unknown code and a used card get the same answer.
        visitor.Send(PacketWriter.Of(Packets.WIZ_EDIT_BOX).U8(Family).U8(card != null && Apply(visitor, number, card) ? Applied : Refused));
    }

    private bool Apply(Visitor visitor, uint number, PrepaidCard card)
    {
        var used = world.Store.Of(visitor).Cards;
        // Add is both the check and the mark: it returns false if the number was there already.
        if (!used.Add(number))
            return false;
        var letter = Letter.OfRealm("Post / Posta", "Your card / Kartın", "Here is what it was worth. / Değeri buymuş.", world.Date) with { Item = world.Bags.Make(card.Item, card.Count) };
        // False means that the letter waits for room, not that it is lost, so the card still
        // counts as applied.
        if (!world.Post.DeliverOrHold(visitor.Account, visitor.Character, letter))
            Chat.Tell(visitor, "Your mail box is full: what the card is worth comes as soon as you have read a letter. / Posta kutun dolu: bir mektup okuyunca kartın karşılığı gelir.");
        return true;
    }
}
