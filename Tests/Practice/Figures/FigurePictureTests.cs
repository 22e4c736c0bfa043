/*
 * Dresses, moves and photographs the player's character through a Parade, and compares the photos
 * so that a figure that is missing or stands still fails. Each photo is also added to the Parade's
 * list, from which Save writes one sheet for the test. Changed counts the colour channels that
 * differ clearly between two photos, and the limit of 1500 is used throughout. The order is to
 * dress first, then to choose or play an animation, then to photograph.
 */
using static Velquor.Core.GameDef;
using static Velquor.Tests.Practice.Outdoors;

namespace Velquor.Tests.Practice;

/// <summary>The realm's figures in the whole client, for the eye. A figure that is not drawn, or does not move, fails.</summary>
public sealed class FigurePictureTests : IDisposable
{
    private const uint Axe = 310002000, Mace = 410002000, Spear = 510002000, Staff = 180002000;
    private const int Cast = 17, Clan = 7, Cape = 20403;

    private static readonly sbyte[] s_races = [1, 2, 3, 4, 11, 12, 13];
    private static readonly uint[] s_arms = [Arena.Dagger, Arena.Sword, Arena.GreatSword, Axe, Mace, Spear, Staff, Arena.Bow];
    /// <summary>
    /// Upper pieces only; Parade.Dress finds the other four pieces of a set by adding 1,000,000 for
    /// each.
    /// </summary>
    private static readonly uint[] s_clothes = [291001000, 291002000, 301001000, 301002000, 311001000, 311002000, 321001000, 321002000];

    /// <summary>
    /// The test framework makes a new instance for each test, so each one begins with its own world
    /// and an empty sheet.
    /// </summary>
    private readonly Parade _parade = new();

    public void Dispose() => _parade.Dispose();

    [Fact]
    public void Every_race_strikes_with_every_kind_of_weapon_in_every_set_of_clothes()
    {
        foreach (var (row, race) in s_races.Index())
        {
            var photos = new List<Pixmap>();
            foreach (var (column, clothes) in s_clothes.Index())
            {
                // The arms move on by one with each race, so each race holds all eight: in row 1
                // the last column is (7 + 1) % 8 = 0, the dagger.
                _parade.Dress(race, clothes, s_arms[(column + row) % s_arms.Length]);
                _parade.Play(Parade.FirstAttack());
                // With a strike at frame 0, RunTo would stop at once and the photo would show no
                // blow.
                Assert.True(Own.m_Chr.AniDataCur()!.fFrmStrike0 > 0);
                _parade.RunTo(Own.m_Chr.AniDataCur()!.fFrmStrike0);
                photos.Add(_parade.Photo(column == 0 ? $"race {race}" : ""));
            }
            AssertAllDiffer(photos);
        }
        // The default of eight columns equals the number of clothes, so each race fills one row.
        _parade.Save("races");
    }

    [Theory]
    [InlineData("warrior", 1, 291001000, Axe, Arena.Shield)]
    [InlineData("rogue", 12, 301001000, Arena.Bow, 0)]
    [InlineData("wizard", 13, 311001000, Staff, 0)]
    [InlineData("priest", 2, 321002000, Mace, 0)]
    public void A_class_runs_strikes_casts_is_hit_sits_and_dies(string name, sbyte race, uint clothes, uint weapon, uint shield)
    {
        _parade.Dress(race, clothes, shield == 0 ? [weapon] : [weapon, shield]);
        if (shield != 0)
        {
            Own.KnightsInfoSet(Clan, "Herons", 4, 0);
            Own.m_iOfflineCape = Cape;
            Own.OfflineCapeApply();
        }
        // Must follow Dress, because the choice of attacks depends on the arms in hand.
        var attack = Parade.FirstAttack();
        (string, int)[] clips =
        [
            ("run", ANI_RUN), ("attack", attack), ("second attack", attack + 1), ("cast", Cast),
            ("hit", ANI_STRUCK0), ("sit", ANI_SITDOWN), ("die", ANI_DEAD_NEATLY),
        ];
        foreach (var (caption, animation) in clips)
        {
            var strip = _parade.Strip(caption, animation);
            // The first photo compared with itself gives 0, so a later one must differ from it.
            Assert.True(strip.Max(photo => Changed(strip[0], photo)) > 1500, caption);
        }
        _parade.Save(name);
    }

    [Fact]
    public void Every_creature_stands_in_the_world()
    {
        const uint firstCreature = 101;
        _parade.Dress(12, s_clothes[2]);
        Eng.m_fOffsetVPGod = 6;
        _parade.Client.Wait(2);
        var photos = new List<Pixmap>();
        foreach (var (id, looks) in CGameBase.s_pTbl_NPC_Looks.Where(row => row.Key >= firstCreature))
        {
            var creature = Arena.Monster(90_000, Own.Position().x, Own.Position().z - 1.5f, id);
            creature.m_vPosFromServer.y = Own.Position().y;
            creature.PositionSet(creature.m_vPosFromServer.x, creature.m_vPosFromServer.y, creature.m_vPosFromServer.z, true);
            creature.RotateTo(Own.Yaw(), true);
            _parade.Client.Wait(1);
            photos.Add(_parade.Photo(looks.szName));
            // The next creature takes the same number, so this one has to go first.
            Arena.Registry.NPCDelete(90_000);
        }
        // Saved before the comparison, so that the sheet is there to look at even if the test
        // fails.
        _parade.Save("creatures");
        AssertAllDiffer(photos);
    }

    /// <summary>
    /// Compares neighbours only, so two equal photos further apart pass. The limit counts channels,
    /// not pixels: 500 pixels that change in red, green and blue reach it.
    /// </summary>
    private static void AssertAllDiffer(List<Pixmap> photos) =>
        Assert.All(photos.Zip(photos.Skip(1)), pair => Assert.InRange(Changed(pair.First, pair.Second), 1500, int.MaxValue));

    // Only the lower two thirds count: above them the mill turns and the leaves sway.
    private static int Changed(Pixmap one, Pixmap other) =>
        one.Rgba.Zip(other.Rgba).Skip(one.Rgba.Length / 3).Count(channel => Math.Abs(channel.First - channel.Second) > 30);
}
