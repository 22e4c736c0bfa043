namespace Velquor.Core;

// The way from the chosen character into its zone.
public partial class CGameProcedure
{
    private const byte NameRefused = 4;

    /// <summary>Why the server last refused a character, as it numbers it.</summary>
    public static int s_iCharSelectError25;

    /// <summary>The name that the server gave with its refusal, "" for none.</summary>
    public static string s_szCharSelectErrorName25 = "";

    /// <summary>Asks the game server to let the player's character in.</summary>
    public virtual void MsgSend_CharacterSelect()
    {
        var player = s_pPlayer!;
        var request = new byte[64];
        var length = 0;
        CAPISocket.MP_AddByte(request, ref length, Packets.WIZ_SEL_CHAR);
        CAPISocket.MP_AddStringU16(request, ref length, s_szAccount);
        CAPISocket.MP_AddStringU16(request, ref length, player.IDString());
        CAPISocket.MP_AddByte(request, ref length, player.m_InfoExt.iZoneInit);
        s_pSocket!.Send(request, length);
        CLogWriter.Write("MsgSend_CharacterSelect - name({}) zone({})", Q7Lang.Plain(player.IDString()), player.m_InfoExt.iZoneCur);
    }

    /// <summary>True when the character may enter: it then stands in its zone. Else the reason is remembered.</summary>
    public virtual bool MsgRecv_CharacterSelect(Packet packet)
    {
        var result = packet.read_byte();
        if (result != 1)
        {
            s_iCharSelectError25 = result;
            s_szCharSelectErrorName25 = result == NameRefused ? RefusedName(packet) : "";
            CLogWriter.Write("MsgRecv_CharacterSelect - failed({})", result);
            return false;
        }

        var zone = ZoneNumber.ToClient(packet.read_ushort());
        var x = packet.read_ushort() / 10f;
        var z = packet.read_ushort() / 10f;
        var y = packet.read_short() / 10f;
        packet.read_byte();
        LoadingScreen25();
        var player = s_pPlayer!;
        var previous = player.m_InfoExt.iZoneCur;
        player.m_InfoExt.iZoneCur = zone;
        player.PositionSet(x, y, z, true);
        CLogWriter.Write("MsgRecv_CharacterSelect - name({}) zone({} -> {})", Q7Lang.Plain(player.IDString()), previous, zone);
        return true;
    }

    /// <summary>Gets the loading screen ready; one that has pictures stays.</summary>
    public static void LoadingScreen25()
    {
        if (s_pUILoading is { ImageCount25: > 0 })
            return;
        var screen = new CUILoading();
        if (screen.LoadFromFile(CUILoading.FN_LOADINGSCREEN25))
        {
            s_pUILoading?.Dispose();
            s_pUILoading = screen;
            return;
        }
        screen.Dispose();
        if (s_pUILoading != null || s_pTbl_UI.Find(CommonLayouts) is not { } layouts)
            return;
        s_pUILoading = new CUILoading();
        s_pUILoading.LoadFromFile(layouts.szLoading);
    }

    /// <summary>Gives the loading screen back, with its pictures: <see cref="LoadingScreen25"/> makes it anew.</summary>
    public static void LoadingScreenAway25() => DisposeOf(ref s_pUILoading);

    private static string RefusedName(Packet packet)
    {
        int length = packet.read_byte();
        return length <= packet.BytesLeft ? packet.readString(length) : "";
    }

    [Reset(Lifetime.Client)]
    private static void ResetCharacterSelectStatics()
    {
        s_iCharSelectError25 = 0;
        s_szCharSelectErrorName25 = "";
    }
}
