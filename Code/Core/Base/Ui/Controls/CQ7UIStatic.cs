namespace Velquor.Core;

/// <summary>A text on a background picture.</summary>
public class CQ7UIStatic : CQ7UIBase
{
    /// <summary>The string child that shows the text; null for a layout without one.</summary>
    public CQ7UIString? m_pBuffOutRef { get; private set; }

    /// <summary>The picture behind the text, null for none.</summary>
    public CQ7UIImage? m_pImageBkGnd { get; private set; }

    public CQ7UIStatic() => m_eType = UiNodeType.Static;

    public virtual void SetString(string? text) => m_pBuffOutRef?.SetString(text);

    public virtual string GetString() => m_pBuffOutRef?.m_szString ?? "";

    /// <summary>Finds the text and the picture again among the children, as after a copy.</summary>
    public virtual void RelinkRefs()
    {
        m_pBuffOutRef = null;
        m_pImageBkGnd = null;
        foreach (var child in m_Children)
        {
            if (child is CQ7UIString text)
                m_pBuffOutRef ??= text;
            // The last picture lies behind all others.
            else if (child is CQ7UIImage image)
                m_pImageBkGnd = image;
        }
    }

    public override void LinkChildren25() => RelinkRefs();

    public override void Release()
    {
        base.Release();
        m_pBuffOutRef = null;
        m_pImageBkGnd = null;
    }
}
