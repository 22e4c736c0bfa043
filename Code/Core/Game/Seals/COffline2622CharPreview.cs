/*
 * Shows the values and items of a sealed character as the server's preview answer describes them.
 * MsgRecv reads the answer, fills the window through SealedSheet and places it beside the seal
 * window if that is visible. m_Icons holds the shown items, which Fill replaces, Close drops and
 * the tooltip searches.
 */
namespace Velquor.Core;

/// <summary>Shows the character in a ring, beside the window that releases it.</summary>
public sealed class COffline2622CharPreview : COffline2622Window
{
    private const int MoveBar = 40, Gap = 4, TreeValues = 4;

    public static COffline2622CharPreview? s_pInstance;

    public readonly List<__IconItemSkill> m_Icons = [];

    public static COffline2622CharPreview? Get() => s_pInstance = Made(s_pInstance, SealedSheet.Layout, MoveBar);

    /// <summary>
    /// Called by the reset of COffline2622CharSeal, as this class has no reset attribute of its
    /// own.
    /// </summary>
    public static void Reset25()
    {
        WindowSetUp.Drop(ref s_pInstance);
    }

    public static void MsgRecv(Packet pkt)
    {
        if (pkt.rpos >= pkt.size)
            return;
        // Only a first byte of 1 is followed by a sheet.
        if (pkt.read_byte() != 1)
        {
            SystemMsg(Q7Lang.L("No information for this Cypher Ring.", "Bu Cypher Yüzüğü için bilgi yok."));
            return;
        }
        if (Get() is not { } window)
            return;
        window.Fill(new SealedSheet(pkt, TreeValues));
        if (COffline2622CharSeal.s_pInstance is { m_bVisible: true, m_rcRegion: var beside })
        {
            // To the left with a gap of 4: a seal window at 300 and a width of 250 give 46. Where
            // there is no room it stops at 0 and may overlap.
            window.SetPos(Math.Max(0, beside.left - window.GetWidth() - Gap), Math.Max(0, beside.top));
            window.Movable();
        }
        window.Open();
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Show("btn_achievement", false);
        return true;
    }

    public void Fill(SealedSheet sheet)
    {
        // The old icons go first, or those of the last ring would stay among the new.
        ClearIcons();
        sheet.ShowValues(this, COffline2622CharSeal.RaceName25(sheet.Race), COffline2622CharSeal.ClassName25(sheet.Class));
        m_Icons.AddRange(sheet.ShowItems(this, _ => true));
    }

    public void ClearIcons() => m_Icons.DropIcons();

    public override __IconItemSkill? OfflineTooltipItem(CQ7UIIcon icon)
    {
        // Matches the icon object itself; an icon that is not in m_Icons gives null.
        foreach (var item in m_Icons)
        {
            if (item.pUIIcon == icon)
                return item;
        }
        return null;
    }

    public override void Close()
    {
        ClearIcons();
        base.Close();
    }
}
