namespace Velquor.Core;

// What the layouts for small screens ask of a console.
public abstract partial class CUIConsole
{
    /// <summary>The layout has given the output another size (büyüt: enlarge).</summary>
    public void MobilBuyut25(int deltaTop) => FitOutput();

    /// <summary>The layout has given the output another font (yazı değişti: the text changed).</summary>
    public void OnMobilYaziDegisti25() => FitOutput();

    /// <summary>Scrolls that many lines towards the older ones, and tells the new position (kaydır: scroll).</summary>
    public string MobilKaydir25(int delta)
    {
        MobilKonum25(TopLine - delta);
        return MobilKaydirmaDurumu25();
    }

    /// <summary>The scroll position, its largest value and the number of rows (görünen: visible).</summary>
    public void MobilKaydirma25(out int cur, out int max, out int gorunen)
    {
        cur = m_pScrollbar?.GetCurrentPos() ?? 0;
        max = m_pScrollbar?.GetMaxPos() ?? 0;
        gorunen = Math.Max(1, m_iChatLineCount);
    }

    /// <summary>Scrolls to a line (konum: position).</summary>
    public void MobilKonum25(int pos)
    {
        if (m_pScrollbar is not { } bar)
            return;
        _readAt = TimeGet();
        pos = Math.Clamp(pos, 0, Math.Max(0, bar.GetMaxPos()));
        if (pos == bar.GetCurrentPos())
            return;
        bar.SetCurrentPos(pos);
        SetTopLine(pos);
    }

    /// <summary>The scroll position as "7/20" (kaydırma durumu: state of the scrolling).</summary>
    public string MobilKaydirmaDurumu25() => m_pScrollbar is { } bar ? FormattableString.Invariant($"{bar.GetCurrentPos()}/{bar.GetMaxPos()}") : "-";

    /// <summary>Copies the newest lines that are not empty, oldest first, and gives their number.</summary>
    public int LastLines25(string[]? into, uint[]? colors)
    {
        var (first, count) = (m_LineBuffer.Count, 0);
        while (first > 0 && count < into?.Length)
        {
            if (m_LineBuffer[--first].szChat.Length > 0)
                count++;
        }
        for (var copied = 0; copied < count; first++)
        {
            if (m_LineBuffer[first] is not { szChat.Length: > 0 } line)
                continue;
            if (copied < colors?.Length)
                colors[copied] = line.color;
            into![copied++] = line.szChat;
        }
        return count;
    }
}
