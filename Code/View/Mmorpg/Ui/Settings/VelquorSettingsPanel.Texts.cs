namespace Velquor.View;

// Texts in the player's language, also of the pages.
public sealed partial class VelquorSettingsPanel
{
    private static readonly List<Loc> s_Loc = [];

    /// <summary>The one of two texts that is in the player's language.</summary>
    public static string T(string en, string tr) => Q7Lang.FromGame(Q7Lang.L(en, tr));

    /// <summary>Has a label always show the one of two texts that is in the player's language.</summary>
    public static void Localize(GuiLabel? text, string en, string tr)
    {
        if (!text)
            return;
        s_Loc.Add(new Loc(text, en, tr));
        text.Text = T(en, tr);
    }

    /// <summary>Has everything show its present text and value.</summary>
    public void ApplyTexts()
    {
        s_Loc.RemoveAll(static loc => !loc.Text);
        foreach (var loc in s_Loc)
            loc.Text.Text = T(loc.En, loc.Tr);
        _binder.ShowValues();
        _keys?.Refresh();
    }

    private void OnLanguage(int from, int to) => ApplyTexts();

    private readonly record struct Loc(GuiLabel Text, string En, string Tr);
}
