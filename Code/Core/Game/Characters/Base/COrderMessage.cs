namespace Velquor.Core;

/// <summary>An order to a character; nothing is sent with it.</summary>
public class COrderMessage : IDisposable
{
    public virtual void Dispose() => GC.SuppressFinalize(this);
}
