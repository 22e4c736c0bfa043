/*
 * Takes the server's messages on rage and rivals, and keeps an effect on the rival. Recv only
 * records who the rival is and how full the gauge is; TickRival then compares who should carry the
 * effect with who does, and starts or stops it. So the effect follows when the rival comes into
 * sight, leaves it, or the zone changes.
 */
namespace Velquor.Core;

// What the server tells of the rage and of the rival, whom an effect marks while both are where players fight.
public sealed partial class COffline2622Anger
{
    public const int FX_RIVAL = 31093;

    private const byte RivalFound = 1, RivalLost = 2, Gauge = 5, GaugeEmptied = 6;
    private const int None = -1, OnBody = -1;
    private const uint RivalFoundText = 18602, RivalLostText = 18603;

    public static int s_iRival = None;

    // Who carries the effect
    private static CPlayerOther? s_pRivalFx;

    public static void Recv(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case RivalFound:
                var rival = (int)pkt.read_uint();
                // These values are read only to reach the name behind them; their order and sizes
                // must match the packet.
                _ = (pkt.read_uint(), pkt.read_ulong(), pkt.readString(pkt.read_ushort()));
                var name = Q7Lang.WireToGame(pkt.readString(pkt.read_ushort()));
                // The effect is stopped by the id in s_iRival, so this must come before the id is
                // replaced.
                StopEffect();
                s_iRival = rival;
                SystemMsg(OfflineUI.TextOr(RivalFoundText, "%s is now your rival.").Replace("%s", name, StringComparison.Ordinal));
                break;
            case RivalLost:
                StopEffect();
                s_iRival = None;
                SystemMsg(OfflineUI.TextOr(RivalLostText, "Rivalry cancelled."));
                break;
            case Gauge:
                SetGauge(Math.Min((int)pkt.read_byte(), HighestGauge), pkt.read_byte() == 1);
                break;
            case GaugeEmptied:
                SetGauge(0, false);
                break;
        }
    }

    private static void SetGauge(int gauge, bool isFull)
    {
        (s_iGauge, s_bFull) = (gauge, isFull);
        if (s_pInstance is { m_pParent: not null } window)
            window.Refresh();
    }

    private static void TickRival()
    {
        if (s_iRival == None && s_pRivalFx == null)
            return;
        // Nobody should carry it outside the fighting zones or while the rival is not found, and
        // null then ends a running effect. A new object for the same rival also differs, so the
        // effect starts afresh on it.
        var carrier = s_iRival != None && IsInPvpZone ? CGameBase.s_pOPMgr?.UPCGetByID(s_iRival, true) : null;
        if (carrier == s_pRivalFx)
            return;
        StopEffect();
        // Without the effects manager the carrier stays null, so the next tick tries again.
        if (carrier == null || CGameProcedure.s_pFX is not { } effects)
            return;
        effects.TriggerBundle(s_iRival, OnBody, FX_RIVAL, s_iRival, OnBody);
        s_pRivalFx = carrier;
    }

    private static void StopEffect()
    {
        if (s_pRivalFx != null)
            CGameProcedure.s_pFX?.Stop(s_iRival, s_iRival, FX_RIVAL, 0, true);
        s_pRivalFx = null;
    }
}
