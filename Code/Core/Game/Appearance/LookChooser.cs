namespace Velquor.Core;

/// <summary>The base of the two windows that share a layout: race, face and hair between arrows, and what to do with the choice.</summary>
public abstract class LookChooser : CUIClanSub25
{
    protected enum Look
    {
        Race,
        Face,
        Hair,
    }

    /// <summary>Whether there is anybody to choose for.</summary>
    protected virtual bool HasChoice => true;

    /// <summary>Shows the present choice.</summary>
    public abstract void Show();

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK || !HasChoice)
            return base.ReceiveMessage(sender, message);
        switch (sender.m_szID)
        {
            case "btn_race_next" or "btn_race_prev":
                Step(Look.Race, sender);
                break;
            case "btn_face_next" or "btn_face_prev":
                Step(Look.Face, sender);
                break;
            case "btn_hair_next" or "btn_hair_prev":
                Step(Look.Hair, sender);
                break;
            case "btn_ok":
                Confirm();
                break;
            case "btn_cancle":
                SetVisible(false);
                break;
            default:
                return base.ReceiveMessage(sender, message);
        }
        return true;
    }

    /// <summary>Chooses the next of a kind, or the one before it.</summary>
    protected abstract void Step(Look look, int by);

    protected abstract void Confirm();

    protected void Open(string firstNotice, string secondNotice)
    {
        Set("str_notice_0", firstNotice);
        Set("str_notice_1", secondNotice);
        F("btn_haircolor")?.SetVisible(false);
        F("btn_zoom")?.SetVisible(false);
        Show();
        base.Open25();
    }

    private void Step(Look look, CQ7UIBase arrow)
    {
        Step(look, arrow.m_szID.EndsWith("_next", StringComparison.Ordinal) ? 1 : -1);
        Show();
    }
}
