/*
 * Accepts requests to open the mailbox or a letter form, with empty bodies.
 */
namespace Velquor.Core;

public sealed partial class CUIMailBox25 : CQ7UIBase
{
    public void OpenWrite25(string? to, string? subject)
    {
    }

    public void Open25(bool history)
    {
    }
}
