using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>The sizes that everything on the phone aims at, in design pixels. In English: "mobile standard".</summary>
public static partial class MobilStandart
{
    /// <summary>Pixels of the stage for one of the drawing.</summary>
    public const float K = MobilRefYerlesim.MobilRef_K;

    public const float YaziMin = 32, Yazi = 39, Baslik = 45; // In English: "least text", "text", "title".
    public const float DugmeMin = 71, KucukMin = 58; // In English: "least button", "least small button".
    public const float DokunmaMin = 78; // In English: "least touch area".
    public const float SimgeMin = 39; // In English: "least icon".

    /// <summary>How large the icon of a button is, as a share of the button. In English: "icon's ratio".</summary>
    public const float SimgeOran = 0.6f;

    private static readonly Vector2 s_topLeft = new(0, 1);

    // Arrangements take their pictures by name, from those that are loaded.
    private static readonly string[] s_atlases = ["ui_ortak", "ui_hud", "ui_sistem", "ui_envanter"];

    /// <summary>Installs the standard for a new set of windows. In English: "set up".</summary>
    public static void Kur()
    {
        UiYaziStandardi.Min = YaziMin;
        UiYaziStandardi.ListeSatirMin = DugmeMin;
        UiYaziStandardi.TabanDegisti = MobilPencereDuzen.TabanDegisti;
        UiYaziStandardi.CarpanDegisti = static () => MobilRefHud.Instance?.YaziBoyuDegisti85();
        CQ7UIBase.s_MobilKopyaBagla25 = static node => MobilRefHud.Instance?.WireSub(node as Entity);
        CUIPerTradeDlg.s_MobilKarsiOnay25 = KarsiOnay;
        CUISkillTreeDlg.HostArrangement25 = new SkillTreeArrangement();
        CUIVarious.HostArrangement25 = new CharacterTabArrangement();
        CUIMobilStat25.HostArrange25 = PointPanelArrangement.Arrange;
        CUIMobilKrallik25.HostCaption25 = KingdomButtons.Caption;
        CUIMobilKrallik25.HostVoteButton25 = KingdomButtons.Vote;
        CUIMobilIlan25.HostRead = static key => Prefs.Int(key);
        CUIMobilIlan25.HostWrite = static (key, number) =>
        {
            Prefs.Set(key, number);
            Prefs.Save();
        };
        KeptByName.HostCarry25 = HudMemory.Carry;
        CHudPos25.HostPutBack = MobilRefHud.PutBack;
        CUIMobilAyar25.HostArrangement25 = new SettingsArrangement();
        MobilYaziSigdir.Kur();
        CUIChat.s_bMobilKlanSekmesi25 = true;
        Q7Lang.Mobil = true;
        foreach (var atlas in s_atlases)
            UiAtlasBinder.WithAtlas(atlas, static _ => { });
    }

    /// <summary>Applies the text sizes to a window. In English: "apply".</summary>
    /// <param name="w">The window.</param>
    /// <param name="zorla">Also when nothing has changed. In English: "force".</param>
    public static void Uygula(UiWindow? w, bool zorla)
    {
        if (!w)
            return;
        try
        {
            UiYaziStandardi.ApplyWindow(w, zorla);
        }
        catch (Exception e)
        {
            Log.warn("MobilStandart {}: {}", w.Id.IsEmpty ? "?" : w.Id.Value, e.Message);
            Log.Fault(e);
        }
    }

    /// <summary>Places an object in its parent, from the upper left corner. In English: "box".</summary>
    public static void Kutu(RectNode? rt, float x, float y, float w, float h)
    {
        if (!rt)
            return;
        if (rt.AnchorMin != s_topLeft || rt.AnchorMax != s_topLeft)
            rt.AnchorMin = rt.AnchorMax = s_topLeft;
        rt.Pivot = s_topLeft;
        rt.Pos = new Vector2(MathF.Round(x), -MathF.Round(y));
        rt.Size = new Vector2(MathF.Round(w), MathF.Round(h));
        if (rt.Entity.Get<MobilRefTaban>() is { } first)
            (first.konum, first.boyut) = (rt.Pos, rt.Size);
    }

    // In English: "user interface text".
    internal static string Q7LangUi(string en, string tr) => Q7Lang.L(en, tr);
}
