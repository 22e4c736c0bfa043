/*
 * Lets a warrior run into a group of monsters and measures on the client how far their drawn
 * bodies stand from him and from each other. The positions come from the client, the proof that
 * both sides still strike from the health on the server. Body builds a monster's mesh and lays it
 * flat on the ground, where the distances are taken.
 */
using System.Numerics;
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class ElbowroomTests
{
    private const short Wolf = 102, Thief = 105, OldPike = 108;
    /// <summary>
    /// More than the blows of one wait can take; anything below it later means that the foe was
    /// struck.
    /// </summary>
    private const int Unbeaten = 100_000;

    /// <summary>Also when the player runs into them. Both sides go on striking; who has only his fists lets them come close.</summary>
    [Theory]
    [InlineData(Wolf, 3)]
    [InlineData(Thief, 4)]
    [InlineData(Boar, 2)]
    [InlineData(OldPike, 1)]
    [InlineData(Wolf, 1, false)]
    public void Fighters_stand_around_the_player_and_not_in_him_or_each_other(short kind, int count, bool isArmed = true)
    {
        using var field = new Field(Warrior);
        if (!isArmed)
        {
            // The weapon goes from the server's character and from the drawn one separately.
            field.Hero.Character.Items.Remove(WornSlot.RightHand);
            Me.PlugSet(GameDef.PLUG_POS_RIGHTHAND, "", null, null);
        }
        // The foes start .3 apart, closer than the .7 asked for below, so they have to spread out.
        var foes = Enumerable.Range(0, count).Select(i => field.Spawn(kind, 6, i * .3f)).ToList();
        foes.ForEach(foe => field.World.Monsters.Provoke(foe, field.Hero));
        field.Client.Hold(Key.W);
        field.Client.Wait(1.2f);
        field.Client.LetGo(Key.W);
        field.Main.TargetSelect(CGameBase.CharacterGetByID(foes[0].Id, true)!);
        field.Client.Strike(Key.R);
        Wait(8);
        field.Client.Picture($"fights/elbowroom-{kind}-{count}");

        var bodies = foes.ConvertAll(foe => Body(CGameBase.CharacterGetByID(foe.Id, true)!));
        var hero = Flat(Me.Position());
        Assert.All(bodies, body => Assert.InRange(body.Skin.Min(corner => Vector2.Distance(corner, hero)), isArmed ? .1f : 0, 1.5f));
        // Compares each pair once: with three foes 0-1, 0-2 and 1-2, with one foe none.
        foreach (var (i, body) in bodies.Index())
            Assert.All(bodies.Skip(i + 1), other => Assert.InRange(Vector2.Distance(body.Middle, other.Middle), .7f, 6));

        // Wait first refills everybody's health, so what is missing afterwards was lost in these
        // four seconds.
        Wait(4);
        Assert.True(field.Hero.Health < field.Hero.MaxHealth && foes[0].Health < Unbeaten, $"{field.Hero.Health} {foes[0].Health}");

        // Nobody falls.
        void Wait(float seconds)
        {
            field.Hero.Health = field.Hero.MaxHealth;
            foes.ForEach(static foe => foe.Health = Unbeaten);
            field.Client.Wait(seconds);
        }
    }

    private static (Vector2 Middle, List<Vector2> Skin) Body(CPlayerBase character)
    {
        var model = character.m_Chr;
        // The mesh must be built first, so that the corners read below fit the present pose.
        model.BuildMesh(0);
        // Parts without a skin are left out, and Take stops at the corners in use.
        var skin = model.m_Parts.Where(static part => part.Skin(0) != null)
            .SelectMany(static part => part.Skin(0)!.Vertices()!.Take(part.Skin(0)!.VertexCount())).ToList();
        return (Flat(character.Position()), skin.ConvertAll(corner => Flat(new __Vector3(corner.x, corner.y, corner.z) * model.m_Matrix)));
    }

    private static Vector2 Flat(__Vector3 place) => new(place.x, place.z);
}
