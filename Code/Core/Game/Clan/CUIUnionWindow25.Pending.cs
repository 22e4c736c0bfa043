/*
 * Declares a notice text and three methods whose empty bodies leave calls without effect.
 */
namespace Velquor.Core;

public sealed partial class CUIUnionWindow25 : CQ7UIBase
{
    public string m_szNotice25 = "";

    public void Open25(int x, int y)
    {
    }

    public void Recv25(Packet pkt)
    {
    }

    public void Show25()
    {
    }
}
