/*
 * Takes the server's packets about zone abilities, time and weather, and passes them on to the
 * player's data, the world's sky, the engine and the user interface. Time, zone rules and repair
 * prices are read whole before IsCut is asked, so that a packet cut short changes none of them.
 */
namespace Velquor.Core;

// What holds in the zone: its rules and prices, its time and its weather.
public partial class CGameProcMain
{
    private const byte ZoneAbilityStatus = 2, ZoneAbilityRepair = 3;
    private const byte StatusBlind = 4;
    /// <summary>
    /// Used when the server sends a divisor of 0.
    /// </summary>
    private const int UsualRepairDivisor = 10000;

    [GameMessage(Packets.WIZ_ZONEABILITY)]
    public void MsgRecv_ZoneAbility(Packet pkt)
    {
        // The first byte chooses the reader of the rest; for an unknown one nothing more is read.
        switch (pkt.read_byte())
        {
            case Packets.ZONE_ABILITY_UPDATE:
                TakeZoneRules(pkt);
                break;
            case ZoneAbilityStatus:
                // Arguments are evaluated from left to right, so the kind is read before the flag.
                TakeHealthStatus(pkt.read_byte(), pkt.read_byte() != 0);
                break;
            case ZoneAbilityRepair:
                TakeRepairPrices(pkt);
                break;
        }
    }

    [GameMessage(Packets.WIZ_TIME)]
    public void MsgRecv_Time(Packet pkt)
    {
        var year = pkt.read_short();
        var month = pkt.read_short();
        var day = pkt.read_short();
        var hour = pkt.read_short();
        var minute = pkt.read_short();
        if (!IsCut(pkt))
            ACT_WORLD?.SetGameTimeWithSky(year, month, day, hour, minute);
    }

    /// <summary>The stronger the weather, the less far one sees.</summary>
    [GameMessage(Packets.WIZ_WEATHER)]
    public void MsgRecv_Weather(Packet pkt)
    {
        const int Weakest = 20, Strongest = 100;
        // A strength outside the range is moved to its nearer end: 5 counts as 20, 300 as 100.
        var (kind, percent) = (pkt.read_byte(), Math.Clamp((int)pkt.read_short(), Weakest, Strongest));
        ACT_WORLD?.SetWeatherWithSky(kind, percent);
        var viewLost = kind switch
        {
            Packets.WEATHER_RAIN or Packets.WEATHER_SNOW => 0.75f,
            Packets.WEATHER_FINE => 0.5f,
            _ => 0,
        };
        // Rain at 20 gives 1 - 0.75 * 20 / 100 = 0.85, at 100 it gives 0.25, so the factor stays
        // above 0. The float comes first in the product, which keeps the division from being a
        // whole-number one.
        s_pEng?.FarPlaneDeltaSet(1 - viewLost * percent / Strongest, false);
    }

    private void TakeZoneRules(Packet pkt)
    {
        // The tuple's elements are read in the order of the packet; changing their order here
        // would shift the fields.
        var rules = (pkt.read_byte() != 0, pkt.read_byte(), pkt.read_byte() != 0, pkt.read_short());
        if (IsCut(pkt))
            return;
        var own = s_pPlayer!.m_InfoExt;
        (own.bCanTradeWithOtherNation, own.eZoneAbilityType, own.bCanTalkToOtherNation, own.sZoneTariff) = rules;
        if (!CPlayerBase.EverybodyFights)
            own.szOpponent = ""; // the duel is over
        m_pUITransactionDlg?.UpdateCartPublic25();
    }

    private void TakeHealthStatus(byte kind, bool isOn)
    {
        m_pUIStateBarAndMiniMap?.SetHpStatus25(kind, isOn);
        // Only the start of blindness is told in words; its end just reaches the state bar.
        if (kind == StatusBlind && isOn)
            MsgOutput(Q7Lang.L("You are blinded.", "Kör edildiniz."), LineColor.Loss);
    }

    private void TakeRepairPrices(Packet pkt)
    {
        var percents = (pkt.read_ushort(), pkt.read_ushort(), pkt.read_ushort());
        var (divisor, thousandths) = (pkt.read_uint(), pkt.read_ushort());
        if (IsCut(pkt))
            return;
        (m_iRepairCostPct25, m_iRepairPremiumPct25, m_iRepairClanPremiumPct25) = percents;
        m_fRepairLinearDivisor25 = divisor == 0 ? UsualRepairDivisor : divisor;
        // The exponent travels as a whole number of thousandths: 750 becomes 0.75.
        m_fRepairExponent25 = thousandths / 1000f;
    }
}
