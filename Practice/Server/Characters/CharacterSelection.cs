namespace Velquor.Practice.Server;

/// <summary>Lets a character in. The client then loads its zone and hears nothing until it asks to enter.</summary>
[JoinsWorld]
internal sealed class CharacterSelection(GameWorld world)
{
    private const float Elbowroom = 1;
    private const int MostPlaces = 60;

    [Answers(Packets.WIZ_SEL_CHAR, Stage.Choosing)]
    public void Take(Visitor visitor, Packet packet)
    {
        packet.ReadText(); // the account, which is known
        var name = packet.ReadText();
        var answer = PacketWriter.Of(Packets.WIZ_SEL_CHAR);
        if (visitor.Account.Characters.FirstOrDefault(character => character?.Name == name) is { } chosen)
        {
            visitor.Character = chosen;
            LeaveClosedZone(chosen, visitor.Account.Nation);
            visitor.Place = RoomBeside(visitor);
            visitor.Stage = Stage.Loading;
            answer.U8(1).U16(chosen.Zone).U16(chosen.X).U16(chosen.Z).U16(chosen.Y).U8(0);
        }
        else
        {
            answer.U8(0);
        }
        visitor.Send(answer);
    }

    // Whoever left the game during an event comes back when that may be over, and no road leads out of its zone. Another version of the realm may have had more zones.
    private void LeaveClosedZone(Character character, byte nation)
    {
        if (world.ZoneOf(character.Zone) is { Plan.IsForEvents: false })
            return;
        var home = world.Zones[0].Plan;
        character.Zone = home.Number;
        character.X = home.HomeOf(nation).TenthsX;
        character.Z = home.HomeOf(nation).TenthsZ;
    }

    // All new characters begin at one spot, so whoever finds somebody there stands beside him: the places wind outwards.
    private Spot RoomBeside(Visitor visitor)
    {
        const float GoldenAngle = 137.5f;
        var (middle, zone) = (visitor.Place, world.ZoneOf(visitor.Character.Zone)!);
        Visitor[] others = [.. zone.Players, .. world.Players.Loading.Where(other => other != visitor && other.Character.Zone == visitor.Character.Zone)];
        for (var i = 0; i < MostPlaces; i++)
        {
            var place = new Spot(middle.X, middle.Z + Elbowroom * MathF.Sqrt(i)).TurnedAbout(middle, i * GoldenAngle);
            if (Array.TrueForAll(others, other => other.Place.DistanceTo(place) >= Elbowroom) && (i == 0 || zone.IsClear(middle, place, Zone.KeptFromWalls)))
                return place;
        }
        return middle;
    }
}
