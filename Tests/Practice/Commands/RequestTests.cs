/*
 * Calls the main procedure's request methods one after another and compares the bytes handed to
 * the socket with the expected hex. The cases share one client, hero and corpse, so they run as a
 * story: a request can be silenced by what an earlier one did. An empty expectation means that
 * nothing may be sent. The local helpers set up a distance or a state just before the request.
 */
namespace Velquor.Tests.Practice;

/// <summary>The bytes of the main procedure's requests, and when none are sent.</summary>
public sealed class RequestTests
{
    [Fact]
    public void Each_request_has_its_layout_and_its_conditions()
    {
        using var client = new WholeClient().Start();
        var main = client.EnterWorld();
        var me = CGameBase.s_pPlayer!;
        var corpse = new CPlayerNPC { m_iDroppedItemID = 7 };
        var sent = new List<string>();
        // Replaced only after the world is entered, so the packets of entering are not recorded.
        CAPISocket.HostSendN = (bytes, size) => sent.Add(Convert.ToHexString(bytes, 0, size));
        // Coordinates travel as tenths, cut off, low byte first: 100.29 becomes 1002, which is
        // EA03, and 200 becomes 2000, which is D007.
        me.PositionSet(100.29f, 1.5f, 200, true);
        // Facing along z, the moving hero sends a first position that differs only there: D407 is
        // 2004, or 200.4.
        me.RotateTo(0, true);
        me.m_Chr.m_qRot.Identity();
        me.m_fMoveSpeedPerSec = 4.5f;

        (string Bytes, Action Request)[] cases =
        [
            ("06 EA03 D407 0F00 2D00 03 EA03 D007 0F00", () => main.MsgSend_Move(true, true)),
            ("06 EA03 D007 0F00 0000 00 EA03 D007 0F00", () => main.MsgSend_Move(false, false)),
            ("", () => main.MsgSend_Move(false, false)),
            ("09 6AFF", () => Then(() => me.m_fYawCur = -1.5f, main.MsgSend_Rotation)),
            ("08 01 01 11270000 8700 1900 00 00", () => main.MsgSend_Attack(10001, 1.255f, 2.5f)),
            ("35 01 0300 4F646F", () => main.MsgSend_ChatSelectTarget("Odo")),
            ("", () => main.MsgSend_ChatSelectTarget(new string('a', 21))),
            ("10 01 0200 FE69", () => main.MsgSend_Chat(1, "şi")),
            ("10 01 7F00" + string.Concat(Enumerable.Repeat("61", 127)), () => main.MsgSend_Chat(1, new string('a', 127))),
            ("", () => main.MsgSend_Chat(1, new string('a', 128))),
            ("", () => main.MsgSend_Chat(GameDef.Q7_CHAT_CLAN, "no clan")),
            ("12 01", main.MsgSend_Regen),
            ("", main.MsgSend_Regen),
            ("24 07000000", () => Loot(away: 2 * corpse.Radius() + 5.9f)),
            ("", () => Loot(away: 2 * corpse.Radius() + 6.1f)),
            ("2F 02 01", () => main.MsgSend_PartyOrForcePermit(true)),
            ("", main.MsgSend_PartyOrForceLeave),
            ("2F 01 0300 4F646F 00", () => main.MsgSend_PartyOrForceCreate("Odo")),
            ("14 02 6400", () => main.MsgSend_Weather(2, 100)),
            ("", () => main.MsgSend_Weather(0, 50)),
            ("", () => main.MsgSend_Weather(1, 101)),
            ("13 0000 0000 0000 1700 0500", () => main.MsgSend_Time(23, 5)),
            ("40 05 0300 4F646F", () => main.MsgSend_Administrator(Packets.OPERATOR_CUTOFF, "Odo")),
            ("33 BD1B 1127", () => main.MsgSend_ObjectEvent(7101, 10001)),
            ("22 11270000 01", () => main.MsgSend_RequestTargetHP(10001, 1)),
            ("20 01 11270000 FFFFFFFF", () => main.MsgSend_NPCEvent(10001)),
            ("29 01 02000000", () => main.MsgSend_StateChange(1, 2)),
            ("30 01 0900", () => main.MsgSend_PerTradeReq(9)),
            ("", () => Then(() => me.m_fTimeAfterDeath = 1, () => main.MsgSend_Move(true, false))),
            ("", () => main.MsgSend_Attack(10001, 1, 1)),
        ];

        // Order matters: the second stop and the second regen send nothing because the first did,
        // and death comes last as it silences what follows.
        Assert.All(cases, request =>
        {
            sent.Clear();
            request.Request();
            Assert.Equal(request.Bytes.Replace(" ", ""), string.Concat(sent));
        });

        void Loot(float away)
        {
            // Moved along x alone, so the distance equals the argument; the cases straddle a reach
            // of twice the radius plus 6.
            corpse.PositionSet(me.Position() + new __Vector3(away, 0, 0), true);
            main.MsgSend_RequestItemBundleOpen(corpse);
        }

        static void Then(Action first, Action second) => (first + second)();
    }
}
