/*
 * Sells crests and capes to clans, from prices and limits that are read once out of Cloak.csv. A
 * crest upload is checked, paid for by the chief and stored; members then learn its version and
 * fetch it through TakeCrestRequest, while others are sent it by SendCrest. A cape purchase passes
 * Obstacle, which only looks, and then Charge, which takes the payment; only when both find
 * nothing wrong is the clan changed, saved and shown anew.
 */
using System.Text;
using static System.FormattableString;

namespace Velquor.Practice.Server;

/// <summary>Makes crests and capes for clans, when their chiefs come to a weaver.</summary>
[JoinsWorld]
internal sealed class ClanWeaver
{
    public const uint CrestPrice = 5_000_000, Ticket = 810_680_000;

    /// <summary>
    /// Paint is priced in clan points already. The table's iLoyalty is not, and is divided by 36 on
    /// loading: 3,600 there become 100 points.
    /// </summary>
    private const uint PaintPoints = 36_000, NationalPointsAClanPoint = 36;
    private const int AskForWork = 3350, TicketOnlyType = 3;
    /// <summary>
    /// SameCape is the number with which a client keeps the cape it has, as when it only wants
    /// other paint.
    /// </summary>
    private const short Done = 1, Failed = 0, TooDear = 14, SameCape = -1;
    /// <summary>
    /// Two bytes a pixel: 2 * 32 * 32 = 2,048 bytes.
    /// </summary>
    private const int CrestSide = 32, CrestBytes = 2 * CrestSide * CrestSide;

    private readonly GameWorld _world;
    private readonly Dictionary<short, Cape> _capes;

    public ClanWeaver(GameWorld world)
    {
        _world = world;
        // Capes are looked up by dwID, and ToDictionary throws when two rows share one.
        _capes = TableFile.Read(Path.Combine(world.Realm.Folder, "Cloak.csv")).Select(row => new Cape((short)row["dwID"], (uint)row["dwPrice"],
            row["byGrade"], (uint)row["iLoyalty"] / NationalPointsAClanPoint, row["byRanking"], row["byType"], row["byTicket"] != 0)).ToDictionary(cape => cape.Id);
        world.NpcTalk.Offer(NpcRole.Weaver, AskForWork, (visitor, _) => visitor.Send(ClanCode.Of(ClanCode.CapeMenu)));
    }

