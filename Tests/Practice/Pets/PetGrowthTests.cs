using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class PetGrowthTests : RequestTest
{
    private const short Boar = 103;

    [Fact]
    public void What_is_learnt_beyond_a_level_counts_for_the_next_one()
    {
        World.Growth.Add(Hero, Growth.Needed(1) + 5);
        Assert.Equal((2, 5ul), (Own.Level, Own.Experience));

        var life = new PetLife { Id = 1, Name = "Clicker" };
        Own.Items[WornSlot.Cloak] = World.Bags.Make(World.Pets.Plan.Kinds[0].Item) with { Pet = life };
        World.Pets.Summon(Hero);
        Fell();
        var learnt = life.Experience;
        Assert.InRange(learnt, 2, PetLife.FullExperience - 1);
        life.Experience = PetLife.FullExperience - 1;
        Fell();
        Assert.Equal((2, learnt - 1), (life.Level, life.Experience));

        void Fell()
        {
            var boar = World.Monsters.Spawn(Hero.Zone, new CreaturePlace(Boar, Hero.Place.X + 2, Hero.Place.Z));
            World.Fights.Damage(Hero, boar, boar.Health);
        }
    }
}
