namespace Velquor.Core;

/// <summary>Asks fingers whether to go into the dungeon of a monster stone. In English: "mobile confirmation of the monster stone".</summary>
public sealed class CUIMobilMsOnay25 : CUIMobilYalniz25
{
    private const string Layout = "re_msgboxokcancel";

    private static CUIMobilMsOnay25? s_p;

    private int m_iTas; // The stone that waits for the answer, 0 for none. In English: "stone".

    public override string MobilId => Layout;

    public override string Baslik => "Monster Stone";

    /// <summary>Asks for a stone; false when there is no such question, and the desktop's has to do. In English: "ask".</summary>
    public static bool Sor25(uint item)
    {
        if (!CGameProcMain.MobilSet25(Layout) || Get(ref s_p) is not { } panel)
            return false;
        panel.m_iTas = (int)item;
        panel.Txt(panel, "text_msg", Q7Lang.L("Do you want to teleport to the Monster Stone dungeon?", "Monster Stone zindanına ışınlanmak istiyor musun?"));
        panel.DugmeYazi("btn_ok", Q7Lang.L("OK", "Tamam"));
        panel.DugmeYazi("btn_cancel", Q7Lang.L("Cancel", "İptal"));
        panel.Open();
        return true;
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (szID is not ("btn_ok" or "btn_cancel"))
            return false;
        var stone = m_iTas;
        m_iTas = 0;
        Close();
        if (szID == "btn_ok" && stone != 0)
            PM?.SendMonsterStone25((uint)stone);
        return true;
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
