/*
 * Runs the recruitment board on data kept in two places: a clan's Ad lists its applicants, and a
 * character's Application holds the name of the clan. Take reads a request, drops what has
 * expired, carries the request out, and answers with a result and a fresh list. An application can
 * also end through joining, being declined, a new name or a change of nation. The two places may
 * then differ, and TellOfEnd finds that, clears the character's side and tells the player.
 */
namespace Velquor.Practice.Server;

/// <summary>The recruitment board: chiefs post a text, and a player without a clan applies to one clan of his nation at a time.</summary>
internal sealed class ClanBoard
{
    public const byte Board = 0, Post = 1, Delete = 2, Apply = 3, Withdraw = 4, Applicants = 5, Remove = 6, Result = 7;

    private const int LongestText = 200;

    private static readonly TimeSpan s_adLasts = TimeSpan.FromDays(7), s_applicationLasts = TimeSpan.FromDays(3);

    private readonly GameWorld _world;

    public ClanBoard(GameWorld world)
    {
        _world = world;
        // Joining any clan ends an application, but a refusal does so only when it comes from the
        // clan applied to.
        world.Clans.Joined += EndApplication;
        world.Clans.Declined += (visitor, clan) =>
        {
            if (AppliedTo(visitor) == clan)
                EndApplication(visitor);
        };
        world.Names.GivenUp += RenameApplicant;
    }

    public event Action<Clan>? Posted;

    public event Action<Visitor, Clan>? Applied;

    private List<Clan> All => _world.Clans.Store.All;

    /// <summary>To which clan a player has applied.</summary>
    public Clan? AppliedTo(Visitor visitor) => All.Find(clan => clan.Ad?.Applicants.Exists(applicant => applicant.Name == visitor.Character.Name) == true);

    /// <summary>
    /// A new text starts its seven days afresh and keeps those who answered the earlier one.
    /// </summary>
    public void Advertise(Clan clan, string text) => clan.Ad = new ClanAd(text, _world.Date + s_adLasts, clan.Ad?.Applicants ?? []);

    /// <summary>An account goes to the other nation, where none of the clans is.</summary>
    public void DropApplications(Account account)
    {
        // OfType skips places that hold no character. The clans are saved once, after all of them.
        foreach (var character in account.Characters.OfType<Character>())
            DropApplication(character);
        _world.Clans.Save();
    }

    /// <summary>Tells who enters the world what has become of his application while he was away, and a chief who has applied.</summary>
    public void Remind(Visitor visitor)
    {
        // Expired applications must go first, or TellOfEnd would still find them on a list and
        // stay silent.
        DropExpired();
        TellOfEnd(visitor);
        if (visitor is { Fame: ClanMember.Chief, Clan.Ad.Applicants: { Count: > 0 } applicants })
            Chat.Tell(visitor, $"Applications to your clan: {applicants.Count}. /recruit shows them. / Klanına başvuru: {applicants.Count}. /klanilan gösterir.");
    }

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.ClanAds, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var operation = packet.read_byte();
        // What follows depends on the operation and has to be read before IsCut can tell whether
        // it was all there.
        var text = operation is Post or Remove ? packet.ReadText() : "";
        var chosen = operation == Apply ? _world.Clans.Store.WithId(packet.read_ushort()) : null;
        if (packet.IsCut() || operation > Remove)
            return;
        DropExpired();
        // Null for all but chiefs, and the operations on a clan's own text then simply fail.
        var led = visitor.Fame == ClanMember.Chief ? visitor.Clan : null;
        // The two that only look get no result, just the list itself.
        if (operation is not (Board or Applicants))
        {
            var isDone = operation switch
            {
                Post => TryPost(led, text),
                Delete => TryDelete(led),
                Apply => TryApply(visitor, chosen),
                Withdraw => DropApplication(visitor.Character),
                _ => led?.Ad?.Applicants.RemoveAll(applicant => applicant.Name == text) > 0,
            };
            if (isDone)
                Save(visitor);
            visitor.Send(Message(Result).U8(Convert.ToByte(isDone)).U8(operation));
        }

