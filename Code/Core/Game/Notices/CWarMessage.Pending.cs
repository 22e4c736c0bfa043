/*
 * Gives the war message methods empty bodies, so calling them changes nothing.
 */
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

    public void SetMessage(string text, int flag, uint color)
    {
    }
}
