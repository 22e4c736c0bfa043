/*
 * Adds one public number to the character that the server moves; it is 0 until set.
 */
namespace Velquor.Core;

public partial class CPlayerNPC : CPlayerBase
{
    public int m_iNpcProto25;
}
