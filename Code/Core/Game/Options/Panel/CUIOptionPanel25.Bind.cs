using System.Globalization;

namespace Velquor.Core;

public partial class CUIOptionPanel25
{
    /// <summary>How a control shows an option and changes it.</summary>
    public enum BKind
    {
        /// <summary>A button that is down for any value but 0.</summary>
        Check,

        /// <summary>A bar over the option's range.</summary>
        Scroll,

        /// <summary>Two buttons, for one less and one more.</summary>
        Step,

        /// <summary>A button that is down for one of the values.</summary>
        Radio,

        /// <summary>A button that is down for one bit of the value.</summary>
        Bit,
    }

    /// <summary>An option and the controls that belong to it.</summary>
    /// <param name="Value">The value of a <see cref="BKind.Radio"/>, the number of the bit of a <see cref="BKind.Bit"/>.</param>
    public sealed record Bind(BKind Kind, string Opt, int Value = 0)
    {
        public CQ7UIButton? Btn, Down, Up;
        public CQ7UIScrollBar? Scroll;

        /// <summary>Shows the value as <see cref="Fmt"/> writes it.</summary>
        public CQ7UIString? Label;
        public Func<int, string>? Fmt;

        internal bool IsButton(CQ7UIBase sender) => sender == Btn || sender == Down || sender == Up;
    }

    /// <summary>The bindings, in the order in which they were made. Of several on one control the first counts.</summary>
    public readonly List<Bind> m_Binds = [];

    /// <summary>How many bindings there are.</summary>
    public int BindCount25 => m_Binds.Count;

    /// <summary>The value as a label shows it.</summary>
    public static string Text(Bind bind, int v) => bind.Fmt?.Invoke(v) ?? v.ToString(CultureInfo.InvariantCulture);

    public void BindCheck(CQ7UIBase? parent, string id, string opt, string? label = null, Func<int, string>? fmt = null)
    {
        if (parent != null)
            Add(new Bind(BKind.Check, opt) { Btn = parent.GetChildByID<CQ7UIButton>(id) }, parent, label, fmt);
    }

    public void BindRadio(CQ7UIBase? parent, string id, string opt, int value)
    {
        if (parent != null)
            Add(new Bind(BKind.Radio, opt, value) { Btn = parent.GetChildByID<CQ7UIButton>(id) }, parent);
    }

    public void BindBit(CQ7UIBase? parent, string id, string opt, int bit)
    {
        if (parent != null)
            Add(new Bind(BKind.Bit, opt, bit) { Btn = parent.GetChildByID<CQ7UIButton>(id) }, parent);
    }

    public void BindStep(CQ7UIBase? parent, string down, string up, string? label, string opt, Func<int, string>? fmt = null)
    {
        if (parent != null)
            Add(new Bind(BKind.Step, opt) { Down = parent.GetChildByID<CQ7UIButton>(down), Up = parent.GetChildByID<CQ7UIButton>(up) }, parent, label, fmt);
    }

    public void BindScroll(CQ7UIBase? parent, string id, string opt, string? label = null, Func<int, string>? fmt = null)
    {
        const int linesOfRange = 20;
        var bar = parent?.GetChildByID<CQ7UIScrollBar>(id);
        if (parent == null || !Add(new Bind(BKind.Scroll, opt) { Scroll = bar }, parent, label, fmt))
            return;
        var def = COption25.DefOf(opt)!;
        bar!.SetRange(def.Min, def.Max);
        bar.m_iLineSize = Math.Max(1, (def.Max - def.Min) / linesOfRange);
    }

    /// <summary>Keeps a binding whose control the layout has and whose option there is; false for any other.</summary>
    public bool Valid(Bind bind, CQ7UIBase? control)
    {
        if (control == null || COption25.DefOf(bind.Opt) == null)
            return false;
        m_Binds.Add(bind);
        return true;
    }

    private bool Add(Bind bind, CQ7UIBase parent, string? label = null, Func<int, string>? fmt = null)
    {
        if (!Valid(bind, (CQ7UIBase?)bind.Btn ?? (CQ7UIBase?)bind.Scroll ?? (CQ7UIBase?)bind.Down ?? bind.Up))
            return false;
        (bind.Label, bind.Fmt) = (parent.GetChildByID<CQ7UIString>(label), fmt);
        return true;
    }
}
