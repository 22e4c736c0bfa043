/*
 * Gives Tilda's clan a crest and a cape, then stands her before Borg for a picture from each side.
 * Clan, standing and money are set directly on the server; the crest and the cape are asked for by
 * her client.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

public sealed partial class TwoClientsTests
{
    [Fact]
    public void The_other_sees_the_new_crest_and_cape_of_a_clan()
    {
        const short weaver = 13060;
        var borg = EnterWithProgram(GameDef.NATION_VANTIEL, race: 12, job: 201);
        var main = _client.EnterWorld();
        var tilda = _client.OnServer;
        var home = Me.Position();
        var ahead = Me.Direction();
        var clan = World.Clans.Found(tilda, "Eelers");
        _client.Answer("The clan is founded.");
        World.Clans.SetStanding(clan, flag: 3, grade: 1);
        World.Bags.GiveMoney(tilda, ClanWeaver.CrestPrice + 20_000);
        _client.TalkTo(weaver, main.m_pUIOfflineMantleMenu);
        main.OfflineCrestPreview();
        main.OfflineCrestApplyAsk();
        _client.Answer("Shall the clan bear this crest?", "Btn_Yes");
        CUIKnightsMantleShop.MsgSend_Cape(302, 0, 0, 0, 0);
        Until(() => clan is { CrestVersion: 1, Cape: 302 });

        World.Travel.Send(borg, tilda.Zone, new Spot(home.x, home.z));
        // Borg stands at home, and she two steps ahead and one aside: with ahead (0, 1) that is
        // home + (1, 2), about 2.2 away.
        World.Travel.Send(tilda, tilda.Zone, new Spot(home.x + 2 * ahead.x + ahead.z, home.z + 2 * ahead.z - ahead.x));
        Until(() => s_pOPMgr!.UPCGetByID(borg.Id, true) != null && Me.Distance(home.x, home.y, home.z) < 5);
        // Facing away from home turns her back, and so the cape, towards him. The server has to be
        // told, or his program would not learn of the turn.
        Me.RotateTo(MathUtils._Yaw2D(ahead.x, ahead.z), true);
        main.MsgSend_Rotation();
        Pause();
        Pause();
        _client.Picture(Folder + "/cape-own");
        _program!.Picture("cape");
        Assert.DoesNotContain("Error:", _program.Output);
    }
}
