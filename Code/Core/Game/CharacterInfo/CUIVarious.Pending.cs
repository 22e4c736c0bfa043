/*
 * Answers false for every sender, so ReceiveMessage goes on to handle the click.
 */
namespace Velquor.Core;

public sealed partial class CUIVarious
{
    public bool MobilSekme25(CQ7UIBase pSender) => false;
}
