using System.Collections;
using static Velquor.Core.DInput;

namespace Velquor.UI.Mobil;

/// <summary>What the buttons of the HUD have the game do. In English: "mobile reference: command".</summary>
public static partial class MobilRefKomut
{
    private const string GuideText = "Oyun rehberi", ForumText = "Forum"; // In English: "game guide".
    private const float ShortestFrame = 0.0001f, UsualFrame = 1 / 60f;

    /// <summary>The game's site, empty without one. In English: "guide's address".</summary>
    public static string RehberUrl => MobileBoot.Config?.siteUrl ?? "";

    public static int PingMs => CMobil25.PingMs;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    // Whoever was talked to last stays chosen, and whoever has just fallen does for a moment: both are nobody to attack.
    private static bool HasEnemyChosen =>
        CGameBase.s_pPlayer is { } own && own.TargetPointerCheck(true) is { } target && own.IsHostileTarget(target) && !target.EtkilesimKapali81();

    private static bool IsAttacking => HasEnemyChosen && CGameBase.s_pPlayer!.m_bAttackContinous && Main?.AwaitsTarget == false;

    /// <summary>Attacks the chosen enemy, first choosing the nearest if need be; with a pickaxe or a rod in hand, gathers. In English: "attack".</summary>
    public static IEnumerator Saldir()
    {
        const int framesToChoose = 3;
        if (Main is { } main && main.MobilKazmaBalik25())
        {
            main.ToggleMining25();
            yield break;
        }
        if (!HasEnemyChosen)
        {
            Press(DIK_Z);
            yield return Wait.Frames(framesToChoose);
            if (IsAttacking || (!HasEnemyChosen && Main?.AwaitsTarget != true))
                yield break;
        }
        Press(DIK_R);
    }

    /// <summary>Chooses the nearest enemy. In English: "next target".</summary>
    public static void SonrakiHedef() => Press(DIK_Z);

    /// <summary>Does what the next target does. In English: "enemy player".</summary>
    public static void DusmanOyuncu() => Press(DIK_Z);

    /// <summary>Also during a cast, which goes on. In English: "cancel the target".</summary>
    public static void HedefIptal(CGameProcMain pm)
    {
        if (CGameBase.s_pPlayer != null)
            pm.ChooseTarget(-1);
    }

    /// <summary>Sits down or stands up. In English: "sit".</summary>
    public static void Otur(CGameProcMain pm)
    {
        if (CGameBase.s_pPlayer is { } own)
            pm.CommandSitDown(true, !own.m_bSitDown, false);
    }

    /// <summary>Looks the other way. In English: "camera 180".</summary>
    public static void Kamera180()
    {
        // The camera multiplies its turns by the length of the frame.
        var frame = CQ7Base.s_fSecPerFrm > ShortestFrame ? CQ7Base.s_fSecPerFrm : UsualFrame;
        CGameProcedure.s_pEng?.CameraYawAdd(MathF.PI / frame);
    }

    /// <summary>Nearer (-1), farther (1) or as usual (0). In English: "bring the camera nearer".</summary>
    public static void KameraYakinlastir(int dir)
    {
        if (Main is { } main)
            main.MobilKamera25(dir);
        else
            Bagsiz(FormattableString.Invariant($"kamera:{dir}"));
    }

    /// <summary>In English: "teleport to the town".</summary>
    public static void SehreIsinlan()
    {
        if (Main is { } main)
            main.MobilSehir25();
        else
            Bagsiz("sehir");
    }

    /// <summary>In English: "hide the names".</summary>
    public static void IsimleriGizle() => Press(DIK_O);

    /// <summary>Follows a link to the game's site; false for any other text.</summary>
    public static bool Toast(CGameProcMain pm, string? arg)
    {
        if (arg is not { Length: > 0 })
            return false;
        if (arg.StartsWith(GuideText, StringComparison.Ordinal))
        {
            OpenSite("");
            return true;
        }
        if (!arg.StartsWith(ForumText, StringComparison.Ordinal))
            return false;
        OpenSite(GameSite.News);
        return true;
    }

    /// <summary>Opens a page of the game's site in the device's browser.</summary>
    public static void OpenSite(string page)
    {
        if (RehberUrl.Length > 0)
            GameSite.Open(page);
    }

    /// <summary>Tells the developer of a button behind which nothing stands. In English: "not connected".</summary>
    public static void Bagsiz(string what) => EngineLog.Info($"MobilRefKomut: henüz bağlı değil → {what}");

    private static void Press(int key) => TouchInput.PressKey(key, 0);
}
