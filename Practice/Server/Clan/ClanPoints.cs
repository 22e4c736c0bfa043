/*
 * Keeps a player's honour in step with what his clan gains from it. Gains come in through Award,
 * losses through Take and gifts through TakeDonation, and all of them lead to SetHonour, which
 * saves players and clans and tells the client when its total has changed. They must therefore
 * make their other changes before they call it. Award also lets Raise lift the clan's standing.
 * The remaining handlers answer questions about these figures, or choose the clan's saving method.
 */
namespace Velquor.Practice.Server;

/// <summary>The honour of players, and what they give of it to their clans.</summary>
[JoinsWorld]
internal sealed class ClanPoints(GameWorld world)
{
    /// <summary>
    /// What a donor must have left after a gift, and the divisor for the automatic part: 105 honour
    /// won puts 10 into the fund, and less than 10 puts in nothing.
    /// </summary>
    private const uint KeptHonour = 1000, PartSavedAutomatically = 10;
    private const byte OwnPoints = 1;
    /// <summary>
    /// A choice of 0 only asks for the method in force, while 1 and 2 set one. The last two are
    /// results, sent in the same byte as those of ClanResult.
    /// </summary>
    private const byte Asks = 0, LastMethod = 2, NotTheChief = 2, NotAccredited = 3;

    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Points, Stage.Playing)]
    public static void SendFigures(Visitor visitor, Packet packet) => visitor.Send(visitor.Clan is { } clan
        ? ClanCode.Of(ClanCode.Points).U8(ClanResult.Done).U32(visitor.Character.Honour).U32(clan.Fund)
        : ClanCode.Of(ClanCode.Points).U8(ClanResult.Failed));

    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Donations, Stage.Playing)]
    public static void SendDonations(Visitor visitor, Packet packet)
    {
        // Without a clan the list is empty, and the answer still goes out with a count of 0.
        var donors = visitor.Clan?.Members.FindAll(member => member.Donated > 0) ?? [];
        var head = ClanCode.Of(ClanCode.Donations).U8((byte)donors.Count);
        visitor.Send(donors.Aggregate(head, (list, member) => list.Text16(member.Name).U32(member.Donated)));
    }

    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Ladder, Stage.Playing)]
    public static void SendLadder(Visitor visitor, Packet packet)
    {
        var members = visitor.Clan?.Members ?? [];
        var head = ClanCode.Of(ClanCode.Ladder).U16((ushort)members.Count);
        // The sort is stable: members with equal points keep their order in the clan's list.
        visitor.Send(members.OrderByDescending(member => member.LadderPoints)
            .Aggregate(head, (list, member) => list.Text16(member.Name).U32(member.LadderPoints)));
    }

    /// <summary>Gives a player honour, which counts on his clan's ladder too.</summary>
    public void Award(Visitor visitor, uint honour)
    {
        // Who is in no clan skips this block and still gets the honour below.
        if (visitor.Clan is { } clan && clan.Member(visitor) is { } member)
        {
            member.LadderPoints = Sum(member.LadderPoints, honour);
            Raise(clan);
            if (clan.SavesAutomatically)
                clan.Fund = Sum(clan.Fund, honour / PartSavedAutomatically); // which costs the member nothing
        }
        // The month's figure has to be set before SetHonour runs, which saves the character and
        // sends that figure along with the total.
        var ofMonth = MonthlyHonour.Of(visitor.Character, world.LocalTime);
        visitor.Character.HonourOfMonth = MonthlyHonour.In(world.LocalTime, Sum(ofMonth, honour));
        SetHonour(visitor, Sum(visitor.Character.Honour, honour));
    }

    /// <summary>Takes honour from a player, as far as he has any.</summary>
    public void Take(Visitor visitor, uint honour)
    {
        if (visitor.Character.Honour == 0)
            return;
        var ofMonth = MonthlyHonour.Of(visitor.Character, world.LocalTime);
        // The month and the total stop at 0 each for itself, as unsigned numbers would wrap round:
        // taking 50 from 30 of the month and 500 in all leaves 0 and 450. The clan's fund and
        // ladder stay as they are.
        visitor.Character.HonourOfMonth = MonthlyHonour.In(world.LocalTime, ofMonth - Math.Min(honour, ofMonth));
        SetHonour(visitor, visitor.Character.Honour - Math.Min(honour, visitor.Character.Honour));
    }

    /// <summary>There is no answer: the client asks for the figures again.</summary>
    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Donate, Stage.Playing)]
    public void TakeDonation(Visitor visitor, Packet packet)
    {
        var amount = packet.read_uint();
        // The sum is done in long, so that a gift larger than the honour gives a negative number
        // and is refused. Of 1,500 honour, 500 may be given but not 501.
        if (packet.IsCut() || visitor.Clan is not { Flag: >= Clan.FirstAccreditedFlag } clan || (long)visitor.Character.Honour - amount < KeptHonour)
            return;
        var member = clan.Member(visitor)!;
        (clan.Fund, member.Donated) = (Sum(clan.Fund, amount), Sum(member.Donated, amount));
        // This also saves the clans, and with them the fund and the member's sum changed just
        // above.
        SetHonour(visitor, visitor.Character.Honour - amount);
    }

    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.PointMethod, Stage.Playing)]
    public void TakeMethod(Visitor visitor, Packet packet)
    {
        var choice = packet.read_byte();
        if (visitor.Clan is not { } clan || choice > LastMethod)
        {
            visitor.Send(ClanCode.Of(ClanCode.PointMethod).U8(ClanResult.Failed));
            return;
        }
        // Any member may ask; only a chief of an accredited clan may change the method. Rank is
        // tested first, so a trainee of an unaccredited clan hears NotTheChief.
        var result = choice == Asks ? ClanResult.Done
            : visitor.Fame != ClanMember.Chief ? NotTheChief
            : clan.Flag < Clan.FirstAccreditedFlag ? NotAccredited
            : ClanResult.Done;
        if (choice != Asks && result == ClanResult.Done)
        {
            // The stored method counts from 0: choice 1 is kept as 0, choice 2 as 1. The answer
            // below carries the stored number, after a refusal too.
            clan.SavingMethod = (byte)(choice - 1);
            world.Clans.Save();
        }
        visitor.Send(ClanCode.Of(ClanCode.PointMethod).U8(result).U8(clan.SavingMethod));
    }

    private void Raise(Clan clan)
    {
        // Taking the greater flag means that points can raise a clan but never lower a standing it
        // already has. With grades the smaller number is the better one, hence Min.
        var (before, flag) = (clan.Flag, Math.Max(clan.Flag, clan.EarnedFlag));
        var grade = Math.Min(clan.Grade, Clan.GradeOf(flag)); // one that was given may be better
        if (flag == before && grade == clan.Grade)
            return;
        world.Clans.SetStanding(clan, flag, grade);
        // The second text is for the step across the first accredited flag. A clan that was
        // accredited before gets the third, also when only its grade has improved.
        var news = flag < Clan.FirstAccreditedFlag // which its window doesn't show
            ? "The points of its members have raised your clan: the clan weaver has capes for it now. / Üyelerinin puanları klanını yükseltti: klan dokumacısı artık ona pelerin satıyor."
            : before < Clan.FirstAccreditedFlag
            ? "The points of its members have made yours an accredited clan. / Üyelerinin puanları klanını onaylı klan yaptı."
            : "The points of its members have raised your clan. / Üyelerinin puanları klanını yükseltti.";
        foreach (var member in world.Clans.Present(clan))
            Chat.Tell(member, news);
    }

    // Clients hold points in signed numbers.
    private static uint Sum(uint one, uint other) => (uint)Math.Min((long)one + other, int.MaxValue);

    private void SetHonour(Visitor visitor, uint honour)
    {
        // Compared before the new value is stored. The saves run even when the total stays the
        // same, as at the upper limit, since the callers may have changed the month's figure or
        // the clan.
        var changes = visitor.Character.Honour != honour;
        visitor.Character.Honour = honour;
        world.Players.Save(visitor);
        world.Clans.Save();
        if (changes) // clients call it a loss of 0 points
        {
            visitor.Send(PacketWriter.Of(Packets.WIZ_LOYALTY_CHANGE).U8(OwnPoints).U32(honour)
                .U32(MonthlyHonour.Of(visitor.Character, world.LocalTime)).Skip(8));
        }
    }
}
