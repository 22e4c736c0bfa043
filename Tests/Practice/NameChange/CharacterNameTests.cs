/*
 * Checks which names are refused to a new or renamed character, and what the deletion of a
 * character clears away. A third player creates and deletes characters by direct requests, while
 * Bob asks for the same names by packet beside the class master. The steps share one world, so
 * their order matters: Cleo must be befriended, crowned and listed in a clan before she is
 * deleted.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class CharacterNameTests
{
    [Fact]
    public void No_two_are_known_by_one_name_and_a_deleted_one_leaves_nothing_behind()
    {
        const byte taken = 3;
        using var talk = new Talk(isLively: true);
        var (client, bob) = (talk.Client, talk.Bob);
        var (world, kingdom) = (client.Server.World, client.Server.World.Kingdoms.Of(2));
        using var third = new Player(client.Server);
        third.Prepare("cleo", null);
        Assert.Equal(0, third.Create("Cleo"));
        var master = client.StandBefore(NpcSteps.ClassMaster);
        world.Travel.Send(bob, bob.Zone, talk.Own.Place);
        talk.See(bob);
        bob.Character.Money = NameChanges.Fee;
        talk.Other.Send(PacketWriter.Of(Packets.WIZ_NPC_EVENT).U8(1).I32(master.IDNumber()).I32(-1));

        // The king, the other one, a resident, one who is only on a clan's list, one who comes for events, a keeper of a stall, a player
        foreach (var name in (string[])["Nerys", "hesk", "odoweir", "MarnSedge", "LorcanMere", "WillowTarn", "tilda"])
        {
            // The name stands in both tuples only so that a failure tells which one it was.
            Assert.Equal((name, taken), (name, third.Create(name, slot: 1)));
            talk.Other.Send(NameChange.Of(NameChange.Character).Text16(name));
            Assert.Equal((name, NameChange.Open), (name, talk.Other.NextOf(Packets.WIZ_NAME_CHANGE).read_byte()));
        }

        // A dotless ı in place of the i does not make a taken name free.
        Assert.Equal((taken, taken), (third.Create("WıllowTarn", slot: 1), third.Create("tılda", slot: 1)));

        talk.Own.Character.Friends.Add("Cleo");
        kingdom.Crown(world.Players.Accounts.FindCharacter("Cleo")!.Value.Character);
        Assert.Equal(taken, third.Create("Cleo", slot: 1));
        var clan = world.Clans.Found(talk.Own, "Eelers");
        clan.Members.Add(new ClanMember { Name = "Cleo", Fame = ClanMember.Chief });
        // As chief of a clan Cleo cannot be deleted and the answer is 0. As a trainee she can, and
        // it is 1.
        Assert.Equal(0, Delete());
        clan.Members[^1].Fame = ClanMember.Trainee;
        Assert.Equal(1, Delete());
        third.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).U8(2));
        Assert.Equal(0, third.Create("Cleo"));
        // The new Cleo inherits nothing: the throne is empty, the friend is gone, and of the clan
        // only its founder is left.
        Assert.Equal(("", 0, 1), (kingdom.King, talk.Own.Character.Friends.Count, clan.Members.Count));

        byte Delete() => third.Ask(PacketWriter.Of(Packets.WIZ_DEL_CHAR).U8(0).Text16("Cleo").Text16("59036147")).read_byte();
    }
}
