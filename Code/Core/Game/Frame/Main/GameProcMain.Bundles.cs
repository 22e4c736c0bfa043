namespace Velquor.Core;

// Several packets that travel as one.
public partial class CGameProcMain
{
    [GameMessage(Packets.WIZ_CONTINOUS_PACKET)]
    public void MsgRecv_ContinousPacket(Packet pkt) => ReadBundle(pkt, pkt.read_ushort());

    private bool ReadBundle(Packet bundle, int total)
    {
        while (bundle.rpos < total)
        {
            if (s_bHoldPackets25 || s_pYarimPaket86 != null)
            {
                LeaveBundleHalfRead(bundle, total);
                break;
            }
            int length = bundle.read_ushort();
            if (length == 0 || length >= total || length > bundle.BytesLeft)
            {
                DebugUtils.__ASSERT(false, "Invalid continous packet");
                break;
            }
            var inner = new Packet();
            inner.readFrom(bundle, length);
            ProcessInnerPacket25(inner);
        }
        return true;
    }

    // What follows a zone change, or a list that needs another frame, waits its turn as it would outside a bundle.
    private void LeaveBundleHalfRead(Packet bundle, int total)
    {
        var (inner, finishInner) = (s_pYarimPaket86, s_fnYarimDevam86);
        s_pYarimPaket86 = bundle;
        s_fnYarimDevam86 = rest =>
        {
            if (inner != null)
                finishInner?.Invoke(inner);
            return ReadBundle(rest, total);
        };
    }
}
