namespace Velquor.Tests.Practice;

/// <summary>The lands of wars and dungeons, seen from where each nation starts and from what each is there for.</summary>
public sealed class BattlefieldPictureTests
{
    [Theory]
    [InlineData("mirvane", 12, new float[] { 42, 27, 0, 86, 27, 0, 58, 67, 10, 70, 80, 200 })]
    [InlineData("border_heath", 16, new float[] { 37, 31, 0, 91, 31, 0, 64, 64, 0, 64, 84, 180 })]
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
