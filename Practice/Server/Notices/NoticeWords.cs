/*
 * Adds five words to the world's TryingWords on construction, each with a hint and a handler.
 * Handlers that take numbers check their count and range first and return false without acting if
 * they do not fit. The texts come from the notice plan, except for the flash, which is made up
 * here.
 */
namespace Velquor.Practice.Server;

/// <summary>The words that bring up what a server announces.</summary>
[JoinsWorld]
internal sealed class NoticeWords
{
    private const int LastPremiumKind = 13;

    private readonly GameWorld _world;
    /// <summary>
    /// The title last shown, by character name. It has to be kept because a titled notice is taken
    /// away by its title.
    /// </summary>
    private readonly Dictionary<string, string> _flashTitles = [];

    public NoticeWords(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(
            new("+notices", "(the notices of the realm) / (diyarın duyuruları)", visitor => Notices.SendLines(visitor, world.Notices.Plan.Lines)),
            new("+banner", "0-1", SetBanner),
            new("+war", "(a war is announced) / (bir savaş duyurulur)", visitor => Notices.SendWar(visitor, world.Notices.Plan.War)) { IsEvent = true },
            new("+flash", "PERCENT (0 ends it) / YÜZDE (0 bitirir)", ShowFlash),
            new("+premium", $"KIND (1-{LastPremiumKind}) HOURS / TÜR (1-{LastPremiumKind}) SAAT", GivePremium));
    }

    private bool SetBanner(Visitor visitor, int[] numbers)
    {
        if (numbers is not [0 or 1])
            return false;
        Notices.SendBanner(visitor, numbers[0] == 1 ? _world.Notices.Plan.Banner : null);
        return true;
    }

    // Clients read the kind and the bonus from the title, and the minutes from the text.
    private bool ShowFlash(Visitor visitor, int[] numbers)
    {
        // Has no lower bound: a negative percent passes and, like 0, only ends the last flash.
        if (numbers is not [<= 100 and var percent])
            return false;
        // Another percent makes another title, so "Exp +20%" would stand beside "Exp +10%" if the
        // old one were not taken away first.
        if (_flashTitles.Remove(visitor.Character.Name, out var last))
            Notices.SendTitled(visitor, last, null);
        if (percent > 0)
            Notices.SendTitled(visitor, _flashTitles[visitor.Character.Name] = $"Exp +{percent}%", "Only for show, remaining time 30 min.");
        return true;
    }

    private bool GivePremium(Visitor visitor, int[] numbers)
    {
        // Exactly two numbers are needed. The limit on the kind also keeps the cast to byte below
        // from losing anything.
        if (numbers is not [>= 1 and <= LastPremiumKind and var kind, <= short.MaxValue and var hours])
            return false;
        // Give sets the end anew from now rather than adding to it, and does not tell the player,
        // hence the list after it.
        _world.Premiums.Give(visitor, (byte)kind, hours);
        _world.Premiums.SendList(visitor);
        return true;
    }
}
