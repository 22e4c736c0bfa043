namespace Velquor.Tests.Practice;

// What the player sees of the game's windows.
internal sealed partial class WholeClient
{
    /// <summary>The text of the newest message box, null for none.</summary>
    public string? Message => CGameProcedure.s_pMsgBoxMgr is { m_pMsgBoxLatestRef: { } box } boxes
        ? Q7Lang.Plain(boxes.m_UBMs.First(entry => entry.Value == box).Key)
        : null;

    /// <summary>A visible control by its id: in the newest message box when there is one, else in the windows, front first.</summary>
    public CQ7UIBase Find(string id)
    {
        var control = Visible(CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef as CQ7UIBase ?? CGameProcedure.s_pUIMgr!, id);
        if (control == null)
            Fail($"No \"{id}\" is visible.");
        return control;
    }

    /// <summary>Waits for a message box that begins with a text, and answers it.</summary>
    public void Answer(string message, string button = "Btn_Ok")
    {
        Until(() => Message != null);
        Assert.StartsWith(message, Message);
        Click(button);
    }

    private static CQ7UIBase? Visible(CQ7UIBase control, string id)
    {
        if (!control.m_bVisible)
            return null;
        return control.m_szID.Equals(id, StringComparison.OrdinalIgnoreCase)
            ? control
            : control.m_Children.Select(child => Visible(child, id)).FirstOrDefault(found => found != null);
    }
}