    // What the answer to a purchase says; the client has a text for each.
    private enum Refusal : short
    {
        /// <summary>
        /// These are negative because they go out in the same place as Done, which is 1.
        /// </summary>
        NotChief = -1,
        NoClan = -2,
        NoSuchCape = -5,
        TooYoung = -6,
        TooPoor = -7,
        TooFewPoints = -8,
        NoTicket = -9,
    }

    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.CrestPermission, Stage.Playing)]
    public void SendPermission(Visitor visitor, Packet packet) =>
        visitor.Send(ClanCode.Of(ClanCode.CrestPermission).I16(MayHaveCrest(visitor) ? Done : Failed).I16(0));

    /// <summary>All members hear of a new crest and ask for it; everybody else gets it.</summary>
    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.CrestUpload, Stage.Playing)]
    public void TakeCrest(Visitor visitor, Packet packet)
    {
        var length = packet.read_ushort();
        // A length beyond the end of the packet gives an empty crest, which IsCrest then refuses.
        var crest = length <= packet.BytesLeft ? packet.contents.Slice(packet.rpos, length).ToArray() : [];
        // The order matters: MayHaveCrest makes sure that there is a clan, which IsCrest relies
        // on, and the money is taken last, when nothing else can refuse the crest.
        var result = !MayHaveCrest(visitor) || !IsCrest(crest, visitor) ? Failed : _world.Bags.SpendMoney(visitor, CrestPrice) ? Done : TooDear;
        if (result != Done)
        {
            visitor.Send(ClanCode.Of(ClanCode.CrestUpload).I16(result));
            return;
        }
        var clan = visitor.Clan!;
        (clan.Crest, clan.CrestVersion) = (crest, (short)(clan.CrestVersion + 1));
        _world.Clans.Save();
        _world.Clans.Tell(clan, ClanCode.Of(ClanCode.CrestUpload).I16(Done).I16(clan.CrestVersion));
        foreach (var other in _world.Players.InWorld.Where(other => other.Clan != clan))
            SendCrest(other, clan);
    }

    [Answers(Packets.WIZ_KNIGHTS_PROCESS, ClanCode.Mark, Stage.Playing)]
    public void TakeCrestRequest(Visitor visitor, Packet packet)
    {
        // An unknown id gives null, which SendCrest answers with Failed.
        var clan = _world.Clans.Store.WithId(packet.read_ushort());
        if (!packet.IsCut())
            SendCrest(visitor, clan);
    }

    /// <summary>
    /// A version of 0 means that the clan has had no crest yet. Clans uses this too, to show the
    /// crest to those around a new member.
    /// </summary>
    public static void SendCrest(Visitor visitor, Clan? clan)
    {
        var answer = ClanCode.Of(ClanCode.Mark);
        visitor.Send(clan is { CrestVersion: > 0 }
            ? answer.I16(Done).I16(0).I16(clan.Id).I16(clan.CrestVersion).U16((ushort)clan.Crest.Length).Bytes(clan.Crest)
            : answer.I16(Failed));
    }

    [Answers(Packets.WIZ_CAPE, Stage.Playing)]
    public void TakePurchase(Visitor visitor, Packet packet)
    {
        var (byTicket, number) = (packet.read_byte() == 1, packet.read_short());
        // The first byte is the highest: 1, 2, 3 become 0x010203.
        var paint = packet.read_byte() << 16 | packet.read_byte() << 8 | packet.read_byte();
        if (packet.IsCut())
            return;
        var clan = visitor.Clan;
        // For a clan with cape 5, both -1 and 5 mean that it keeps its cape. Without a clan the
        // request goes on, so that Obstacle can answer NoClan.
        var isNew = number != SameCape && number != clan?.Cape;
        if (!isNew && paint == clan?.Paint)
            return; // A second click that came before the first one's answer
        // A paint of 0 is never charged for, even when it replaces another.
        var paints = paint != 0 && paint != clan?.Paint; // what the clan has goes onto its next cape
        // A clan whose present cape is not in the table gets null here, and cannot buy paint
        // alone.
        var cape = _capes.GetValueOrDefault(isNew ? number : clan?.Cape ?? SameCape);
        // Charge runs only if Obstacle returns null, so nobody pays for what he may not have. A
        // kept cape is passed as null and costs nothing again.
        if ((Obstacle(visitor, cape, paints) ?? Charge(visitor, isNew ? cape : null, byTicket, paints)) is { } refusal)
        {
            visitor.Send(PacketWriter.Of(Packets.WIZ_CAPE).I16((short)refusal));
            return;
        }
        (clan!.Cape, clan.Paint) = (cape!.Id, paint);
        _world.Clans.Save();
        var (red, green, blue) = clan.PaintParts;
        visitor.Send(PacketWriter.Of(Packets.WIZ_CAPE).I16(Done).I16(0).I16(clan.Id).I16(clan.Cape).U8(red).U8(green).U8(blue));
        _world.Clans.ShowCape(clan);
    }

    /// <summary>
    /// The first obstacle found is the answer. A clan at the first cape flag may not paint, and a
    /// cape of grade 3 is refused to it at grade 4 but not at 3; above that flag the grade no
    /// longer counts. A kept cape is tested like a new one.
    /// </summary>
    private Refusal? Obstacle(Visitor visitor, Cape? cape, bool paints) =>
        visitor.Clan is not { } clan ? Refusal.NoClan
        : visitor.Fame != ClanMember.Chief ? Refusal.NotChief
        : cape == null || cape is { Type: TicketOnlyType, TakesTicket: false } || !IsHeard(visitor) ? Refusal.NoSuchCape
        : clan.Flag < Clan.FirstCapeFlag || clan.Flag < cape.Flag ? Refusal.TooYoung
        : clan.Flag == Clan.FirstCapeFlag && (paints || (cape.Grade > 0 && cape.Grade < clan.Grade)) ? Refusal.TooYoung
        : null;

    // Nothing is taken when anything is lacking, and a ticket pays for no paint.
    private Refusal? Charge(Visitor visitor, Cape? cape, bool byTicket, bool paints)
    {
        var clan = visitor.Clan!;
        // A ticket stands for the cape's points and its price. A cape of 1,000 points with new
        // paint costs 37,000 points, or 36,000 with a ticket.
        var points = (byTicket ? 0 : cape?.Points ?? 0) + (paints ? PaintPoints : 0);
        // Tested before anything is taken; it also keeps the subtraction at the end from wrapping
        // below 0.
        if (points > clan.Fund)
            return Refusal.TooFewPoints;
        if (byTicket && cape != null && (!cape.TakesTicket || !_world.Bags.Take(visitor, Ticket)))
            return Refusal.NoTicket;
        // Either a ticket or money is taken, never both, so a failure here leaves nothing to give
        // back.
        if (!byTicket && cape?.Price > 0 && !_world.Bags.SpendMoney(visitor, cape.Price))
            return Refusal.TooPoor;
        clan.Fund -= points;
        return null;
    }

    private bool IsHeard(Visitor visitor) => _world.NpcTalk.Hears(visitor, NpcRole.Weaver);

    /// <summary>
    /// The pattern is false for a visitor without a clan, so callers may use Clan once this is
    /// true.
    /// </summary>
    private bool MayHaveCrest(Visitor visitor) => visitor is { Clan.Flag: >= Clan.FirstCapeFlag, Fame: ClanMember.Chief } && IsHeard(visitor);

    // A texture file of the game that names the clan in its name and before its pixels.
    private static bool IsCrest(byte[] crest, Visitor visitor)
    {
        const int a1r5g5b5 = 25;
        var clan = visitor.Clan!;
        // The name must carry the next version: for nation 1, clan 7 and no crest yet it ends in
        // s_1_7_1.dxt. The same upload sent twice is thus refused the second time. Invariant keeps
        // the server's culture out of the numbers.
        var name = Encoding.ASCII.GetBytes(Invariant($@"symbol_us\s_{visitor.Nation}_{clan.Id}_{clan.CrestVersion + 1}.dxt"));
        var head = new PacketWriter().I32(name.Length).Bytes(name).Bytes("QTF"u8).U8(4).I32(CrestSide).I32(CrestSide).I32(a1r5g5b5).I32(0).I32(clan.Id);
        // Only the head and the exact length are compared; the pixels may be anything.
        return crest.Length == head.Length + CrestBytes && crest.AsSpan().StartsWith(head.Written);
    }

    /// <param name="Grade">The worst grade of a clan in training that may wear it, 0 for any.</param>
    /// <param name="Flag">The least flag of a clan that may wear it.</param>
    private sealed record Cape(short Id, uint Price, int Grade, uint Points, int Flag, int Type, bool TakesTicket);
}
