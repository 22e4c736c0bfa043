/*
 * Switches the language while windows are open and checks that their texts follow. Three windows
 * go from English to Turkish and back, with Texts recording wording, size and fitting result for
 * the comparison. A second test looks up one menu entry in both languages without opening a
 * window.
 */
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

public sealed class PhoneLanguageTests
{
    [Fact]
    public void Open_windows_follow_the_language_and_back_and_stay_readable()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.Until(() => UiHost.Instance!.NativeSet!.IsOpen(MobilRefHud.HudId)); // it loads beside the first screen, and would come after the first window
        foreach (var (name, english, turkish) in ((string, string, string)[])[
            ("re_friends-Friends", "Whisper", "Fısılda"), ("re_buystorefind-Search", "Quantity", "Adet"), ("re_exitmenu-Plain", "Leave the game", "Oyundan çık")])
        {
            // Closing what the round before left open makes the last entry of OpenWindows the
            // window that is opened next.
            Gallery.Clear(client);
            Exhibit.All().Single(exhibit => exhibit.Name == name).Open(client);
            client.Wait(0.5f);
            var window = UiHost.Instance!.NativeSet!.OpenWindows[^1];
            var before = Texts(window);
            Assert.Contains(before, text => text.StartsWith(english, StringComparison.Ordinal));

            Gallery.Speak(client, "TR");
            client.Wait(0.5f);
            client.Picture($"touch/{name}-switched");
            Assert.Contains(Texts(window), text => text.StartsWith(turkish, StringComparison.Ordinal));
            Assert.Empty(TouchFaults.Of(window));

            Gallery.Speak(client, "EN");
            client.Wait(0.5f);
            // Size and fitting are part of the lines, so a text that was shrunk for Turkish must
            // also grow back.
            Assert.Equal(before, Texts(window));
        }
    }

    [Fact]
    public void Offers_that_no_table_has_follow_the_language()
    {
        using var client = new WholeClient(new ClientSetup { Set = UiSet.Mobil, Touch = true }).Start();
        // Turkish comes first, so the second round also shows that the entry turns back to
        // English.
        foreach (var (language, offer) in ((string, string)[])[("TR", "Hızlı yükseltme"), ("EN", "Fast upgrade")])
        {
            Gallery.Speak(client, language);
            Assert.Equal(offer, Q7Lang.Plain(CGameBase.s_pTbl_QuestMenu.Find(99103)?.szMenu));
        }
    }

    // With what became of them.
    private static List<string> Texts(UiWindow window)
    {
        List<GuiText> texts = [];
        window.Entity.All(texts);
        // One decimal hides tiny differences in size: 17.96 and 18.04 both give 18.0.
        return [.. texts.Select(text => $"{text.Text} {text.Size:0.0} {MobilYaziSigdir.Karar(text)}")];
    }
}
