/*
 * Opens the short and the longer menu on Bob, in the PC and the phone layout, before and after he
 * becomes a friend and a party member. At first both menus must offer friendship and an
 * invitation, and afterwards neither. Offered does the looking: it opens one menu, reads its two
 * buttons and hides it again.
 */
namespace Velquor.Tests.Practice;

public sealed class PlayerMenuTests
{
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_friend_in_the_party_is_made_no_friend_and_invited_nowhere(UiSet set)
    {
        using var talk = new Talk(ClientSetup.On(set));
        var (client, main) = (talk.Client, talk.Main);
        var bob = talk.See(talk.Bob);
        var (short25, longer) = (main.m_pUIMiniMenu25!, COffline2622MiniMenu.Instance!);
        var isPhone = set == UiSet.Mobil;
        (CQ7UIBase Menu, string Friend, string Party)[] menus =
        [
            (short25, "btn_default02", isPhone ? "btn_parti" : "btn_default03"),
            (longer, isPhone ? "btn_default01" : "btn_default02", isPhone ? "btn_parti" : "btn_dynamic00"),
        ];
        Assert.Equal<(bool, bool)>([(true, true), (true, true)], Array.ConvertAll(menus, Offered));

        main.m_pUIVar.m_pPageFriends.MsgSend_Add25(Talk.OtherName);
        client.Until(() => main.m_pUIVar.m_pPageFriends.m_MapFriends.ContainsKey(Talk.OtherName));
        // Joined on the server without an invitation; the client has to learn of it before the
        // menus are opened again.
        Assert.True(client.Server.World.Parties.TryJoin(talk.Bob, talk.Own));
        talk.UntilParty(Talk.OtherName, "Tilda");
        Assert.Equal<(bool, bool)>([(false, false), (false, false)], Array.ConvertAll(menus, Offered));

        (bool Friend, bool Party) Offered((CQ7UIBase Menu, string Friend, string Party) menu)
        {
            if (menu.Menu == short25)
                short25.OpenFor(bob, 400, 300);
            else
                COffline2622MiniMenu.OpenFor(bob, new _POINT(400, 300));
            client.Wait(0.5f);
            client.Picture($"friends/menu-{set}-{menu.Menu.GetType().Name}-{main.m_pUIPartyOrForce.MemberCount()}");
            var offered = (IsOffered(menu.Friend), IsOffered(menu.Party));
            menu.Menu.SetVisible(false);
            return offered;

            // A control that is missing, hidden or no button counts as not offered. A button
            // without any text passes the last test, since All is true for nothing.
            bool IsOffered(string id) => menu.Menu.Control(id) is CQ7UIButton { m_bVisible: true } button && button.m_eState != Q7UIDef.UI_STATE_BUTTON_DISABLE
                && button.m_Children.OfType<CQ7UIString>().All(static text => text.m_szString != "Block"); // what stands there in the place of the invitation
        }
    }
}
