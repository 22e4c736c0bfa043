/*
 * Lets the player pick one of two saving methods and hands the choice to HostMethod. Open2622
 * selects the current method before it opens the window. The two method buttons change only
 * m_byMethod and their own look; the confirm button passes the value on and closes the window.
 */
using static Velquor.Core.CUIClanPointMethod25;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The older choice of how the clan saves points, which nothing opens; players use <see cref="CUIClanPointMethod25"/>.</summary>
public sealed class COffline2622ClanPointMethod : COffline2622Window
{
    private const int MoveBar = 40;

    public static COffline2622ClanPointMethod? s_pInstance;
    public static Action<byte>? HostMethod;

    private byte m_byMethod;

    public static void Open2622(int current)
    {
        s_pInstance = Made(s_pInstance, @"ui\re_clan_realmpointsave.uif", MoveBar);
        // Whatever isn't Free counts as Automatic, even -1 for an unknown method, so confirming
        // has one of the two values to pass on.
        s_pInstance?.Select(current == Free ? Free : Automatic);
        s_pInstance?.Open();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        // The id is lowered first, so the case labels must be written in lower case.
        switch (id.ToLowerInvariant())
        {
            case "btn_autosave": Select(Automatic); break;
            case "btn_freesave": Select(Free); break;
            case "btn_confirm":
                HostMethod?.Invoke(m_byMethod);
                Close();
                break;
            default: return base.OnButton(id, sender);
        }
        return true;
    }

    /// <summary>
    /// Sets the value and both buttons together, so what looks pressed is what confirming sends.
    /// </summary>
    private void Select(byte method)
    {
        m_byMethod = method;
        Find("btn_autosave")?.SetState(method == Automatic ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        Find("btn_freesave")?.SetState(method == Free ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);

    [Reset(Lifetime.Client)]
    private static void ResetHook() => HostMethod = null;
}
