/*
 * Checks which finds and upgrades are announced, in two languages. Bob loots a crab and Tilda
 * raises three swords at the forge, while the one client collects the lines. News is told from
 * other lines by its square brackets, so the test can compare the whole list and its order at the
 * end.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class ItemNewsTests
{
    private const uint Boathook = 210003901;

    [Theory]
    [InlineData("EN", "Bob obtained [The Lost Boathook]!", "Tilda upgraded [Ferryman's Sword (+5)] successfully!", "Tilda failed to upgrade [Ferryman's Sword (+4)].")]
    [InlineData("TR", "Bob [Kayıp Kanca] kazandı!", "Tilda [Salcı Kılıcı (+5)] yükseltmesini başardı!", "Tilda [Salcı Kılıcı (+4)] yükseltmesinde başarısız oldu.")]
    public void Everybody_hears_of_rare_finds_and_risky_upgrades(string language, string found, string raised, string broken)
    {
        using var talk = new Talk(language);
        var (client, world) = (talk.Client, talk.Client.Server.World);
        var crab = world.Monsters.Spawn(talk.Bob.Zone, new CreaturePlace(101, talk.Bob.Place.X, talk.Bob.Place.Z));
        world.Loot.Drop(crab, talk.Bob, [(Broth, 1), (Boathook, 1)]);
        world.Loot.Fetch(talk.Bob);
        talk.UntilTold(found);
        // Two items were fetched but one line has brackets: the broth makes no news.
        Assert.Single(client.InfoLines, line => line.Contains('['));

        // The win from +1 is silent, as the final list has no line for it. From +4 both outcomes
        // are told: a win names the new +5, a failure the +4 that was risked.
        foreach (var (grade, wins) in new[] { (1u, true), (4u, true), (4u, false) })
        {
            world.Bags.GiveMoney(talk.Own, 5000);
            world.Forge.Wins = _ => wins;
            world.Bags.Give(talk.Own, Sword + grade);
            world.Bags.Give(talk.Own, Upgrades.Scroll);
            Raise(Sword + grade);
        }
        talk.UntilTold(broken);
        Assert.Equal([found, raised, broken], client.InfoLines.Where(line => line.Contains('[')));
        client.Picture($"loot/news-{language}");

        void Raise(uint sword)
        {
            var forgemaster = client.StandBefore(AnvilSteps.Forgemaster);
            var request = PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(Packets.ITEM_UPGRADE_PROCESS).U8(1).U32((uint)forgemaster.IDNumber());
            // Ten entries, each an item number and its place in the bag. Empty ones carry place
            // 255; for the others First throws if the item is not in the bag, so both must be
            // given before.
            foreach (var item in (uint[])[sword, Upgrades.Scroll, 0, 0, 0, 0, 0, 0, 0, 0])
                request.U32(item).U8(item == 0 ? byte.MaxValue : (byte)Enumerable.Range(0, Bags.Slots).First(slot => Bags.At(talk.Own.Character, slot)?.Number == item));
            CGameProcMain.Send(request);
            client.Wait(4);
        }
    }
}
