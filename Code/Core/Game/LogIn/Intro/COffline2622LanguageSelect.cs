using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Asks for the language, when the client starts for the first time.</summary>
public sealed class COffline2622LanguageSelect : COffline2622Window
{
    private const string Layout = @"ui\co_languageselect.uif";
    private const string Section = "Velquor", ChosenKey = "LanguageChosen";

    // An impatient hand strikes Return once more than the pictures before need, and has read nothing here yet.
    private const float SecondsForPictures = 1.5f;

    private int m_iLang;

    // When Return begins to count
    private float _isReadAt;

    /// <summary>Whether the player has confirmed a language.</summary>
    public bool Done { get; private set; }

    /// <summary>Opens the window; null without its layout.</summary>
    public static COffline2622LanguageSelect? Make()
    {
        var window = new COffline2622LanguageSelect();
        if (!window.Create(Layout, 0))
            return null;
        if (COfflineUI.Mobil25)
            window.FitForFingers();
        window.m_iLang = Q7Lang.Current;
        window.Refresh();
        window._isReadAt = TimeGet() + SecondsForPictures;
        window.Open();
        return window;
    }

    /// <summary>Whether a language was chosen, now or in an earlier run.</summary>
    public static bool Chosen() => CIni.Read(CUIOption.IniFile).GetString(Section, ChosenKey, "") == "1";

    /// <summary>Shows which language is marked.</summary>
    public void Refresh()
    {
        Mark("btn_eng", m_iLang == 0);
        Mark("btn_tur", m_iLang == 1);
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id.ToLowerInvariant())
        {
            case "btn_eng":
                m_iLang = 0;
                break;
            case "btn_tur":
                m_iLang = 1;
                break;
            case "btn_ok":
                Confirm();
                return true;
            default:
                return false;
        }
        Refresh();
        _isReadAt = 0;
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key == DInput.DIK_RETURN && TimeGet() >= _isReadAt)
            Confirm();
        return true;
    }

    private void Confirm()
    {
        if (!COption25.Write(CUIOption.IniFile, (Section, "Language", Q7Lang.LanguageCodes[m_iLang]), (Section, ChosenKey, "1")))
            Log.warn("The language could not be kept in {}", CUIOption.IniFile);
        if (m_iLang != Q7Lang.Current)
            Q7Lang.SetLanguage(m_iLang);
        Done = true;
        Close();
    }

    private void FitForFingers()
    {
        const float largest = 2.3f, largerButtons = 1.6f;
        COfflineUI.FitForFingers(this, largest);
        foreach (var id in (ReadOnlySpan<string>)["btn_eng", "btn_tur"])
        {
            var button = Find(id);
            COfflineUI.MobilBuyutMerkez25(button, largerButtons);
            COfflineUI.MobilDokunma25(button, 400, 64, 1);
        }
    }

    private void Mark(string id, bool marked) => Find<CQ7UIButton>(id)?.SetState(marked ? UI_STATE_BUTTON_DOWN_2CHECKDOWN : UI_STATE_BUTTON_NORMAL);
}
