/*
 * Open25 has an empty body, so calling it changes nothing.
 */
namespace Velquor.Core;

public sealed partial class CUIReport25 : CQ7UIBase
{
    public void Open25(string name)
    {
    }
}
