namespace Velquor.Core;

/// <summary>What lies in a slot of the skill bar.</summary>
public sealed class CHotkeyData(int row, int column, int id)
{
    public int row = row;
    public int column = column;
    public int iID = id;

    public CHotkeyData()
        : this(0, 0, 0)
    {
    }
}
