/*
 * Logs a short report on the running game: the player's stats, the HUD windows that are hidden,
 * and whether a store window opens. RunChecks calls the three in that order inside one try, so an
 * exception in one skips those after it. Failures here reach only the logs; they neither raise the
 * flow's error count nor change its exit code.
 */
using System.Reflection;

namespace Velquor.View;

// What can be told of the game at a glance. The checks only write to the log.
public static partial class AutoFlow25
{
    private static void RunChecks(CGameProcMain main)
    {
        try
        {
            LogStats(CGameBase.s_pPlayer!);
            LogHud(main);
            LogStore(main);
        }
        catch (Exception e)
        {
            Log($"checks istisna {Describe(e)}");
            EngineLog.Exception(e);
        }
    }

    // Class, level and free points come first.
    private static void LogStats(CPlayerMySelf player)
    {
        var (basic, own) = (player.m_InfoBase, player.m_InfoExt);
        Log($"stat sinif {basic.eClass} seviye {basic.iLevel} serbest {own.iBonusPointRemain} STR {own.iStrength} STA {own.iStamina}"
            + $" DEX {own.iDexterity} INT {own.iIntelligence} MP {own.iMagicAttak}");
    }

    private static void LogHud(CGameProcMain main)
    {
        (string Name, CQ7UIBase Window)[] hud =
        [
            (nameof(main.m_pUIStateBarAndMiniMap), main.m_pUIStateBarAndMiniMap), (nameof(main.m_pUIChatDlg), main.m_pUIChatDlg),
            (nameof(main.m_pUIHotKeyDlg), main.m_pUIHotKeyDlg), (nameof(main.m_pUIMsgDlg), main.m_pUIMsgDlg),
        ];
        // With only the chat hidden this gives "m_pUIChatDlg=kapali"; with all four visible it is
        // empty and "hud ok" is logged.
        var hidden = string.Join(',', hud.Where(part => !part.Window.m_bVisible).Select(part => part.Name + "=kapali")); // closed
        Log(hidden.Length > 0 ? "hud EKSIK " + hidden : "hud ok"); // missing
    }

    // Opens the first store that there is.
    private static void LogStore(CGameProcMain main)
    {
        // Fields are chosen by the name of their declared type, so one that holds null is still
        // found and logged before the search goes on. The first store that exists ends it, even
        // when it fails to open.
        foreach (var field in CGameProcMain.WindowFields.Where(IsStore))
        {
            if (field.GetValue(main) is CQ7UIBase store)
            {
                Log($"pus {field.Name} {TryStore(store)}");
                return;
            }
            Log($"pus {field.Name} null");
        }

        static bool IsStore(FieldInfo field) => field.FieldType.Name.Contains("ShoppingMall") || field.FieldType.Name.Contains("Pus");
    }

    private static string TryStore(CQ7UIBase store)
    {
        try
        {
            // Asks for the overload without parameters, so others named Open do not make the
            // lookup ambiguous. Unwrapped exceptions let the catch below log the store's own
            // error, not a TargetInvocationException.
            if (store.GetType().GetMethod("Open", BindingFlags.Public | BindingFlags.Instance, Type.EmptyTypes) is { } open)
                open.Invoke(store, BindingFlags.DoNotWrapExceptions, null, null, null);
            else
                store.SetVisible(true);
            // Must be read before the next line hides the window.
            var result = store.m_bVisible ? "ok" : "acilmadi"; // did not open
            store.SetVisible(false);
            return result;
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
            return "err " + Describe(e);
        }
    }
}
