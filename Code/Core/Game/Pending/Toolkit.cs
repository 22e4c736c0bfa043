namespace Velquor.Core;

// The window toolkit: signatures only.

public class CQ7UIBase : CQ7Base
{
    public static float s_fMobilYaziCarpan25 = 1;

    public bool m_bVisible;
    public uint m_dwStyle;

    public virtual void Init(CQ7UIBase? parent)
    {
    }

    public virtual void SetStyle(uint style) => m_dwStyle = style;

    public virtual void SetVisible(bool visible) => m_bVisible = visible;
}

public record struct __FLOAT_RECT(float left, float top, float right, float bottom);

public class CQ7UIImage : CQ7UIBase
{
    public string m_szTexFN = "";
    public __FLOAT_RECT m_frcUVRect;

    public void SetTex(string file) => m_szTexFN = file;

    public void SetUVRect(float left, float top, float right, float bottom) => m_frcUVRect = new(left, top, right, bottom);
}

public sealed class CQ7UIIcon : CQ7UIImage;

public static class COfflineIconTooltip
{
    public static void Register(CQ7UIIcon icon, __IconItemSkill record)
    {
    }
}

public static class COfflineUI
{
    public static CQ7UIBase? Find(CQ7UIBase? root, string id) => null;
}

public enum UiSet
{
    PC,
    Mobil,
}

public static class UiSets
{
    public static UiSet Current => UiSet.PC;
}

public static class UiYaziStandardi
{
    public static float Carpan = 1;

    public static void CarpanAyarla(float multiplier) => Carpan = multiplier;
}
