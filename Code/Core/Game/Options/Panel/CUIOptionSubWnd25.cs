using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A small window of options that another one opens.</summary>
/// <param name="bind">Binds the controls once they are loaded.</param>
/// <param name="applyID">The button that saves the options, null for none.</param>
public sealed class CUIOptionSubWnd25(Action<CUIOptionSubWnd25>? bind, string? applyID) : CUIOptionPanel25
{
    public readonly Action<CUIOptionSubWnd25>? m_Bind = bind;
    public readonly string? m_szApplyID = applyID;

    /// <summary>Gets the clicks on buttons without an option; true when it used one.</summary>
    public Func<CQ7UIBase, bool>? OnButton;

    /// <summary>Told when values were shown or changed.</summary>
    public Action<CUIOptionSubWnd25>? OnValues;

    public void Check(CQ7UIBase? parent, string id, string opt, string? label = null, Func<int, string>? fmt = null) => BindCheck(parent, id, opt, label, fmt);

    public void Radio(CQ7UIBase? parent, string id, string opt, int v) => BindRadio(parent, id, opt, v);

    public void Bit(CQ7UIBase? parent, string id, string opt, int bit) => BindBit(parent, id, opt, bit);

    public void Step(CQ7UIBase? parent, string down, string up, string? label, string opt, Func<int, string>? fmt = null) =>
        BindStep(parent, down, up, label, opt, fmt);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_Bind?.Invoke(this);
        SetVisibleWithNoSound(false);
        return true;
    }

    public void Open()
    {
        ShowValues();
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
    }

    public override void ShowValues()
    {
        base.ShowValues();
        OnValues?.Invoke(this);
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        var isClick = message == UIMSG_BUTTON_CLICK;
        if (isClick && sender.m_szID == "btn_close")
        {
            SetVisible(false);
        }
        else if (isClick && sender.m_szID == m_szApplyID)
        {
            CUIQuenbyHelper25.SaveAndApplyAll25();
            SetVisible(false);
        }
        else if (HandleBind(sender, message))
        {
            OnValues?.Invoke(this);
        }
        else if (isClick && OnButton?.Invoke(sender) == true)
        {
            ShowValues();
        }
        else
        {
            return base.ReceiveMessage(sender, message);
        }
        return true;
    }
}
