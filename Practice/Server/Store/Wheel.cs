/*
 * Lets a player spin for an item out of the plan's wheel at a fixed price in TC. Take answers a
 * status request with the balance and hands a complete spin request to Turn, which checks the
 * room, takes the price, draws, and gives the prize, in that order.
 */
namespace Velquor.Practice.Server;

/// <summary>The item roulette: a spin for TC.</summary>
[JoinsWorld]
internal sealed class Wheel(GameWorld world)
{
    private const byte Spin = 0, Status = 1, Won = 3;
    private const uint Price = 350;

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Roulette, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case Status:
                world.Store.SendBalance(visitor);
                break;
            case Spin when !packet.IsCut():
                Turn(visitor);
                break;
        }
    }

    // Room is asked for before the draw, so that a full bag cannot turn down a poor prize.
    private void Turn(Visitor visitor)
    {
        var prizes = world.Store.Plan.Wheel;
        // Each prize is tried alone, since only one will be given. A single prize without room
        // stops the spin, before anything is paid.
        if (!Array.TrueForAll(prizes, prize => world.HasRoom(visitor, [prize])))
        {
            Chat.Tell(visitor, "Make room in your bag before you spin. / Çevirmeden önce çantanda yer aç.");
            return;
        }
        if (!world.Store.Of(visitor).Pay(tl: false, Price))
        {
            Chat.Tell(visitor, "Your balance is too low for a spin. / Bakiyen çevirmeye yetmiyor.");
            return;
        }
        var won = Prize.Draw(prizes, world.Dice);
        world.Bags.Give(visitor, won.Item);
        visitor.Send(Extension.Of(Extension.RouletteWin).U8(Won).U32(won.Item));
        // Sent after the price is taken, so 1000 TC show as 650.
        world.Store.SendBalance(visitor);
    }
}
