/*
 * Handlers that show a player the realm's notices, banner, war, experience flash and premiums.
 * Each returns whether it accepted its numbers, and one that returns false has sent and changed
 * nothing. Only the flash keeps state, the title last shown to each character.
 */
namespace Velquor.Practice.Server;

// The words that bring up what a server announces.
internal sealed partial class TryingWords
{
    private const int LastPremiumKind = 13;

    private readonly Dictionary<string, string> _flashTitles = [];

    private bool ShowNotices(Visitor visitor, int[] numbers)
    {
        Notices.SendLines(visitor, _world.Notices.Plan.Lines);
        return true;
    }

    /// <summary>
    /// Takes exactly one number: 1 starts the plan's banner and 0 ends it, by way of a null text.
    /// </summary>
    private bool SetBanner(Visitor visitor, int[] numbers)
    {
        if (numbers is not [0 or 1])
            return false;
        Notices.SendBanner(visitor, numbers[0] == 1 ? _world.Notices.Plan.Banner : null);
        return true;
    }

    private bool AnnounceWar(Visitor visitor, int[] numbers)
    {
        Notices.SendWar(visitor, _world.Notices.Plan.War);
        return true;
    }

    // Clients read the kind and the bonus from the title, and the minutes from the text.
    private bool ShowFlash(Visitor visitor, int[] numbers)
    {
        if (numbers is not [<= 100 and var percent])
            return false;
        // Taking the entry out also covers 0 percent, after which no title is left to withdraw
        // next time.
        if (_flashTitles.Remove(visitor.Character.Name, out var last))
            Notices.SendTitled(visitor, last, null);
        if (percent > 0)
            Notices.SendTitled(visitor, _flashTitles[visitor.Character.Name] = $"Exp +{percent}%", "Only for show, remaining time 30 min.");
        return true;
    }

    private bool GivePremium(Visitor visitor, int[] numbers)
    {
        // Zero or negative hours pass, and the premium then counts as run out at once.
        if (numbers is not [>= 1 and <= LastPremiumKind and var kind, <= short.MaxValue and var hours])
            return false;
        _world.Premiums.Give(visitor, (byte)kind, hours);
        _world.Premiums.SendList(visitor);
        return true;
    }
}
