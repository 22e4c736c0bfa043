namespace Velquor.Core;

// The server takes the player's character somewhere else: into another zone, or across this one.
public partial class CGameProcMain
{
    private const int FxWarpDorvask = 10046, FxWarpVantiel = 10047;

    /// <summary>Whether the server still takes the player's character for one on his way to another zone. It drops whatever he does there.</summary>
    public bool AwaitsArrival { get; private set; }

    [GameMessage(Packets.WIZ_ZONE_CHANGE)]
    public void MsgRecv_ZoneChange(Packet pkt)
    {
        var subCode = pkt.read_byte();
        if (subCode == Packets.ZONE_CHANGE_LOADED)
        {
            Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
            AwaitsArrival = false;
        }
        else if (subCode == Packets.ZONE_CHANGE_TELEPORT)
        {
            Teleport(pkt);
        }
    }

    private void Teleport(Packet pkt)
    {
        var zone = pkt.read_ushort();
        pkt.read_ushort();
        var place = Places.Read(pkt);
        if (IsCut(pkt))
            return;
        ClearInRequests25();
        s_pUIMgr!.UserMoveHideUIs(); // on a phone they would lie over the joystick when he arrives
        LoadingScreen25();
        var me = s_pPlayer!;
        me.m_iSendRegeneration = 0;
        me.m_fTimeAfterDeath = 0;
        if (me.IsDead())
            Deaths.ShowRevival(me);
        DeferZoneChange25(ZoneNumber.ToClient(zone), place);
    }

    [GameMessage(Packets.WIZ_WARP)]
    private static void MsgRecv_Warp(Packet pkt)
    {
        var place = Places.OfTenths(pkt.read_ushort(), 0, pkt.read_ushort());
        if (IsCut(pkt))
            return;
        var roof = ACT_WORLD?.GetHeightWithShape(place.x, place.z) ?? Q7TerrainDef.NoGround;
        place.y = Places.GroundOr(Math.Max(Places.TerrainUnder(place), roof), 0);
        Places.PutPlayer(place);
        COffline2622Genie.GoOnHere();
        CharacterEffects.PlayOn(s_pPlayer!.IDNumber(), s_pPlayer.Nation() == GameDef.NATION_DORVASK ? FxWarpDorvask : FxWarpVantiel);
    }
}
