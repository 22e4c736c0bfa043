/*
 * Shows the target's life as two pictures, one over the present share and one that lags behind it.
 * Load25 gathers the frames and remembers how both pictures lay when loaded; without a frame it
 * gives false and the classic bar is set up instead. SetTarget25 then picks the frame, UpdateHP25
 * takes new life, and Tick lets the lagging picture catch up. Crop25 cuts from the loaded values
 * and not from the last cut, so that repeated cuts do not add up.
 */
namespace Velquor.Core;

// The newer layout: a frame for each kind of target, a filling, and behind that the life just lost, which drops after it.
public sealed partial class CUITargetBar
{
    private const int FriendFrame = 0, EnemyFrame = 1, CreatureFrame = 3;
    private const float DropSpeed = 40;

    /// <summary>
    /// The place in the list is the number in the control's id, which SetFrame25 counts on.
    /// </summary>
    private readonly List<CQ7UIBase> m_Frames25 = [];

    // As they were loaded.
    private _RECT m_rcBase25, m_rcFill25, m_rcDrop25;
    private __FLOAT_RECT m_uvFill25, m_uvDrop25;

    public CQ7UIImage? m_pFill25, m_pDrop25;

    /// <summary>Whether the layout is the newer one.</summary>
    public bool m_b25 { get; private set; }

    public int Frame25 { get; private set; } = CreatureFrame;

    public int m_iPct25 { get; private set; } = Full;

    /// <summary>
    /// Not below m_iPct25 once UpdateHP25 has run: it rises at once with the life, and falls in
    /// Tick.
    /// </summary>
    public float m_fDropPct25 { get; private set; } = Full;

    /// <summary>
    /// An index without a frame of its own hides them all.
    /// </summary>
    public void SetFrame25(int index)
    {
        Frame25 = index;
        for (var i = 0; i < m_Frames25.Count; i++)
            m_Frames25[i].SetVisible(i == index);
    }

    /// <summary>Begins with a new target, whose life is taken for full until the server tells.</summary>
    public void SetTarget25(CPlayerBase? target)
    {
        if (target == null || !m_b25)
            return;
        // Without an own character the nations do not match, so another player gets the enemy
        // frame.
        var isFriend = target.Nation() == CGameBase.s_pPlayer?.Nation();
        SetFrame25(target.PlayerType() != GameDef.PLAYER_OTHER ? CreatureFrame : isFriend ? FriendFrame : EnemyFrame);
        // Immediately, or the lost life of the previous target would still be dropping on the new
        // one.
        UpdateHP25(Full, true);
    }

    public void UpdateHP25(int percent, bool bUpdateImmediately)
    {
        m_iPct25 = percent;
        // From 80 to 50 this stays at 80 and Tick needs 0.75 seconds to bring it down; healed to
        // 90, it jumps there, since no loss is left to show.
        if (bUpdateImmediately || percent > m_fDropPct25)
            m_fDropPct25 = percent;
        Crop25(m_pFill25, m_rcFill25, m_uvFill25, m_iPct25);
        Crop25(m_pDrop25, m_rcDrop25, m_uvDrop25, m_fDropPct25);
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_b25 || !m_bVisible || m_fDropPct25 <= m_iPct25)
            return;
        m_fDropPct25 = Math.Max(m_iPct25, m_fDropPct25 - DropSpeed * s_fSecPerFrm);
        Crop25(m_pDrop25, m_rcDrop25, m_uvDrop25, m_fDropPct25);
    }

    private bool Load25()
    {
        m_Frames25.Clear();
        // Stops at the first number that is missing, so a gap hides the frames after it from the
        // list.
        while (COfflineUI.Find(this, $"frame_{m_Frames25.Count}") is { } frame)
            m_Frames25.Add(frame);
        m_b25 = m_Frames25.Count > 0;
        if (!m_b25)
            return false;
        // Where the bar stood at loading; Crop25 measures from here how far it has been moved
        // since.
        m_rcBase25 = m_rcRegion;
        m_pStringID = COfflineUI.Find<CQ7UIString>(this, "name");
        foreach (var id in (ReadOnlySpan<string>)["Button_Board", "base_EventDropList", "base_mon_hp_level_long", "base_player_hp_state"])
            COffline2622Window.Show(this, id, false);
        if (COfflineUI.Find(this, "base_mon_hp_level") is { } levels)
            BindFilling(levels);
        SetFrame25(CreatureFrame);
        return true;
    }

    private void BindFilling(CQ7UIBase levels)
    {
        var first = levels.GetChildByID("grpg_level_0");
        foreach (var level in levels.m_Children)
            level.SetVisible(level == first);
        // The order of the images decides their part. With fewer than three the fields stay null,
        // and Crop25 passes over them.
        if (first?.m_Children.OfType<CQ7UIImage>().ToArray() is not [var fill, var drop, var unused, ..])
            return;
        m_pFill25 = fill;
        m_rcFill25 = fill.m_rcRegion;
        m_uvFill25 = fill.m_frcUVRect;
        m_pDrop25 = drop;
        m_rcDrop25 = drop.m_rcRegion;
        m_uvDrop25 = drop.m_frcUVRect;
        unused.SetVisible(false);
    }

    // Cuts place and picture alike, so that the picture is not squeezed.
    private void Crop25(CQ7UIImage? image, _RECT whole, __FLOAT_RECT uv, float percent)
    {
        if (image == null)
            return;
        var share = Math.Clamp(percent / Full, 0, 1);
        // The remembered place is that of loading, so it is shifted by as much as the bar has
        // moved.
        var region = Offset(whole, m_rcRegion.left - m_rcBase25.left, m_rcRegion.top - m_rcBase25.top);
        // Rounds to the nearest pixel: a quarter of 150 is 37.5 and gives 38. A share that rounds
        // to no pixel hides the image on the next line.
        region.right = region.left + (int)(share * (region.right - region.left) + 0.5f);
        image.SetVisible(region.right > region.left);
        image.SetRegion(region);
        image.SetUVRect(uv.left, uv.top, uv.left + share * (uv.right - uv.left), uv.bottom);
    }
}
