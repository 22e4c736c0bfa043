using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A window whose controls show options of <see cref="COption25"/> and change them at once. Saving them is its owner's part.</summary>
public partial class CUIOptionPanel25 : CQ7UIBase
{
    // What the player has changed and not saved. When another window saves, all options are read again, which must not undo it.
    private static readonly Dictionary<string, int> s_Changes = [];

    private int m_iRevision;

    /// <summary>Shows a button as on or off.</summary>
    public static void SetOn(CQ7UIButton? button, bool on) => button?.SetState(on ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);

    /// <summary>Shows the present value of each option.</summary>
    public virtual void ShowValues()
    {
        m_iRevision = COption25.Revision;
        KeepChanges();
        foreach (var bind in m_Binds)
            Show(bind);
    }

    /// <summary>Follows other windows that have saved options.</summary>
    public override void Tick()
    {
        if (m_bVisible && m_iRevision != COption25.Revision)
            ShowValues();
        base.Tick();
    }

    public override void Release()
    {
        base.Release();
        m_Binds.Clear();
    }

    /// <summary>Changes the option of a control that was clicked or moved; false when the control has none.</summary>
    public bool HandleBind(CQ7UIBase sender, uint msg)
    {
        var bind = msg switch
        {
            UIMSG_BUTTON_CLICK => m_Binds.Find(bind => bind.IsButton(sender)),
            UIMSG_SCROLLBAR_POS => m_Binds.Find(bind => bind.Scroll == sender),
            _ => null,
        };
        if (bind == null)
            return false;

        var (id, value) = (bind.Opt, COption25.Get(bind.Opt));
        Change(id, bind.Kind switch
        {
            BKind.Check => value != 0 ? 0 : COption25.DefOf(id)!.Max,
            BKind.Scroll => bind.Scroll!.GetCurrentPos(),
            BKind.Step => value + (sender == bind.Up ? 1 : -1),
            BKind.Bit => value ^ 1 << bind.Value,
            _ => bind.Value,
        });
        foreach (var other in m_Binds)
        {
            if (other.Opt == id && other.Kind != BKind.Scroll)
                Show(other);
        }
        ShowLabel(bind);
        return true;
    }

    /// <summary>Changes an option for the player.</summary>
    protected static void Change(string option, int value)
    {
        COption25.Set(option, value);
        s_Changes[option] = COption25.Get(option);
    }

    /// <summary>Reads the options again, as other windows have saved them.</summary>
    /// <param name="keep">Whether what the player has changed since stays.</param>
    protected static void Renew(bool keep)
    {
        if (!keep)
            s_Changes.Clear();
        // In place of a file that is missing or cannot be read, what is in memory counts.
        if (COption25.IniPath() is { Length: > 0 } path && new CIni().LoadFile(path))
            COption25.Load(path);
        KeepChanges();
    }

    /// <summary>Keeps all options; what other windows have saved since stays.</summary>
    protected static void SaveChanges()
    {
        Renew(keep: true);
        if (COption25.IniPath() is not { Length: > 0 } path)
            return;
        if (COption25.Save(path))
            s_Changes.Clear();
        else
            CUIOption.TellNotSaved();
    }

    private static void KeepChanges()
    {
        foreach (var (option, value) in s_Changes)
            COption25.Set(option, value);
    }

    private static void Show(Bind bind)
    {
        var value = COption25.Get(bind.Opt);
        switch (bind.Kind)
        {
            case BKind.Check: SetOn(bind.Btn, value != 0); break;
            case BKind.Scroll: bind.Scroll!.SetCurrentPos(value); break;
            case BKind.Radio: SetOn(bind.Btn, value == bind.Value); break;
            case BKind.Bit: SetOn(bind.Btn, (value & 1 << bind.Value) != 0); break;
        }
        ShowLabel(bind);
    }

    private static void ShowLabel(Bind bind) => bind.Label?.SetString(Text(bind, COption25.Get(bind.Opt)));

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_Changes.Clear();
}
