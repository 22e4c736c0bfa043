using System.Numerics;

namespace Velquor.UI.Mobil;

// The list below the menu button.
public sealed partial class MobilRefHud
{
    private const string MenuList = "menu_liste", MenuRow = "btn_m_", WindowCommand = "win", GuideLabel = "Rehber";
    private const int MenuOrder = 400, MostColumns = 3; // in front of windows
    private const float MenuMargin = 34, RowWidth = 370, RowHeight = 66, RowGap = 8;

    private Sprite? _satirDeri; // In English: "row's skin".

    /// <summary>Lays out the rows of the menu, and gives the list's size. In English: "arrange the menu list".</summary>
    /// <param name="list">The list.</param>
    /// <param name="maxH">How high it may be before it gets another column.</param>
    /// <param name="maxW">How wide it may be; its rows become narrower for that.</param>
    public Vector2 MenuListeDuzen(Entity list, float maxH, float maxW = float.PositiveInfinity)
    {
        if (!_satirDeri)
            UiAtlasBinder.AtlasSprite("ui_ortak", "btn00__basili__re_quest_npc_menu01", sprite => _satirDeri = sprite);
        var rows = new List<Entity>();
        foreach (var child in list)
        {
            if (!child.Name.StartsWith(MenuRow, StringComparison.Ordinal))
                continue;
            var isShown = !s_MenuGizli.Contains(child.Name) && LeadsSomewhere(child);
            SetActive(child, isShown);
            if (isShown)
                rows.Add(child);
        }
        var (columns, perColumn) = (1, rows.Count);
        while (columns < MostColumns && maxH < HeightOf(perColumn))
            perColumn = (rows.Count + columns) / ++columns;
        var width = Math.Min(RowWidth, (maxW - 2 * MenuMargin + RowGap) / columns - RowGap);
        for (var i = 0; i < rows.Count; i++)
        {
            var (column, line) = Math.DivRem(i, perColumn);
            MobilStandart.Kutu(rows[i].Rect, MenuMargin + (width + RowGap) * column, MenuMargin + (RowHeight + RowGap) * line, width, RowHeight);
            // They have closed up, so none reaches as far as it was drawn to.
            rows[i].Get<GuiGraphic>()?.HitInset = new Vector4(-RowGap / 2);
            DressRow(rows[i], width);
        }
        return new Vector2(width * columns + RowGap * (columns - 1) + 2 * MenuMargin, HeightOf(perColumn));

        static float HeightOf(int rows) => RowHeight * rows + 2 * MenuMargin + RowGap * Math.Max(rows - 1, 0);
    }

    // A row whose window is not there yet would be a dead button.
    private static bool LeadsSomewhere(Entity row) => row.Get<MobilRefAction>() is not { } action
        || (action.Prefix == WindowCommand ? PanelKeys.Knows(action.Arg) : action.aria != GuideLabel || MobilRefKomut.RehberUrl.Length > 0);

    private void MenuListUpdate()
    {
        if (HudNode(MenuList) is not { } list)
            return;
        // Which windows there are is known only in the game.
        if (_menuOpen && !list.Active)
            PlaceMenuList();
        if (list.Active != _menuOpen)
            Run(JoystickOrtuCo());
        SetActive(list, _menuOpen);
        if (!_menuOpen)
            return;
        var canvas = list.Get<GuiCanvas>();
        if (canvas is null)
        {
            canvas = list.Add<GuiCanvas>();
            list.Add<GuiHits>();
        }
        if (!canvas.OwnOrder || canvas.Order != MenuOrder)
        {
            canvas.OwnOrder = true;
            canvas.Order = MenuOrder;
        }
        Guard(MenuRozetleri, "M menü rozetleri");
    }

    // Red dots where something new waits. In English: "menu badges".
    private void MenuRozetleri()
    {
        if (!_hud)
            return;
        var hasGifts = CMobil25.BekleyenHediye > 0;
        var hasMail = CGameProcedure.s_pProcMain is { } main && main.MobilOkunmamisPosta25() > 0;
        Rozet("dot_m_sv_odulu", hasGifts);
        Rozet("dot_m_hediyeler", hasMail);
        Rozet("dot_m_gunluk_odul", false);
        Rozet("dot_m_magaza", false);
        Rozet("dot_m_cekilis", false);
        Rozet("dot_menu", hasGifts || hasMail);
    }

    // In English: "badge".
    private void Rozet(string id, bool on) => SetActive(HudNode(id), on);

    // The box with the server's name. In English: "server box".
    private void SetSrvBox(bool on)
    {
        if (_hud)
            SetActive(HudNode("srv_kutu"), on);
    }
}
