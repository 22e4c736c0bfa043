namespace Velquor.Core;

// What the game tells the player in the information window.
public partial class CGameProcMain
{
    /// <summary>Prints a line, in an ARGB colour. On a touch screen a reddish one also shows as a toast.</summary>
    public void MsgOutput(string text, uint color)
    {
        MsgOutputBilgi(text, color);
        MobilUyariToast25(text, color);
    }

    /// <summary>Prints a line that is never a toast (bilgi: information).</summary>
    public void MsgOutputBilgi(string text, uint color)
    {
        m_fGorevYanit25 = -1; // Any line counts as the answer that a quest request waits for
        m_pUIMsgDlg.AddMsg(text, color);
        COffline2622Narration.OnSystemText(text);
    }

    // Prints a yellow line of the code's own, with its values.
    internal void Say(string en, string tr, params ReadOnlySpan<object?> values) =>
        MsgOutput(Q7Lang.Fill(Q7Lang.L(en, tr), values), LineColor.Yellow);
}
