/*
 * Ties typed words to methods of the residents' helpers; all but the last need only the player,
 * while +crowd also reads a number.
 */
namespace Velquor.Practice.Server;

/// <summary>The words that have the residents do something with a player.</summary>
internal static class ResidentWords
{
    public static void AddTo(TryingWords words, Residents residents) => words.Add(
        new("+invite", "(a resident invites you to a party) / (bir diyar sakini seni partiye çağırır)", residents.Company.Invite),
        new("+duel", "(a resident challenges you) / (bir diyar sakini sana meydan okur)", residents.Company.AskForDuel),
        new("+trade", "(a resident nearby asks you to trade) / (yakındaki bir diyar sakini takas ister)", residents.Company.AskToTrade),
        new("+customer", "(somebody deals at your stall) / (biri tezgâhından alışveriş eder)", residents.Market.SendCustomer),
        new("+crowd", $"0-{Residents.LargestCrowd} (so many come to you) / 0-{Residents.LargestCrowd} (bu kadar kişi yanına gelir)", (visitor, numbers) =>
        {
            // Exactly one number up to 200 matches; none, two, or 201 return false and leave the
            // present crowd alone. 0 matches, and only sends the last crowd away.
            if (numbers is not [<= Residents.LargestCrowd and var count])
                return false;
            residents.Gather(count, visitor);
            return true;
        }));
}
