/*
 * Checks that the server's record of a buff, a size and a shape matches what the client shows for
 * them. The main test puts all three on two players, the hero of the client and another who joins
 * through a bare connection, then lets one event happen and compares. The private Use applies
 * skills straight on the server, Kept puts the server's view into words, and AssertSeen holds a
 * figure in the client against its player. A second test follows the size of the weapon through a
 * shape and a death.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>A buff, a size and a shape, whatever happens to their player: client and server agree on all three.</summary>
public sealed class FormAgreementTests
{
    /// <summary>
    /// These skill numbers serve both sides: the server looks up its skills by them, and the
    /// client's status bar gives the seconds left by them.
    /// </summary>
    private const uint Buff = 500034, Size = 500036, Wolf = 500050;
    /// <summary>
    /// The height scale that a giant must have in the client, where an unchanged figure has 1.
    /// </summary>
    private const float Giant = 2;

    /// <summary>
    /// The second argument names what must be left, in the order in which Kept lists it and parted
    /// by single spaces, because the two strings are compared as they are. An empty string means
    /// that nothing is left.
    /// </summary>
    [Theory]
    [InlineData("nothing", "buff giant wolf")]
    [InlineData("the size's end", "buff wolf")]
    [InlineData("the shape's end", "buff giant")]
    [InlineData("the same shape again", "buff giant wolf")]
    [InlineData("a ferry", "buff giant wolf")]
    [InlineData("death", "")]
    [InlineData("a duel", "buff giant wolf")]
    [InlineData("new hair", "buff giant wolf")]
    [InlineData("a newcomer", "buff giant wolf")]
    public void Both_sides_agree_after(string happening, string left)
    {
        using var field = new Field(Warrior);
        using var player = new Player(field.Client.Server);
        var (hero, other) = (field.Hero, field.Join(player, Priest));
        // The skill is the outer loop, so both players get the size first, then the shape, then
        // the buff. The shape therefore meets a player who is a giant already.
        foreach (var (skill, who) in from skill in (uint[])[Size, Wolf, Buff] from who in (Visitor[])[hero, other] select (skill, who))
            Use(field, skill, who);
        field.Client.Wait(5);

        // What happens to the player as well as, where it can be seen, to the other
        switch (happening)
        {
            case "the size's end":
                Array.ForEach([hero, other], who => SkillEffects.End(who, field.World.Realm.Skills[Size]!.Buff!));
                break;
            case "the shape's end":
                // The hero's request goes out through the client's own connection and the other's
                // through his, so each player ends his own shape.
                new MagicRecord(Wolf, hero.Id, hero.Id).Send(Packets.MAGIC_CANCEL_TRANSFORMATION);
                player.Send(new MagicRecord(Wolf, other.Id, other.Id).Write(Packets.MAGIC_CANCEL_TRANSFORMATION));
                break;
            case "the same shape again":
                Array.ForEach([hero, other], who => Use(field, Wolf, who));
                break;
            case "a ferry":
                // Only the hero travels. The other stays behind in the first zone, which is why he
                // is compared at the end only if both are in the same zone.
                field.World.Travel.Send(hero, field.World.Zones[1], field.World.Zones[1].Plan.HomeOf(hero.Nation));
                field.Client.Until(() => hero.Stage == Stage.Playing);
                break;
            case "death":
                // A blow as large as the health that is left kills for certain. The other is then
                // revived on the server where he lies, while the hero has to rise through the
                // button in the client. The hero is sent back to him afterwards, so that the
                // client has both in view for the comparison.
                Array.ForEach([other, hero], who => field.World.Fights.Damage(field.Spawn(Boar, 20), who, who.Health));
                field.World.Vitals.Revive(other, other.Place);
                field.Client.Until(() => field.Main.m_pOffline2622Resurrection!.m_bVisible);
                field.Client.Click("btn_ok");
                field.Client.Until(() => Me.IsAlive());
                field.World.Travel.Send(hero, hero.Zone, other.Place);
                break;
            case "a duel":
                // The client asks and the bare connection accepts. SkipTo comes between the two,
                // so that the answer is not sent before the question has arrived.
                field.Main.MsgSend_Challenge(Challenge.Ask, other.Character.Name);
                player.SkipTo(Packets.WIZ_CHALLENGE);
                player.Send(Challenge.Of(Challenge.Accept));
                field.Client.Until(() => hero is { Opponent: not null, Stage: Stage.Playing });
                break;
            case "new hair":
                Surroundings.ShowAnew(other);
                break;
            case "a newcomer":
                // The client forgets the other and asks the server for him again, so his size and
                // shape must come from what the server tells of a newcomer and not from what the
                // client remembered.
                CGameBase.s_pOPMgr!.UPCDelete(other.Id);
                field.Main.MsgSend_UserInRequest(other.Id);
                break;
        }
        field.Client.Wait(2.5f);
        // The name of the happening becomes a file name: "the size's end" gives
        // "agreement-the-size-end".
        field.Picture($"agreement-{happening.Replace("'s", "").Replace(' ', '-')}");

        // The server's own state is checked first. Only when it is as expected does the comparison
        // with the client say anything.
        Assert.Equal(left, Kept(hero));
        Assert.Equal((hero.MaxHealth, hero.Health), (Me.m_InfoBase.iHPMax, Me.m_InfoBase.iHP));
        // The status bar must show one icon for each word. Empty entries are removed because
        // splitting an empty string would otherwise give one entry, and the row for death would
        // expect an icon.
        Assert.Equal(left.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length, field.Main.m_pUIStateBarAndMiniMap.MobilBufSayisi25());
        // A player without a shape has null here, which does not match the pattern, so the check
        // is left out for him. Two seconds of difference are allowed between the clocks.
        if (hero.Skills.Form is var (_, until))
            Assert.Equal(until - field.World.Now, SecondsLeft(Wolf), 2.0);
        foreach (var (buff, end) in hero.Skills.Buffs)
            Assert.Equal(end - field.World.Now, SecondsLeft(buff.Skill), 2.0);
        AssertSeen(hero, Me);
        if (other.Zone == hero.Zone)
            AssertSeen(other, CGameBase.CharacterGetByID(other.Id, false)!);
    }

    /// <summary>
    /// Death takes the shape away, as the row for death above shows, and the weapon must then have
    /// its old scale. It is measured before the shape and after the rising.
    /// </summary>
    [Fact]
    public void A_weapon_is_as_large_after_the_wolf_as_before()
    {
        using var field = new Field(Warrior);
        var size = Weapon();
        Use(field, Wolf, field.Hero);
        field.Client.Wait(3);
        field.World.Fights.Damage(field.Spawn(Boar, 20), field.Hero, field.Hero.Health);
        field.Client.Until(() => field.Main.m_pOffline2622Resurrection!.m_bVisible);
        field.Client.Wait(1);
        field.Client.Click("btn_ok");
        field.Client.Until(() => Me.IsAlive());
        field.Client.Wait(2);
        Assert.Equal(size, Weapon(), 0.001);

        // Looks the weapon up afresh at each call, so the second measurement does not rest on an
        // object from before the change of shape.
        static float Weapon() => Me.m_Chr.Plug(GameDef.PLUG_POS_RIGHTHAND)!.m_vScale.y;
    }

    /// <summary>
    /// Applies the skill on the server with the player as both caster and target. No cast in the
    /// client comes before it, so the tests do not depend on whether the hero's class could use the
    /// skill.
    /// </summary>
    private static void Use(Field field, uint skill, Visitor who) =>
        field.World.Magic.Effects.Apply(who, field.World.Realm.Skills[skill]!, new MagicRecord(skill, who.Id, who.Id));

    private static float SecondsLeft(uint skill) => CGameProcedure.s_pProcMain!.m_pUIStateBarAndMiniMap.SecondsLeftOf(skill);

    /// <summary>
    /// The order of the kinds is part of the result, and the expected strings of the theory rely on
    /// it. A player with none of the three gives an empty string.
    /// </summary>
    private static string Kept(Visitor player)
    {
        (string Name, bool IsOn)[] kinds =
            [("buff", player.Skills.MaxHealth > 0), ("giant", player.Skills.IsGiant), ("wolf", player.Skills.Form != null)];
        return string.Join(' ', kinds.Where(kind => kind.IsOn).Select(kind => kind.Name));
    }

    /// <summary>
    /// Compares shape and height together. A giant must have the scale 2 even as a wolf; otherwise
    /// the shape's own size counts, so that an iSize of 150 would ask for 1.5, and a player without
    /// a shape has 1.
    /// </summary>
    private static void AssertSeen(Visitor player, CPlayerBase seen)
    {
        var shape = player.Skills.Form is var (skill, _) ? (int)skill : 0;
        var ownSize = shape == 0 ? 1 : CGameProcMain.OfflineSkillType6((uint)shape)!.iSize / 100f;
        Assert.Equal((shape, player.Skills.IsGiant ? Giant : ownSize), (seen.m_iOfflineTransformSkill, seen.Scale().y));
    }
}
