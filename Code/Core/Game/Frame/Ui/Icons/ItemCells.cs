namespace Velquor.Core;

/// <summary>Shows items on the cells of a window that is no icon window.</summary>
internal static class ItemCells
{
    extension(CQ7UIBase? cell)
    {
        /// <summary>Shows an item by its number; null without the cell, and when the client has no icon for the item.</summary>
        public __IconItemSkill? ShowItem(uint item, int count = 1) =>
            cell?.m_pParent == null ? null : cell.Hold(COffline2622Window.ItemIcon(item, count, cell.m_pParent, cell.m_rcRegion));

        /// <summary>Shows a copy of a record; null without the cell or the record.</summary>
        public __IconItemSkill? ShowCopy(__IconItemSkill? item) => cell?.m_pParent == null ? null : cell.Hold(item?.Clone(cell.m_pParent));

        /// <summary>Puts the icon of a record, which is a sibling of the cell, onto it.</summary>
        public __IconItemSkill? Hold(__IconItemSkill? item)
        {
            if (cell?.m_pParent is not { } parent || item?.pUIIcon is not { } icon)
                return item;
            item.PlaceIcon(cell.m_rcRegion);
            icon.SetVisible(true);
            icon.SetStyle(icon.m_dwStyle & ~Q7UIDef.UISTYLE_ICON_HIGHLIGHT); // a copy of the icon under the pointer has it

            // Right in front of its cell, so that a count stays readable.
            var (from, behind) = (parent.m_Children.IndexOf(icon), parent.m_Children.IndexOf(cell));
            parent.m_Children.Move(from, from < behind ? behind - 1 : behind);
            return item;
        }
    }

    extension(__IconItemSkill?[] items)
    {
        /// <summary>The place of the record whose icon a control is; -1 for none.</summary>
        public int IndexOfIcon(CQ7UIBase? icon)
        {
            for (var i = 0; i < items.Length; i++)
            {
                if (icon != null && items[i]?.pUIIcon == icon)
                    return i;
            }
            return -1;
        }

        /// <summary>The place of the record whose icon lies under a point; -1 for none.</summary>
        public int IndexAt(_POINT point) => Array.FindIndex(items, item => item?.pUIIcon?.IsIn(point.x, point.y) == true);

        public void DropIcons()
        {
            for (var i = 0; i < items.Length; i++)
                COffline2622Window.DropIcon(ref items[i]);
        }
    }

    extension(List<__IconItemSkill> items)
    {
        public void DropIcons()
        {
            foreach (var item in items)
            {
                var dropped = item;
                COffline2622Window.DropIcon(ref dropped);
            }
            items.Clear();
        }
    }
}
