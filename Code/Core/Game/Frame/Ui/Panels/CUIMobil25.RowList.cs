namespace Velquor.Core;

public abstract partial class CUIMobil25
{
    /// <summary>
    /// A list of equal rows, copied from one of the layout when they are first needed. On small screens it can scroll; elsewhere it has as
    /// many rows as its container has room for, and the panel turns pages.
    /// </summary>
    public sealed class RowList
    {
        private const int Gap = 2, LeastStep = 8;

        private readonly RowCopies? m_Rows;
        private readonly CQ7UIBase? m_Container;
        private readonly bool m_bKaydir; // In English: "scrolls".
        private CMobilKaydir25? m_Kaydir;

        /// <param name="w">The panel.</param>
        /// <param name="szContainer">The control that holds the rows, if there is one.</param>
        /// <param name="szTemplate">The row that is copied; it stays hidden.</param>
        /// <param name="iMaxCapacity">How many rows a page has at most.</param>
        /// <param name="bKaydir">Whether the list scrolls on small screens.</param>
        public RowList(CUIMobil25 w, string? szContainer, string szTemplate, int iMaxCapacity, bool bKaydir)
        {
            Template = w.Find(szTemplate);
            if (Template == null)
                return;
            m_Container = szContainer == null ? null : w.Find(szContainer);
            m_bKaydir = bKaydir && w.Mobil && m_Container != null;
            var height = Template.GetHeight();
            var step = Math.Max(LeastStep, height + Gap);
            m_Rows = new RowCopies(Template, step, Math.Max(LeastStep, CMobilYerli25.Boy(Template, height) + Gap)) { Made = TakeIn };

            var room = (m_Container ?? Template).m_rcRegion.bottom - Template.m_rcRegion.top + Gap;
            Capacity = Math.Max(1, m_bKaydir ? iMaxCapacity : Math.Min(iMaxCapacity, room / step));
            Template.SetVisible(false);
        }

        public CQ7UIBase? Template { get; }

        /// <summary>Whether the layout has the row.</summary>
        public bool Ok => Template != null;

        /// <summary>How many rows the panel shows at once.</summary>
        public int Capacity { get; }

        /// <summary>How many rows there are, shown or not.</summary>
        public int Count => m_Rows?.Count ?? 0;

        /// <summary>Gets each new row, as to bind its taps.</summary>
        public Action<CQ7UIBase>? Created { get; set; }

        /// <summary>A row, which is made if need be.</summary>
        public CQ7UIBase? Row(int i) => m_Rows?[i];

        /// <inheritdoc cref="RowCopies.Show"/>
        public void Show(int n, Func<int, object>? meaning = null)
        {
            m_Rows?.Show(n, meaning);
            m_Kaydir?.Boy(n * m_Rows!.NodeStep);
        }

        /// <summary>Scrolls back to the first row. In English: "to the head".</summary>
        public void Basa() => m_Kaydir?.Basa();

        /// <summary>The row that a control is in; -1 for none.</summary>
        public int IndexOf(CQ7UIBase? p) => m_Rows?.IndexOf(p) ?? -1;

        private void TakeIn(CQ7UIBase row)
        {
            if (m_bKaydir)
            {
                m_Kaydir ??= CMobilKaydir25.Kur(m_Container, Template);
                m_Kaydir?.Ekle(row);
            }
            Created?.Invoke(row);
        }
    }
}
