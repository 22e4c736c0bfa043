/*
 * Changes a character's looks at the barber, either face and hair or the race with them. The
 * constructor adds the two menu lines and an objection in the shops, which stops the race item
 * from going to someone who has no other race to take. TakeHair and TakeRace each read their
 * request, check it, take the item and leave the change to Put, which stores it, saves and shows
 * the character anew. Exists and InStyle also serve the transfer to the other nation.
 */
namespace Velquor.Practice.Server;

/// <summary>The barber: another face and hair, or another race. Each takes its item.</summary>
[JoinsWorld]
internal sealed class Appearances
{
    public const uint HairItem = 810340000, RaceItem = 810341000;

    private const byte Change = 1;
    private const int MenuHair = 3710, MenuRace = 3711, TalkMirror = 3711, Faces = 5, HairStyles = 3;
    private const byte FlagHair = 24, FlagRace = 53;

    private readonly GameWorld _world;

    public Appearances(GameWorld world)
    {
        _world = world;
        world.NpcTalk.Offer(NpcRole.Barber, MenuHair, (visitor, npc) => world.NpcTalk.Ask(visitor, npc, TalkMirror, [], FlagHair));
        world.NpcTalk.Offer(NpcRole.Barber, MenuRace, (visitor, npc) => world.NpcTalk.Ask(visitor, npc, TalkMirror, [], FlagRace));
        // Null stands for no objection, which is the result for all other items.
        world.Shops.Objections.Add((visitor, item) => item != RaceItem || HasOtherRace(visitor) ? null
            : "Your class has only one race, so there is nobody else that you could be. / Sınıfının tek ırkı var; olabileceğin başka biri yok.");
    }

    /// <summary>Whether there is such a face and hair, both counted from 0.</summary>
    public static bool Exists(int face, int hair) => face is >= 0 and < Faces && hair is >= 0 and < HairStyles;

    /// <summary>The hair of a character in another style, which keeps its colour.</summary>
    public static uint InStyle(Character character, int style) => character.Hair & ~0xFFu | (uint)style;

    [Answers(Packets.WIZ_CHANGE_HAIR, Change, Stage.Playing)]
    public void TakeHair(Visitor visitor, Packet packet)
    {
        const byte done = 0, refused = 1;
        var name = packet.ReadShortText();
        var face = packet.read_byte();
        var hair = packet.read_uint();
        if (packet.IsCut())
            return;
        // Taking the item comes last, because the && stops at the first failure and a wrong name
        // or face must not cost it.
        var isDone = name == visitor.Character.Name && Exists(face, (byte)hair) && _world.Bags.Take(visitor, HairItem);
        if (isDone)
            Put(visitor, visitor.Character.Race, face, (byte)hair);
        visitor.Send(PacketWriter.Of(Packets.WIZ_CHANGE_HAIR).U8(isDone ? done : refused));
    }

    /// <summary>This request alone counts face and hair from 1.</summary>
    [Answers(Packets.WIZ_GENDER_CHANGE, Change, Stage.Playing)]
    public void TakeRace(Visitor visitor, Packet packet)
    {
        // The codes are the other way round from the hair request, where 0 means done.
        const byte refused = 0, done = 1;
        var race = packet.read_byte();
        var face = packet.read_byte() - 1;
        // The cast applies before the subtraction, so a style of 0 becomes -1, not 255, and Exists
        // refuses it. The face behaves the same.
        var hair = (byte)packet.read_uint() - 1;
        if (packet.IsCut())
            return;
        var answer = PacketWriter.Of(Packets.WIZ_GENDER_CHANGE);
        if (visitor.Skills.Form != null)
            Chat.Tell(visitor, "Take your own shape first. / Önce kendi şekline dön."); // or he would look for the item, which he has
        // Here too the item is taken last, when nothing else can refuse.
        if (!MayBecome(visitor, race) || !Exists(face, hair) || visitor.Skills.Form != null || !_world.Bags.Take(visitor, RaceItem))
        {
            visitor.Send(answer.U8(refused));
            return;
        }
        Put(visitor, race, (byte)face, hair);
        // Built after Put, so that it carries the hair in its new style.
        visitor.Send(answer.U8(done).U8(race).U8((byte)face).U32(visitor.Character.Hair));
    }

    /// <summary>
    /// Tries each race number from 1 to 255 against the visitor's nation and class.
    /// </summary>
    private bool HasOtherRace(Visitor visitor) => Enumerable.Range(1, byte.MaxValue).Any(race => MayBecome(visitor, (byte)race));

    private bool MayBecome(Visitor visitor, byte race) => race != visitor.Character.Race && NewCharacters.NationOf(race) == visitor.Nation
        && _world.Realm.NewCharacters.MayBe(race, visitor.Character.Class);

    private void Put(Visitor visitor, byte race, byte face, int hair)
    {
        var character = visitor.Character;
        character.Race = race;
        character.Face = face;
        character.Hair = InStyle(character, hair);
        _world.Players.Save(visitor);
        _world.Stalls.ShowAnew(visitor);
    }
}
