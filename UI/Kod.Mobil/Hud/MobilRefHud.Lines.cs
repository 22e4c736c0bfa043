using System.Collections;

namespace Velquor.UI.Mobil;

// The game breaks its lines anew when a box or its texts have got another size.
public sealed partial class MobilRefHud
{
    /// <summary>The player has chosen another size of texts. In English: "the text size has changed".</summary>
    public void YaziBoyuDegisti85()
    {
        if (Running)
            Run(FollowTextSize());
    }

    private IEnumerator FollowTextSize()
    {
        yield return null;
        yield return null;
        _fpsW = -1;
        Array.Clear(_fpsEn);
        Duzenle();
        yield return null;
        yield return null;
        BuyutPortKur(ChatBox, BoyutPort85(ChatBox), 0);
        BuyutPortKur(InfoBox, BoyutPort85(InfoBox), 0);
    }

    // The game's controls follow the engine's objects first. In English: "enlarge the ported window".
    private static IEnumerator BuyutPortCo(string windowId, CQ7UIBase? port, int dPort, List<GuiText>? hidden)
    {
        yield return null;
        yield return null;
        BuyutPortKur(windowId, port, dPort);
        if (hidden is null)
            yield break;
        yield return null;
        foreach (var text in hidden)
        {
            if (text)
                text.Alpha = 1;
        }
    }

    // In English: "set the enlarged ported window up".
    private static void BuyutPortKur(string windowId, CQ7UIBase? port, int dPort)
    {
        try
        {
            (port as CUIConsole)?.MobilBuyut25(dPort);
        }
        catch (Exception e)
        {
            Log.warn("MobilRefHud büyütme {}: {}", windowId, e.Message);
            Log.Fault(e);
        }
    }
}
