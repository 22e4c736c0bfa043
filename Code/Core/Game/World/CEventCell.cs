namespace Velquor.Core;

/// <summary>A rectangle of the ground on which something happens.</summary>
public sealed class CEventCell
{
    /// <summary>Its bytes in a file.</summary>
    public const int Size = 18;

    public short m_sEventType = 1;

    /// <summary>In whole metres, with z from top to bottom; both ends belong to it.</summary>
    public _RECT m_Rect;

    public void Load(FileReader file)
    {
        file.Read(out m_Rect.left);
        file.Read(out m_Rect.top);
        file.Read(out m_Rect.right);
        file.Read(out m_Rect.bottom);
        file.Read(out m_sEventType);
    }
}
