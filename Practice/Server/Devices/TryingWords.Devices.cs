namespace Velquor.Practice.Server;

// What other realms do on their web site.
internal sealed partial class TryingWords
{
    private bool ForgetDevice(Visitor visitor, int[] numbers) => numbers is [var place] && _world.Devices.Forget(visitor, place);
}
