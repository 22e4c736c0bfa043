using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>Dealing with the townsfolk, as a player does it.</summary>
internal static class NpcSteps
{
    public const short Smith = 12001, Grocer = 12002, ClassMaster = 12004, Guard = 12005, Ferrywoman = 12006, WoodFerryman = 13003, Herald = 13071;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    extension(WholeClient client)
    {
        /// <summary>The client's player as the server has it.</summary>
        public Visitor OnServer => client.Server.World.Players.InWorld.Single(visitor => visitor.Id == s_pPlayer!.IDNumber());

        /// <summary>The choices that the NPC menu shows.</summary>
        public CQ7UIString[] Choices => [.. Main.m_pUIQuestMenu.m_Children.Where(group => group.m_bVisible)
            .SelectMany(group => group.m_Children.OfType<CQ7UIString>()).Where(text => text.m_szID.StartsWith("str_menu", StringComparison.Ordinal))
            .OrderBy(text => text.m_rcRegion.top)];

        /// <summary>Has the server put the character before an NPC, and looks a little past it.</summary>
        public CPlayerNPC StandBefore(short prototype)
        {
            var npc = client.OnServer.Zone.Creatures.First(creature => creature.Origin.Prototype == prototype);
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(npc.Origin.Direction));
            var place = new Spot(npc.Place.X + 2 * sin, npc.Place.Z + 2 * cos);
            client.Server.World.Travel.Send(client.OnServer, npc.Zone, place);
            client.Until(() => s_pPlayer!.Distance(place.X, s_pPlayer.Position().y, place.Z) < .2f && s_pOPMgr!.NPCGetByID(npc.Id, true) != null);
            s_pPlayer!.RotateTo(MathUtils._Yaw2D(-sin, -cos) + .9f, true);
            CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_BACKWARD);
            client.Wait(1.5f);
            return s_pOPMgr!.NPCGetByID(npc.Id, true)!;
        }

        /// <summary>Talks to an NPC, and waits for the window that answers: a click selects it and a right click talks, a finger has a button for both.</summary>
        public void TalkTo(short prototype, CQ7UIBase? answer = null)
        {
            var (npc, camera) = (client.StandBefore(prototype), CQ7Base.s_CameraData);
            if (client.Setup.Touch)
            {
                client.Tap(client.TalkButton(npc));
                Assert.Equal(npc.IDNumber(), s_pPlayer!.m_iIDTarget);
            }
            else
            {
                var chest = npc.Position() + new __Vector3(0, npc.Height() * .6f, 0);
                var at = MathUtils._Convert3D_To_2DCoordinate(chest, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
                client.Click(at.x, at.y);
                if (s_pPlayer!.m_iIDTarget != npc.IDNumber()) // somebody else has stepped before the NPC
                {
                    (at.x, at.y) = client.PointOn(npc);
                    client.Click(at.x, at.y);
                }
                Assert.Equal(npc.IDNumber(), s_pPlayer!.m_iIDTarget);
                client.Click(at.x, at.y, WholeClient.RightButton);
                client.Wait(1);
                if (!(answer ?? Main.m_pUIQuestMenu).m_bVisible) // or has done so now
                {
                    var (x, y) = client.PointOn(npc);
                    client.Click(x, y, WholeClient.RightButton);
                }
            }
            client.Until(() => (answer ?? Main.m_pUIQuestMenu).m_bVisible);
        }

        /// <summary>Clicks a choice of the NPC menu, as soon as that shows it.</summary>
        public void Pick(string choice)
        {
            client.Until(() => Main.m_pUIQuestMenu.m_bVisible && client.Choices.Any(Reads), choice);
            client.Click(client.Choices.First(Reads));

            bool Reads(CQ7UIString text) => Q7Lang.SameText(text.m_szString, choice);
        }

        /// <summary>Takes a ferryman's first crossing, and waits for the other zone.</summary>
        public void Cross(short ferryman)
        {
            var from = s_pPlayer!.m_InfoExt.iZoneCur;
            client.TalkTo(ferryman, Main.m_pUIWarp);
            client.Click("Btn_Ok");
            client.Until(() => s_pPlayer.m_InfoExt.iZoneCur != from && client.OnServer.Stage == Stage.Playing);
        }
    }
}
