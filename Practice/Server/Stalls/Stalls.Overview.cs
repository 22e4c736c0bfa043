using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

// What is told of stalls without a visit: that they are there, their first items, and the list of the market-board scroll.
internal sealed partial class Stalls
{
    public const uint BoardScroll = 810_166_000;

    private const int InPreview = 4, InPremiumPreview = 8, InBoardMessage = 40;
    private const float BeforeCounter = 2;

    /// <summary>Tells a player who has come into a zone of its stalls.</summary>
    public void ShowAll(Visitor visitor)
    {
        if (OpenIn(visitor.Zone) is not { Length: > 0 } stalls)
            return;
        visitor.SendAll(stalls.Select(stall => Opened(stall, visitor))); // the next message has no signs
        var message = PacketWriter.Of(WIZ_MERCHANT_INOUT).U8(MERCHANT_INOUT_IN_VIEW).U16((ushort)stalls.Length);
        foreach (var stall in stalls)
            message.U32(stall.Owner.Id).U8(Convert.ToByte(stall.Buys)).U8(Convert.ToByte(stall.IsPremium));
        visitor.Send(message);
    }

    /// <summary>Has the others build a player anew, and with him the stall that he keeps.</summary>
    public void ShowAnew(Visitor visitor)
    {
        Surroundings.ShowAnew(visitor);
        if (Of(visitor) is { IsOpen: true } stall)
            Announce(stall, visitor.Zone.Players.Where(other => other != visitor));
    }

    private static void Announce(Stall stall, IEnumerable<Visitor> players)
    {
        foreach (var player in players)
            player.Send(Opened(stall, player));
    }

    // What a player hears of a stall when it opens, or when he comes later.
    private static PacketWriter Opened(Stall stall, Visitor reader)
    {
        var owner = stall.Owner;
        return stall.Buys ? WithNumbers(Message(MERCHANT_BUY_REGION).U32(owner.Id), stall, InPreview)
            : WithNumbers(Message(MERCHANT_INSERT).I16(Done).Text16(owner.IsResident ? Wording.For(reader, stall.Title) : stall.Title)
                .U32(owner.Id).U8(Convert.ToByte(stall.IsPremium)), stall, Stall.Slots);
    }

    private static PacketWriter WithNumbers(PacketWriter message, Stall stall, int count)
    {
        foreach (var lot in stall.Lots.Take(count))
            message.U32(lot?.Item.Number ?? 0);
        return message;
    }

    private Stall[] OpenIn(Zone zone) => [.. zone.Players.Select(Of).OfType<Stall>().Where(stall => stall.IsOpen)];

    private void SendPreview(Visitor visitor, Packet packet)
    {
        if (OpenStall(visitor, packet.read_uint()) is not { } stall)
        {
            visitor.Send(Message(MERCHANT_PREVIEW).U8(Refused));
            return;
        }
        var shown = stall.IsPremium ? InPremiumPreview : InPreview;
        var answer = Message(MERCHANT_PREVIEW).U8(Done).U32(stall.Owner.Id).U8(Convert.ToByte(stall.Buys)).U8(Convert.ToByte(stall.IsPremium));
        WithNumbers(answer, stall, shown);
        foreach (var lot in stall.Lots.Take(stall.Buys ? 0 : shown))
            answer.U32(lot?.Price ?? 0).U16(lot?.Item.Count ?? 0).U8(Convert.ToByte(lot is { InTc: true }));
        visitor.Send(answer);
    }

    private void TakeBoardRequest(Visitor visitor, Packet packet)
    {
        var (kind, hasScroll) = (packet.read_byte(), Bags.CountOf(visitor.Character, BoardScroll) > 0);
        if (hasScroll && kind == MERCHANT_BOARD_LIST && packet.read_uint() == BoardScroll)
            SendBoard(visitor);
        else if (hasScroll && kind == MERCHANT_BOARD_MOVE && OpenStall(visitor, packet.read_ushort()) is { } stall && MayGoTo(stall))
            _world.Travel.Send(visitor, visitor.Zone, stall.Place.Towards(visitor.Place, BeforeCounter));
        else if (hasScroll && kind == MERCHANT_BOARD_MOVE) // the client takes a refusal for that of the list
            Chat.Tell(visitor, "Nobody keeps a stall there any more, or you cannot go there now. / Orada artık tezgâh yok ya da şimdi oraya gidemezsin.");
        else
            visitor.Send(Message(MERCHANT_BOARD).U8(Refused).Skip(2));

        // The scroll is no way out of a fight.
        bool MayGoTo(Stall stall) => !packet.IsCut() && visitor.IsAlive && stall.Owner != visitor && !visitor.Zone.Plan.NationsFight;
    }

    private void SendBoard(Visitor visitor)
    {
        const byte List = 2, Replaces = 1, Appends = 2;
        var selling = OpenIn(visitor.Zone).Where(stall => !stall.Buys);
        foreach (var (page, stalls) in selling.Chunk(InBoardMessage).DefaultIfEmpty([]).Index())
        {
            var answer = Message(MERCHANT_BOARD).U8(Done).U8(List).U8(page == 0 ? Replaces : Appends).U8((byte)stalls.Length);
            foreach (var stall in stalls)
            {
                answer.U32(stall.Owner.Id).Text8(stall.Owner.Character.Name).U8(0);
                foreach (var lot in stall.Lots)
                    answer.U32(lot?.Item.Number ?? 0).U32(lot?.Price ?? 0);
            }
            visitor.Send(answer);
        }
    }
}
