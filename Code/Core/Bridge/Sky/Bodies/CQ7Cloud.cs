using static Velquor.Core.Q7CloudDef;

namespace Velquor.Core;

/// <summary>Two drifting layers of cloud, and a third that fades in while it takes the place of the second.</summary>
public sealed class CQ7Cloud : CQ7Base
{
    private const float ScrollStepSeconds = 0.05f, ScrollWrap = 10;

    /// <summary>The dome: its rim, then its top. The texture pairs carry the drift of both layers.</summary>
    public readonly __VertexXyzColorT2[] m_pVertices = new __VertexXyzColorT2[NUM_CLOUD_VERTEX];

    public readonly CQ7Texture?[] m_pTextures = new CQ7Texture?[NUM_CLOUD];
    public readonly string[] m_szTextures = NewStrings(NUM_CLOUD);
    public readonly CQ7ColorChange m_Color1 = new(), m_Color2 = new();

    /// <summary>Its alpha is what is left of the second layer.</summary>
    public readonly CQ7ColorChange m_Alpha = new();

    public uint m_eCloud1 = CLOUD_WISPS, m_eCloud2 = CLOUD_PUFFS, m_eCloud3 = CLOUD_NONE;

    /// <summary>The seconds that are left of the cross-fade.</summary>
    public float m_fCloudTexTime;

    /// <summary>The kind that fades in after this cross-fade, and how long it takes.</summary>
    public uint m_eBackupCloud = CLOUD_NONE;

    public float m_fBackupTime;

    private float _unscrolled;

    public static string[] NewStrings(int n) => [.. Enumerable.Repeat("", n)];

    /// <summary>Takes the texture files of all kinds.</summary>
    public void Init(ReadOnlySpan<string> names)
    {
        Release();
        names.CopyTo(m_szTextures);
        SetSquare(m_pVertices.AsSpan(0, 4), half: 24, height: 5, CQ7ColorChange.Transparent);
        SetSquare(m_pVertices.AsSpan(4, 4), half: 8, height: 9.618802f, CQ7ColorChange.White);
    }

    public void ChangeColor1(uint color, float seconds) => m_Color1.ChangeColor(color, seconds);

    public void ChangeColor2(uint color, float seconds) => m_Color2.ChangeColor(color, seconds);

    /// <summary>The picture of a kind, loaded when it is first asked for; null for none.</summary>
    public IDirect3DTexture9? GetTex(uint kind)
    {
        if (kind >= NUM_CLOUD)
            return null;
        // This is asked in every frame, so a file that does not load is forgotten.
        if (m_pTextures[kind] == null && m_szTextures[kind].Length > 0 && (m_pTextures[kind] = s_MngTex.Get(m_szTextures[kind])) == null)
            m_szTextures[kind] = "";
        return m_pTextures[kind]?.m_lpTexture;
    }

    /// <summary>Lets the layers show two kinds, in either order: one that is there already stays.</summary>
    public void SetCloud(uint kind1, uint kind2, float seconds)
    {
        if (kind1 == CLOUD_NONE || kind2 == CLOUD_NONE)
            return;
        CancelFades();
        bool firstShown = Shows(kind1), secondShown = Shows(kind2);
        if (firstShown != secondShown)
        {
            if (m_eCloud1 != (firstShown ? kind1 : kind2))
                (m_eCloud1, m_eCloud2) = (m_eCloud2, m_eCloud1);
            ReplaceSecondLayer(firstShown ? kind2 : kind1, seconds);
        }
        else if (!firstShown && seconds > 0)
        {
            (m_eBackupCloud, m_fBackupTime) = (kind2, seconds / 2);
            ReplaceSecondLayer(kind1, seconds / 2);
        }
        else if (!firstShown)
        {
            (m_eCloud1, m_eCloud2) = (kind1, kind2);
        }
    }

    public void Tick()
    {
        Scroll();
        m_Color1.Tick();
        m_Color2.Tick();
        if (m_eCloud3 == CLOUD_NONE)
            return;
        m_Alpha.Tick();
        if ((m_fCloudTexTime -= s_fSecPerFrm) < 0)
            EndFade();
    }

    public override void Release()
    {
        base.Release();
        foreach (ref var texture in m_pTextures.AsSpan())
            s_MngTex.Delete(ref texture);
        Array.Fill(m_szTextures, "");
        m_Color1.ChangeColor(CQ7ColorChange.White);
        m_Color2.ChangeColor(CQ7ColorChange.White);
        (m_eCloud1, m_eCloud2) = (CLOUD_WISPS, CLOUD_PUFFS);
        CancelFades();
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    private static void SetSquare(Span<__VertexXyzColorT2> corners, float half, float height, uint color)
    {
        const float tileSize = 12, centre = 2;
        for (var i = 0; i < corners.Length; i++)
        {
            float x = i is 1 or 2 ? half : -half, z = i >= 2 ? half : -half;
            float u = centre + x / tileSize, v = centre + z / tileSize;
            corners[i].Set(x, height, z, color, u, v, u, v);
        }
    }

    private bool Shows(uint kind) => kind == m_eCloud1 || kind == m_eCloud2;

    private void CancelFades()
    {
        m_Alpha.ChangeColor(CQ7ColorChange.White);
        m_eCloud3 = CLOUD_NONE;
        m_eBackupCloud = CLOUD_NONE;
        m_fCloudTexTime = 0;
        m_fBackupTime = 0;
    }

    private void ReplaceSecondLayer(uint kind, float seconds)
    {
        if (seconds > 0)
        {
            (m_eCloud3, m_fCloudTexTime) = (kind, seconds);
            m_Alpha.ChangeColor(CQ7ColorChange.Transparent, seconds);
        }
        else
        {
            m_eCloud2 = kind;
        }
    }

    // Only the second layer can be replaced, so the layers change places before the other one is.
    private void EndFade()
    {
        var (waiting, seconds) = (m_eBackupCloud, m_fBackupTime);
        m_eCloud2 = m_eCloud3;
        CancelFades();
        if (waiting == CLOUD_NONE)
            return;
        (m_eCloud1, m_eCloud2) = (m_eCloud2, m_eCloud1);
        foreach (ref var corner in m_pVertices.AsSpan())
        {
            (corner.tu, corner.tu2) = (corner.tu2, corner.tu);
            (corner.tv, corner.tv2) = (corner.tv2, corner.tv);
        }
        ReplaceSecondLayer(waiting, seconds);
    }

    private void Scroll()
    {
        if ((_unscrolled += s_fSecPerFrm) < ScrollStepSeconds)
            return;
        float wrapU = m_pVertices[0].tu > ScrollWrap ? ScrollWrap : 0, wrapV = m_pVertices[0].tv > ScrollWrap ? ScrollWrap : 0;
        foreach (ref var corner in m_pVertices.AsSpan())
        {
            corner.tu += _unscrolled * 0.005f - wrapU;
            corner.tv += _unscrolled * 0.015f - wrapV;
            corner.tu2 += _unscrolled * 0.015f;
            corner.tv2 += _unscrolled * 0.025f;
        }
        _unscrolled = 0;
    }
}
