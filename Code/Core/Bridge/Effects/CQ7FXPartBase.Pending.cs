/*
 * Holds a part's age, textures and blend values; the texture array and its entries may be null.
 */
namespace Velquor.Core;

public partial class CQ7FXPartBase : CQ7BaseFileAccess
{
    public float m_fCurrLife;
    public int m_iNumTex;
    public CQ7Texture?[]? m_ppRefTex;
    public uint m_dwRenderFlag, m_dwSrcBlend, m_dwDestBlend;
}
