namespace Velquor.Core;

/// <summary>The game that an account is still in when its player logs in anew.</summary>
internal static class RunningGame
{
    /// <summary>Asks the game server that the answer names to end it; false when the answer names none.</summary>
    /// <param name="answer">The answer, with its position behind the result.</param>
    /// <param name="character">Who is in the game, "" when the answer does not say.</param>
    public static bool Close(Packet answer, out string character)
    {
        character = "";
        int length = answer.read_short();
        if (length < 1)
            return false;
        var address = answer.readString(length);
        KickOut(address, answer.read_ushort());
        ReadText(answer);
        character = ReadText(answer);
        return true;
    }

    // A connection of its own. What is sent before it is open still leaves when it has been closed.
    private static void KickOut(string address, uint port)
    {
        var reports = CGameProcedure.s_bNeedReportConnectionClosed;
        CGameProcedure.s_bNeedReportConnectionClosed = false;
        var socket = new CAPISocket();
        if (socket.Connect(CQ7Base.s_hWndBase, address, port) == 0)
        {
            var request = new byte[32];
            var offset = 0;
            CAPISocket.MP_AddByte(request, ref offset, Packets.WIZ_KICKOUT);
            CAPISocket.MP_AddStringU16(request, ref offset, CGameProcedure.s_szAccount);
            socket.Send(request, offset);
            socket.Disconnect();
        }
        socket.Dispose();
        CGameProcedure.s_bNeedReportConnectionClosed = reports;
    }

    private static string ReadText(Packet answer)
    {
        if (answer.BytesLeft < sizeof(short))
            return "";
        int length = answer.read_short();
        return length > 0 && length <= answer.BytesLeft ? answer.readString(length) : "";
    }
}
