/*
 * Pays a player for an event, by whether he has won. Give always awards national points, adds
 * money and experience if the hour's lesson is not used up, and hands victors a chest. Lessons are
 * counted in thirds of a level, kept for each character under the event's name: LessonOf reckons
 * what is still due, and Teach records it and pays it out.
 */
namespace Velquor.Practice.Server;

/// <summary>What an event brings those who have stayed to its end.</summary>
internal static class EventPay
{
    public const uint VictorsChest = 379216000;

    private const uint HonourOfVictors = 200, HonourOfOthers = 80, MoneyALevel = 500;

    private const int ThirdsOfALevel = 3;

    private static readonly TimeSpan s_betweenLessons = TimeSpan.FromHours(1);

    /// <summary>What an event teaches those who win it, and those who only take part: a level, or a third of one, and no more than that in an hour.</summary>
    public static ulong LessonOf(GameWorld world, Character character, string happening, bool hasWon)
    {
        var (all, had) = (ThirdsFor(hasWon), ThirdsHad(world, character, happening));
        return all <= had ? 0 : Share(all) - Share(had);

        // Subtracting two shares keeps rounding from adding up. If a level needs 100, taking part
        // brings 33 and a later win 67, together exactly 100.
        ulong Share(int thirds) => Growth.Needed(character.Level) * (ulong)thirds / ThirdsOfALevel;
    }

    /// <summary>What a premium adds to such a lesson.</summary>
    public static ulong PremiumOn(GameWorld world, Visitor visitor, ulong lesson) =>
        lesson * (ulong)(world.Premiums.PercentOf(Premiums.ForExperience, visitor) - 100) / 100;

    /// <param name="happening">The event, by the name under which it is offered.</param>
    public static void Give(GameWorld world, Visitor visitor, string happening, bool hasWon)
    {
        new ClanPoints(world).Award(visitor, hasWon ? HonourOfVictors : HonourOfOthers);
        if (LessonOf(world, visitor.Character, happening, hasWon) is > 0 and var lesson)
        {
            // Money comes before the lesson, which may raise the level it is reckoned by. It is
            // not split into thirds: level 20 gets 10000 either way.
            world.Bags.GiveMoney(visitor, MoneyALevel * visitor.Character.Level);
            Teach(world, visitor, happening, hasWon, lesson);
        }
        else
        {
            // Rounded up, so 39.5 minutes are told as 40. The upper bound matters when the clock
            // was set back and the lesson seems to lie ahead.
            var minutes = Math.Clamp((int)Math.Ceiling((visitor.Character.Lessons[happening].Since + s_betweenLessons - world.Date).TotalMinutes), 1, 60);
            Chat.Tell(visitor, $"This event brings experience and Crell again in {minutes} min. / Bu etkinlik {minutes} dk sonra yeniden tecrübe ve Crell getirir.");
        }
        if (!hasWon)
        {
            Chat.Tell(visitor, $"For taking part: {HonourOfOthers} national points. / Katıldığın için: {HonourOfOthers} ulusal puan.");
            return;
        }
        var chest = world.Bags.Make(VictorsChest);
        var isInBag = world.Bags.Give(visitor, chest);
        // The same chest is offered to one place after another, and the next is tried only when
        // the one before refuses it.
        if (isInBag || world.SystemInventory.Deliver(visitor, chest))
        {
            Chat.Tell(visitor, isInBag ? $"You have won: {HonourOfVictors} national points and a chest. / Kazandın: {HonourOfVictors} ulusal puan ve bir sandık."
                : "You have won. Your bag is full, so the chest waits in your system inventory: /system opens it. / Kazandın. Çantan dolu, sandık sistem envanterinde bekliyor: /sistem onu açar.");
        }
        else if (visitor.KeptIn is { } account)
        {
            var letter = Letter.OfRealm("Post / Posta", "You have won / Kazandın", "Here is your chest. It found no room with you. / Sandığın burada. Sende yer yoktu.", world.Date);
            Chat.Tell(visitor, world.Post.DeliverOrHold(account, visitor.Character, letter with { Item = chest })
                ? "You have won. You have no room for the chest, so it comes by letter. / Kazandın. Sandık için yerin yok, mektupla geliyor."
                : "You have won. Your bag and your mail box are full: the chest comes as soon as you have read a letter. / Kazandın. Çantan ve posta kutun dolu: bir mektup okuyunca sandık gelir.");
        }
    }

    private static int ThirdsFor(bool hasWon) => hasWon ? ThirdsOfALevel : 1;

    /// <summary>
    /// A lesson an hour old or more counts as none. Duration drops the sign, so one dated far ahead
    /// by a changed clock does not block for long either.
    /// </summary>
    private static int ThirdsHad(GameWorld world, Character character, string happening) =>
        character.Lessons.GetValueOrDefault(happening) is { } last && (world.Date - last.Since).Duration() < s_betweenLessons ? last.Thirds : 0;

    private static void Teach(GameWorld world, Visitor visitor, string happening, bool hasWon, ulong lesson)
    {
        var character = visitor.Character;
        // The hour runs from the first lesson: taking part at 12:00 and winning at 12:40 still
        // frees the event at 13:00. This has to be read before the entry is replaced.
        var since = ThirdsHad(world, character, happening) > 0 ? character.Lessons[happening].Since : world.Date;
        character.Lessons[happening] = new EventLesson(since, ThirdsFor(hasWon));
        // The premium is only what exceeds 100 percent: at 150, a lesson of 600 brings 900.
        world.Growth.Gain(visitor, lesson + PremiumOn(world, visitor, lesson));
    }
}
