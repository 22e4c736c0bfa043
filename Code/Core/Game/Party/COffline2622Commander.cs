/*
 * Keeps who commands the party and which character is marked, and turns the commander's keys and
 * icons into requests to the server. Use changes neither of them itself: s_iCommander and
 * s_iMarked follow the messages that Recv takes, and are cleared without a party or on a reset. A
 * question about a member waits in s_asked until OnMsgBox brings the reply. Tick hands the state
 * on to the party window, the hotkey bar, the flash and the marker.
 */
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

/// <summary>The member who gives the party orders and marks a target for it: the one whom the server has named, else the leader.</summary>
public static partial class COffline2622Commander
{
    public const int SKILL_MARK = 492065, SKILL_FORWARD = 492066, SKILL_BACK = 492067, SKILL_HOME = 492068, SKILL_LEFT = 492072,
        SKILL_RIGHT = 492073;
    public const int BEHAVIOR_OFFLINE_COMMANDER = 111;

    /// <summary>The orders, as they are sent.</summary>
    public const byte Forward = 1, Back = 2, Home = 3, Right = 5, Left = 6;

    private const uint AppointText = 3434, OtherCommandsText = 3435, OwnCommandText = 3436;
    private const double SecondsBetweenActions = 0.85;

    /// <summary>The actions, in the order of their keys.</summary>
    public static readonly int[] SKILLS = [SKILL_MARK, SKILL_FORWARD, SKILL_BACK, SKILL_HOME, SKILL_LEFT, SKILL_RIGHT];

    /// <summary>Ids of characters; -1 for none.</summary>
    public static int s_iCommander = -1, s_iMarked = -1;

    /// <summary>
    /// Negative infinity lets the first action pass the interval check whatever the clock reads.
    /// </summary>
    private static double s_fLastSend = double.NegativeInfinity;

    // The request that a yes to the open question sends, and whom it is about.
    private static (byte Request, int Member)? s_asked;

    private static int OwnId => CGameBase.s_pPlayer?.IDNumber() ?? -1;

    public static CUIPartyOrForce? Party() => CGameProcedure.s_pProcMain?.m_pUIPartyOrForce;

    /// <summary>-1 without a party of two.</summary>
    public static int CommanderID() =>
        Party() is { m_Members.Count: > 1 } party ? (party.MemberInfoGetByID(s_iCommander, out _) ?? party.m_Members[0]).iID : -1;

    /// <summary>
    /// Without the first check, a missing player and a missing party would both give -1 and count
    /// as a match.
    /// </summary>
    public static bool IAmCommander() => OwnId >= 0 && CommanderID() == OwnId;

    /// <summary>Carries out one of <see cref="SKILLS"/>.</summary>
    public static void Use(int skill)
    {
        var now = Utilities.RealTime();
        if (!IAmCommander() || now - s_fLastSend < SecondsBetweenActions)
            return;
        // Set before the target is checked, so the hint to select one is also held to one in 0.85
        // s.
        s_fLastSend = now;
        // IAmCommander has already found a party through s_pProcMain, so it is not null here. The
        // last byte sent is 0 to mark and 1 when the target already bears the mark: with 57
        // marked, choosing 57 again sends 1. Recv reads the byte in the same sense.
        if (skill == SKILL_MARK && CGameProcedure.s_pProcMain!.ChosenTarget is >= 0 and var target)
            CGameProcMain.Send(Request(PARTY_MARK).I16((short)target).I32(SKILL_MARK).U8(Convert.ToByte(target == s_iMarked)));
        else if (skill == SKILL_MARK)
            CGameProcedure.s_pProcMain?.MsgOutputBilgi(Q7Lang.L("Select a target first.", "Önce bir hedef seç."), LineColor.Yellow);
        else if (OrderOf(skill) is { } order)
            CGameProcMain.Send(Request(PARTY_ORDER).U8(order).I32(SKILL_FORWARD));
    }

    /// <summary>A number key was pressed, 0 for the key 1; true when it was the commander's.</summary>
    public static bool OnHotKey(int slot)
    {
        var isModified = CGameProcedure.s_pLocalInput is { } keys
            && (keys.IsKeyDown(DInput.DIK_LCONTROL) || keys.IsKeyDown(DInput.DIK_RCONTROL) || keys.IsKeyDown(DInput.DIK_CAPITAL));
        // As uint a negative slot becomes a huge number, so one comparison rejects both ends of
        // the range.
        if (!isModified || !IAmCommander() || (uint)slot >= SKILLS.Length)
            return false;
        Use(SKILLS[slot]);
        // True even when Use did nothing because of the interval: the key was still the
        // commander's.
        return true;
    }

