namespace Velquor.Tests.Practice;

/// <summary>Opens and fills the windows of the realm's officials for the gallery, which has nobody in the world.</summary>
internal static class OfficialWindows
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>Loads the windows that one of the main procedure's set-ups makes.</summary>
    public static void Load(Action<__TABLE_UI_RESRC, int, int> setUp) =>
        setUp(COfflineUI.UITable()!, (int)CQ7Base.s_CameraData.vp.Width, (int)CQ7Base.s_CameraData.vp.Height);

    public static CUIOfflineMenu Open(CUIOfflineMenu? window)
    {
        CGameProcMain.OfflineOpen(window);
        return window!;
    }

    /// <summary>Hands a message to its handler.</summary>
    public static void Hear(PacketWriter message)
    {
        var packet = Packet.Wrap(message.ToArray(), 0, message.Length);
        if (packet.read_byte() == Packets.WIZ_KING)
            Main.OfflineMsgRecv_King(packet);
        else
            Main.OfflineMsgRecv_Siege(packet);
    }
}
