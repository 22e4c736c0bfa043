/*
 * Plays sealing through the phone windows against a practice server, from the first tap to what
 * the server keeps. Each test builds its own BagPlay, gives out goods, opens a window, taps
 * controls by id and waits for a text or a state before it goes on. One test seals a character
 * with a code verified beforehand; the other two seal items at the phone panel. Checks look at
 * both ends: texts and controls on the client, flags, money and item counts on the server.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;
using static Velquor.Tests.Practice.SealSteps;

namespace Velquor.Tests.Practice;

/// <summary>Items and characters are sealed with a finger.</summary>
public sealed class PhoneSealTests
{
    [Fact]
    public void Whoever_has_changed_the_character_seals_with_the_code_that_was_verified_before()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        play.AddCharacter(1, "Osric");
        play.Give(Scroll);
        play.OpenPanel(UiSet.Mobil, "sealcode", "css");
        client.Wait(0.5f);
        client.Tap("edit_kod");
        client.Type(play.World.Realm.Info.SealCode);
        client.Tap("btn_kodu_gir");
        client.UntilTold("Seal code verified.");
        // The verified code has to outlive this: no code is typed from here on, and the sealing
        // below still succeeds.
        client.ReenterWorld();

        play.OpenPanel(UiSet.Mobil, "sealcode", "css");
        client.Wait(0.5f);
        client.Tap("btn_karakter");
        client.Wait(0.5f);
        client.ClickIn(SealWindow.m_pSealing, "btn_ok");
        client.Until(() => SealWindow.m_bListReady);
        // Buttons count from 1 and character slots from 0, so Osric in slot 1 stands on btn_2.
        client.ClickIn(SealWindow.m_pSelect, "btn_2");
        client.ClickIn(SealWindow.m_pSelect, "btn_ok");
        client.Wait(0.5f);
        client.Picture("seals/phone-verified");
        Assert.Equal("Your seal code is verified: \"OK\" is enough.", SealWindow.Str("txt_kod_etiket")!.m_szString);
        client.ClickIn(SealWindow.m_pInput, "btn_ok");
        client.UntilTold("Osric was sealed into a Cypher Ring.");
    }

    [Fact]
    public void The_next_item_may_be_chosen_before_the_last_one_is_sealed()
    {
        using var play = new BagPlay(ClientSetup.Phone);
        var client = play.Client;
        play.Give(Earring, ReedRing);
        // Enough for two seals at 1,000,000 each, so that money cannot be what stops the second.
        play.World.Bags.GiveMoney(play.OnServer, 2_000_000);
        play.Main.MobilPencere25("seal");
        client.Wait(0.5f);
        client.Tap("edt_sifre");
        client.Type(play.World.Realm.Info.SealCode);
        client.Tap("btn_tamam");
        client.Wait(0.5f);
        client.Tap($"canta_{play.PositionOf(Earring)}");
        // Holds back the answer to the first seal, so that the tap on ReedRing falls between
        // request and answer.
        client.IsServerSilent = true;
        Confirm();
        client.Tap($"canta_{play.PositionOf(ReedRing)}");
        client.IsServerSilent = false;
        client.UntilTold("The item is sealed.");
        client.Wait(0.5f);
        client.Picture("seals/phone-next-item");
        // ReedRing is not tapped again: the choice made during the silence must have survived the
        // answer for Earring.
        Confirm();
        client.Until(() => play.OnServer.Character.Items[play.SlotOf(ReedRing)].Flag == ItemFlag.Sealed);

        void Confirm()
        {
            client.Tap("btn_s2_onayla");
            client.Click("Btn_Yes");
        }
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_sealed_item_cannot_be_sold_until_its_seal_is_lifted(string language)
    {
        using var play = new BagPlay(ClientSetup.Phone with { Language = language });
        var client = play.Client;
        play.Give(Earring, Broth);
        // One coin short of the fee, which is 1,000,000.
        SetMoney(999_999);
        client.AskInnkeeper(Q7Lang.Ui("Seal / Cancel(anti-theft)"));
        client.Wait(0.5f);
        client.Picture($"seals/phone-key-{language}");
        EnterKey("1234567");
        Told("The item lock key has 8 digits.", "Eşya kilit şifresi 8 hanedir.");
        // Eight characters, but one is no digit. The key page must stay, which btn_tamam still
        // being there shows.
        EnterKey("1234567x");
        Assert.True(client.Shows("btn_tamam"));
        // Wrong, but of the right form, so the panel goes on to the items. That it is wrong comes
        // out when the server is asked to seal.
        EnterKey("11223344");
        client.Tap($"canta_{play.PositionOf(Broth)}");
        Told("This item cannot be sealed.", "Bu eşya mühürlenemez.");
        client.Tap($"canta_{play.PositionOf(Earring)}");
        // Confirm would not do here: the refusal comes without a Btn_Yes to click.
        client.Tap("btn_s2_onayla");
        Told("You cannot pay for the seal.", "Mühre paran yetmiyor.");

        // Exactly one fee. As 0 must be left after the seal, the try with the wrong code may not
        // cost anything.
        SetMoney(1_000_000);
        client.Wait(0.5f);
        client.Picture($"seals/phone-item-{language}");
        Confirm();
        Told("The code does not match. Try again.", "Kod uymuyor. Yeniden dene.");
        client.Tap("btn_close");
        play.Main.MobilPencere25("seal");
        client.Wait(0.5f);
        EnterKey(" " + play.World.Realm.Info.SealCode); // as it comes out of a letter
        client.Tap($"canta_{play.PositionOf(Earring)}");
        Confirm();
        Told("The item is sealed.", "Eşya mühürlendi.");
        play.Settle();
        client.Wait(0.5f);
        client.Picture($"seals/phone-sealed-{language}");
        Assert.Equal((ItemFlag.Sealed, 0u), (FlagOf(Earring), play.OnServer.Character.Money));
        client.Tap("btn_close");

        // The same steps sell the earring further down, once the seal is lifted; here it must stay
        // in the bag.
        Sell();
        Assert.Equal(1, play.CountOf(Earring));

        play.Main.MobilPencere25("seal");
        client.Wait(0.5f);
        client.Tap("btn_tamam");
        Told("The item lock key has 8 digits.", "Eşya kilit şifresi 8 hanedir."); // the panel has forgotten it
        EnterKey(play.World.Realm.Info.SealCode);
        client.DoubleClick(client.Find($"canta_{play.PositionOf(Earring)}")); // the second one does not put it back
        Confirm();
        Told("The seal of the item is lifted.", "Eşyanın mührü kaldırıldı.");
        play.Settle();
        client.Wait(0.5f); // the panel has another size now
        client.Tap("btn_close");
        Sell();
        Assert.Equal(0, play.CountOf(Earring));
        Assert.DoesNotContain(client.Logged.Concat(client.InfoLines), line => line.Contains(play.World.Realm.Info.SealCode, StringComparison.Ordinal));

        // The field may still hold an earlier key, so nine backspaces go first: enough for eight
        // digits and the blank that one key starts with.
        void EnterKey(string key)
        {
            client.Tap("edt_sifre");
            client.Strike([.. Enumerable.Repeat(Key.Backspace, 9)]);
            client.Type(key);
            client.Tap("btn_tamam");
            client.Wait(0.5f);
        }

        void Confirm()
        {
            client.Tap("btn_s2_onayla");
            client.Click("Btn_Yes");
        }

        // Serves the sealed and the unsealed earring alike. It therefore clicks Btn_Yes only if
        // the question shows, and leaves it to the caller to count what is left.
        void Sell()
        {
            var grocer = client.StandBefore(NpcSteps.Grocer);
            client.Wait(1); // the button over him comes when he is found
            client.Tap(client.TalkButton(grocer));
            client.Pick(Q7Lang.Ui("I would like to trade."));
            client.Wait(0.5f);
            client.Click(play.At(play.SlotOf(Earring))!.pUIIcon!);
            client.Wait(0.2f);
            client.Tap("btn_kusan");
            client.Step(2);
            if (client.Shows("Btn_Yes"))
                client.Click("Btn_Yes");
            client.Wait(1);
            client.Picture($"seals/phone-shop-{language}");
            client.Tap("btn_close");
            play.Settle();
        }

        ItemFlag FlagOf(uint item) => play.OnServer.Character.Items[play.SlotOf(item)].Flag;

        // Waits for a line that equals the text in the language of this run, once Q7Lang.Plain has
        // been applied to it; a part of a line is not enough. The text also goes to Until as its
        // second argument.
        void Told(string english, string turkish)
        {
            var line = language == "EN" ? english : turkish;
            client.Until(() => client.InfoLines.Concat(client.ChatLines).Any(told => Q7Lang.Plain(told) == line), line);
        }

        // GiveMoney gets the difference, for example 1 to go from 999,999 to 1,000,000. The
        // amounts are unsigned, so total must not be below what the character has.
        void SetMoney(uint total)
        {
            play.World.Bags.GiveMoney(play.OnServer, total - play.OnServer.Character.Money);
            play.Settle();
        }
    }
}
