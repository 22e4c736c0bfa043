/*
 * Keeps notice lines and a closed flag; removing or generating text leaves both untouched.
 */
namespace Velquor.Core;

public sealed partial class CUINotice : CQ7UIBase
{
    public bool m_bKapatildi81;

    public readonly List<string> m_Texts = [];

    public static string TitleLine(string title) => title;

    public void RemoveNotice()
    {
    }

    public void GenerateText()
    {
    }
}