        // A client does not ask again after a result.
        visitor.Send(operation is Applicants or Remove ? ApplicantsTo(led) : BoardFor(visitor));
        // Deleting a text, removing an applicant or dropping expired ones can end the applications
        // of others, so all players are checked and not only the one who asked.
        foreach (var player in _world.Players.People)
            TellOfEnd(player);
    }

    public static PacketWriter Message(byte operation) => Extension.Of(Extension.ClanAds).U8(operation);

    private static bool TryDelete(Clan? clan)
    {
        if (clan?.Ad == null)
            return false;
        clan.Ad = null;
        return true;
    }

    private bool TryPost(Clan? clan, string text)
    {
        if (clan == null || text.Length is 0 or > LongestText)
            return false;
        Advertise(clan, text);
        Posted?.Invoke(clan);
        return true;
    }

    private bool TryApply(Visitor visitor, Clan? clan)
    {
        // Having an Ad is not enough, since one whose time is up stays while applicants are left
        // on it.
        if (visitor.Clan != null || clan is not { Ad: { } ad } || !IsOnBoard(clan) || clan.Nation != visitor.Nation)
            return false;
        var character = visitor.Character;
        // Has to be asked before the application is dropped, as it could not be found afterwards.
        // Applying again to the same clan gives no message and renews the three days.
        if (AppliedTo(visitor) is { } earlier && earlier != clan)
            Chat.Tell(visitor, $"You apply to one clan at a time, so your application to {earlier.Name} is withdrawn. / Aynı anda tek klana başvurulur; {earlier.Name} klanına başvurun geri çekildi.");
        // Must come before the new entry is added: it removes by name and would take that out
        // again, and it also clears Application, which is set below.
        DropApplication(character);
        ad.Applicants.Add(new(character.Name, character.Level, character.Class, _world.Date + s_applicationLasts));
        character.Application = clan.Name;
        ShowApplicants(clan, $"{character.Name} has applied to your clan. / {character.Name} senin klanına başvurdu.");
        Applied?.Invoke(visitor, clan);
        return true;
    }

    // The applicant may have the board open, with a button that withdraws.
    private void EndApplication(Visitor visitor)
    {
        // False when no clan lists him, and then there is nothing to save or to show.
        if (!DropApplication(visitor.Character))
            return;
        Save(visitor);
        visitor.Send(BoardFor(visitor));
    }

    // A character knows to whom it has applied, and the clan who has.
    private void Save(Visitor visitor)
    {
        _world.Clans.Save();
        _world.Players.Save(visitor);
    }

    // The clan has taken it off its list or is no more, or the application has waited too long.
    private void TellOfEnd(Visitor visitor)
    {
        // A name in Application that no clan's list bears out means the application has ended.
        if (visitor.Character.Application is not { } clan || AppliedTo(visitor) != null)
            return;
        // Cleared and saved before he is told, so the next check does not tell him again.
        visitor.Character.Application = null;
        _world.Players.Save(visitor);
        Chat.Tell(visitor, $"Your application to {clan} is off its list. /recruit shows who seeks members. / {clan} klanına başvurun listeden silindi. /klanilan üye arayanları gösterir.");
        visitor.Send(BoardFor(visitor));
    }

    private bool DropApplication(Character character)
    {
        // With the character's own note gone too, TellOfEnd says nothing about an application
        // ended this way.
        character.Application = null;
        return DropApplication(character.Name);
    }

    private bool DropApplication(string name)
    {
        // The search itself removes the entry and stops at the first clan that had one, which is
        // enough because a player applies to one clan at a time.
        if (All.Find(clan => clan.Ad?.Applicants.RemoveAll(applicant => applicant.Name == name) > 0) is not { } clan)
            return false;
        ShowApplicants(clan);
        return true;
    }

    // The chief may have the list open, with a button for each that removes him.
    private void ShowApplicants(Clan clan, string? news = null)
    {
        // Only chiefs who are present get it; others see the list when they ask for it.
        foreach (var chief in _world.Clans.Present(clan).Where(member => member.Fame == ClanMember.Chief))
        {
            if (news != null)
                Chat.Tell(chief, news);
            chief.Send(ApplicantsTo(clan));
        }
    }

    private void RenameApplicant(string before, string? now)
    {
        // Without a match this gives a pair of nulls, which the next test catches.
        var (clan, application) = All.SelectMany(clan => clan.Ad?.Applicants ?? [], (clan, applicant) => (clan, applicant))
            .FirstOrDefault(one => one.applicant.Name == before);
        if (application == null)
            return;
        var applicants = clan.Ad!.Applicants;
        // No new name means the character is gone, so the entry goes. Otherwise the copy keeps its
        // place, level and end, and only the name changes.
        if (now == null)
            applicants.Remove(application);
        else
            applicants[applicants.IndexOf(application)] = application with { Name = now };
        ShowApplicants(clan);
        _world.Clans.Save();
    }

    /// <summary>
    /// Without an Ad the comparison is with null and gives false.
    /// </summary>
    private bool IsOnBoard(Clan clan) => clan.Ad?.Until > _world.Date;

    // Who applied shortly before the text left the board still keeps his days on the list.
    private void DropExpired()
    {
        foreach (var clan in All)
        {
            // A text ends on day 7 and someone applied on day 6: the text leaves the board on day
            // 7, but the Ad stays until his entry expires on day 9.
            clan.Ad?.Applicants.RemoveAll(applicant => applicant.Until <= _world.Date);
            if (clan.Ad?.Applicants.Count == 0 && !IsOnBoard(clan))
                clan.Ad = null;
        }
    }

    /// <summary>
    /// Rounded up, so something with 0.2 seconds left still shows 1 and not 0.
    /// </summary>
    private uint SecondsUntil(DateTimeOffset end) => (uint)Math.Ceiling((end - _world.Date).TotalSeconds);

    private PacketWriter BoardFor(Visitor visitor)
    {
        // The board shows a player only clans of his own nation, the same ones that TryApply lets
        // him choose.
        var clans = All.FindAll(clan => IsOnBoard(clan) && clan.Nation == visitor.Nation);
        var board = Message(Board).U16((ushort)clans.Count);
        foreach (var clan in clans)
            board.I16(clan.Id).Text16(clan.Name).Text16(clan.Ad!.Text).U32(SecondsUntil(clan.Ad.Until)).U16((ushort)clan.Ad.Applicants.Count);
        var applied = AppliedTo(visitor);
        // An id of 0 and no name tell the client that he has not applied anywhere.
        return board.I16(applied?.Id ?? 0).Text16(applied?.Name);
    }

    private PacketWriter ApplicantsTo(Clan? clan)
    {
        // Who leads no clan, or one without a text, gets an empty list and not silence.
        var applicants = clan?.Ad?.Applicants ?? [];
        return applicants.Aggregate(Message(Applicants).U16((ushort)applicants.Count),
            (list, applicant) => list.Text16(applicant.Name).U8(applicant.Level).U16(applicant.Class).U32(SecondsUntil(applicant.Until)));
    }
}
