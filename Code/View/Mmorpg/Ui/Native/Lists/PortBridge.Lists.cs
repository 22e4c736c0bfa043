/*
 * Mirrors the rows of the game's lists into rows of the engine. A change only marks the list's
 * node and asks for the ticker; FlushLists later rebuilds each marked node once, so many changes
 * in a frame cost one rebuild. RebuildList matches rows to texts by index, adding row objects when
 * there are too few and hiding the surplus. Clicks go the other way, from PortListRow through
 * ListRowClicked into the game's list and its parent.
 */
using System.Numerics;
using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

// Lists: their rows are texts of the engine, filled at the end of the frame however often the game changes them.
public sealed partial class PortBridge
{
    private const string RowName = "satır";

    private readonly HashSet<Node> _dirtyLists = [];
    private readonly List<Node> _dirtyListTmp = [];

    public void ListChanged(CQ7UIList list)
    {
        // Add is false for a node that is already marked, so the ticker is asked for once per
        // batch.
        if (Find(list, out var node) && node.List && _dirtyLists.Add(node))
            EnsureTicker();
    }

    /// <summary>The player has clicked a row.</summary>
    internal void ListRowClicked(CQ7UIList list, int index, bool isDouble)
    {
        // The selection comes first, so that a parent which reads it while handling the message
        // finds the clicked row.
        list.SetCurSel(index);
        list.NotifyParent25(isDouble ? UIMSG_LIST_DBLCLK : UIMSG_LIST_SELCHANGE);
    }

    private void BindList(Node node, CQ7UIList list)
    {
        RebuildList(node, list);
        if (node.Go.Get<GuiScrollView>() is { } view)
            view.Changed.Add(_ => ScrollColumns(list, view));
    }

    // The others tell of it too; theirs is then the same place but for its rounding.
    private void ScrollColumns(CQ7UIList scrolled, GuiScrollView leader)
    {
        const float rounding = 0.001f;
        foreach (var column in scrolled.Columns)
        {
            if (column != scrolled && Find(column, out var node) && node.Go.Get<GuiScrollView>() is { } view && Vector2.Distance(view.Place, leader.Place) > rounding)
                view.Follow(leader);
        }
    }

    private void FlushLists()
    {
        if (_dirtyLists.Count == 0)
            return;
        // Rebuilding from a copy lets a list that changes meanwhile be marked again without
        // disturbing this loop.
        _dirtyListTmp.AddRange(_dirtyLists);
        _dirtyLists.Clear();
        foreach (var node in _dirtyListTmp)
        {
            // A node may have died, or its list may have got another node, since it was marked.
            if (node.Go && node.Ui is CQ7UIList list && _nodes.GetValueOrDefault(list) == node)
                RebuildList(node, list);
        }
        _dirtyListTmp.Clear();
    }

    // Rows that are not needed any more stay, hidden, for later.
    private void RebuildList(Node node, CQ7UIList list)
    {
        if (node.List?.content is not { Alive: true } content)
            return;
        var rows = list.m_ListString;
        while (content.Entity.ChildCount < rows.Count)
            AddRow(node.List, content.Entity, list);
        var height = UiYaziStandardi.ListeSatir(node.List);
        // The game's list takes whole numbers while the rows keep the exact height: 17.6 is passed
        // on as 18.
        list.SetRowHeightNative25((int)MathF.Round(height));
        if (node.List.scrollbar is { Alive: true } bar)
            bar.Entity.Active = list.HasBar;
        // The cached components are looked up again only when the number of children differs, or
        // at first, when there is no cache.
        if (node.RowText?.Count != content.Entity.ChildCount)
            FindRows(node, content.Entity);
        for (var i = 0; i < content.Entity.ChildCount; i++)
        {
            var row = content.Entity.ChildAt(i);
            row.Active = i < rows.Count;
            if (i >= rows.Count)
                continue;
            row.Get<GuiSize>()?.PreferredHeight = height; // its window may show at another scale than when it was made
            var click = node.RowClick![i];
            click?.Index = i;
            if (node.RowText![i] is not { Alive: true } text)
                continue;
            var shown = UiText.ToDisplay(rows[i].m_szString);
            // Must compare before the new text is written. With 3 rows A, B, C and A removed, row
            // 0 turns from A to B, and a press begun on A is dropped.
            if (text.Text.Length > 0 && text.Text != shown)
                click?.Change();
            text.Text = shown;
            text.Color = i == list.m_iCurSel ? Selected(rows[i].m_Color) : UiNodeMeta.ToColor(rows[i].m_Color);
        }
    }

    private void AddRow(UiListStyle style, Entity content, CQ7UIList list)
    {
        var row = new Entity(RowName, content, rect: true);
        var text = row.Add<GuiText>();
        (text.Size, text.Bits) = (style.fontSize, (style.bold ? FontBits.Bold : 0) | (style.italic ? FontBits.Italic : 0));
        (text.Wrap, text.Rich) = (false, false); // players write some of the rows
        text.Overflow = TextOverflow.Ellipsis;
        text.Align = TextAlign.Left | TextAlign.Middle;
        text.Margins = new Vector4(2, 0, 2, 0);
        row.Add<GuiSize>();
        var click = row.Add<PortListRow>();
        (click.Bridge, click.List) = (this, list);
    }

    private static void FindRows(Node node, Entity content)
    {
        (node.RowText, node.RowClick) = ([], []);
        foreach (var row in content)
        {
            // A missing component is kept as null, so that both lists stay in step with the child
            // indices.
            node.RowText.Add(row.Get<GuiText>());
            node.RowClick.Add(row.Get<PortListRow>());
        }
    }

    private static Color32 Selected(uint argb)
    {
        Color color = UiNodeMeta.ToColor(argb);
        // Red and green rise by 0.3 and blue becomes 0.3: (0.5, 0.5, 1) turns into (0.8, 0.8,
        // 0.3), with alpha kept.
        return (Color32)new Color(color.R + 0.3f, color.G + 0.3f, 0.3f, color.A);
    }
}
