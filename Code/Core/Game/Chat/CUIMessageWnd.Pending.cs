/*
 * Remembers just the text of the latest AddMsg in LastLine; colors are ignored, and AddMsg25
 * leaves LastLine alone.
 */
namespace Velquor.Core;

public sealed partial class CUIMessageWnd : CQ7UIBase
{
    public string LastLine { get; private set; } = "";

    public void AddMsg(string text, uint color) => LastLine = text;

    public void UstSatirBosalt80()
    {
    }

    public const byte CAT_STATE25 = 1;

    public void AddMsg25(string text, uint color, byte category)
    {
    }
}
