namespace Velquor.Core;

/// <remarks>What happens once a frame.</remarks>
public partial class CQ7UIBase
{
    private bool _rendering;

    /// <summary>The control's step of a frame; the base passes it on to the visible children.</summary>
    public virtual void Tick()
    {
        foreach (CQ7UIBase child in m_Children)
        {
            if (child.m_bVisible) child.Tick();
        }
    }

    /// <summary>Draws the control, whether it is visible or not.</summary>
    public void Render()
    {
        if (_rendering) return;
        if (m_pParent == null) UiNative25.Sink?.Rendered(this);
        if (m_pParent == null && !UiNative25.RenderLogic) return;

        _rendering = true;
        CQ7UIBase? outer = UiDraw.Enter(this);
        try
        {
            OnRender();
        }
        finally
        {
            UiDraw.Leave(outer);
            _rendering = false;
        }
    }

    /// <summary>Records what the control draws; the base draws the visible children, also where they lie outside the region.</summary>
    public virtual void OnRender()
    {
        if (m_Children.Count > 0)
        {
            foreach (CQ7UIBase child in m_Children.BackToFront)
            {
                if (child.m_bVisible) child.Render();
            }
        }
        // A box without a parent has nobody else who draws it.
        if (m_pChildUI is { m_bVisible: true, m_pParent: null } opened) opened.Render();
    }
}
