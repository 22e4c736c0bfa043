namespace Velquor.Tests.Practice;

/// <summary>The lands of wars and dungeons, seen from where each nation starts and from what each is there for.</summary>
public sealed class BattlefieldPictureTests
{
    [Theory]
    [InlineData("mirvane", 12, new float[] { 22, 72, 90, 106, 72, 270, 64, 60, 0, 64, 46, 0 })]
    [InlineData("border_heath", 16, new float[] { 22, 64, 90, 106, 64, 270, 64, 54, 0, 64, 20, 0 })]
    [InlineData("sabrunt", 12, new float[] { 50, 28, 20, 78, 28, 340, 63, 52, 0, 64, 82, 0 })]
    [InlineData("stone_pit", 12, new float[] { 55, 34, 20, 73, 34, 340, 64, 64, 0, 64, 80, 0 })]
    [InlineData("torvek", 14, new float[] { 61, 53, 10, 67, 53, 350, 64, 64, 0, 64, 70, 180 })]
    public void A_battlefield(string name, float hour, float[] views)
    {
        using var zone = new ShownZone(name, draws: true);
        zone.SetHour(hour);
        foreach (var (index, view) in views.Chunk(3).Index())
        {
            zone.Follow(view[0], view[1], view[2], 14);
            zone.Picture($"{name}-{index}");
        }
    }
}
