/*
 * Lets characters spend points on the perks of "perks.json" and take them all back for a price.
 * Take picks the operation by the first byte; AddPoint and TakeBack change the character's points
 * and then go through Keep before they answer. The constructor gives the sheet a function that
 * turns points into bonus rows. A perk and its points are matched by position alone, so reordering
 * the file would move spent points to other perks.
 */
namespace Velquor.Practice.Server;

/// <summary>The perks. A character gets a point for them with every fifth level.</summary>
[JoinsWorld]
internal sealed class Perks
{
    private const byte Info = 0, Choose = 1, Reset = 2;
    private const byte NoPoints = 0, Closed = 1, AtMost = 2, Added = 3;
    private const int LevelsForAPoint = 5;
    private const uint ResetPrice = 500;

    private readonly GameWorld _world;
    private readonly Perk[] _all;

    public Perks(GameWorld world)
    {
        _world = world;
        _all = JsonFile.Read<Perk[]>(Path.Combine(world.Realm.Folder, "perks.json"));
        // A closed perk or one without points gives no row. With Each at 3 and 4 points, the row
        // holds "12" under the perk's column.
        world.Sheet.Grants.Add(character => _all.Zip(character.Perks).Where(perk => perk.First.Bonus != null && perk.Second > 0)
            .Select(perk => new TableFile.Row([perk.First.Bonus!], [$"{perk.First.Each * perk.Second}"])));
    }

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Perks, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case Info: SendInfo(visitor); break;
            // The index is read within the guard, so a cut request matches no case and gets no
            // answer.
            case Choose when packet.read_uint() is var index && !packet.IsCut(): AddPoint(visitor, index); break;
            case Reset: TakeBack(visitor); break;
        }
    }

    /// <summary>
    /// Whole division: level 34 gives 6 points, and with 4 spent 2 are left. The floor of 0 keeps
    /// the casts to ushort from wrapping when more is spent than the level gives.
    /// </summary>
    private static int Unspent(Character character) => Math.Max(0, character.Level / LevelsForAPoint - character.Perks.Sum(points => points));

    private static PacketWriter Answer(byte operation) => Extension.Of(Extension.Perks).U8(operation);

    private void SendInfo(Visitor visitor)
    {
        var (character, answer) = (visitor.Character, Answer(Info));
        answer.U16((ushort)Unspent(character)).U32(ResetPrice).U16((ushort)_all.Length);
        foreach (var (i, perk) in _all.Index())
        {
            answer.U32((uint)i).U8(perk.Bonus != null ? (byte)1 : (byte)0).U16((ushort)perk.Each).U16(perk.Most).Text16(Wording.For(visitor, perk.Text))
                .U8(perk.IsPercent ? (byte)1 : (byte)0);
        }
        foreach (var points in character.Perks)
            answer.U16(points);
        visitor.Send(answer);
    }

    private void AddPoint(Visitor visitor, uint index)
    {
        var character = visitor.Character;
        var perk = index < _all.Length ? _all[index] : null;
        // The order matters: an index out of range gives a null perk, which counts as closed, so
        // the later tests can use both index and perk.
        byte? refusal = perk?.Bonus == null ? Closed : Unspent(character) == 0 ? NoPoints : character.Perks[index] >= perk.Most ? AtMost : null;
        if (refusal is { } why)
        {
            visitor.Send(Answer(Choose).U8(why));
            return;
        }
        character.Perks[index]++;
        Keep(visitor);
        visitor.Send(Answer(Choose).U8(Added).U32(index).U16(character.Perks[index]).U16((ushort)Unspent(character)));
    }

    private void TakeBack(Visitor visitor)
    {
        // With nothing spent the answer goes out at once, and no money is taken.
        if (visitor.Character.Perks.All(points => points == 0))
        {
            SendPoints();
            return;
        }
        if (!_world.Bags.SpendMoney(visitor, ResetPrice))
        {
            Chat.Tell(visitor, Wording.WithAmount("A reset costs {0} Crell. / Sıfırlama {0} Crell.", ResetPrice));
            return;
        }
        // Only after the price is paid; a failed payment leaves the points as they were.
        Array.Clear(visitor.Character.Perks);
        Keep(visitor);
        SendPoints();

        void SendPoints() => visitor.Send(Answer(Reset).U16((ushort)Unspent(visitor.Character)));
    }

    private void Keep(Visitor visitor)
    {
        _world.Sheet.Refresh(visitor);
        _world.Players.Save(visitor);
        StatPoints.Tell(visitor);
    }
}
