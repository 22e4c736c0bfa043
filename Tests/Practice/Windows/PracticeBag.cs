/*
 * Lets items be dragged between the numbered cells of the practice layout, within one bag or from
 * one to another. An icon's messages drive the drag: the first press notes its place and makes it
 * the selected item, each further one moves it with the pointer, and letting go offers it to the
 * windows. The one that has a cell under the pointer takes it in ReceiveIconDrop; if none does,
 * the icon returns.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Practice;

/// <summary>The practice realm's window as a bag: its slots hold items, which go wherever the player drags them.</summary>
internal sealed class PracticeBag : CQ7UIWndBase
{
    /// <summary>
    /// Where the icon lay as the drag began, for the way back.
    /// </summary>
    private _RECT _from;

    public PracticeBag(int left, int top)
    {
        m_eType = UiNodeType.IconManager;
        Init(CGameProcedure.s_pUIMgr);
        Assert.True(LoadFromFile(@"ui\practice.uif"));
        SetPos(left, top);
        // The items that the layout shows are only drawn there.
        foreach (var drawn in (string[])["icon_lamp", "icon_reed"])
            GetChildByID(drawn)!.SetVisible(false);
    }

    /// <summary>What the player did last.</summary>
    public string Done { get; private set; } = "";

    public CQ7UIArea Cell(int number) => GetChildByID<CQ7UIArea>($"{number}")!;

    /// <summary>
    /// The cells keep no note of what lies in them, so a second item put into a cell lies over the
    /// first.
    /// </summary>
    public __IconItemSkill Put(int cell, string plate)
    {
        var item = new __IconItemSkill();
        item.CreateIcon($@"ui\plate_{plate}_26x26.dxt", this, UISTYLE_ICON_ITEM, 1);
        Lay(item.pUIIcon!, Cell(cell));
        return item;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (sender is not CQ7UIIcon icon)
            return base.ReceiveMessage(sender, message);
        var mouse = CUIManager.MousePoint;
        switch (message)
        {
            case UIMSG_ICON_DOWN_FIRST:
                _from = icon.m_rcRegion;
                s_sSelectedIconInfo.pItemSelect = new __IconItemSkill { pUIIcon = icon };
                break;
            case UIMSG_ICON_DOWN:
                // Keeps the icon's middle under the pointer: at x = 200 an icon 26 wide starts at
                // 187.
                icon.SetPos(mouse.x - icon.GetWidth() / 2, mouse.y - icon.GetHeight() / 2);
                break;
            case UIMSG_ICON_UP:
                // When a window has taken the item, it has already laid the icon, which must then
                // stay there.
                if (!CGameProcedure.s_pUIMgr!.BroadcastIconDropMsg(s_sSelectedIconInfo.pItemSelect))
                    icon.SetPos(_from.left, _from.top);
                break;
            case UIMSG_ICON_RUP:
                Done = "used";
                break;
        }
        return true;
    }

    public override bool ReceiveIconDrop(__IconItemSkill? item, _POINT point)
    {
        for (var number = 0; number < 6; number++)
        {
            if (!Cell(number).IsIn(point.x, point.y) || item?.pUIIcon is not { } icon)
                continue;
            // The icon may come from another bag, and from now on its messages have to reach this
            // one.
            icon.SetParent(this);
            Lay(icon, Cell(number));
            Done = $"got {number}";
            return true;
        }
        return false;
    }

    public override void InitIconUpdate()
    {
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;

    private static void Lay(CQ7UIIcon icon, CQ7UIArea cell)
    {
        var region = cell.m_rcRegion;
        // Leaves four pixels free on each side: a cell 34 wide holds an icon 26 wide.
        icon.SetRegion(new _RECT(region.left + 4, region.top + 4, region.right - 4, region.bottom - 4));
    }
}
