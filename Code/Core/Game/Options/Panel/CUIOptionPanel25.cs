using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A window whose controls show options of <see cref="COption25"/> and change them at once. Saving them is its owner's part.</summary>
public partial class CUIOptionPanel25 : CQ7UIBase
{
    private int m_iRevision;

    /// <summary>Shows a button as on or off.</summary>
    public static void SetOn(CQ7UIButton? button, bool on) => button?.SetState(on ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);

    /// <summary>Shows the present value of each option.</summary>
    public virtual void ShowValues()
    {
        m_iRevision = COption25.Revision;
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

    public override bool OnKeyPress(int key) => this.HidesBy(key) || base.OnKeyPress(key);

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
        COption25.Change(id, bind.Kind switch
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
}