    public static void AskPromote(int id, string name)
    {
        // The commander himself may hand on his role, while the two questions below go through the
        // check in AskAsLeader.
        if (IAmCommander())
            Ask(PARTY_COMMANDER, id, T(AppointText, "Do you authorize %s as a Commander?", name));
    }

    public static void AskPartyLeader(int id, string name) => AskAsLeader(PARTY_PROMOTE, id, name, "Do you authorize %s as a Party Leader?");

    public static void AskKick(int id, string name) => AskAsLeader(PARTY_REMOVE, id, name, "Do you expel %s from the party?");

    public static void OnMsgBox(int behaviour, bool yes)
    {
        // Replies to other questions arrive here too and must leave s_asked alone.
        if (behaviour != BEHAVIOR_OFFLINE_COMMANDER)
            return;
        if (yes && s_asked is var (request, member))
            CGameProcMain.Send(Request(request).I16((short)member));
        // Cleared after a no as well, so that a later reply cannot send an old request.
        s_asked = null;
    }

    public static void Recv(byte sub, Packet packet)
    {
        // Arguments are evaluated from left to right, which is the order in the packet: the id,
        // the length of the name, the name.
        if (sub == PARTY_COMMANDER)
            TakeCommander(packet.read_int(), packet.readString(packet.read_byte()));
        else if (sub == PARTY_MARK)
            TakeMark(packet.read_int(), isMarked: packet.read_byte() == 0);
        else if (sub == PARTY_ORDER && Party()?.MemberCount() > 0)
            ShowOrder(packet.read_byte());
    }

    [EachFrame(200)]
    public static void Tick()
    {
        // This comes first, so that the steps below already see the cleared ids and nothing
        // carries over into the next party.
        if (CommanderID() < 0)
            s_iCommander = s_iMarked = -1;
        // The id as the server named it, so -1 while the leader commands by default, unlike the
        // result of CommanderID.
        Party()?.m_iCommanderID25 = s_iCommander;
        COffline2622CommanderHotkey.Follow(IAmCommander());
        FadeFlash();
        PlaceMark();
    }

    private static PacketWriter Request(byte sub) => PacketWriter.Of(WIZ_PARTY).U8(sub);

    /// <summary>
    /// Null for SKILL_MARK and unknown skills, for which Use then sends no order.
    /// </summary>
    private static byte? OrderOf(int skill) => skill switch
    {
        SKILL_FORWARD => Forward,
        SKILL_BACK => Back,
        SKILL_HOME => Home,
        SKILL_LEFT => Left,
        SKILL_RIGHT => Right,
        _ => null,
    };

    /// <summary>
    /// A resource text that is null or empty gives way to the fallback, whose %s is replaced by the
    /// name.
    /// </summary>
    private static string T(uint id, string fallback, string name) =>
        fmt.format_text_resource(id, name) is { Length: > 0 } text ? text : Naming(fallback, name);

    private static string Naming(string text, string name) => text.Replace("%s", name, StringComparison.Ordinal);

    private static void AskAsLeader(byte request, int id, string name, string question)
    {
        if (Party() is { m_Members.Count: > 1 } party && party.MobilLider82(OwnId))
            Ask(request, id, Naming(Q7Lang.Ui(question), name));
    }

    private static void Ask(byte request, int id, string question)
    {
        if (id == OwnId)
            return;
        // There is room for one question: a newer one overwrites it, and the next yes sends the
        // newer request.
        s_asked = (request, id);
        CGameProcedure.AskInvited(question, BEHAVIOR_OFFLINE_COMMANDER);
    }

    /// <summary>
    /// A new commander starts without a mark, so the old marker disappears at the next Tick. A
    /// negative id changes nothing.
    /// </summary>
    private static void TakeCommander(int id, string name)
    {
        if (id < 0)
            return;
        (s_iCommander, s_iMarked) = (id, -1);
        var line = id == OwnId ? T(OwnCommandText, "Now, you are the commander", name) : T(OtherCommandsText, "Now, %s was a commander", name);
        CGameProcedure.s_pProcMain?.MsgOutput(line, LineColor.White);
    }

    private static void TakeMark(int id, bool isMarked)
    {
        if (id < 0)
            return;
        // There is a single mark, so a message that unmarks clears it whichever id it names.
        s_iMarked = isMarked ? id : -1;
        if (isMarked)
            CQ7Base.s_SndMgr.PlayOnceAndRelease(MarkSound);
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        s_iCommander = -1;
        s_iMarked = -1;
        s_fLastSend = double.NegativeInfinity;
        s_asked = null;
        // The pictures were made inside this root. With all three references null, the next order
        // or mark builds them anew.
        s_pRoot?.Dispose();
        s_pRoot = null;
        s_pMark = null;
        s_pFrame = null;
    }
}
