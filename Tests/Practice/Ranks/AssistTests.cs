/*
 * Stages fights between three players on the practice server and checks when the local player is
 * credited with an assist. Blows and heals go straight to the world's Fights, after which the
 * client runs until its assist window has followed.
 */
namespace Velquor.Tests.Practice;

public sealed class AssistTests
{
    [Fact]
    public void Who_helps_to_kill_a_player_hears_of_it_until_he_dies_himself()
    {
        using var talk = new Talk();
        using var third = talk.Third("Joris");
        var (fights, bob, joris) = (talk.Client.Server.World.Fights, talk.Bob, talk.VisitorNamed("Joris"));
        // Half the health plus one leaves Bob alive, so the next blow, from Joris, is the kill and
        // this one only help.
        fights.Damage(talk.Own, bob, bob.Health / 2 + 1);
        fights.Damage(joris, bob, bob.Health);
        talk.Client.Until(() => COffline2622AssistCount.s_pInstance is { m_bVisible: true });
        var assists = COffline2622AssistCount.s_pInstance!;
        Assert.True(assists.Control("img_grage_3").m_bVisible && assists.Control("base_num_010").Control("img_1").m_bVisible);
        talk.Client.Picture("ranks/assist");
        Assert.Null(COffline2622KillCount.s_pInstance);

        // A healer helps whom he heals; a wound of long ago is no help.
        talk.Client.Server.World.Vitals.Revive(bob, bob.Place);
        fights.Damage(bob, joris, 20);
        fights.Heal(joris, 20, talk.Own);
        fights.Damage(joris, bob, bob.Health);
        talk.Client.Until(() => assists.Control("base_num_010").Control("img_2").m_bVisible);
        talk.Client.Server.World.Vitals.Revive(bob, bob.Place);
        fights.Damage(talk.Own, bob, 1);
        // This wait must outlast the window's showing and the time for which a wound counts.
        talk.Client.Wait(16);
        Assert.False(assists.m_bVisible);
        fights.Damage(joris, bob, bob.Health);
        talk.Client.Wait(1);
        Assert.False(assists.m_bVisible);
        fights.Damage(joris, talk.Own, talk.Own.Health);
        talk.UntilTold("Assist count has been reset.");
    }
}
