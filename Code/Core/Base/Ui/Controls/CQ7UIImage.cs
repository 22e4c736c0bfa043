namespace Velquor.Core;

/// <summary>A picture, or several that follow each other.</summary>
public class CQ7UIImage : CQ7UIBase
{
    private const uint White = 0xFFFFFFFF;
    private static readonly __FLOAT_RECT Whole = new(0, 0, 1, 1);

    private CQ7Texture? _texture;
    private bool _textureTried;
    private float _framesPerSecond;

    /// <summary>The texture's name as it was set.</summary>
    public string m_szTexFN { get; private set; } = "";

    /// <summary>The part of the texture that shows.</summary>
    public __FLOAT_RECT m_frcUVRect { get; private set; } = Whole;

    /// <summary>What the texture is multiplied with, 0xAARRGGBB.</summary>
    public uint m_Color { get; protected set; } = White;

    /// <summary>Whether the image is a plain rectangle in its colour, without a texture.</summary>
    public bool m_bFlat25;

    public CQ7UIImage() => m_eType = UiNodeType.Image;

    /// <summary>The texture, loaded when it is first asked for; null without a name or when it cannot be loaded.</summary>
    public CQ7Texture? m_pTexRef
    {
        get
        {
            // One that could not be loaded may still be registered by the game.
            if (_texture == null && m_szTexFN.Length > 0 && (!_textureTried || s_MngTex.IsExist(m_szTexFN)))
            {
                _textureTried = true;
                _texture = s_MngTex.Get(m_szTexFN);
            }
            return _texture;
        }
    }

    // The children that follow each other as frames, each with its number in m_dwReserved.
    private bool IsAnimation => _framesPerSecond > 0;

    /// <summary>Shows another texture: a file of the game's data or one that the game registered under a name.</summary>
    public void SetTex(string? file)
    {
        file ??= "";
        if (file != m_szTexFN)
        {
            DropTexture();
            m_szTexFN = file;
        }
        // While the engine shows the image nobody may ever ask for the texture.
        if (!UiNative25.Active)
            _ = m_pTexRef;
        UiNative25.Sink?.ImageChanged(this);
    }

    /// <summary>Shows a part of the texture, in fractions.</summary>
    public void SetUVRect(float left, float top, float right, float bottom)
    {
        m_frcUVRect = new __FLOAT_RECT(left, top, right, bottom);
        UiNative25.Sink?.ImageChanged(this);
    }

    /// <summary>Multiplies the texture with a colour, also that of the frames.</summary>
    public virtual void SetColor(uint color)
    {
        if (IsAnimation)
        {
            foreach (var child in m_Children)
                (child as CQ7UIImage)?.SetColor(color);
        }
        if (color == m_Color)
            return;
        m_Color = color;
        UiNative25.Sink?.ImageChanged(this);
    }

    /// <summary>Sets the region, also that of the frames.</summary>
    public override void SetRegion(_RECT region)
    {
        base.SetRegion(region);
        if (!IsAnimation)
            return;
        foreach (var child in m_Children)
            (child as CQ7UIImage)?.SetRegion(region);
    }

    /// <summary>Takes another image's place and picture.</summary>
    public virtual void Assign(CQ7UIImage other)
    {
        SetRegion(other.m_rcRegion);
        SetTex(other.m_szTexFN);
        var uv = other.m_frcUVRect;
        SetUVRect(uv.left, uv.top, uv.right, uv.bottom);
        SetColor(other.m_Color);
        m_bFlat25 = other.m_bFlat25;
    }

    public override void Release()
    {
        base.Release();
        DropTexture();
        m_szTexFN = "";
        m_frcUVRect = Whole;
        m_Color = White;
        m_bFlat25 = false;
        _framesPerSecond = 0;
    }

    public override void OnRender()
    {
        if (!IsAnimation)
        {
            RenderPicture(m_rcRegion, m_frcUVRect);
            base.OnRender();
            return;
        }
        var frames = 0;
        foreach (var child in m_Children)
        {
            if (child is CQ7UIImage)
                frames++;
        }
        if (frames == 0)
            return;
        var frame = (int)(Utilities.UnscaledTime() * _framesPerSecond % frames);
        foreach (var child in m_Children.BackToFront)
        {
            if (child.m_bVisible && (child is not CQ7UIImage || child.m_dwReserved == frame))
                child.Render();
        }
    }

    /// <summary>Draws a part of the picture into a part of the screen.</summary>
    internal void RenderPicture(in _RECT region, in __FLOAT_RECT uv)
    {
        if (m_bFlat25)
            UiDraw.ImageFlat(region, m_Color);
        // Of a picture that the engine shows the texture is not even loaded.
        else if (!IsNative25 && m_pTexRef != null)
            UiDraw.Image(this, region, uv, m_Color);
    }

    internal override void CopyFrom(CQ7UIBase source)
    {
        base.CopyFrom(source);
        var image = (CQ7UIImage)source;
        m_szTexFN = image.m_szTexFN;
        m_frcUVRect = image.m_frcUVRect;
        m_Color = image.m_Color;
        m_bFlat25 = image.m_bFlat25;
        _framesPerSecond = image._framesPerSecond;
    }

    protected override void SetPayload(UifPayload payload)
    {
        if (payload is not UifImage image)
            return;
        _framesPerSecond = image.FramesPerSecond;
        m_szTexFN = image.Texture;
        m_frcUVRect = image.Uv;
        m_Color = image.Color;
    }

    private void DropTexture()
    {
        if (_texture != null)
            s_MngTex.Delete(ref _texture);
        _textureTried = false;
    }
}
