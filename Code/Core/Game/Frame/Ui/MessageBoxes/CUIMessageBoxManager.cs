using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The message boxes of the game, one for each text. The newest one that is open gets the mouse and the keys.</summary>
public class CUIMessageBoxManager : CQ7Base
{
    // The pointer is there while windows must not see it.
    private const int Nowhere = short.MinValue;

    private const int MostKept = 16;

    // In the order in which they were posted.
    private readonly List<CUIMessageBox> _open = [];

    /// <summary>The boxes by their text.</summary>
    public readonly CSiraliHarita88<string, CUIMessageBox> m_UBMs = new();

    /// <summary>Whether boxes of a behaviour ask for a text.</summary>
    public static Func<int, bool>? s_HasEdit25;

    /// <summary>The newest box that is open; null when none is.</summary>
    public CUIMessageBox? m_pMsgBoxLatestRef
    {
        get
        {
            _open.RemoveAll(box => !box.m_bVisible);
            return _open.Count > 0 ? _open[^1] : null;
        }
    }

    /// <summary>Shows a message in the middle of the screen and returns its key.</summary>
    /// <param name="text">The message.</param>
    /// <param name="title">The title, "" for none.</param>
    /// <param name="style">The buttons: one of the MB_ constants.</param>
    /// <param name="behavior">What the answer does: one of the BEHAVIOR_ constants, or the number of a later feature.</param>
    public string MessageBoxPost(string text, string title, int style, int behavior)
    {
        if (!m_UBMs.TryGetValue(text, out var box))
        {
            if (m_UBMs.Count >= MostKept)
                ForgetClosed();
            box = new CUIMessageBox();
            if (!box.LoadFromFile(COfflineUI.MessageBoxFile))
            {
                Log.error("A message has no layout to show it in: {}", text);
                return text;
            }
            if (COfflineUI.Mobil25 && !CMobilVeri25.MobilPrefab(box))
                Enlarge(box);
            box.SetVisibleWithNoSound(false);
            m_UBMs.Add(text, box);
        }
        box.SetBoxStyle(style);
        box.SetTitle(title);
        box.SetText(text);
        box.m_eBehavior = behavior;
        box.SetPosCenter();
        box.SetVisible(true);
        if (CUIMessageBox.s_Unasked.Contains(behavior) || (style != MB_YESNO && behavior == GameDef.BEHAVIOR_EXIT))
            box.AskUnasked(); // a click that was on its way is no answer, nor has anybody read yet why the game ends
        box.ShowEdit(behavior == GameDef.BEHAVIOR_DELETE_CHR || s_HasEdit25?.Invoke(behavior) == true);
        _open.Remove(box);
        _open.Add(box);
        return text;
    }

    /// <summary>Hides the box of a text, in silence as always when it is not the player who does.</summary>
    public void MessageBoxClose(string text)
    {
        if (m_UBMs.TryGetValue(text, out var box))
            Withdraw(box);
    }

    /// <summary>Hides the boxes of a behaviour.</summary>
    public void CloseAllOf(int behavior)
    {
        foreach (var box in _open.FindAll(box => box.m_eBehavior == behavior))
            Withdraw(box);
    }

    /// <summary>Hides all boxes.</summary>
    public void MessageBoxCloseAll()
    {
        foreach (var box in _open.ToArray())
            box.SetVisibleWithNoSound(false);
    }

    /// <summary>Gives the newest box its tick and the mouse. The flags are cleared, and the result is not 0, when it used the mouse.</summary>
    public int MouseProcAndTick(ref int flags, _POINT current, _POINT previous)
    {
        if (m_pMsgBoxLatestRef is not { } box)
            return UI_MOUSEPROC_NONE;
        var result = UI_MOUSEPROC_NONE;
        try
        {
            var holder = CQ7UIBase.s_pMouseCapture25;
            var held = holder == null ? box : _open.Find(holder.IsBelow25);
            // What was begun in a window ends there, before the box takes over.
            if (held != null && current.x != Nowhere)
            {
                result = held.TopMouseProc(flags, current, previous)
                    & (UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_CHILDDONESOMETHING | UI_MOUSEPROC_INREGION);
            }
            box.Tick();
        }
        catch (Exception e)
        {
            FrameFaults.Report(box, "mouse step or tick", e);
        }
        if (result != UI_MOUSEPROC_NONE)
            flags = 0;
        return result;
    }

    /// <summary>Draws the open boxes, the newest one on top.</summary>
    public void Render()
    {
        for (var i = 0; i < _open.Count; i++)
        {
            var box = _open[i];
            if (!box.m_bVisible)
                continue;
            try
            {
                box.Render();
            }
            catch (Exception e)
            {
                FrameFaults.Report(box, "drawing", e);
            }
        }
    }

    // Whoever was about to answer it means neither the question behind it nor anything else there.
    private void Withdraw(CUIMessageBox box)
    {
        var isNewest = box == m_pMsgBoxLatestRef;
        if (isNewest && !box.IsAnswered)
            box.TakeNewMeaning();
        box.SetVisibleWithNoSound(false);
        if (isNewest)
            m_pMsgBoxLatestRef?.AskUnasked();
    }

    // A text with a name or a number in it may never come again.
    private void ForgetClosed()
    {
        foreach (var (text, box) in m_UBMs.Where(entry => !entry.Value.m_bVisible).ToArray())
        {
            m_UBMs.Remove(text);
            _open.Remove(box);
            box.Dispose();
        }
    }

    // Only a design for small screens is large enough for fingers.
    private static void Enlarge(CUIMessageBox box)
    {
        const float usualHeight = 600;
        COfflineUI.MobilOlcekle25(box, s_CameraData.vp.Height / usualHeight, 0, 0, 0, 0);
    }

    public override void Dispose()
    {
        foreach (var box in m_UBMs.Values.ToArray())
            box.Dispose();
        m_UBMs.Clear();
        _open.Clear();
        base.Dispose();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_HasEdit25 = null;
}
