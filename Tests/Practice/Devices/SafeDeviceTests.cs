/*
 * Names a device in the client's panel, tries to log in to the same account from other
 * connections, and then forgets the device through the chat. The client takes its device id from
 * an environment variable, which is therefore set before it starts and put back at the end. The
 * second test changes the server's state by hand and sends bare requests to bring out each
 * refusal.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class SafeDeviceTests
{
    private const string DeviceVariable = "VELQUOR_DEVICE_ID", Named = "Mutfaktaki tablet";

    private static CUISafeDevice25 Panel => CUISafeDevice25.Get()!;

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_named_device_keeps_others_out_until_it_is_forgotten(UiSet set)
    {
        // The variable belongs to the whole process, so its old value is kept for the finally
        // block, which restores it even when the test fails.
        var before = Environment.GetEnvironmentVariable(DeviceVariable);
        try
        {
            Environment.SetEnvironmentVariable(DeviceVariable, "first-device");
            using var client = new WholeClient(ClientSetup.On(set) with { IsLively = true }).Start();
            client.EnterWorld();
            client.Say("/safe");
            Until("Protection: OFF.", "not in the list.  (0 / 5 devices)");
            client.Wait(1); // the game has the window at once, the engine, which takes the click, some frames later
            client.Click(Panel.Control("btn_ac"));
            client.Step(2);
            client.Click("Edit_Common");
            // Empties the box of whatever name it offers, so that only the typed one is saved.
            client.Strike([.. Enumerable.Repeat(Key.Backspace, 40)]);
            client.Type(Named);
            client.Click("Btn_Ok");
            Until("Protection: ON.", "trusted.  (1 / 5 devices)");
            // Rows without a name are passed over, and Single fails if more than one device is
            // listed.
            var row = Panel.Control("lst_cihaz").m_Children.Single(row => row.m_bVisible && COfflineUI.Find(row, "txt_ad") != null);
            Assert.Equal(Named, Q7Lang.Plain(row.TextOf("txt_ad")));
            // Only the first eight characters are compared, since the rest may differ by the time
            // that has passed.
            Assert.Equal(CMobil25.Tarih((uint)client.Server.World.Date.ToUnixTimeSeconds())[..8], row.TextOf("txt_eklenme")[..8]);
            Assert.False(Panel.Control("btn_ac").m_bVisible || Panel.Control("btn_ekle").m_bVisible);
            client.Wait(0.5f);
            client.Picture($"devices/named-{set}");
            Panel.Close();

            // Who knows the password does not come in, neither by the front door nor by the back.
            Assert.Equal(Packets.AUTH_DEVICE_UNTRUSTED, LogInFrom("another device"));
            // The trusted device gets past the check of devices and is stopped only because the
            // account is in the game already. After the forgetting, the other device must get this
            // same answer.
            Assert.Equal(Packets.AUTH_IN_GAME, LogInFrom("first-device"));

            client.ReenterWorld();
            client.Say("/cihaz");
            Until("Protection: ON.", "trusted.  (1 / 5 devices)");
            client.Until(() => client.ChatLines.Any(static line => line.Contains("say +forget 1 to remove", StringComparison.Ordinal)));

            client.Say("+forget 1");
            Until("Protection: OFF.", "not in the list.  (0 / 5 devices)");
            Assert.Equal(Packets.AUTH_IN_GAME, LogInFrom("another device"));
            client.Picture($"devices/forgotten-{set}");
            // Neither the name nor the id of the device may end up in the log.
            Assert.DoesNotContain(client.Logged, line => line.Contains(Named, StringComparison.Ordinal) || line.Contains("first-device", StringComparison.Ordinal));

            // The device id goes ahead of the login, which is judged by it. Each call has a
            // connection of its own, and the first two bytes of the answer are skipped to reach
            // the result.
            byte LogInFrom(string device)
            {
                using var other = new Player(client.Server).Connect(client.Server.Port);
                other.Send(PacketWriter.Of(0xF9).Text16(device));
                other.Send(PacketWriter.Of(Packets.LS_LOGIN_REQ).Text16(WholeClient.Account).Text16(ServerHost.Password));
                var answer = other.Next(Packets.LS_LOGIN_REQ);
                answer.read_ushort();
                return answer.read_byte();
            }

            // Waits until the panel's status has all the texts at once; the first also names the
            // wait.
            void Until(params string[] texts) =>
                client.Until(() => texts.All(text => Panel.TextOf("txt_durum").Contains(text, StringComparison.Ordinal)), texts[0]);
        }
        finally
        {
            Environment.SetEnvironmentVariable(DeviceVariable, before);
        }
    }

    [Fact]
    public void Refusals_are_told_in_both_languages()
    {
        using var play = new BagPlay();
        var client = play.Client;
        play.OnServer.Device = "";
        Ask(2, "PC");
        client.Answer("This client did not send a device id;");
        play.OnServer.Device = "one";
        Ask(3, "PC");
        client.Answer("Invalid request.");
        // Five devices fill the list, so the next request is refused for want of room, now in the
        // other language.
        for (var i = 0; i < 5; i++)
            play.OnServer.Account.Devices.Add(new TrustedDevice((uint)i, "old", $"{i}", default));
        Q7Lang.SetLanguage(1);
        Ask(2, "PC");
        client.Answer("Cihaz listesi dolu; sitede birini kaldır.");
        // No refusal may have switched the protection on along the way.
        Assert.False(play.OnServer.Account.OnlyTrustedDevices);

        static void Ask(byte operation, string name) => CMobil25.Send(CMobil25.SYS_CIHAZ, operation, new CMobil25.Body().Str(name, 40));
    }
}
