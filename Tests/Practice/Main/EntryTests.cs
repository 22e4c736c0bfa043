namespace Velquor.Tests.Practice;

public sealed class EntryTests
{
    [Fact]
    public void The_chosen_character_stands_in_the_village()
    {
        using var client = new WholeClient(new ClientSetup { Size = (1280, 720) }).Start();
        client.EnterWorld();
        client.Wait(2);
        client.Picture("entry/village");
    }
}
