using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The steps of setting up a window of the game. Each gives the window back, so that a line says all about one window.</summary>
internal static class WindowSetUp
{
    public static (int Width, int Height) Screen => ((int)CQ7Base.s_CameraData.vp.Width, (int)CQ7Base.s_CameraData.vp.Height);

    /// <summary>A window that is built when it is first needed; null when that fails, and without a window manager.</summary>
    public static T? Built<T>(Func<T, bool> build) where T : CQ7UIBase, new()
    {
        if (CGameProcedure.s_pUIMgr == null)
            return null;
        var window = new T();
        if (build(window))
            return window;
        window.Dispose();
        return null;
    }

    /// <summary>Closes the one window of its kind, or opens it, and builds it first if there is none.</summary>
    public static void Toggle<T>(ref T? window, Func<T, bool> build, Action<T> open) where T : CQ7UIBase, new()
    {
        window ??= Built(build);
        if (window is { m_bVisible: true })
            window.SetVisible(false);
        else if (window != null)
            open(window);
    }

    /// <summary>Takes a window away and forgets it.</summary>
    public static void Drop<T>(ref T? window) where T : CQ7UIBase
    {
        window?.Dispose();
        window = null;
    }

    extension<T>(T window) where T : CQ7UIBase
    {
        /// <summary>Puts the window under the window manager and loads it; false, and an empty window, when the layout cannot be used.</summary>
        public bool TryFrom(string? layout)
        {
            window.Init(CGameProcedure.s_pUIMgr);
            return window.LoadFromFile(layout);
        }

        /// <summary>Loads the window from a layout, or else from a second one. Without either it stays empty.</summary>
        public T From(string? layout, string? otherwise = null)
        {
            if (!window.TryFrom(layout) && otherwise != null)
                window.TryFrom(otherwise);
            return window;
        }

        /// <summary>Loads the window of a feature that the content may lack. Without a layout name it is hidden, and null is given.</summary>
        public T? FromOptional(string? layout)
        {
            if (!string.IsNullOrEmpty(layout))
                return window.From(layout);
            window.Hidden();
            return null;
        }

        /// <summary>Loads the window as a page of another.</summary>
        public T PageOf(CQ7UIBase frame, string? layout)
        {
            window.Init(frame);
            window.LoadFromFile(layout);
            return window;
        }

        public T At(int x, int y)
        {
            window.SetPos(x, y);
            return window;
        }

        public T Centred() => window.At((Screen.Width - window.GetWidth()) / 2, (Screen.Height - window.GetHeight()) / 2);

        public T AtRightEdge(int y) => window.At(Screen.Width - window.GetWidth(), y);

        /// <summary>Replaces the style of the layout.</summary>
        public T Styled(uint style)
        {
            window.SetStyle(style);
            return window;
        }

        /// <summary>Adds to the style of the layout.</summary>
        public T AlsoStyled(uint style) => window.Styled(window.m_dwStyle | style);

        public T Shown()
        {
            window.SetVisibleWithNoSound(true);
            return window;
        }

        public T Hidden()
        {
            window.SetVisibleWithNoSound(false);
            return window;
        }

        public T Idle()
        {
            window.SetState(UI_STATE_COMMON_NONE);
            return window;
        }

        /// <summary>Hidden until it is asked for, and closed again when the character walks off.</summary>
        public T AsDialog() => window.Hidden().AlsoStyled(UISTYLE_USER_MOVE_HIDE);

        public T AsIdleDialog() => window.AsDialog().Idle();
    }

    /// <summary>Makes it the icon window of a kind: one of the UIWND_ constants.</summary>
    public static void WithIcons(this CQ7UIWndBase window, byte kind)
    {
        window.InitIconWnd(kind);
        window.m_eType = UI_TYPE_ICON_MANAGER;
        window.Idle();
    }
}
