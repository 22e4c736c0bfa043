namespace Velquor.Core;

/// <summary>Copies of a row of a layout, one below the other. They are made when they are first needed, and stay.</summary>
/// <param name="template">The row.</param>
/// <param name="step">From one row to the next, in pixels of the layout.</param>
/// <param name="nodeStep">The same in units of the engine's objects.</param>
internal sealed class RowCopies(CQ7UIBase template, int step, float nodeStep)
{
    private readonly List<CQ7UIBase> _rows = [];

    // What the rows that show stand for, null where nobody said.
    private readonly List<object?> _meant = [];

    public int Count => _rows.Count;

    public float NodeStep => nodeStep;

    /// <summary>Gets each new row, still hidden.</summary>
    public Action<CQ7UIBase>? Made { get; init; }

    /// <summary>A row; null when it cannot be copied.</summary>
    public CQ7UIBase? this[int index]
    {
        get
        {
            while (_rows.Count <= index)
            {
                var at = template.m_rcRegion;
                if (COfflineUI.CloneAt(template, template.m_pParent, at.left, at.top + step * _rows.Count) is not { } row)
                    return null;
                CMobilYerli25.Kopya(row, template, nodeStep * _rows.Count);
                row.SetVisible(false);
                _rows.Add(row);
                Made?.Invoke(row);
            }
            return index < 0 ? null : _rows[index];
        }
    }

    /// <summary>Shows the first rows, and hides the others. When one is gone the next may stand in its place.</summary>
    /// <param name="count">How many.</param>
    /// <param name="meaning">
    /// What a row stands for. As long as that stays the same the row takes taps; without it each call makes all rows new, so a panel that
    /// shows them again and again has to give it.
    /// </param>
    public void Show(int count, Func<int, object>? meaning)
    {
        for (var i = 0; i < Math.Max(count, _rows.Count); i++)
            this[i]?.SetVisible(i < count);
        for (var i = 0; i < count; i++)
        {
            var meant = meaning?.Invoke(i);
            if (i == _meant.Count)
                _meant.Add(meant);
            else if (meant == null || !meant.Equals(_meant[i]))
                Renew(i, meant);
        }
        _meant.RemoveRange(count, _meant.Count - count);
    }

    /// <summary>The row that a control is, or lies in; -1 for none.</summary>
    public int IndexOf(CQ7UIBase? control)
    {
        for (; control != null; control = control.m_pParent)
        {
            if (_rows.IndexOf(control) is >= 0 and var index)
                return index;
        }
        return -1;
    }

    private void Renew(int row, object? meant)
    {
        _meant[row] = meant;
        this[row]?.TakeNewMeaning();
    }
}
