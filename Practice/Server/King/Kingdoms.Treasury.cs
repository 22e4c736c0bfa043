/*
 * Lets a king collect his tribute, give it to the treasury, or ask and set the tax rate, and shows
 * the balances at the registrar's. TakeTax reads the whole request, turns away whoever is not
 * king, then acts by sub-code. OpenTreasury changes nothing and is reached by talking to the
 * registrar.
 */
namespace Velquor.Practice.Server;

// The nation's money. The tax changes what its players pay in shops.
internal sealed partial class Kingdoms
{
    [Answers(Packets.WIZ_KING, KingCode.Tax, Stage.Playing)]
    public void TakeTax(Visitor visitor, Packet packet)
    {
        var (kingdom, what) = (Of(visitor), packet.read_byte());
        // Only SetRate carries a rate. It is read before IsCut is asked, so that a missing byte is
        // noticed too.
        var rate = what == KingCode.SetRate ? packet.read_byte() : (byte)0;
        if (packet.IsCut() || what is not (KingCode.CollectTribute or KingCode.AskRate or KingCode.SetRate or KingCode.GiveTribute))
            return;
        if (!kingdom.IsKing(visitor))
        {
            Answer(visitor, KingCode.Tax, what, what == KingCode.GiveTribute ? (short)0 : OnlyTheKing);
            return;
        }
        var answer = KingCode.Of(KingCode.Tax, what);
        switch (what)
        {
            case KingCode.CollectTribute when !Bags.HasRoom(visitor, kingdom.Tribute, told: visitor): break;
            case KingCode.CollectTribute:
                var tribute = kingdom.TakeTribute(_world.Date); // before both are saved
                visitor.Send(answer.I16(Done).U32(tribute));
                _world.Bags.GiveMoney(visitor, tribute);
                break;
            case KingCode.AskRate: visitor.Send(answer.I16(Done).I32(kingdom.TaxRate)); break;
            // A higher rate goes on to the plain SetRate case, which answers 0 and changes
            // nothing.
            case KingCode.SetRate when rate <= KingCode.HighestRate:
                kingdom.TaxRate = rate;
                _world.Players.Save(visitor);
                visitor.Send(answer.I16(Done).U8(rate));
                _world.Shops.TellTariff();
                break;
            case KingCode.SetRate: visitor.Send(answer.I16(0)); break;
            case KingCode.GiveTribute:
                // Answered first, because the check needs the tribute as it was before
                // TakeTribute.
                visitor.Send(answer.I16(kingdom.Tribute > 0 ? Done : (short)-1));
                kingdom.Treasury += kingdom.TakeTribute(_world.Date);
                _world.Players.Save(visitor);
                break;
        }
    }

    private void OpenTreasury(Visitor visitor)
    {
        var (kingdom, answer) = (Of(visitor), KingCode.Of(KingCode.Tax, KingCode.Treasury));
        // The king gets the tribute, then the treasury; anybody else gets the treasury in first
        // place and zero in the second.
        visitor.Send(kingdom.IsKing(visitor)
            ? answer.I16(Done).U32(kingdom.Tribute).U32(kingdom.Treasury)
            : answer.I16(0).U32(kingdom.Treasury).U32(0));
    }
}
