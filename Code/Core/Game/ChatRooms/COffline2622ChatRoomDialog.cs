namespace Velquor.Core;

/// <summary>A small window of the chat rooms in which something is typed.</summary>
public abstract class COffline2622ChatRoomDialog : COffline2622Window
{
    protected const int LongestTitle = 30, LongestPassword = 12;

    /// <summary>The button that goes on, as Return does.</summary>
    protected abstract string OkButton { get; }

    public override void Close()
    {
        if (s_pFocusedEdit?.IsBelow25(this) == true)
            s_pFocusedEdit.KillFocus();
        base.Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id == OkButton)
            Confirm();
        else if (id == "btn_cancel")
            Close();
        else
            return base.OnButton(id, sender);
        return true;
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        Confirm();
        return true;
    }

    protected abstract void Confirm();

    protected CQ7UIEdit? Emptied(string id, int longest)
    {
        var edit = Find<CQ7UIEdit>(id);
        edit?.SetMaxString(longest);
        edit?.SetString("");
        return edit;
    }

    protected static string Typed(CQ7UIEdit? edit) => edit?.GetString().Trim() ?? "";
}
