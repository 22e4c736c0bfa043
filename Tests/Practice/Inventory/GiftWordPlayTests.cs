/*
 * Types "+give" lines into the client's chat and waits for the item in the bag or the answer in
 * the chat, once per screen design and language. The finer rules of the words are tested without a
 * client in GiftWordTests.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What a player writes behind "+give" comes into his bag.</summary>
public sealed class GiftWordPlayTests
{
    [Theory]
    [InlineData(UiSet.PC, "EN", "+give Crab Claw 3", "+give Crab Clow", "Names like it: Crab Claw")]
    [InlineData(UiSet.Mobil, "TR", "+GİVE YENGEÇ KISKACI 3", "+give yengeç kıskaç", "Benzer adlar: Yengeç Kıskacı")]
    public void A_name_typed_into_the_chat_brings_the_item(UiSet set, string language, string line, string typo, string hint)
    {
        using var play = new BagPlay(ClientSetup.On(set) with { Language = language, IsLively = true });
        play.Client.Say(line);
        play.Client.Until(() => play.Inventory.Bag.Any(item => item?.GetItemID() == Claw && item.iCount == 3));
        UntilRead(typo, hint);
        // Cutting the six characters of "+give " leaves the item and count, so the line becomes
        // "+give Gret Crab Claw 3".
        UntilRead($"+give Gret {line[6..]}", "Nobody here is called Gret. / Burada Gret adında kimse yok.");
        play.Client.Say("+give");
        play.Client.Wait(1);
        play.Client.Picture($"inventory/give-{language}");

        void UntilRead(string said, string answer)
        {
            play.Client.Say(said);
            // All chat lines are searched, old ones too, so an answer awaited here must not have
            // appeared earlier.
            play.Client.Until(() => play.Client.ChatLines.Any(told => told.Contains(answer, StringComparison.Ordinal)), answer);
        }
    }
}
