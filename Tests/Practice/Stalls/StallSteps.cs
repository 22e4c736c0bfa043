using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>Going to market, as a player does it.</summary>
internal static class StallSteps
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    extension(WholeClient client)
    {
        /// <summary>Has a resident open a stall beside the player, and waits until the client knows of it.</summary>
        public Visitor OpenStallNearby(string name, bool buys, params StallPlan.Ware[] wares)
        {
            var player = client.OnServer;
            var plan = new ResidentPlan(name, 12, 201, 20, player.Zone.Number, [new Spot(player.Place.X + 2, player.Place.Z)]);
            var keeper = client.Server.Market.Open(new StallPlan(plan, wares, buys, "Çerçi"));
            client.Until(() => Main.m_OfflineStalls.ContainsKey(keeper.Id) && s_pOPMgr!.UPCGetByID(keeper.Id, true) != null);
            return keeper;
        }

        /// <summary>Goes to the setting up of an own stall through the phone's menu.</summary>
        public void OpenStallByFinger()
        {
            client.Tap("btn_menu");
            client.Wait(0.3f);
            client.Tap("btn_m_komutlar");
            client.Wait(0.3f);
            client.Tap("btn_pazar_ac");
        }

        /// <summary>Stands before a stall, right-clicks its owner, or taps him twice, and waits for a window.</summary>
        public void VisitStall(Visitor keeper, CQ7UIBase window, string? picture = null)
        {
            var place = new Spot(keeper.Place.X + 3, keeper.Place.Z + 1.5f);
            client.Server.World.Travel.Send(client.OnServer, keeper.Zone, place);
            client.Until(() => s_pPlayer!.Distance(place.X, s_pPlayer.Position().y, place.Z) < .2f && Main.m_OfflineStalls.ContainsKey(keeper.Id));
            s_pPlayer!.RotateTo(MathUtils._Yaw2D(-1, 0), true);
            CGameProcedure.s_pEng!.ViewPointChange(GameEngDef.VP_BACKWARD);
            client.Wait(2);
            if (picture != null)
                client.Picture(picture);
            var (owner, camera) = (s_pOPMgr!.UPCGetByID(keeper.Id, true)!, CQ7Base.s_CameraData);
            var chest = owner.Position() + new __Vector3(0, owner.Height() * .35f, 0);
            var at = MathUtils._Convert3D_To_2DCoordinate(chest, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
            if (client.Setup.Touch)
                client.Click(at.x, at.y);
            client.Click(at.x, at.y, client.Setup.Touch ? WholeClient.LeftButton : WholeClient.RightButton);
            client.Until(() => window.m_bVisible);
        }
    }
}
