using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The pictures to choose from. A click writes one's code into a whisper's or the chat's input line.</summary>
public sealed class COffline2622Emoticon : COffline2622Window
{
    /// <summary>The sheet: GRID by GRID cells, of which the first GRID_ROWS rows may hold pictures.</summary>
    public const string TEX = @"ui\re_emoticon.dxt";
    public const int GRID = 24, GRID_ROWS = 8;

    private const int COLS = 12, ROWS = 4, TILE = 26, GAP = 2;
    private const int MoveBar = 20, TilesTop = 36, UsualCells = 144;

    /// <summary>Whether the part of a texture between left, top, right and bottom holds a picture.</summary>
    public static Func<IDirect3DTexture9?, float, float, float, float, bool>? HostCellHasPicture;

    public readonly List<CQ7UIImage> m_pTiles = [];

    /// <summary>The cells that hold a picture.</summary>
    public readonly List<int> m_Cells = [];

    /// <summary>Gets the code; without one the chat does.</summary>
    public CQ7UIEdit? m_pTarget;

    public int m_iPage;

    public static COffline2622Emoticon? s_pInstance { get; private set; }

    public int Pages => Math.Max(1, (m_Cells.Count + COLS * ROWS - 1) / (COLS * ROWS));

    /// <summary>Opens the window for an input line, or closes it when it is open.</summary>
    public static void Open(CQ7UIEdit? target)
    {
        s_pInstance = Made(s_pInstance, @"ui\re_emoticon.uif", MoveBar);
        if (s_pInstance == null)
            return;
        s_pInstance.m_pTarget = target;
        s_pInstance.Toggle();
    }

    /// <summary>Closes the window when it was opened for an input line that is about to go.</summary>
    public static void Forget(CQ7UIEdit? target)
    {
        if (target == null || s_pInstance?.m_pTarget != target)
            return;
        s_pInstance.m_pTarget = null;
        s_pInstance.Close();
    }

    public static __FLOAT_RECT CellUV(int n) => new(n % GRID / (float)GRID, n / GRID / (float)GRID, (n % GRID + 1f) / GRID, (n / GRID + 1f) / GRID);

    /// <summary>Whether a cell of the sheet that an image shows holds a picture.</summary>
    public static bool HasPicture(CQ7UIImage sheet, int cell)
    {
        if (sheet.m_pTexRef?.m_lpTexture is not { } texture || HostCellHasPicture == null)
            return cell < UsualCells;
        var uv = CellUV(cell);
        return cell < GRID * GRID_ROWS && HostCellHasPicture(texture, uv.left, uv.top, uv.right, uv.bottom);
    }

    public static void ShowCell(CQ7UIImage image, int cell)
    {
        var uv = CellUV(cell);
        image.SetUVRect(uv.left, uv.top, uv.right, uv.bottom);
    }

    /// <summary>Shows a page; after the last comes the first.</summary>
    public void SetPage(int page)
    {
        m_iPage = (page % Pages + Pages) % Pages;
        for (var i = 0; i < m_pTiles.Count; i++)
        {
            m_pTiles[i].SetVisible(IndexOf(i) < m_Cells.Count);
            if (m_pTiles[i].m_bVisible)
                ShowCell(m_pTiles[i], m_Cells[IndexOf(i)]);
        }
    }

    public override bool Load(FileReader? reader)
    {
        const int Step = TILE + GAP;
        if (!base.Load(reader))
            return false;
        var frame = Find("base_group") ?? this;
        var (left, top) = (frame.m_rcRegion.left + (frame.GetWidth() - (COLS * Step - GAP)) / 2, frame.m_rcRegion.top + TilesTop);
        for (var i = 0; i < COLS * ROWS; i++)
        {
            var (x, y) = (left + i % COLS * Step, top + i / COLS * Step);
            m_pTiles.Add(Image(this, TEX, new _RECT(x, y, x + TILE, y + TILE), 0, 0, 1, 1));
        }
        m_Cells.AddRange(Enumerable.Range(0, GRID * GRID_ROWS).Where(cell => HasPicture(m_pTiles[0], cell)));
        SetPage(0);
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!IsPress(flags) || TileAt(current) is not (>= 0 and var tile))
            return base.MouseProc(flags, current, previous);
        Pick(FormattableString.Invariant($":e{m_Cells[IndexOf(tile)]}:"));
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_up", "btn_down");

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id is not ("btn_up" or "btn_down"))
            return base.OnButton(id, sender);
        SetPage(m_iPage + (id == "btn_up" ? -1 : 1));
        return true;
    }

    private int IndexOf(int tile) => tile + COLS * ROWS * m_iPage;

    private int TileAt(_POINT point) => m_pTiles.FindIndex(tile => tile.m_bVisible && tile.IsIn(point.x, point.y));

    private void Pick(string code)
    {
        Close();
        if (m_pTarget == null)
        {
            CGameProcedure.s_pProcMain?.m_pUIChatDlg.Offline2622InsertChat(code);
            return;
        }
        m_pTarget.SetString(m_pTarget.GetString() + code);
        m_pTarget.SetFocus();
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        s_pInstance?.Dispose();
        s_pInstance = null;
    }
}
