namespace Velquor.Core;

public sealed partial class CWarMessage : CGameBase
{
    public void InitFont()
    {
    }

    public void Tick()
    {
    }

    public void RenderMessage()
    {
    }
}
