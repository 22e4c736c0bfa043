/*
 * Draws prizes among the tickets that characters hold, which are a mere count on each character.
 * The constructor hangs Draw on the world's tick, on its closing and on a chat word, while clients
 * come in through Take, for the status or for a ticket. Draw, SendStatus and Sell rely on
 * Participants for who holds tickets. The time of the next draw is kept in _draws, which Draw
 * moves on and SendStatus counts down to.
 */
namespace Velquor.Practice.Server;

/// <summary>The lottery: a draw every quarter of an hour, in which each ticket is a chance. A letter brings the prize, so nobody has to wait for it.</summary>
internal sealed class Lottery
{
    private const byte Status = 1, Join = 3, Refused = 0, Bought = 1;
    private const int CostPlaces = 5, PrizePlaces = 4;

    private readonly GameWorld _world;
    private readonly LotteryPlan _plan;
    private double _draws;

    public Lottery(GameWorld world)
    {
        _world = world;
        _plan = JsonFile.Read<LotteryPlan>(Path.Combine(world.Realm.Folder, "lottery.json"));
        _draws = _plan.Minutes * 60;
        world.Ticked += () =>
        {
            if (_world.Now >= _draws)
                Draw();
        };
        world.Closing += Draw; // who plays at home may never stay for a quarter of an hour
        world.TryingWords.Add(new TryingWord("+draw", "(the lottery is drawn) / (çekiliş yapılır)", _ => Draw()) { IsEvent = true });
    }

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Lottery, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case Status: SendStatus(visitor); break;
            case Join: Sell(visitor); break;
        }
    }

    /// <summary>Draws the prizes and begins anew. Everybody wins once at most.</summary>
    public void Draw()
    {
        _draws = _world.Now + _plan.Minutes * 60;
        // Each participant stands here once per ticket. The array must be filled before the loop
        // below sets the counts to 0, because the query filters by them.
        var tickets = Participants().SelectMany(one => Enumerable.Repeat(one, one.Character.LotteryTickets)).ToArray();
        _world.Dice.Shuffle(tickets);
        // Distinct keeps the first place of each, so more tickets give a better chance of an early
        // one. If A has three tickets and B one, the order A B A A becomes A, B.
        var drawn = tickets.Distinct().ToArray();
        foreach (var (account, character) in drawn)
        {
            character.LotteryTickets = 0;
            if (account != null)
                _world.Players.Accounts.Save(account);
        }
        // The first drawn gets the first prize, and Zip stops at the shorter list: two
        // participants and four prizes make two winners. ToArray is what makes Award run.
        var winners = drawn.Zip(_plan.Prizes, Award).ToArray();
        if (winners.Length == 0)
            return;
        var names = string.Join(", ", winners);
        foreach (var player in _world.Players.InWorld)
            player.Send(Extension.Of(Extension.InfoLine).Text16(Wording.For(player, $"Lottery: {names} / Piyango: {names}")));
    }

    private static PacketWriter Answer(byte operation) => Extension.Of(Extension.Lottery).U8(operation);

    // Gives the winner's name.
    private string Award((Account? Account, Character Character) winner, uint prize)
    {
        if (winner.Account != null)
        {
            _world.Post.DeliverOrHold(winner.Account, winner.Character,
                Letter.OfRealm("Lottery / Piyango", "You have won / Kazandın", "Your ticket was drawn. / Biletin çekildi.", _world.Date) with { Item = _world.Bags.Make(prize) });
        }
        return winner.Character.Name;
    }

    // Also those who are away. The residents always take a ticket, and have no account to keep it.
    private IEnumerable<(Account? Account, Character Character)> Participants()
    {
        // This loop runs at every call, also for a mere status, while the query returned below is
        // worked out only when it is read.
        foreach (var resident in _world.Players.InWorld.Where(player => player.IsResident))
            resident.Character.LotteryTickets = 1;
        return _world.Players.Accounts.All.SelectMany(account => account.Characters.OfType<Character>().Select(character => ((Account?)account, character)))
            .Concat(_world.Players.InWorld.Where(player => player.IsResident).Select(player => ((Account?)null, player.Character)))
            .Where(one => one.Item2.LotteryTickets > 0);
    }

    private void SendStatus(Visitor visitor)
    {
        var (participants, answer) = (Participants().ToList(), Answer(Status));
        // One place of five is filled, and the other four are left out as two numbers of 4 bytes
        // each, 32 bytes in all.
        answer.U32(Bags.Money).U32(_plan.Cost).Skip((CostPlaces - 1) * 2 * sizeof(uint));
        for (var i = 0; i < PrizePlaces; i++)
            answer.U32(_plan.Prizes.ElementAtOrDefault(i));
        // 0 would say that no draw is known, and nobody would look for the next one.
        var seconds = (uint)Math.Max(1, Math.Ceiling(_draws - _world.Now));
        answer.U32((uint)_plan.Most).U32(seconds).U32((uint)participants.Count).U32((uint)visitor.Character.LotteryTickets).U16((ushort)participants.Count);
        foreach (var (_, character) in participants)
            answer.Text16(character.Name).U32((uint)character.LotteryTickets);
        visitor.Send(answer);
    }

    private void Sell(Visitor visitor)
    {
        var character = visitor.Character;
        // Only somebody without a ticket needs a place. Who has one already counts as a
        // participant and may buy more, even when all places are taken.
        if (character.LotteryTickets == 0 && Participants().Count() >= _plan.Most)
        {
            visitor.Send(Answer(Join).U8(Refused).Text16(Wording.For(visitor, "No places are left. / Yer kalmadı.")));
            return;
        }
        // The ticket is counted before it is paid for, so whatever runs within SpendMoney sees the
        // new count. It is taken back below when the money does not suffice.
        character.LotteryTickets++;
        if (_world.Bags.SpendMoney(visitor, _plan.Cost))
        {
            visitor.Send(Answer(Join).U8(Bought).U32((uint)character.LotteryTickets));
            return;
        }
        character.LotteryTickets--;
        visitor.Send(Answer(Join).U8(Refused).Text16(Wording.For(visitor, Wording.WithAmount("You have too little Crell. A ticket costs {0}. / Crell yetmiyor. Bilet {0}.", _plan.Cost))));
    }
}
