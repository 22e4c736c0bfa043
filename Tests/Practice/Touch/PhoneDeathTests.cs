/*
 * Kills a priest and brings him back through the resurrection window, by scroll where he fell or
 * without one in town. Damage is dealt on the server, and the tests wait until the client shows
 * the window before they tap a choice. The second test lets the priest die in the middle of
 * raising a friend, where the broken spell must not take the choice from him.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>Both ways back from the dead, each with one tap.</summary>
public sealed class PhoneDeathTests
{
    private const uint Scroll = 389205000;

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_tap_raises_on_the_spot_or_in_town(string language)
    {
        using var field = new Field(Priest, ClientSetup.Phone with { Language = language });
        var (client, hero, window) = (field.Client, field.Hero, field.Main.m_pOffline2622Resurrection!);
        field.World.Bags.Give(hero, Scroll, 1);
        // The client has to know of the scroll before the death, since the window's choices depend
        // on it.
        client.Until(() => field.CountOf(Scroll).Shown == 1);
        var (place, foe) = (hero.Place, field.Spawn(Boar, 30));

        Die($"touch/death-{language}/scroll");
        // With the scroll the window is 662 high, without it 576: the second choice takes up 86.
        Assert.Equal(662, Height());
        client.Tap(client.Shown("group_1").Child("btn")!);
        client.Until(() => Me.IsAlive());
        // He rises on the same spot, and the one scroll is used up.
        Assert.Equal((place, 0), (hero.Place, Bags.CountOf(hero.Character, Scroll)));

        Die($"touch/death-{language}/town");
        Assert.Equal(576, Height());
        client.Tap(client.Shown("group_0").Child("btn")!);
        client.Until(() => Me.IsAlive());
        Assert.Equal(field.Zone.Plan.HomeOf(hero.Nation), hero.Place);

        void Die(string picture)
        {
            // Damage equal to his whole health kills at one blow.
            field.World.Fights.Damage(foe, hero, hero.Health);
            client.Until(() => window.m_bVisible);
            client.Wait(0.6f);
            client.Picture(picture);
            Assert.Empty(TouchFaults.Of(Shown()));
            client.Strike(Key.Escape);
            client.Wait(0.2f);
            Assert.True(window.m_bVisible); // without the choice he would stay dead
            // The sit button stays within reach of the finger but must have no effect on the dead.
            client.Tap("btn_otur");
            Assert.False(Me.m_bSitDown);
        }

        static UiWindow Shown() => UiHost.Instance!.NativeSet!.OpenWindows.Single(static window => window.Id.Value == "re_resurrection");

        static float Height() => Shown().Rect.Rect.Height;
    }

    [Fact]
    public void Whoever_falls_while_raising_a_friend_still_chooses_the_way_back()
    {
        const uint getUp = 204006, stone = 379006000;
        using var field = new Field(Priest, ClientSetup.Phone, (20, stone, 2));
        using var player = new Player(field.Client.Server);
        var (client, hero, window) = (field.Client, field.Hero, field.Main.m_pOffline2622Resurrection!);
        var (friend, boar) = (field.Join(player, Warrior), field.Spawn(Boar, 30));
        field.World.Fights.Damage(boar, friend, friend.Health);
        client.Until(() => CGameBase.CharacterGetByID(friend.Id, false)!.IsDead());
        client.Wait(2);
        Assert.True(field.Use(getUp, friend));
        client.Wait(0.5f);
        // The spell is still being cast, so the blow below falls in the middle of it.
        Assert.Equal(getUp, Me.m_dwMagicID);

        var place = hero.Place;
        field.World.Fights.Damage(boar, hero, hero.Health);
        // The failed spell is reported before the checks, which therefore see the state after it.
        client.Until(() => field.Heard.Exists(static message => message is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_FAIL, ..]));
        client.Wait(1);
        Assert.Equal((false, true, place), (hero.IsAlive, window.m_bVisible, hero.Place));
        client.Tap(client.Shown("group_0").Child("btn")!);
        client.Until(() => Me.IsAlive());
    }
}
