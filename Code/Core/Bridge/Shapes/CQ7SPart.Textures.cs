using System.Runtime.InteropServices;

namespace Velquor.Core;

// The texture slots. Several are the frames of a flip-book.
public sealed partial class CQ7SPart
{
    /// <summary>While this is set, parts load a texture only when it is first asked for.</summary>
    public static bool s_bDeferTexLoad25;

    // How many textures were put off, and how many of them were needed after all
    public static long s_iTexDeferred25;
    public static long s_iTexDeferredLoaded25;

    public readonly List<CQ7Texture?> m_TexRefs = [];

    /// <summary>The names of the textures that were put off, by slot.</summary>
    public string?[]? m_szTexDeferred25;

    public float m_fTexFPS = UsualTexFPS;

    /// <summary>Its whole part is the slot to show.</summary>
    public float m_fTexIndex;

    public int TexCount() => m_TexRefs.Count;

    /// <summary>The texture of a slot, loaded now if it was put off; null outside the slots.</summary>
    public CQ7Texture? Tex(int index)
    {
        if ((uint)index >= m_TexRefs.Count)
            return null;
        if (m_TexRefs[index] != null || m_szTexDeferred25?[index] is not { } name)
            return m_TexRefs[index];
        s_iTexDeferredLoaded25++;
        return TexSet(index, name);
    }

    public CQ7Texture? TexSet(int index, string fileName)
    {
        if ((uint)index >= m_TexRefs.Count)
            return null;
        TexSet(index, s_MngTex.Get(fileName, true, s_Options?.iTexLOD_Shape ?? 0));
        return m_TexRefs[index];
    }

    /// <summary>Puts a texture into a slot, which takes over the caller's reference.</summary>
    public void TexSet(int index, CQ7Texture? texture)
    {
        if ((uint)index >= m_TexRefs.Count)
            return;
        s_MngTex.Delete(ref CollectionsMarshal.AsSpan(m_TexRefs)[index]);
        ForgetDeferred25(index);
        m_TexRefs[index] = texture;
    }

    /// <summary>Makes so many empty slots in place of those it has.</summary>
    public void TexAlloc(int count)
    {
        if (count < 1)
            return;
        ReturnTextures();
        CollectionsMarshal.SetCount(m_TexRefs, count);
    }

    /// <summary>Forgets the name that was put off for a slot, or with a negative index for all.</summary>
    public void ForgetDeferred25(int index)
    {
        if (index < 0)
            m_szTexDeferred25 = null;
        else if (index < m_szTexDeferred25?.Length)
            m_szTexDeferred25[index] = null;
    }

    private void LoadTextures(FileReader reader)
    {
        var count = reader.ReadCount(sizeof(int), "textures");
        reader.Read(out m_fTexFPS);
        ReturnTextures();
        TexAlloc(count);
        for (var i = 0; i < count; i++)
        {
            var name = reader.ReadName();
            if (s_bDeferTexLoad25 && name.Length > 0)
            {
                (m_szTexDeferred25 ??= new string?[count])[i] = name;
                s_iTexDeferred25++;
            }
            else
            {
                TexSet(i, name);
            }
        }
    }

    private void ReturnTextures()
    {
        foreach (ref var texture in CollectionsMarshal.AsSpan(m_TexRefs))
            s_MngTex.Delete(ref texture);
        m_TexRefs.Clear();
        ForgetDeferred25(-1);
    }
}
