namespace Velquor.Core;

// A view that was scrolled back stays on its lines as long as somebody may be reading them. Then it goes to the newest ones again: whoever has
// turned the wheel by chance would wait for answers in vain.
public abstract partial class CUIConsole
{
    private const float LeastSecondsToRead = 15, SecondsALine = 2;

    private float _readAt;

    /// <summary>Whether somebody is surely reading the lines that show now.</summary>
    protected virtual bool IsRead => !COfflineUI.Mobil25 && IsIn(s_ptMouse25.x, s_ptMouse25.y);

    public override void Tick()
    {
        base.Tick();
        if (m_pScrollbar is not { } bar || bar.GetCurrentPos() == bar.GetMaxPos())
            return;
        if (IsRead)
            _readAt = TimeGet();
        else if (TimeGet() - _readAt >= Math.Max(LeastSecondsToRead, SecondsALine * m_iChatLineCount))
            ShowNewest();
    }

    protected void ShowNewest() => MobilKonum25(int.MaxValue);
}
