/*
 * Draws each listed land at a given hour from several places and saves the pictures for somebody
 * to look at; the test itself compares nothing.
 */
namespace Velquor.Tests.Practice;

/// <summary>The lands of wars and dungeons, seen from where each nation starts and from what each is there for.</summary>
public sealed class BattlefieldPictureTests
{
    [Theory]
    [InlineData("mirvane", 12, new float[] { 108, 96, 0, 148, 96, 0, 122, 131, 10, 134, 144, 200 })]
    [InlineData("border_heath", 16, new float[] { 101, 95, 0, 155, 95, 0, 128, 128, 0, 128, 148, 180 })]
    [InlineData("sabrunt", 12, new float[] { 120, 96, 20, 136, 96, 340, 127, 116, 0, 128, 146, 0 })]
    [InlineData("stone_pit", 12, new float[] { 119, 98, 20, 137, 98, 340, 128, 128, 0, 128, 144, 0 })]
    [InlineData("torvek", 14, new float[] { 61, 53, 10, 67, 53, 350, 64, 64, 0, 64, 70, 180 })]
    public void A_battlefield(string name, float hour, float[] views)
    {
        using var zone = new ShownZone(name, draws: true);
        zone.SetHour(hour);
        // Every three numbers make one view, and the 14 is the same for all. Twelve numbers thus
        // give four pictures, for mirvane from mirvane-0 to mirvane-3.
        foreach (var (index, view) in views.Chunk(3).Index())
        {
            zone.Follow(view[0], view[1], view[2], 14);
            zone.Picture($"{name}-{index}");
        }
    }
}
