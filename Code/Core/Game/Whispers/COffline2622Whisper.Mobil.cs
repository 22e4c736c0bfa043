using System.Globalization;

namespace Velquor.Core;

// The layout for small screens: a list of the latest partners, and buttons of its own.
public sealed partial class COffline2622Whisper
{
    private const int MOBIL_SATIR25 = 3;
    private const string MobilRow = "satir_", MobilRowAction = "pmsel:";

    /// <summary>The listed partners (ortak).</summary>
    public readonly List<string> m_MobilOrtak25 = [];

    /// <summary>Closes the windows that show; false when there was none (açık kapat: close the open ones).</summary>
    public static bool MobilAcikKapat25()
    {
        var shown = s_Windows.FindAll(window => window.m_bVisible);
        shown.ForEach(window => window.Close());
        return shown.Count > 0;
    }

    /// <summary>Whispers to the player chosen elsewhere; else closes the windows, or opens the one with the last partner.</summary>
    public static void ToggleLast()
    {
        if (CUIMobilIlan25.PmHedefAl() is { Length: > 0 } chosen)
            OpenFor(chosen);
        else if (!MobilAcikKapat25())
            OpenFor(CPmGecmis25.SonOrtak());
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Otherwise(ToggleLast, "pm");

    /// <summary>Fills the list of partners, when the layout has one.</summary>
    public void MobilListe25()
    {
        if (Find(MobilRow + 0) == null)
            return;
        m_MobilOrtak25.Clear();
        m_MobilOrtak25.AddRange(CPmGecmis25.Ortaklar().Take(MOBIL_SATIR25).Select(InGame));
        if (m_MobilOrtak25.Count == 0 && m_szPartner.Length > 0)
            m_MobilOrtak25.Add(m_szPartner);
        for (var i = 0; i < MOBIL_SATIR25; i++)
        {
            Show(MobilRow + i, i < m_MobilOrtak25.Count);
            if (i >= m_MobilOrtak25.Count)
                continue;
            Text($"txt_ad_{i}", m_MobilOrtak25[i]);
            Text($"txt_seviye_{i}", LevelOf(m_MobilOrtak25[i]));
        }
    }

    public override bool MobilButton25(string? id, string? act)
    {
        switch (id)
        {
            case "btn_gonder": // send
                Send();
                break;
            case "btn_sohbet_sil" when m_szPartner.Length == 0:
                break;
            case "btn_sohbet_sil": // delete the conversation
                AskToErase(Q7Lang.Fill(Q7Lang.L("Delete the conversation with {0}?", "{0} ile olan sohbet silinsin mi?"), m_szPartner), () => Erase([m_szPartner], [this]));
                break;
            case "btn_tumunu_sil": // delete all
                AskToErase(Q7Lang.L("Delete your conversations with everybody?", "Herkesle olan sohbetlerin silinsin mi?"), () => Erase(CPmGecmis25.Ortaklar(), s_Windows));
                break;
            case "btn_pm_acik": // whispers on
                ToggleWhispers();
                break;
            default:
                return SelectRow(NumberAfter(id, MobilRow) ?? NumberAfter(act, MobilRowAction));
        }
        return true;
    }

    private static string LevelOf(string name) =>
        CGameBase.s_pOPMgr?.m_UPCs.Values.FirstOrDefault(other => Q7Lang.SameText(other.IDString(), name))?.m_InfoBase.iLevel is >= 1 and var level
            ? FormattableString.Invariant($"{level}")
            : "";

    private static int? NumberAfter(string? text, string prefix) =>
        text?.StartsWith(prefix, StringComparison.Ordinal) == true && int.TryParse(text[prefix.Length..], CultureInfo.InvariantCulture, out var number)
            ? number
            : null;

    private static void ToggleWhispers()
    {
        COption25.Keep("UserOption/Whisper", COption25.RejectWhisper25() ? 0 : 1);
        SystemMsg(COption25.RejectWhisper25() ? Q7Lang.L("Whispers are off.", "PM alımı kapalı.") : Q7Lang.L("Whispers are on.", "PM alımı açık."));
    }

    // The buttons lie beside those that close and choose, and what is gone cannot be had again.
    private static void AskToErase(string question, Action erase) => COffline2622Prompt.Choose(Q7Lang.L("Whispers", "Fısıltılar"), question, erase, null);

    private void Erase(List<string> partners, List<COffline2622Whisper> windows)
    {
        partners.ForEach(CPmGecmis25.Sil);
        foreach (var window in windows)
        {
            window.m_Lines.Clear();
            window.ShowLines();
        }
        MobilListe25();
    }

    // On the desktop the button has a sign, and its hint tells both.
    private void NameBlocking()
    {
        if (COfflineUI.Mobil25 && m_bVisible)
            PlayerMenuParts.NameBlocking(this, m_szPartner, "btn_block");
    }

    private bool SelectRow(int? row)
    {
        if (m_MobilOrtak25.ElementAtOrDefault(row ?? -1) is { } partner && !Q7Lang.SameText(partner, m_szPartner))
            OpenFor(partner);
        return row != null;
    }
}
