/*
 * Set takes a control and a text and does nothing.
 */
namespace Velquor.Core;

public static partial class BuyStore25
{
    public static void Set(CQ7UIBase? control, string text)
    {
    }
}
