namespace Velquor.Core;

/// <remarks>What happens once a frame.</remarks>
public partial class CQ7UIBase
{
    /// <summary>Whether the control or one below it has a step of its own: most have not, and are passed by.</summary>
    internal bool NeedsTick { get; private set; }

    /// <summary>
    /// What is due once a frame, after the mouse and the keys and before the windows' steps: an expired wait for the server,
    /// the looks of controls that the pointer has left, a held Return.
    /// </summary>
    internal static void BeforeTick()
    {
        _ = s_bWaitFromServer;
        EndHover();
        CQ7UIEdit.SendHeldReturn25();
    }

    /// <summary>The control's step of a frame; the base passes it on to the visible children.</summary>
    public virtual void Tick()
    {
        foreach (var child in m_Children)
        {
            if (child.m_bVisible && child.NeedsTick)
                child.Tick();
        }
    }

    /// <summary>Draws the control, whether it is visible or not.</summary>
    public void Render()
    {
        var outer = UiDraw.Owner;
        // A control that its parent draws, as nearly all are, needs none of the questions.
        if ((outer == null || outer != m_pParent) && !MayRender(outer))
            return;
        UiDraw.Enter(this);
        try
        {
            OnRender();
        }
        finally
        {
            UiDraw.Leave(outer);
        }
    }

    /// <summary>Records what the control draws; the base draws the visible children, also where they lie outside the region.</summary>
    public virtual void OnRender()
    {
        if (m_Children.Count > 0)
        {
            foreach (var child in m_Children.BackToFront)
            {
                if (child.m_bVisible)
                    child.Render();
            }
        }
        // A box without a parent has nobody else who draws it.
        if (m_pChildUI is { m_bVisible: true, m_pParent: null } opened)
            opened.Render();
    }

    private bool MayRender(CQ7UIBase? outer)
    {
        // Whoever draws below this control is drawn by it already.
        if (outer?.IsBelow25(this) == true)
            return false;
        if (m_pParent != null)
            return true;
        UiNative25.Sink?.Rendered(this);
        return UiNative25.RenderLogic;
    }
}
