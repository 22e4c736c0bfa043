/*
 * Adds a public number to the window, 0 until set.
 */
namespace Velquor.Core;

public sealed partial class CUIUpgradeSelect : CQ7UIBase
{
    public int m_iNpcID;
}
