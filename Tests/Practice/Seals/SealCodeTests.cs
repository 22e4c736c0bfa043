/*
 * Follows a seal code through its panel on both interface sets: set on the server, entered,
 * verified, replaced and guessed at too often. The tests read the labels of the panel and the
 * static VerifiedCode, which is null until the server has accepted a code. The long test is one
 * chain in which each stage builds on the code and language left by the one before, so its steps
 * cannot be reordered freely.
 */
namespace Velquor.Tests.Practice;

public sealed class SealCodeTests
{
    private const string First = "31415926", Second = "27182818";

    /// <summary>
    /// Looked up at each use, so that it also finds the panel that is opened after the client has
    /// restarted.
    /// </summary>
    private static CUISealCode25 Panel => CUISealCode25.Get()!;

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void The_text_names_the_button_that_stands_below_it(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        play.OpenPanel(set, "sealcode", "css");
        // The order matters: the panel offers to send a code first, and to enter one afterwards.
        foreach (var (shown, caption) in new[] { ("btn_kod_gonder", "\"Send code\""), ("btn_kodu_gir", "\"Enter code\"") })
        {
            play.Client.Until(() => Panel.Control(shown).m_bVisible);
            Assert.Contains(caption, Panel.TextOf("txt_bilgi"), StringComparison.Ordinal);
        }
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_code_is_set_asked_for_and_changed(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set) with { IsLively = true });
        var client = play.Client;
        client.Say($"+sealcode {First}");
        play.OpenPanel(set, "sealcode", "css");
        client.Until(() => Panel.TextOf("txt_kalan") == "Code expires in 30 min");
        client.Wait(0.5f);
        client.Picture($"seals/code-{set}");
        // Second is wrong as long as First is set. The Enter key is used once here, so that both
        // ways to hand in a code are covered.
        Enter(Second, isByKey: true);
        client.Answer("Wrong code.");
        Assert.Null(CUISealCode25.VerifiedCode);
        Enter(First);
        client.Until(() => Panel.TextOf("txt_kalan") == "Valid for 10 min");
        Assert.Equal(First, CUISealCode25.VerifiedCode);
        client.Wait(0.5f);
        client.Picture($"seals/code-verified-{set}");

        // Replaces First on the server, which makes the code that was right a moment ago the wrong
        // one.
        client.Say($"+sealcode {Second}");
        client.Wait(0.5f);
        Q7Lang.SetLanguage(1);
        Enter(First);
        client.Answer("Kod yanlış.");
        Enter(Second);
        client.Until(() => CUISealCode25.VerifiedCode == Second);
        client.Click(Panel.Control("btn_karakter"));
        client.Until(() => COffline2622CharSeal.Get()!.m_bVisible);
        Assert.Equal(set == UiSet.PC, CUISealCode25.Acik25); // phones have room for one of the two
        Panel.Gonder("00000000");
        Assert.Equal("", client.SentBy(() => Panel.Gonder("00000000"))); // or two of the tries would be gone
        // Sends 00000001 to 00000004. With 00000000 these are five different codes, as a repeated
        // one would not be sent.
        for (var i = 1; i < 5; i++)
            Panel.Gonder($"0000000{i}");
        client.Until(() => client.Message?.StartsWith("Çok yanlış deneme", StringComparison.Ordinal) == true);
        CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();

        // It holds for the next character, and for nobody else; and a game that is started anew doesn't know it.
        client.ReenterWorld();
        Assert.Equal(Second, CUISealCode25.VerifiedCode);
        CGameProcedure.s_szAccount = "another";
        Assert.Null(CUISealCode25.VerifiedCode);
        client.Restart();
        client.EnterWorld();
        play.OpenPanel(set, "sealcode", "css");
        client.Until(() => Panel.TextOf("txt_kalan").Length > 0);
        // The restarted client has verified nothing, but the server still has a code running, so
        // the panel asks for it instead of offering to send one.
        Assert.Contains("\"Enter code\"", Panel.TextOf("txt_bilgi"), StringComparison.Ordinal);
        Assert.DoesNotContain(client.Logged.Concat(client.InfoLines), line => line.Contains(First, StringComparison.Ordinal) || line.Contains(Second, StringComparison.Ordinal));

        // Twelve backspaces clear more than the eight digits an earlier try has left.
        void Enter(string code, bool isByKey = false)
        {
            client.Click(Panel.Control("edit_kod"));
            client.Strike([.. Enumerable.Repeat(Key.Backspace, 12)]);
            client.Type(code);
            if (isByKey)
                client.Strike(Key.Enter);
            else
                client.Click(Panel.Control("btn_kodu_gir"));
        }
    }
}
