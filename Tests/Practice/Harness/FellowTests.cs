/*
 * Plays the test's client and a Fellow with statics of his own in one process, sends a message
 * from one to the other, and compares the player and the set of windows that each side finds in
 * its statics.
 */
namespace Velquor.Tests.Practice;

public sealed class FellowTests
{
    [Fact]
    public void Two_whole_clients_play_in_one_process_each_with_a_state_of_his_own()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        // Disposing the first Fellow gives his statics back, so the second round runs on used
        // ones.
        foreach (var greeting in (string[])["Good morning", "And again"])
        {
            using var borg = new Fellow(client, static () => ClientSetup.Phone);
            borg.Does(static his => his.EnterWorld("Borg", "borg"));
            client.Say("@Borg " + greeting);
            borg.Until(his => his.ChatLines.Contains("Tilda : " + greeting));
            // His UiSet is another type than the test's, so it crosses as a number.
            Assert.Equal(("Tilda", "Borg", UiSet.PC, (int)UiSet.Mobil), (CGameBase.s_pPlayer!.IDString(), borg.Sees(static _ => CGameBase.s_pPlayer!.IDString()),
                UiSets.Current, borg.Sees(static _ => (int)UiSets.Current)));
            client.Picture("fellow/tilda");
            borg.Does(static his => his.Picture("fellow/borg"));
        }
    }
}
