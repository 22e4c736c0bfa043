/*
 * Sends and receives on the extension channel. MsgRecv_Hook25 picks a handler by the first byte,
 * and the mobile handler picks again by a second one. TickHook25 drives the start: once the own
 * character is known, it wires the windows and sends the first requests, each guarded by a flag so
 * that they go out once.
 */
namespace Velquor.Core;

// The extension channel: one opcode for the later features, each with a sub-code. Their handlers and their wiring stand with the features.
public partial class CGameProcMain
{
    /// <summary>
    /// Being constants, these can stand in attributes such as ExtensionMessage.
    /// </summary>
    public const byte HOOK_PUS = Extension.Store, HOOK_CASH = Extension.Balance, HOOK_RESET = Extension.Reset, HOOK_DROP = Extension.Drops;
    public const byte HOOK_LOOT = Extension.LootFilter, HOOK_TEMPITEMS = Extension.TemporaryItems, HOOK_AUTODROP = Extension.RouletteWin;
    public const byte HOOK_SUPPORT = Extension.Support, HOOK_INFOMESSAGE = Extension.InfoLine, HOOK_MESSAGE = Extension.TitledNotice;
    public const byte HOOK_LOTTERY25 = Extension.Lottery, HOOK_TAG = Extension.Tags, HOOK_DAILYQUEST = Extension.DailyQuests;
    public const byte HOOK_PUS_REFUND = Extension.Refunds, HOOK_PUS_CAT = Extension.StoreCategories, HOOK_WHEEL = Extension.Roulette;
    public const byte HOOK_PERKS25 = Extension.Perks, HOOK_MESSAGE2 = Extension.Message, HOOK_EXCHANGE = Extension.RightExchange;
    public const byte HOOK_DAILY_REWARD = Extension.Attendance, HOOK_CLANAD = Extension.ClanAds, HOOK_KUTU_BOS25 = Extension.CorpseRemoval;

    /// <summary>Whether the first requests of this character, and the greeting of the mobile features, have been sent.</summary>
    public bool m_bAttendAsked25, m_bMobilHello25;

    public void MsgSend_Hook25(byte sub, byte[]? body) => Send(Request(WIZ_PVORL_HOOK25).U8(sub).Bytes(body));

    /// <summary>Hands a message to the method that is marked with its sub-code; one that none takes is dropped.</summary>
    [GameMessage(Packets.WIZ_PVORL_HOOK)]
    public void MsgRecv_Hook25(Packet pkt)
    {
        // Reading the sub-code moves the packet on, so the handler starts right behind it.
        if (MarkedMethods.ExtensionMessages.TryGetValue(pkt.read_byte(), out var take))
            take(this, pkt);
    }

    [ExtensionMessage(CMobil25.HOOK_MOBIL)]
    public void MsgRecv_Mobil25(Packet pkt)
    {
        // Tuple elements are read from left to right: bytes 5, 2 give feature 5 and operation 2.
        var (feature, operation) = (CMobil25.R8(pkt), CMobil25.R8(pkt));
        if (!MarkedMethods.MobileFeatures.TryGetValue(feature, out var receive))
            return;
        // An exception in one feature ends only that message: it is logged with its feature and
        // operation, and does not reach the caller.
        try
        {
            receive(this, operation, pkt);
        }
        catch (Exception e)
        {
            Log.warn("[mobil] {}/{} okunamadı: {}", feature, operation, e.Message);
            Log.Fault(e);
        }
    }

    /// <summary>Wires the windows that talk over the channel.</summary>
    public void InitHookWindows25() => Wire(WiringGroup.Extension);

    /// <summary>
    /// The arguments are not read; the call only runs the steps of its group.
    /// </summary>
    public void BB11_Init_Pus(__TABLE_UI_RESRC row, int width, int height) => Wire(WiringGroup.Stores);

    public void BB11_Init_Pet(__TABLE_UI_RESRC row, int width, int height) => Wire(WiringGroup.Pets);

    public void BB11_Init_Rank(__TABLE_UI_RESRC row, int width, int height) => Wire(WiringGroup.Ranks);

    // pencere: window
    public void BB11_Init_Pencere(__TABLE_UI_RESRC row, int width, int height) => Wire(WiringGroup.Windows);

    [EachFrame(160)]
    public void TickHook25()
    {
        // Stands before the return below, which is taken in each frame after the first requests.
        TickMobil25();
        if (m_bAttendAsked25 || !IsOwnCharacterKnown)
            return;
        // TimeGet counts in seconds: asked at 100, the patience ends at 103. The flag is set
        // before anything is sent, so a failure below is not repeated each frame.
        const float patience = 3;
        (m_bAttendAsked25, m_fAttendPatience) = (true, TimeGet() + patience);
        // Comes before the requests, so that the windows are wired when the answers arrive.
        InitHookWindows25();
        Send(Hook(HOOK_DAILY_REWARD).U8(AttendanceBoard));
        TagsLink.AskForAll();
    }

    public void TickMobil25()
    {
        if (m_bMobilHello25)
        {
            CMobil25.Tick(COfflineUI.Mobil25);
        }
        else if (IsOwnCharacterKnown)
        {
            // The frame that says hello does not tick; CMobil25.Tick runs from the next call on,
            // after Reset and Hello.
            m_bMobilHello25 = true;
            CMobil25.Reset();
            CMobil25.Hello();
        }
    }

    // Begins a request of the channel: Send(Hook(HOOK_DAILY_REWARD).U8(…)).
    internal PacketWriter Hook(byte subCode) => Request(WIZ_PVORL_HOOK25).U8(subCode);

    private void Wire(WiringGroup group)
    {
        // An exception in one step keeps the later steps of the group from running.
        foreach (var wire in MarkedMethods.Wiring[group])
            wire(this);
    }

    /// <summary>
    /// The length, two bytes, is read before the text it measures. Each reader moves the packet on,
    /// so calls must follow the order of the fields.
    /// </summary>
    internal static string ReadText16(Packet pkt) => pkt.readString(pkt.read_ushort());

    internal static string ReadWireText8(Packet pkt) => Q7Lang.WireToGame(pkt.readString(pkt.read_byte()));

    internal static string ReadWireText16(Packet pkt) => Q7Lang.WireToGame(ReadText16(pkt));
}
