using System.Globalization;

namespace Velquor.Core;

/// <summary>The game's own mouse cursor, a picture that follows the pointer in front of everything.</summary>
public sealed class CGameCursor : CQ7UIBase
{
    private const int Kinds = 8;

    private readonly CQ7UIImage?[] m_pImageCursor = new CQ7UIImage?[Kinds];
    private sbyte m_eCurGameCursor = 2;
    private sbyte m_ePrevGameCursor = 2;
    private bool m_bCursorLocked;
    private HCURSOR? m_hCursor;

    /// <summary>Whether no cursor is drawn, as where fingers do the pointing.</summary>
    public static bool Hidden25;

    /// <summary>Loads the pictures and hides the cursor of the system, until the game's own is disposed.</summary>
    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_hCursor ??= Win32Cursor.SetCursor(null);
        for (var kind = 0; kind < Kinds; kind++)
        {
            var id = string.Create(CultureInfo.InvariantCulture, $"Image_Cursor{kind:00}");
            Q7_VERIFY_UI_COMPONENT(out m_pImageCursor[kind], GetChildByID<CQ7UIImage>(id));
        }
        return true;
    }

    /// <summary>Follows the pointer.</summary>
    public override void Tick()
    {
        if (Win32Cursor.GetCursor() != null)
            Win32Cursor.SetCursor(null);
        if (CGameProcedure.s_pLocalInput?.MouseGetPos() is not { } pointer)
            return;
        foreach (var image in m_pImageCursor)
            image?.SetPos(pointer.x, pointer.y);
    }

    /// <summary>Draws the picture of the current kind. While another program is in front, the system's cursor shows instead.</summary>
    public override void OnRender()
    {
        if (Hidden25 || !CGameProcedure.s_bIsWindowInFocus || (byte)m_eCurGameCursor >= Kinds || m_pImageCursor[m_eCurGameCursor] is not { } image)
            return;
        if (UiNative25.Active)
        {
            if (s_Options is not { bWindowCursor: true })
                UiNative25.Sink!.Rendered(image);
            return;
        }
        CUIManager.RenderStateSet();
        uint depthTest = 0;
        s_lpD3DDev?.GetRenderState(D3D9.D3DRS_ZENABLE, out depthTest);
        s_lpD3DDev?.SetRenderState(D3D9.D3DRS_ZENABLE, 0);
        image.Render();
        s_lpD3DDev?.SetRenderState(D3D9.D3DRS_ZENABLE, depthTest);
        CUIManager.RenderStateRestore();
    }

    /// <summary>
    /// Shows a kind of cursor, -1 for none. With <paramref name="locked"/> it stays until <see cref="RestoreGameCursor"/>,
    /// whatever is set without.
    /// </summary>
    public void SetGameCursor(int kind, bool locked)
    {
        if (m_bCursorLocked && !locked)
            return;
        if (!m_bCursorLocked && locked)
            m_ePrevGameCursor = m_eCurGameCursor;
        m_bCursorLocked = locked;
        m_eCurGameCursor = (sbyte)kind;
    }

    /// <summary>Ends a lock and shows what was there before it.</summary>
    public void RestoreGameCursor()
    {
        if (m_bCursorLocked)
            m_eCurGameCursor = m_ePrevGameCursor;
        m_bCursorLocked = false;
    }

    public override void Dispose()
    {
        if (m_hCursor != null)
            Win32Cursor.SetCursor(m_hCursor);
        m_hCursor = null;
        base.Dispose();
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => Hidden25 = false;
}
