/*
 * Sends a grown hero to the class master three times over: to take skill points back, to be reborn
 * and to be renamed. Ask starts a fresh talk and follows the choices down to a window, and Tap
 * then works that window; both settle the pupil and wait, so the checks can follow at once.
 * Results are read from the server's character and, for skills and name, from the client too.
 */
using static Velquor.Tests.Practice.Pupil;

namespace Velquor.Tests.Practice;

/// <summary>What the class master does for those who have grown up, asked for with a finger.</summary>
public sealed class PhoneClassMasterTests
{
    [Fact]
    public void Points_come_back_a_rebirth_is_placed_and_a_new_name_is_taken()
    {
        using var pupil = new Pupil(level: 80, promotions: 1, setup: ClientSetup.Phone);
        var (client, hero) = (pupil.Client, pupil.Hero);
        pupil.World.Bags.GiveMoney(hero, 1_000_000);
        Tree.PointPushUpButton(7);
        pupil.Settle();
        Assert.Equal(1, hero.Character.Skills[7]);

        Ask("I want my points back.");
        Tap("Btn_repoint1");
        client.Picture("touch/master/price");
        Tap("btn_ok");
        Assert.Equal((0, 0), (hero.Character.Skills[7], Tree.m_iSkillInfo[7]));
        // The price window is closed by hand before the next talk begins.
        Main.m_pUINpcChange.Close();

        // The paper is bought in a talk of its own, before the one that asks for the rebirth
        // itself.
        Ask("Tell me about rebirth.", "Sell me the paper (20,000 Crell).");
        Ask("Tell me about rebirth.", "I want to be reborn.");
        Tap("btn_str_right");
        Tap("btn_dex_right");
        client.Picture("touch/master/rebirth");
        Tap("btn_ok");
        // One tap each for strength and dexterity fills the first and third of five places.
        Assert.Equal([1, 0, 1, 0, 0], hero.Character.RebirthPoints);

        Ask("I want another name (1,000 Crell).");
        Tap("edit_id");
        client.Type("Mathilda");
        client.Picture("touch/master/name");
        Tap("btn_ok");
        client.Picture("touch/master/sure");
        Tap("btn_ok");
        client.Picture("touch/master/named");
        Tap("btn_ok");
        Assert.Equal(("Mathilda", "Mathilda", false), (hero.Character.Name, CGameBase.s_pPlayer!.IDString(), Main.m_pUINameDone!.m_bVisible));

        void Ask(params string[] choices)
        {
            client.TalkTo(NpcSteps.ClassMaster);
            foreach (var choice in choices)
                client.Pick(choice);
            pupil.Settle();
            client.Wait(0.5f);
        }

        void Tap(string button)
        {
            client.Tap(button);
            pupil.Settle();
            client.Wait(0.5f);
        }
    }
}
