namespace Velquor.Practice.Server;

/// <summary>What an event brings those who have stayed to its end.</summary>
internal static class EventPay
{
    public const uint VictorsChest = 379216000;

    private const uint HonourOfVictors = 200, HonourOfOthers = 80, MoneyALevel = 500;

    public static void Give(GameWorld world, Visitor visitor, bool hasWon)
    {
        new ClanPoints(world).Award(visitor, hasWon ? HonourOfVictors : HonourOfOthers);
        world.Bags.GiveMoney(visitor, MoneyALevel * visitor.Character.Level);
        if (!hasWon)
        {
            Chat.Tell(visitor, $"For taking part: {HonourOfOthers} national points and some Crell. / Katıldığın için: {HonourOfOthers} ulusal puan ve biraz Crell.");
            return;
        }
        var chest = world.Bags.Make(VictorsChest);
        var isInBag = world.Bags.Give(visitor, chest);
        if (isInBag || world.SystemInventory.Deliver(visitor, chest))
        {
            Chat.Tell(visitor, isInBag ? $"You have won: {HonourOfVictors} national points and a chest. / Kazandın: {HonourOfVictors} ulusal puan ve bir sandık."
                : "You have won. Your bag is full, so the chest waits in your system inventory. / Kazandın. Çantan dolu, sandık sistem envanterinde bekliyor.");
        }
        else if (visitor.KeptIn is { } account)
        {
            var letter = Letter.OfRealm("Post", "You have won / Kazandın", "Here is your chest. It found no room with you. / Sandığın burada. Sende yer yoktu.", world.Date);
            Chat.Tell(visitor, world.Post.DeliverOrHold(account, visitor.Character, letter with { Item = chest })
                ? "You have won. You have no room for the chest, so it comes by letter. / Kazandın. Sandık için yerin yok, mektupla geliyor."
                : "You have won. Your bag and your mail box are full: the chest comes as soon as you have read a letter. / Kazandın. Çantan ve posta kutun dolu: bir mektup okuyunca sandık gelir.");
        }
    }
}
