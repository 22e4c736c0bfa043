namespace Velquor.Tests.Practice;

// Past the server: messages that it never sends, and the bytes of requests.
internal sealed partial class WholeClient
{
    /// <summary>Hands the active procedure a message.</summary>
    public void Hear(PacketWriter message)
    {
        var bytes = message.ToArray();
        Heard?.Invoke(bytes);
        using var pause = FilledInPlay.LeaveOut();
        CGameProcedure.s_pProcActive!.ProcessPacket(Packet.Wrap(bytes, 0, bytes.Length));
    }

    /// <summary>What something sends, in hexadecimal, a blank between two requests. Nothing of it reaches the server.</summary>
    public string SentBy(Action act)
    {
        var (sent, usual) = (new List<string>(), CAPISocket.HostSendN);
        CAPISocket.HostSendN = (bytes, size) => sent.Add(Convert.ToHexString(bytes, 0, size));
        try
        {
            act();
        }
        finally
        {
            CAPISocket.HostSendN = usual;
        }
        return string.Join(' ', sent);
    }

    /// <summary>Whether a request of an opcode is among what the client would send meanwhile.</summary>
    public bool Sends(byte opcode, Action act) => SentBy(act).Split(' ').Any(sent => sent.StartsWith($"{opcode:X2}", StringComparison.Ordinal));
}
