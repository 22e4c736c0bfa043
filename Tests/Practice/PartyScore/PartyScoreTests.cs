using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class PartyScoreTests
{
    private static CUIPartyScore25 Panel => CUIPartyScore25.Get()!;

    [Fact]
    public void Two_members_who_fight_are_counted_until_their_leader_begins_anew()
    {
        using var talk = new Talk();
        var (client, world, bob) = (talk.Client, talk.Client.Server.World, talk.Bob);
        client.Say("/pscore");
        client.Until(() => Panel.TextOf("txt_bilgi") == "You are not in a party.");
        Panel.Close();

        talk.FoundParty();
        foreach (var member in new[] { talk.Own, bob })
        {
            var monster = world.Monsters.Spawn(member.Zone, new CreaturePlace(101, member.Place.X + 2, member.Place.Z));
            world.Fights.Damage(member, monster, 3);
            world.Fights.Damage(member, monster, monster.Health);
        }
        var life = (uint)world.Realm.Breeds.Find(101)!.Health;
        world.Fights.Damage(talk.Own, bob, 40);
        world.Fights.Heal(talk.Own, 5, bob);
        client.Say("/PSCORE");
        client.Until(() => CUIPartyScore25.Uyeler.Count == 2);
        Assert.Equal([new("Tilda", true, 1, 0, life + 40, 0), new("Bob", true, 1, 0, life, 0)], CUIPartyScore25.Uyeler);
        client.Picture("party/score");
    }

    /// <summary>The server's answer with a table of members, each with one figure for all that is counted.</summary>
    internal static PacketWriter Table(params (string Name, bool IsInGame, uint Figure)[] members)
    {
        var table = Extension.OfMobile(CMobil25.SYS_PSKOR, 1).U8(0).U16(7).U8((byte)members.Length);
        foreach (var (name, isInGame, figure) in members)
            table.Text16(name).U8(Convert.ToByte(isInGame)).U32(figure).U32(figure).U32(figure).U32(figure);
        return table;
    }
}
