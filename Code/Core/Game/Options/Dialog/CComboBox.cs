namespace Velquor.Core;

/// <summary>A list of texts of which one is chosen, each with a number of its own.</summary>
public sealed class CComboBox
{
    /// <summary>No entry.</summary>
    public const int CB_ERR = -1;

    public readonly List<string> m_Strings = [];
    public readonly List<uint> m_ItemData = [];

    /// <summary>The chosen entry, <see cref="CB_ERR"/> for none.</summary>
    public int m_iCurSel = CB_ERR;

    public int GetCount() => m_Strings.Count;

    public int GetCurSel() => m_iCurSel;

    /// <summary>Adds an entry and gives its place.</summary>
    public int AddString(string text)
    {
        m_Strings.Add(text);
        m_ItemData.Add(0);
        return m_Strings.Count - 1;
    }

    /// <summary>Sets the number of an entry; <see cref="CB_ERR"/> when there is none.</summary>
    public int SetItemData(int index, uint value)
    {
        if (!Has(index))
            return CB_ERR;
        m_ItemData[index] = value;
        return 0;
    }

    /// <summary>The number of an entry, all bits set when there is none.</summary>
    public uint GetItemData(int index) => Has(index) ? m_ItemData[index] : uint.MaxValue;

    /// <summary>The text of an entry, "" when there is none.</summary>
    public string GetLBText(int index) => Has(index) ? m_Strings[index] : "";

    /// <summary>Chooses an entry, or none when there is no such entry, and gives what is chosen now.</summary>
    public int SetCurSel(int index) => m_iCurSel = Has(index) ? index : CB_ERR;

    /// <summary>Removes all entries.</summary>
    public void ResetContent()
    {
        m_Strings.Clear();
        m_ItemData.Clear();
        m_iCurSel = CB_ERR;
    }

    private bool Has(int index) => (uint)index < (uint)m_Strings.Count;
}
