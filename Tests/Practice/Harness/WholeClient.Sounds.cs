namespace Velquor.Tests.Practice;

// What the player hears. It needs no sound device.
internal sealed partial class WholeClient
{
    /// <summary>Listens until the post is disposed, and keeps what is heard as artifacts/pictures/NAME.png, .wav and .txt.</summary>
    public ListeningPost Listen(string name) => new(this, name);
}
