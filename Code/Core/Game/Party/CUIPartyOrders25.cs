/*
 * Turns clicks on the order buttons into the commander's skills, which come with Use and
 * IAmCommander from COffline2622Commander. Wire registers Toggle25 for the panel, Toggle25 opens
 * it for the commander alone, and Tick closes it once he has lost that role.
 */
using static Velquor.Core.COffline2622Commander;

namespace Velquor.Core;

/// <summary>The commander's actions for fingers, which have neither his keys nor his bar.</summary>
public sealed class CUIPartyOrders25 : CUIMobilYalniz25
{
    private const string Layout = "mobil_orders", OrderButton = "btn_order_";

    private static CUIPartyOrders25? s_p;

    public override string MobilId => Layout;

    public override string Baslik => Q7Lang.L("Party orders", "Parti emirleri");

    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && !IAmCommander())
            Close();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        // The number from Index picks the skill directly, so 0 is the first; a negative one, or
        // one past the table, returns false.
        if (Index(szID, OrderButton) is not (>= 0 and var order) || order >= SKILLS.Length)
            return false;
        Use(SKILLS[order]);
        return true;
    }

    /// <summary>Shows or hides them, to the commander alone.</summary>
    public static void Toggle25()
    {
        if (IAmCommander())
            Get(ref s_p)?.Toggle();
        else
            PM?.MsgOutputBilgi(Q7Lang.L("Only the party commander can give orders.", "Yalnız parti komutanı emir verebilir."), LineColor.Yellow);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(Layout, Toggle25, "orders");

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
