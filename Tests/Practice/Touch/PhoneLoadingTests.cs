/*
 * Checks the loading screen on phone clients of given screen sizes. One test measures the backdrop
 * against the screen's edges on a wide and a narrower screen; the other puts the thumb down
 * between the end of loading and the entry into the world.
 */
using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

public sealed class PhoneLoadingTests
{
    [Theory]
    [InlineData(2800, 1080)]
    [InlineData(1024, 768)]
    public void A_dark_copy_of_the_loading_picture_fills_the_screen_around_it(int width, int height)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Size = (width, height) }).Start();
        client.ChooseCharacter();
        client.Step(4);
        client.Picture($"touch/loading-{width}");
        var corners = new Vector3[4];
        World.First<MobilYuklemeZemin>()!.Entity.Child("mobil_yukleme_zemin")!.Rect!.Corners(corners);
        // Corner 0 is the low one and corner 2 the opposite one; each may miss its screen edge by
        // one pixel at most, and may lie beyond it.
        Assert.InRange(corners[0].X, float.MinValue, 1);
        Assert.InRange(corners[0].Y, float.MinValue, 1);
        Assert.InRange(corners[2].X, width - 1, float.MaxValue);
        Assert.InRange(corners[2].Y, height - 1, float.MaxValue);
    }

    [Fact]
    public void A_thumb_that_comes_down_as_the_loading_screen_goes_has_the_character_walk()
    {
        using var client = new WholeClient(ClientSetup.Phone with { Size = (1024, 768) }).Start();
        client.EnterWorld();
        client.LiftThumb();
        // The character is sent to the zone and place where it already is, which brings up the
        // loading screen without moving it.
        client.Server.World.Travel.Send(client.OnServer, client.OnServer.Zone, client.OnServer.Place, entersAnew: true);
        client.Until(IsLoading);
        // Steering starts as soon as loading is over and play takes touches, before UntilInWorld.
        // The thumb was lifted earlier, so this is a new touch.
        client.Until(() => !IsLoading() && TouchInput.InGameplay);
        client.Steer(0, 1);
        client.UntilInWorld();
        client.Until(() => CGameBase.s_pPlayer!.IsMovingNow());

        static bool IsLoading() => UiHost.Instance!.NativeSet!.Find("re_loadingscreen2022") is { IsOpen: true };
    }
}
